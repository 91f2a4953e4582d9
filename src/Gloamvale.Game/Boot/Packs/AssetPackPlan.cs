using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Game.Boot.Packs;

/// <summary>Decides which packs are needed, and when.</summary>
public static class AssetPackPlan
{
    public const string PvP = "PvP";

    /// <summary>Not needed for the first session: fetched behind the main menu, or just before use.</summary>
    public static readonly IReadOnlyList<string> Deferred = [PvP, "Level2", "Level3", "PixelMode", "Level1Skins"];

    public static string[] FirstSession(IEnumerable<string> onDemandPacks, IEnumerable<string> neededAtStart) =>
        [.. onDemandPacks.Except(Deferred).Union(neededAtStart)];

    /// <summary>A key depends on everything that carries it as a label.</summary>
    public static string[] PacksFor(IEnumerable<string> keys, ContentCatalog content, IAssetPackDelivery delivery)
    {
        HashSet<string> seen = [];
        foreach (var key in keys)
            Collect(key);
        return [.. seen.Select(delivery.PackOf).OfType<string>().Distinct()];

        void Collect(string key)
        {
            if (!seen.Add(key))
                return;
            foreach (var dependency in content.Labelled(key))
                Collect(dependency);
        }
    }

    public static IEnumerable<string> EquippedCitySkinKeys(CitySkinMap map) =>
        from quarter in map.quarters ?? []
        from category in quarter.categories ?? []
        let bundle = category.bundleId == BundleId.None ? BundleId.Default : category.bundleId
        select IdParser.SpriteName(quarter.quarterId, category.categoryId, bundle);
}
