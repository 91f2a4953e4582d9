namespace Gloamvale.Game.Contracts.Damage;

[Flags]
public enum BulletAttribute
{
    None = 0,
    Freeze = 1,
    Shock = 2,
    OpenAlienLock = 4,
    BreakWindows = 16,
    DropKey = 32,
    DendroidDamage = 64,
    Exploded = 128,
    SlowDown = 256,
}

[Flags]
public enum DamageableAttribute
{
    None = 0,

    /// <summary>Bullets also hit its triggers.</summary>
    TriggerDamage = 1,
}

public interface IBulletDamageable
{
    DamageableAttribute DamageableAttribute { get; }

    void HandleBulletHit(BulletAttribute attributes);

    /// <summary>A bullet that stuck to it has let go.</summary>
    void HandleBulletStop(BulletAttribute attributes) { }
}
