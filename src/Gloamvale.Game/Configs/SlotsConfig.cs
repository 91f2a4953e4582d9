using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>How many cells each area of the inventory has.</summary>
public struct SlotsConfig
{
    public bool correctParseMarker;
    public InventorySlotConf[]? inventorySlotConfigs;
    public int additionalBackpackSlots;

    /// <summary>No cells for an area that has no entry.</summary>
    public readonly InventorySlotConf GetConfByType(InventoryType area) =>
        Array.Find(inventorySlotConfigs ?? [], conf => conf.inventoryType == area);
}

public struct InventorySlotConf
{
    public InventoryType inventoryType;
    public int count;
}
