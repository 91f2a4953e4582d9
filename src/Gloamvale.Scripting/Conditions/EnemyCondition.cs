/*
 * Reads name and state once, then looks through the active scene again at each check, so an enemy
 * that appears later counts too.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;

namespace Gloamvale.Scripting.Conditions;

/// <summary><c>enemy NAME STATE</c>: an enemy of that name is in that <see cref="EnemyState"/>.</summary>
public sealed class EnemyCondition : IScriptCondition
{
    public string Name => "enemy";

    public ScriptCondition Read(ScriptLine line, Runtime runtime)
    {
        var (name, state) = (line.Word(), line.OneOf<EnemyState>());
        // One enemy of that name in the state is enough. The message lists the states of all who
        // share the name.
        return new(() => States().Contains(state), () => States().Any() ? $"he is in {string.Join(", ", States())}" : "there is none");

        IEnumerable<EnemyState> States() =>
            runtime.Scenes.Active.GetAll<BaseAI>().Where(enemy => enemy.Name == name).Select(enemy => enemy.State);
    }
}
