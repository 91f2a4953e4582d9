using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>How many cells each area of the inventory has.</summary>
public struct SlotsConfig
{
    public bool correctParseMarker;
    public InventorySlotConf[]? inventorySlotConfigs;
    public int additionalBackpackSlots;
}

public struct InventorySlotConf
{
    public InventoryType inventoryType;
    public int count;
}
