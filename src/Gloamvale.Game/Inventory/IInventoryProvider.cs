using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

public enum ItemAddStatus
{
    Unknown = 0,
    AddedToInventory = 1,
    AddedToChest = 2,
    AlreadyExists = 3,
}

/// <summary>Creates, grants, places, moves, counts and removes the player's items. Counts are of units, not of stacks.</summary>
public interface IInventoryProvider
{
    /// <summary>Raised for every granted unit, with the stack that holds it.</summary>
    event Action<Item>? PayoutItemEvent;

    /// <summary>Raised for every granted unit that had to go into the chest.</summary>
    event Action? PayoutInventoryFullEvent;

    /// <summary>The cells exist and the saved items are in them.</summary>
    bool IsInit { get; }

    void Init();

    /// <summary>Grants bought units; none is ever dropped. Before the inventory is built they wait for it.</summary>
    /// <returns>For each unit the stack that holds it.</returns>
    IReadOnlyList<Item> Payout(ItemType itemType, int count);

    void Rent(ItemType itemType, out ItemAddStatus addStatus);

    /// <summary>One fresh unit, in no cell.</summary>
    Item CreateItem(ItemType itemType);

    bool ContainsInInventory(ItemType itemType, InventoryType inventoryType);

    /// <summary>In all four areas.</summary>
    int GetInventoryItemsCount(ItemType itemType);

    int GetItemsCount();

    /// <summary>The smallest stack of the kind on belt or backpack; of equal ones the youngest.</summary>
    Item? GetLastMinInInventory(ItemType itemType);

    /// <summary>
    /// Onto a stack of its kind, else onto the belt, else into the backpack. An item that merges is destroyed: find its unit by uid.
    /// </summary>
    /// <param name="fillDefaultInventoryFirst">Stacks in chest and pantry are passed by.</param>
    bool PlaceInInventory(Item item, bool fillDefaultInventoryFirst = true);

    /// <summary>Into that area, also out of another, and where one is free into an empty cell. The chest never refuses.</summary>
    bool PlaceInInventory(Item item, InventoryType inventoryType);

    bool HasSpace(InventoryType inventoryType);

    /// <summary>To that cell, else anywhere in its area.</summary>
    bool MoveTo(Item item, Coord to);

    void RemoveItemsByInventoryType(ItemType type, InventoryType invType);

    void RemoveInventoryItems(ItemAttribute itemAttribute, bool removeBought);

    /// <summary>Also those that lie in the level.</summary>
    void RemoveItems(ItemType itemType, ItemAttribute attribute);

    bool MoveInventoryItems(ItemType itemType, InventoryType inventoryType, bool moveBought);

    /// <summary>Moves a whole area into another, or packs it tight. False when not everything fitted; the rest is in the chest.</summary>
    bool MoveInventoryItems(InventoryType source, InventoryType destination);
}
