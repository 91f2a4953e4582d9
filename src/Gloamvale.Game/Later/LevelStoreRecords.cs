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
