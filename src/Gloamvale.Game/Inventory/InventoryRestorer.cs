/*
 * Rebuilds items from saved entries in two passes. The first makes each item, gives it its uids
 * and attributes and puts it back into its saved cell. The second sends those without a usable
 * cell to the chest, so that they can't take a cell that a later entry owns.
 */
using System.Text.Json;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

/// <summary>Turns saved entries into live items. A file may be damaged or foreign: a bad entry costs no more than itself.</summary>
public sealed class InventoryRestorer(IItemFactory factory, IInventoryProvider inventory, IMap map, InventoryCells cells, Log log)
{
    /// <summary>No chest has grown that far; an index beyond it is damage.</summary>
    private const int MostCells = 1000;

    public void RestoreItems(ItemContainer[]? entries)
    {
        HashSet<(ItemType, string)> seen = [];
        List<Item> homeless = [];
        foreach (var entry in entries ?? [])
        {
            // A uid counts once for each kind: "a", "a", "" leaves one unit, and a later entry of
            // that kind with "a" loses it.
            string[] uids = [.. (entry.uid ?? []).Where(uid => !string.IsNullOrEmpty(uid) && seen.Add((entry.type, uid)))];
            if (uids.Length == 0 || !ItemFactory.Knows(entry.type))
            {
                log.Warning($"Inventory: a saved item of the kind {entry.type} at {entry.coord} is of no use, and was left out.");
                continue;
            }

            var item = Create(entry);
            item.AddUid(uids);
            item.AddAttribute(entry.attributes & ~InventoryDataHolder.Passing);
            if (!TryPutBack(item, entry.coord))
                homeless.Add(item);
        }

        homeless.ForEach(item => inventory.PlaceInInventory(item, InventoryType.Chest));
    }

    private Item Create(ItemContainer entry)
    {
        // The factory lists an item only after its data has been read, so a failed attempt leaves
        // nothing in the holder. The item is then made with its configured data.
        try
        {
            if (!string.IsNullOrEmpty(entry.addData))
                return factory.Create(entry.type, entry.addData);
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException)
        {
            log.Warning($"Inventory: the saved data of a {entry.type} is of no use, and was left out: {error.Message}");
        }

        return factory.Create(entry.type);
    }

    private bool TryPutBack(Item item, Coord coord)
    {
        var area = coord.ToInventoryType();
        // Indices start at zero, so x = 4 needs five cells.
        if (InventoryCells.Grows(area) && coord.x < MostCells)
            cells.CreateCells(area, coord.x + 1, 0);
        if (!map.ContainsKey(coord) || map[coord].Resident is not null)
            return false;

        map.Insert(item, coord);
        return true;
    }
}
