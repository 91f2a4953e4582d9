/*
 * Lists the active scene's enemies with name, state and rounded position; without enemies the list
 * is empty, not null.
 */
using Gloamvale.Game.Ai;

namespace Gloamvale.Scripting.State;

public sealed class EnemiesField : IStateField
{
    public string Name => "enemies";

    public object? Read(Runtime runtime) => runtime.Scenes.Active.GetAll<BaseAI>()
        .Select(enemy => new { name = enemy.Name, state = enemy.State.ToString(), position = IStateField.Rounded(enemy.Object.Position) })
        .ToList();
}
