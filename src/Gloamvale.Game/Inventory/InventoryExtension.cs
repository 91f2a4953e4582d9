using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

public static class InventoryExtension
{
    /// <summary>In any of the four areas. Other items lie in the level.</summary>
    public static bool IsInInventory(this Item item) => item.Coord != Coord.Default;

    public static bool ContainsInInventory(this Item item, InventoryType area) => item.Coord.y == area.ToInventoryRow();

    /// <summary>It is saved, and outlasts the level.</summary>
    public static bool IsKept(this Item item) => item.IsInInventory() || item.IsLeftBehind;

    /// <summary>The player carries it, on the belt or in the backpack.</summary>
    public static bool CanBeTaken(this Item item) =>
        item.ContainsInInventory(InventoryType.Belt) || item.ContainsInInventory(InventoryType.Backpack);

    public static bool IsThrowable(this Item item) => !item.HasAttribute(ItemAttribute.Special);

    public static InventoryType ToInventoryType(this Coord coord) => (InventoryType)coord.y;

    public static int ToInventoryRow(this InventoryType area) => (int)area;

    /// <summary>The first cell of a pack, which is as large as the backpack itself.</summary>
    public static int GetStartIndex(this BackpackSlotProductId pack, SlotsConfig slots) =>
        Enum.IsDefined(pack) ? slots.GetConfByType(InventoryType.Backpack).count * ((int)pack + 1) : 0;

    public static int CountItems(this IEnumerable<Item>? items) => items?.Sum(item => item.Count) ?? 0;
}
