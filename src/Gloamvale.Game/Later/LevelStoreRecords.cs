using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Inventory;

// Each record has its final name, which is that of its file, and its final fields.
public struct Level3ProgressData
{
    public bool isLianHintUsed;
    public bool isTabletTaken;
}

public struct EnergyCellContainerDto
{
    public List<EnergyCellStatusDto> EnergyCellsDto;
}

public struct EnergyCellStatusDto
{
    public string uid;
    public bool IsCollected;
}

public struct KingToyDuckContainer
{
    public List<KingToyDuckDto> Data;
}

public struct KingToyDuckDto
{
    public string Uid;
    public Vector3 Position;
    public Quaternion Rotation;
}

public struct BatteriesSpawnStatuses
{
    public List<BatteriesSpawnStatus> statuses;
}

public struct BatteriesSpawnStatus
{
    public string uid;
    public bool isDestroyed;
    public Vector3 position;
}

public struct ItemDataContainer
{
    public List<ItemDataDto> Items;
}

public struct ItemDataDto
{
    public string UId;
    public Vector3 Position;
    public Quaternion Rotation;
}

public struct InventoryDto
{
    public ItemContainer[] items;
    public BackpackSlotProductId[]? backpackSlotProductIds;
}

public struct ItemContainer
{
    public ItemType type;
    public Coord coord;
    public ItemAttribute attributes;
    public string addData;
    public string[] uid; // One for each unit of the stack.
}

/// <summary>A cell of the inventory: its index in its area, and the number of the area.</summary>
public struct Coord
{
    public int x;
    public int y;
}

public enum BackpackSlotProductId
{
    inventoryslots_10 = 0,
    inventoryslots_20 = 1,
    inventoryslots_30 = 2,
}
