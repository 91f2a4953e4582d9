/*
 * Carries the player's aiming and trigger over to the gun he mans. Man and Leave set and clear Gun
 * and Volley together, so Tick needs to check only the gun. Each tick turns, refills and then
 * fires, so a refill can be used at once.
 */
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>The player's hands on whichever gun he mans.</summary>
public sealed class Gunner(MinigameAim aim, Clock clock, IAudioSystem audio) : ITickable
{
    private float _keySpeed;
    private float _mouseSpeed;
    private bool _isTriggerHeld;

    public GunView? Gun { get; private set; }

    public Volley? Volley { get; private set; }

    public bool CanTurn { get; set; }

    /// <summary>
    /// A mouse speed of 30 gives half a degree per pixel.
    /// </summary>
    public float DegreesPerPixel => _mouseSpeed / 60;

    /// <param name="keySpeed">Degrees a second.</param>
    /// <param name="mouseSpeed">Degrees for 60 pixels.</param>
    public void Man(GunView gun, VolleyRules volley, float keySpeed, float mouseSpeed)
    {
        Gun = gun;
        Volley = new(volley, clock.Time);
        CanTurn = true;
        _keySpeed = keySpeed;
        _mouseSpeed = mouseSpeed;
        // A trigger still held from before must not fire the new gun.
        _isTriggerHeld = false;
    }

    public void Leave() => (Gun, Volley, _isTriggerHeld) = (null, null, false);

    public void Shoot(bool isPressed)
    {
        _isTriggerHeld = isPressed;
        // Tries at once instead of waiting for the next tick; while the trigger stays held, Tick
        // keeps trying and the volley decides.
        FireIfReady();
    }

    public void Tick()
    {
        if (Gun is null)
            return;

        if (CanTurn)
            Gun.Aim += aim.Turn(_keySpeed, DegreesPerPixel);
        if (Volley!.Refill(clock.Time))
            audio.PlaySound("event:/MiniGames/Shooting/Refill");
        FireIfReady();
    }

    private void FireIfReady()
    {
        if (_isTriggerHeld && Volley?.TryFire(clock.Time) == true)
            Gun!.Shoot();
    }
}
