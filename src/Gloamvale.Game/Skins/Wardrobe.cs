using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Skins;

/// <summary>The costumes that the game has. Each call makes new records, since they carry a run's state.</summary>
public static class Wardrobe
{
    public static SkinsControllerData[] Create() =>
    [
        Dress(NpcType.Neighbor, Const.SKIN_NEIGHBOUR_DEFAULT, "SKIN_NEIGHBOUR_1_BATH", "SKIN_NEIGHBOUR_2_GNOME", "SKIN_NEIGHBOUR_3_DIVER"),
        Dress(
            NpcType.Policeman, Const.SKIN_POLICEMAN_DEFAULT, "SKIN_POLICEMAN_1_HEDGE", "SKIN_POLICEMAN_2_SWAN", "SKIN_POLICEMAN_3_MOUNTED"),
    ];

    private static SkinsControllerData Dress(NpcType man, string usual, string uncommon, string rare, string epic)
    {
        Skin[] skins =
        [
            Costume(usual, SkinRarity.DEFAULT, "Default", SkinTier.none, 0),
            Costume(uncommon, SkinRarity.UNCOMMON, "Uncommon", SkinTier.skin_tier1, 30),
            Costume(rare, SkinRarity.RARE, "Rare", SkinTier.skin_tier2, 60),
            Costume(epic, SkinRarity.EPIC, "Epic", SkinTier.skin_tier3, 120),
        ];
        return new SkinsControllerData(man, skins[0], skins);

        Skin Costume(string id, SkinRarity rarity, string file, SkinTier tier, int sellPrice) => new(id, rarity)
        {
            Icon = $"Pictures/Skins/{man}{file}",
            Model = rarity == SkinRarity.DEFAULT ? $"Models/People/{man}" : $"Models/People/Skins/{man}{file}",
            ClipsModel = $"Models/People/{man}",
            ShopAnimControllerName = $"{man}/ShopAnimator",
            DifficultyAnimatorControllerName = $"{man}/ShopAnimator",
            Tier = tier,
            SellPrice = sellPrice,
        };
    }
}
