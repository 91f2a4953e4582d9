using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Configs;

/// <summary>One entry for each day of the cycle.</summary>
public struct DailyBonusConfig
{
    public bool correctParseMarker;
    public DailyBonusItemConfig[]? itemConfigs;
    public DailyBonusItemConfig[]? premiumItemConfigs; // Not read.
}

public struct DailyBonusItemConfig
{
    public int day; // From 0.
    public ProductPayout[]? payouts;
    public string? customTakeSoundClip;
}
