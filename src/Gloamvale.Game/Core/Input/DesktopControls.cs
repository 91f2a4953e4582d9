namespace Gloamvale.Game.Core.Input;

[Flags]
public enum ControlMovementDirection
{
    None = 0,
    Horizontal = 1,
    Vertical = 2,
    Both = 3,
}

/// <summary>
/// Feeds the axes from keys, mouse and pad while no window has the pointer or has paused the game. Buttons are the HUD's.
/// </summary>
public sealed class DesktopControls(InputState input, Clock clock) : IInitializable, IDisposable
{
    /// <summary>A stick that is pushed all the way turns like a mouse that moves so many pixels a second.</summary>
    private const float StickLookSpeed = 750;

    /// <summary>It leaves room for fine aiming, and yet no leap between half a tilt and a full one.</summary>
    private const float StickLookPower = 1.5f;

    /// <summary>The ways in which the view can be turned.</summary>
    public ControlMovementDirection ControlMoveAxis { get; set; } = ControlMovementDirection.Both;

    public bool IsPlaying => input.IsPointerCaught && clock.TimeScale > 0;

    private Vector2 Walk
    {
        get
        {
            var keys = new Vector2(Held(Key.D, Key.Right) - Held(Key.A, Key.Left), Held(Key.W, Key.Up) - Held(Key.S, Key.Down));
            var walk = keys + input.LeftStick;
            return IsPlaying ? walk / MathF.Max(1, walk.Length()) : default;
        }
    }

    private Vector2 Look => IsPlaying
        ? input.MouseMovement * new Vector2(1, -1)
            + input.RightStick * MathF.Pow(input.RightStick.Length(), StickLookPower - 1) * StickLookSpeed * clock.UnscaledDelta
        : default;

    /// <summary>How far the stick must be tilted to turn like a mouse that moves so many pixels a second.</summary>
    public static float TiltFor(float pixelsPerSecond) => MathF.Pow(pixelsPerSecond / StickLookSpeed, 1 / StickLookPower);

    public void Initialize()
    {
        input.WantsPointerCaught = true;
        input.Actions.BindAxis(Axes.Horizontal, _ => Walk.X);
        input.Actions.BindAxis(Axes.Vertical, _ => Walk.Y);
        input.Actions.BindAxis(Axes.HorizontalLook, _ => (ControlMoveAxis & ControlMovementDirection.Horizontal) != 0 ? Look.X : 0);
        input.Actions.BindAxis(Axes.VerticalLook, _ => (ControlMoveAxis & ControlMovementDirection.Vertical) != 0 ? Look.Y : 0);
    }

    public void Dispose()
    {
        foreach (var name in new[] { Axes.Horizontal, Axes.Vertical, Axes.HorizontalLook, Axes.VerticalLook })
            input.Actions.Unbind(name);
    }

    private int Held(Key key, Key other) => input.IsHeld(key) || input.IsHeld(other) ? 1 : 0;
}
