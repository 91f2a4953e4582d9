/*
 * Holds skin box odds as three-tier counters, one type serving distribution, guarantee and reroll
 * alike. GetTierByRarity and With map rarities to tiers identically, so change both together.
 */
using Gloamvale.Game.Contracts;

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

    /// <summary>
    /// Any rarity but EPIC or RARE reads tier1.
    /// </summary>
    public readonly int GetTierByRarity(SkinRarity rarity) =>
        rarity switch { SkinRarity.EPIC => tier3, SkinRarity.RARE => tier2, _ => tier1 };

    /// <summary>
    /// Returns a changed copy: (1, 2, 3) with RARE set to 0 gives (1, 0, 3).
    /// </summary>
    public readonly TiersDropCounter With(SkinRarity rarity, int value) => rarity switch
    {
        SkinRarity.EPIC => this with { tier3 = value },
        SkinRarity.RARE => this with { tier2 = value },
        _ => this with { tier1 = value },
    };
}
