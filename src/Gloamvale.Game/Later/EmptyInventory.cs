using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Inventory;

/// <summary>Stands in for the inventory: it holds nothing, so there is nothing to remove or move.</summary>
public sealed class EmptyInventory : IInventoryProvider
{
    public bool IsInit => true;

    public void RemoveInventoryItems(ItemAttribute itemAttribute, bool removeBought)
    {
    }

    public bool MoveInventoryItems(InventoryType source, InventoryType destination) => true;
}
