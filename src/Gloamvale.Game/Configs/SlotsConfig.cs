using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>How many cells each area of the inventory has.</summary>
public struct SlotsConfig
{
    private const int MostCells = 100;

    public bool correctParseMarker;
    public InventorySlotConf[]? inventorySlotConfigs;
    public int additionalBackpackSlots; // Not read.

    /// <summary>No cells for an area that has no entry.</summary>
    public readonly InventorySlotConf GetConfByType(InventoryType area)
    {
        // A slip in a remote record must not keep the game from starting.
        var found = Array.Find(inventorySlotConfigs ?? [], conf => conf.inventoryType == area);
        return found with { count = Math.Clamp(found.count, 0, MostCells) };
    }
}

public struct InventorySlotConf
{
    public InventoryType inventoryType;
    public int count;
}
