using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

/// <summary>The saved inventory.</summary>
public struct InventoryDto
{
    [SparesTheRest]
    public ItemContainer[] items;

    public BackpackSlotProductId[]? backpackSlotProductIds;
}

/// <summary>One saved stack.</summary>
public struct ItemContainer(ItemType type, Coord coord, ItemAttribute attributes, string[] uid, string addData)
{
    public ItemType type = type;
    public Coord coord = coord;
    public ItemAttribute attributes = attributes;
    public string addData = addData;
    public string[] uid = uid;
}

/// <summary>The packs of further backpack cells. The names are the store's product ids.</summary>
public enum BackpackSlotProductId
{
    inventoryslots_10 = 0,
    inventoryslots_20 = 1,
    inventoryslots_30 = 2,
}
