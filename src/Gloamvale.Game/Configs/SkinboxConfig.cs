namespace Gloamvale.Game.Configs;

/// <summary>The odds of skin boxes.</summary>
public struct SkinboxConfig
{
    public bool correctParseMarker;
    public TiersDropCounter tiersDropCounterDistribution;
    public TiersDropCounter guaranteeTiersDropCounterInterval;
    public string[]? eventsCurrent;
    public int guaranteeEvents;
    public TiersDropCounter dublicateReroll;
}

/// <summary>A number for each rarity: uncommon, rare and epic.</summary>
public struct TiersDropCounter
{
    public int tier1;
    public int tier2;
    public int tier3;
}
