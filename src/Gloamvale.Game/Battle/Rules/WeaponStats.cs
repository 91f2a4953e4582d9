using System.Globalization;
using Gloamvale.Engine.Network;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>How one weapon shoots and hits.</summary>
public record struct WeaponStats : INetRecord
{
    /// <summary>How long a hit lasts.</summary>
    public float FreezeSeconds;

    public int ShotsPerBattery;
    public float ReloadSeconds;

    /// <summary>Seconds between two shots.</summary>
    public float FireInterval;

    public float BulletSpeed;
    public float BulletLifetime;

    /// <summary>Projectiles a shot, at least 1.</summary>
    public int Burst;

    public float BurstInterval;

    /// <summary>The outermost of a burst's projectiles leave at this angle, to either side.</summary>
    public float SpreadDegrees;

    public WeaponStats(
        float freezeSeconds, int shotsPerBattery, float reloadSeconds, float fireInterval, float bulletSpeed, float bulletLifetime,
        int burst = 1, float burstInterval = 0, float spreadDegrees = 0)
    {
        FreezeSeconds = freezeSeconds;
        ShotsPerBattery = shotsPerBattery;
        ReloadSeconds = reloadSeconds;
        FireInterval = fireInterval;
        (BulletSpeed, BulletLifetime) = (bulletSpeed, bulletLifetime);
        (Burst, BurstInterval, SpreadDegrees) = (Math.Max(1, burst), burstInterval, spreadDegrees);
    }

    /// <summary>A remote record that lacks the weapon's keys.</summary>
    public readonly bool IsMissing => BulletSpeed <= 0 || BulletLifetime <= 0;

    public void NetworkSerialize(NetSerializer fields)
    {
        fields.Value(ref FreezeSeconds);
        fields.Value(ref ShotsPerBattery);
        fields.Value(ref ReloadSeconds);
        fields.Value(ref FireInterval);
        fields.Value(ref BulletSpeed);
        fields.Value(ref BulletLifetime);
        fields.Value(ref Burst);
        fields.Value(ref BurstInterval);
        fields.Value(ref SpreadDegrees);
    }

    public override readonly string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"hit={FreezeSeconds}s shots/battery={ShotsPerBattery} reload={ReloadSeconds}s fire={FireInterval} "
        + $"bullet={BulletSpeed}m/s×{BulletLifetime}s burst={Burst}/{BurstInterval}s spread={SpreadDegrees}");
}
