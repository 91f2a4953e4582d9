using Gloamvale.Game.Contracts.Damage;

namespace Gloamvale.Game.World.Damage;

/// <summary>Passes the bullets that hit its object on to another.</summary>
public sealed class BulletRelay(IBulletDamageable target) : Component, IBulletDamageable
{
    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public void HandleBulletHit(BulletAttribute attributes) => target.HandleBulletHit(attributes);
}
