/*
 * Picks the skin for an opened box and keeps the saved counters that steer later boxes. An
 * overload settles a pool and a weight for each rarity; Open draws until it has a locked skin or
 * runs out of redraws, then hands it to the overload that takes a Skin, which updates the tallies
 * and raises the event last. The counters sit in one saved struct changed by reference, and
 * guarantees reset theirs before the draw. A duplicate is known by being unlocked already, so
 * nothing may unlock the skin before it is drawn.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Skins;

public struct SkinboxesData
{
    public bool wereBoughtPreviously; // Not read.
    public int skinboxesOpened;
    public int skinboxesFromDuplicate; // New skins since the last duplicate; -1 before the first.
    public int skinboxDropNotEvent; // Counts the drops from event collections.
    public TiersDropCounter tiersDropCounterInARow;
    public TiersDropCounter totalDrops;
}

public sealed class SkinboxesDataHolder(ILocalDataProvider files, IHoldersRegistry registry) : DataHolder<SkinboxesData>(files, registry)
{
    protected override SkinboxesData CreateDefault() => new() { skinboxesFromDuplicate = -1, skinboxDropNotEvent = -1 };
}

/// <summary>Draws the skin of a box, counts the drop and announces it. It never unlocks anything.</summary>
public sealed class SkinboxOpenController(
    IConfigHolder configs, SkinsCollectionsHolder collections, SkinboxesDataHolder saves, Random random, Log log)
{
    /// <summary>
    /// Weights are matched to this by index, so its order must agree with what UsableWeights
    /// returns.
    /// </summary>
    private static readonly SkinRarity[] Rarities = [SkinRarity.UNCOMMON, SkinRarity.RARE, SkinRarity.EPIC];

    public event Action<Skin>? OnSkinboxOpened;

    private SkinboxConfig Config => configs.SkinboxConfig;

    public Skin OpenSkinbox(NpcType type) => Open(CurrentPool(type), WeightsAfterGuarantees());

    public Skin OpenSkinbox(NpcType type, IEnumerable<string> eventIds) => Open(Pool(type, eventIds, null), WeightsAfterGuarantees());

    /// <summary>
    /// Skips the tier guarantees: DEFAULT takes the configured odds as they are, any other priority
    /// puts the whole weight on itself.
    /// </summary>
    public Skin OpenSkinbox(NpcType type, SkinRarity priority) => Open(
        CurrentPool(type),
        priority == SkinRarity.DEFAULT ? Config.tiersDropCounterDistribution : default(TiersDropCounter).With(priority, 1));

    /// <summary>Counts the skin as a drop without drawing.</summary>
    public Skin OpenSkinbox(Skin skin)
    {
        ref var data = ref saves.Data;
        if (skin.Rarity != SkinRarity.DEFAULT)
        {
            data.totalDrops = data.totalDrops.With(skin.Rarity, data.totalDrops.GetTierByRarity(skin.Rarity) + 1);
            var inARow = data.tiersDropCounterInARow.GetTierByRarity(skin.Rarity) + 1;
            // Starting from an empty counter ends the other runs: after three UNCOMMON, one RARE
            // leaves RARE at 1 and UNCOMMON at 0.
            data.tiersDropCounterInARow = default(TiersDropCounter).With(skin.Rarity, inARow);
        }

        data.skinboxesOpened++;
        data.wereBoughtPreviously = true;
        log.Raise(OnSkinboxOpened, skin);
        return skin;
    }

    private OrderedDictionary<Skin, string> CurrentPool(NpcType type)
    {
        var isEventDue = saves.Data.skinboxDropNotEvent >= Config.guaranteeEvents;
        if (isEventDue)
            saves.Data.skinboxDropNotEvent = 0;
        return Pool(type, Config.eventsCurrent ?? [], isEventDue ? SkinsCollections.DefaultName : null);
    }

    private OrderedDictionary<Skin, string> Pool(NpcType type, IEnumerable<string> names, string? excluded) =>
        collections.GetCollectionByNpcType(type).GetAllSkinsByCollections(names, excluded, includeHidden: false);

    /// <summary>
    /// Changes the saved runs but only a copy of the configured weights. With intervals of 3 for
    /// tier2 and 5 for tier3, a tier1 run of 3 removes tier1 from this draw, and a tier2 run of 5
    /// leaves only tier3.
    /// </summary>
    private TiersDropCounter WeightsAfterGuarantees()
    {
        var (weights, interval) = (Config.tiersDropCounterDistribution, Config.guaranteeTiersDropCounterInterval);
        ref var inARow = ref saves.Data.tiersDropCounterInARow;
        if (Math.Max(inARow.tier1, inARow.tier2) >= interval.tier3)
            inARow.tier1 = inARow.tier2 = weights.tier1 = weights.tier2 = 0;
        else if (inARow.tier1 >= interval.tier2)
            inARow.tier1 = weights.tier1 = 0;
        return weights;
    }

    private Skin Open(OrderedDictionary<Skin, string> pool, TiersDropCounter wanted)
    {
        var weights = UsableWeights(pool.Keys, wanted);
        var skin = Draw();
        // The first skin's rarity fixes the limit for all redraws. The count passes through 0, so
        // a setting of 2 allows up to three, a negative one none.
        for (var rerolls = Config.dublicateReroll.GetTierByRarity(skin.Rarity); rerolls >= 0 && skin.IsUnlocked; rerolls--)
            skin = Draw();

        ref var data = ref saves.Data;
        if (skin.IsUnlocked)
            data.skinboxesFromDuplicate = 0;
        else if (data.skinboxesFromDuplicate >= 0)
            data.skinboxesFromDuplicate++;
        if (pool[skin] != SkinsCollections.DefaultName)
            data.skinboxDropNotEvent++;
        return OpenSkinbox(skin);

        Skin Draw()
        {
            // Rarity comes first, so more skins of one rarity don't make that rarity likelier.
            var rarity = Rarities[Utilities.WeightedRandom(random, weights)];
            var candidates = pool.Keys.Where(each => each.Rarity == rarity).ToList();
            return candidates[random.Next(candidates.Count)];
        }
    }

    /// <summary>When the pool lacks what is wanted, the configured odds hold for what it has; failing those, even ones.</summary>
    private int[] UsableWeights(IEnumerable<Skin> pool, TiersDropCounter wanted)
    {
        TiersDropCounter[] choices = [wanted, Config.tiersDropCounterDistribution, new() { tier1 = 1, tier2 = 1, tier3 = 1 }];
        return choices.Select(OverThePool).FirstOrDefault(weights => weights.Any(weight => weight > 0))
            ?? throw new InvalidOperationException("There is no skin that a box could hold.");

        // A rarity missing from the pool weighs 0, which keeps Draw's candidates from being empty.
        // Wanting EPIC from a pool without it gives 0, 0, 0, and the next choice is tried.
        int[] OverThePool(TiersDropCounter odds) =>
            [.. Rarities.Select(rarity => pool.Any(skin => skin.Rarity == rarity) ? Math.Max(0, odds.GetTierByRarity(rarity)) : 0)];
    }
}
