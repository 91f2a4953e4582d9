using Gloamvale.Game.Player;

namespace Gloamvale.Scripting.State;

public sealed class PositionField : IStateField
{
    public string Name => "position";

    public object? Read(Runtime runtime) =>
        runtime.Find<PlayerControllerNew>() is { } player ? IStateField.Rounded(player.Object.Position) : null;
}
