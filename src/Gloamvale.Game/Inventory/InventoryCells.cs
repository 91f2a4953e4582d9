using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory;

/// <summary>Makes the cells of the areas. Chest and pantry grow by themselves, so that they always have a free one.</summary>
public sealed class InventoryCells(IMap map, ICellBuilder builder, InventoryMapper mapper)
{
    public static bool Grows(InventoryType area) => area is InventoryType.Chest or InventoryType.Pantry;

    /// <summary>Cells that exist are left as they are.</summary>
    public void CreateCells(InventoryType area, int count, int startIndex)
    {
        for (var index = startIndex; index < startIndex + count; index++)
        {
            var cell = new Cell(new Coord(index, area.ToInventoryRow()));
            if (map.ContainsKey(cell.Coord))
                continue;

            builder.AddOrUpdateCell(cell);
            if (Grows(area))
                cell.AddResidentEvent += () => KeepOneFree(area);
            mapper.AddCell(area, cell.Coord);
        }
    }

    public void KeepOneFree(InventoryType area)
    {
        var cells = mapper.GetInventorySlots(area);
        if (cells.All(coord => map[coord].Resident is not null))
            CreateCells(area, 1, cells.Count);
    }
}
