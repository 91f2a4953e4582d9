namespace Gloamvale.Game.Inventory.Views;

/// <summary>What a thrown thing affects. It sits on the object of the collider that is hit.</summary>
public interface IWorldItemDamageable
{
    void HandleWorldItemHit(WorldItem item);
}
