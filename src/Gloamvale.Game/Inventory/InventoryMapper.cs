/*
 * Keeps a list of cell coordinates for each inventory area and tells listeners when one is added
 * or removed. Every area has a list from the start, so asking for an area without cells gives an
 * empty list.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

/// <summary>Which cells form which area, in the order in which they were made.</summary>
public sealed class InventoryMapper
{
    public static readonly IReadOnlyList<InventoryType> AllInventoryTypes = Enum.GetValues<InventoryType>();

    private readonly Dictionary<InventoryType, List<Coord>> _cellsInfo =
        AllInventoryTypes.ToDictionary(area => area, _ => new List<Coord>());

    public event Action<Coord, InventoryType>? OnCellAdd;
    public event Action<Coord, InventoryType>? OnCellRemove;

    public void AddCell(InventoryType area, Coord coord)
    {
        // A cell that is already listed is passed over without an event, so listeners don't hear
        // of the same cell twice.
        if (IsInventorySlotCoord(coord, area))
            return;

        _cellsInfo[area].Add(coord);
        OnCellAdd?.Invoke(coord, area);
    }

    public void RemoveCell(Coord coord, InventoryType area)
    {
        _cellsInfo[area].Remove(coord);
        OnCellRemove?.Invoke(coord, area);
    }

    /// <summary>The list itself: it grows when the chest does.</summary>
    public IReadOnlyList<Coord> GetInventorySlots(InventoryType area) => _cellsInfo[area];

    public bool IsInventorySlotCoord(Coord coord, InventoryType area) => _cellsInfo[area].Contains(coord);
}
