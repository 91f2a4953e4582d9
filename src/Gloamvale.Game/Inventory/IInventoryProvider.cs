using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Inventory;

/// <summary>Places, moves and removes the player's items.</summary>
public interface IInventoryProvider
{
    bool IsInit { get; }

    void RemoveInventoryItems(ItemAttribute itemAttribute, bool removeBought);

    /// <summary>Moves a whole area into another; false when not everything fitted.</summary>
    bool MoveInventoryItems(InventoryType source, InventoryType destination);
}
