using Gloamvale.Game.Ai;

namespace Gloamvale.Scripting.State;

public sealed class EnemiesField : IStateField
{
    public string Name => "enemies";

    public static List<BaseAI> Enemies(Runtime runtime) =>
        runtime.Scenes.Active.Loose.GetAllInChildren(into: runtime.Scenes.Active.Root.GetAllInChildren<BaseAI>());

    public object? Read(Runtime runtime) => Enemies(runtime)
        .Select(enemy => new { name = enemy.Name, state = enemy.State.ToString(), position = PositionField.Rounded(enemy.Object.Position) })
        .ToList();
}
