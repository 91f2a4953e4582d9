using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>The one code that the game knows, and what it is worth.</summary>
public struct PromocodeConfig
{
    public bool correctParseMarker; // Not read.
    public string? promocode;
    public PromocodeRewardItem[]? promocodesRewards;
}

public struct PromocodeRewardItem
{
    public RewardType rewardType;
    public int count;
    public string? sprite; // Empty: the golden apple.
    public string? titleKey;
    public PromocodeRewardSubItem[]? items;
}

public struct PromocodeRewardSubItem
{
    public ItemType itemType;
    public int count;
}

public enum RewardType
{
    None = 0,
    Item = 10, // Its sub-items are what is given.
    Apples = 20,
    Skinbox = 30, // The neighbour's.
}
