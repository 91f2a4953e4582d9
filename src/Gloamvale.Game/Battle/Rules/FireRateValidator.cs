namespace Gloamvale.Game.Battle.Rules;

/// <summary>Why a shot was refused.</summary>
public enum FireReject : byte
{
    None = 0,
    TooSoon = 1,
    NoAmmo = 2,
    NotNormal = 3,
    CarryingApple = 4,
    Switching = 5,
    NotAWeapon = 6,
    Reloading = 7,
}

/// <summary>Why a player can't take another thing into his hand.</summary>
public enum SwitchReject : byte
{
    None = 0,
    SameWeapon = 1,
    Unknown = 2,
    Locked = 3,
    Frozen = 4,
}

/// <summary>The host's word on every shot of one player. Times are the host's seconds.</summary>
public sealed class FireRateValidator
{
    private double _lastShotAt = double.NegativeInfinity;

    /// <summary>Only an accepted shot counts for the interval.</summary>
    public FireReject TryFire(
        double now, double interval, int ammunition, PlayerNetState state, bool carriesApple, bool carrierMayShoot, double weaponReadyAt)
    {
        if (state != PlayerNetState.Normal)
            return FireReject.NotNormal;
        if (carriesApple && !carrierMayShoot)
            return FireReject.CarryingApple;
        if (now < weaponReadyAt)
            return FireReject.Switching;
        if (!AmmoRules.CanShoot(ammunition))
            return FireReject.NoAmmo;
        if (now - _lastShotAt < interval)
            return FireReject.TooSoon;

        _lastShotAt = now;
        return FireReject.None;
    }
}
