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
