using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Controls;

namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>The player's hands on whichever gun he mans: keys and sticks turn it by time, the mouse by pixels.</summary>
public sealed class Gunner(InputState input, DesktopControls controls, Clock clock, SettingsHolder settings, IAudioSystem audio) : ITickable
{
    /// <summary>The look sensitivity at which the mouse speed of a game holds as it is written.</summary>
    private const float UsualSensitivity = 0.2f;

    private float _keySpeed;
    private float _mouseSpeed;
    private bool _isTriggerHeld;

    public GunView? Gun { get; private set; }

    public Volley? Volley { get; private set; }

    public bool CanTurn { get; set; }

    public float DegreesPerPixel => _mouseSpeed / 60 * settings.ClampedSensitivity / UsualSensitivity;

    /// <param name="keySpeed">Degrees a second.</param>
    /// <param name="mouseSpeed">Degrees for 60 pixels.</param>
    public void Man(GunView gun, VolleyRules volley, float keySpeed, float mouseSpeed) =>
        (Gun, Volley, CanTurn, _keySpeed, _mouseSpeed, _isTriggerHeld) = (gun, new(volley, clock.Time), true, keySpeed, mouseSpeed, false);

    public void Leave() => (Gun, Volley, _isTriggerHeld) = (null, null, false);

    public void Shoot(bool isPressed)
    {
        _isTriggerHeld = isPressed;
        FireIfReady();
    }

    public void Tick()
    {
        if (Gun is null)
            return;

        // The hidden HUD has switched the mouse off, and sets this anew when it comes back.
        controls.ControlMoveAxis = ControlMovementDirection.Both;
        if (CanTurn)
        {
            Gun.Aim += Read(Axes.Horizontal, Axes.Vertical) * _keySpeed * clock.Delta
                + Read(Axes.HorizontalLook, Axes.VerticalLook) * DegreesPerPixel;
        }
        if (Volley!.Refill(clock.Time))
            audio.PlaySound("event:/MiniGames/Shooting/Refill");
        FireIfReady();
    }

    private Vector2 Read(string right, string up) => new(input.Actions.Axis(right), -input.Actions.Axis(up));

    private void FireIfReady()
    {
        if (_isTriggerHeld && Volley?.TryFire(clock.Time) == true)
            Gun!.Shoot();
    }
}
