using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// Whether the player's gun is taking a battery. The host adds the shots as loading begins, so that every computer can tell by them. Its
/// player also hears it: otherwise his click would seem to be a shot that didn't count.
/// </summary>
public sealed class GunLoading(NetPlayerState state) : Component, IUpdate
{
    private const string ReadySound = "event:/InventoryItems/Load";

    [Inject] private readonly IAudioSystem _audio = null!;
    private (PvPWeaponId Weapon, int Shots) _seen;
    private double? _endsAt;
    private float _seconds;

    public event Action? Began;

    public float SecondsLeft => _endsAt is { } end ? (float)Math.Max(0, end - Clock.Time) : 0;

    /// <summary>How full it is, from 0 to 1. Null while it isn't loading.</summary>
    public float? Share => _endsAt is null ? null : 1 - SecondsLeft / _seconds;

    public void Update()
    {
        Look();
        if (_endsAt > Clock.Time || _endsAt is null)
            return;

        _endsAt = null;
        if (state.IsOwner)
            _audio.PlaySound(ReadySound);
    }

    /// <summary>Looked at with every change: the new shots would otherwise be shown for a moment as ready.</summary>
    protected override void OnStart() => state.InventoryChanged += Look;

    private void Look()
    {
        var (weapon, shots) = _seen;
        _seen = (state.Weapon, state.Ammo);
        if (state.Weapon != weapon)
            _endsAt = null;
        else if (state.Ammo > shots && state.Config.Weapon(weapon).ReloadSeconds is > 0 and var seconds)
            Begin(seconds);
    }

    private void Begin(float seconds)
    {
        (_seconds, _endsAt) = (seconds, Clock.Time + seconds);
        if (state.IsOwner)
            _audio.PlaySound(SoundOf(state.Weapon));
        Log.Raise(Began);
    }

    private static string SoundOf(PvPWeaponId weapon) => weapon switch
    {
        PvPWeaponId.CryoBlaster => "event:/InventoryItems/Blaster/BlasterCharge",
        PvPWeaponId.BubbleGun => "event:/InventoryItems/BubbleGun/BubbleGunCharge",
        _ => "event:/InventoryItems/FlowerGunCharge",
    };
}
