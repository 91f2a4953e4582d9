using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Controls;

/// <summary>
/// Feeds the virtual axes and the input hub from keys, mouse and pad, as long as no window has the pointer or has paused the
/// game.
/// </summary>
public sealed class DesktopControls(InputState input, Clock clock, InputSystem hub, IPlayerStateReader state)
    : IInitializable, ITickable, IDisposable
{
    private const string Jump = "Jump";
    private const string Sit = "Sit";
    private const string Interact = "Interact";
    private const string Throw = "Throw";

    /// <summary>A stick that is pushed all the way turns like a mouse that moves so many pixels a second.</summary>
    private const float StickLookSpeed = 900;

    private bool _isThrowHeld;
    private bool _wasPlaying;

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

    /// <summary>The stick's tilt counts squared, which leaves room for fine aiming.</summary>
    private Vector2 Look => IsPlaying
        ? input.MouseMovement * new Vector2(1, -1) + input.RightStick * input.RightStick.Length() * StickLookSpeed * clock.UnscaledDelta
        : default;

    public void Initialize()
    {
        input.WantsPointerCaught = true;
        input.Actions.BindAxis(Axes.Horizontal, _ => Walk.X);
        input.Actions.BindAxis(Axes.Vertical, _ => Walk.Y);
        input.Actions.BindAxis(Axes.HorizontalLook, _ => Look.X);
        input.Actions.BindAxis(Axes.VerticalLook, _ => Look.Y);
        input.Actions.BindButton(Jump, Key.Space, Key.PadSouth);
        input.Actions.BindButton(Sit, Key.C, Key.LeftCtrl, Key.RightCtrl, Key.PadEast, Key.PadRightStick);
        input.Actions.BindButton(Interact, Key.E, Key.PadWest);
        input.Actions.BindButton(Throw, Key.MouseRight, Key.PadLeftTrigger);
    }

    public void Tick()
    {
        if (_isThrowHeld && !input.Actions.IsHeld(Throw))
        {
            _isThrowHeld = false;
            hub.OnThrowEndInvoke();
        }

        // The press that has just closed a window is not meant for the player as well.
        var takesButtons = _wasPlaying && IsPlaying;
        _wasPlaying = IsPlaying;
        if (!takesButtons || state.HasState(PlayerState.IsControlDisabled))
            return;

        if (input.Actions.WasPressed(Jump))
            hub.OnJumpInvoke();
        if (input.Actions.WasPressed(Sit))
            hub.OnSitInvoke();
        if (input.Actions.WasPressed(Interact))
            hub.OnInteractInvoke();
        if (input.Actions.WasPressed(Throw))
        {
            _isThrowHeld = true;
            hub.OnThrowStartInvoke();
        }
    }

    public void Dispose()
    {
        foreach (var name in new[] { Axes.Horizontal, Axes.Vertical, Axes.HorizontalLook, Axes.VerticalLook, Jump, Sit, Interact, Throw })
            input.Actions.Unbind(name);
    }

    private int Held(Key key, Key other) => input.IsHeld(key) || input.IsHeld(other) ? 1 : 0;
}
