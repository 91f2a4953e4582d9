using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;

namespace Gloamvale.Game.Inventory;

/// <summary>Says of a thing that the player has just got what it is, and where it lies when that is not the belt.</summary>
public sealed class ItemPlaces(IConfigHolder configs, Runtime runtime)
{
    public string NameOf(ItemType type) => configs.ItemsConfig.GetConfByItemType(type).name is { } name ? runtime.Texts.Get(name) : "";

    public string Tell(Item item) => item.ContainsInInventory(InventoryType.Backpack)
        ? runtime.Texts.Format("INVENTORY_TO_BACKPACK", NameOf(item.Type))
        : $"{NameOf(item.Type)}\n{runtime.Texts.Get("PLACED_IN_THE_CHEST")}";
}
