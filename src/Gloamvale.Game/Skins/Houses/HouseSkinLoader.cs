using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Game.Skins.Houses;

/// <summary>
/// Dresses the neighbour's quarter like the house that the player has chosen. Elements that he has chosen one by one stay.
/// </summary>
public sealed class HouseSkinLoader
{
    public static readonly IReadOnlyDictionary<string, BundleId> HouseSkinIds = new Dictionary<string, BundleId>
    {
        [HouseSkinSavesHolder.SkinDefault] = BundleId.Default,
        ["skin_house_Circuse"] = BundleId.Circus,
        ["skin_house_Gingerbread"] = BundleId.Gingerbread,
        ["skin_house_summer"] = BundleId.Summer,
        ["skin_house_winter"] = BundleId.Winter,
        ["skin_house_chinese"] = BundleId.Chinese,
        ["skin_house_easter"] = BundleId.Ester,
        ["skin_house_spring"] = BundleId.Spring,
        ["skin_house_indian"] = BundleId.Indian,
    };

    public HouseSkinLoader(HouseSkinSavesHolder houses, CitySkinDataHolder town, CitySkinFacade facade)
    {
        // The cardboard house is a scene of its own, and has no look for this one, which mini-games still show.
        if (!HouseSkinIds.TryGetValue(houses.EquippedSkin, out var bundle))
            return;

        foreach (var (quarter, category) in town.Data.Slots.Where(slot => slot.Quarter == QuarterId.Neighbor).ToList())
        {
            if (town.Data.BundleOf(quarter, category) == BundleId.None)
                facade.Set(quarter, category, bundle);
        }
    }
}
