using Gloamvale.Game.Core.Input;

namespace Gloamvale.Game.Battle.ConnectionTest;

/// <summary>Feeds the walking axes while the pointer is free for the panel, which a level's controls don't.</summary>
public sealed class MarkerControls(InputState input) : IInitializable, IDisposable
{
    public void Initialize()
    {
        input.Actions.BindAxis(Axes.Horizontal, _ => Tilt(Key.D, Key.A, input.LeftStick.X));
        input.Actions.BindAxis(Axes.Vertical, _ => Tilt(Key.W, Key.S, input.LeftStick.Y));
    }

    public void Dispose()
    {
        input.Actions.Unbind(Axes.Horizontal);
        input.Actions.Unbind(Axes.Vertical);
    }

    private float Tilt(Key up, Key down, float stick) =>
        Math.Clamp((input.IsHeld(up) ? 1 : 0) - (input.IsHeld(down) ? 1 : 0) + stick, -1, 1);
}
