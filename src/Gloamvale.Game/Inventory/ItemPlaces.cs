/*
 * Builds the message that tells the player where new items went. Tell groups them by the area of
 * their cell and writes one text for each group, with names from the configuration and the current
 * texts.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

/// <summary>Says of things that the player has just got what they are and where they lie.</summary>
public sealed class ItemPlaces(IConfigHolder configs, Runtime runtime)
{
    public string NameOf(ItemType type) => configs.ItemsConfig.GetConfByItemType(type).name is { } name ? runtime.Texts.Get(name) : "";

    /// <summary>A line for each place.</summary>
    public string Tell(params IEnumerable<Item> items) =>
        string.Join('\n', items.GroupBy(item => item.Coord.ToInventoryType()).Select(place => Tell(place.Key, place)));

    private string Tell(InventoryType place, IEnumerable<Item> items)
    {
        // Distinct is needed because a payout lists a stack once for each unit. Five batteries in
        // one place are named once, without a number.
        var names = string.Join(", ", items.Select(item => NameOf(item.Type)).Distinct());
        return place switch
        {
            InventoryType.Belt => runtime.Texts.Format("INVENTORY_TO_BELT", names),
            InventoryType.Backpack => runtime.Texts.Format("INVENTORY_TO_BACKPACK", names),
            _ => $"{names}\n{runtime.Texts.Get("PLACED_IN_THE_CHEST")}",
        };
    }
}
