using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World.Damage;

/// <summary>The hit-box of something that has several parts: it passes hits on as kinds of stun.</summary>
public sealed class BulletTriggerInvoker : Component, IBulletDamageable, IWorldItemDamageable
{
    private static readonly (BulletAttribute Flag, StunType Type)[] Kinds =
    [
        (BulletAttribute.Freeze, StunType.Freeze), (BulletAttribute.Exploded, StunType.Exploded),
        (BulletAttribute.Shock, StunType.Shocked), (BulletAttribute.SlowDown, StunType.SlowDown),
    ];

    public event Action<StunType>? CollisionEnterEvent;

    public event Action<StunType>? CollisionExitEvent;

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    public void HandleBulletHit(BulletAttribute attributes)
    {
        foreach (var (flag, type) in Kinds)
        {
            if (attributes.HasAttribute(flag))
                CollisionEnterEvent?.Invoke(type);
        }
    }

    public void HandleBulletStop(BulletAttribute attributes)
    {
        if (attributes.HasAttribute(BulletAttribute.SlowDown))
            CollisionExitEvent?.Invoke(StunType.SlowDown);
    }

    public void HandleWorldItemHit(WorldItem item) => CollisionEnterEvent?.Invoke(StunType.Hit);
}
