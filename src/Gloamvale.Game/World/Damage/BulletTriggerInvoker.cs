/*
 * Turns hits by bullets and thrown items into events that carry a StunType, so that the owner of
 * the parts can subscribe to them without handling bullets itself.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World.Damage;

/// <summary>The hit-box of something that has several parts: it passes hits on as kinds of stun.</summary>
public sealed class BulletTriggerInvoker : Component, IBulletDamageable, IWorldItemDamageable
{
    public event Action<StunType>? CollisionEnterEvent;

    public event Action<StunType>? CollisionExitEvent;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public void HandleBulletHit(BulletAttribute attributes)
    {
        // The two checks are independent: a bullet that both stuns and slows raises the event
        // twice, and one that does neither raises nothing.
        if (attributes.StunOf() is not StunType.None and var stun)
            CollisionEnterEvent?.Invoke(stun);
        if (attributes.HasAttribute(BulletAttribute.SlowDown))
            CollisionEnterEvent?.Invoke(StunType.SlowDown);
    }

    public void HandleBulletStop(BulletAttribute attributes)
    {
        // Slowing alone has an end to report; the other kinds of stun raise no exit event.
        if (attributes.HasAttribute(BulletAttribute.SlowDown))
            CollisionExitEvent?.Invoke(StunType.SlowDown);
    }

    public void HandleWorldItemHit(WorldItem item) => CollisionEnterEvent?.Invoke(StunType.Hit);
}
