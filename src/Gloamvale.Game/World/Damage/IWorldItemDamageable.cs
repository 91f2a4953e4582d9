using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World.Damage;

/// <summary>What a thrown thing affects. It sits on the object of the collider that is hit.</summary>
public interface IWorldItemDamageable
{
    void HandleWorldItemHit(WorldItem item);
}
