/*
 * Builds each character's skins from a list of ids. Create passes the ids to Dress, which makes
 * the default skin and sends the others through Costume, and both end in Hang, where the id
 * settles the remaining properties. CollectionsOf then sorts the finished skins into groups
 * without copying them.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Skins;

/// <summary>The costumes that the game has. Each call makes new records, since they carry a run's state.</summary>
public static class Wardrobe
{
    /// <summary>The collection of the costumes for feasts.</summary>
    public const string Lanterns = "Lanterns";

    /// <summary>The content key of the character in his own clothes, with his clips.</summary>
    public static string ModelOf(NpcType man) => $"Models/People/{man}";

    /// <summary>
    /// Saves refer to skins by these ids. If one is renamed, SkinsController logs the old entry as
    /// unknown when it loads and then stores the list without it, so the player loses that skin.
    /// </summary>
    public static SkinsControllerData[] Create() =>
    [
        Dress(
            NpcType.Neighbor, Const.SKIN_NEIGHBOUR_DEFAULT,
            "SKIN_NEIGHBOUR_1_BATH", "SKIN_NEIGHBOUR_1_LAUNDRY", "SKIN_NEIGHBOUR_1_LOST", "SKIN_NEIGHBOUR_1_CURTAIN",
            "SKIN_NEIGHBOUR_2_GNOME", "SKIN_NEIGHBOUR_2_BEE", "SKIN_NEIGHBOUR_2_SNAIL", "SKIN_NEIGHBOUR_2_SNOWMAN",
            "SKIN_NEIGHBOUR_3_DIVER", "SKIN_NEIGHBOUR_3_ADMIRAL", "SKIN_NEIGHBOUR_3_LEEK", "SKIN_NEIGHBOUR_3_CUPID",
            "SKIN_NEIGHBOUR_3_GHOST", "SKIN_NEIGHBOUR_CHINESE_3_DRAGON", "SKIN_NEIGHBOUR_CHINESE_3_LAMPLIGHTER",
            "SKIN_NEIGHBOUR_CHINESE_3_MINOTAUR", Const.SKIN_NEIGHBOUR_3_PIXELMAN),
        Dress(
            NpcType.Policeman, Const.SKIN_POLICEMAN_DEFAULT,
            "SKIN_POLICEMAN_1_HEDGE", "SKIN_POLICEMAN_1_ZEBRA", "SKIN_POLICEMAN_1_TEAPOT",
            "SKIN_POLICEMAN_2_SWAN", "SKIN_POLICEMAN_2_DOUGHNUT", "SKIN_POLICEMAN_2_GRANDAD", "SKIN_POLICEMAN_2_LOLLY",
            "SKIN_POLICEMAN_3_MOUNTED", "SKIN_POLICEMAN_3_LIGHTHOUSE", Const.SKIN_POLICEMAN_3_PIXELMAN),
    ];

    /// <summary>A character's costumes as boxes offer them.</summary>
    public static SkinsCollections CollectionsOf(SkinsControllerData character)
    {
        // A lookup gives an empty sequence for a key it lacks, so a character without feast
        // costumes gets an empty Lanterns group and no exception.
        var feasts = character.Skins.ToLookup(skin => skin.Id.Contains("_CHINESE_"));
        return new SkinsCollections(
            character.NpcType, new SkinsCollection(SkinsCollections.DefaultName, [.. feasts[false]]),
            new SkinsCollection(Lanterns, [.. feasts[true]]));
    }

    private static SkinsControllerData Dress(NpcType man, string usual, params string[] costumes)
    {
        // The only skin here with DEFAULT rarity, which makes SkinsController start it as SELECTED
        // and own it from the beginning. Its model is the character's own, so WornCostume leaves
        // the figure's body visible.
        var everyday = Hang(man, usual, SkinRarity.DEFAULT, SkinTier.none, sellPrice: 0, ModelOf(man), $"Pictures/Skins/{man}Default");
        // The same object is both the default and a list member, so EquipSkin can reset its state
        // along with the others.
        return new SkinsControllerData(man, everyday, [everyday, .. costumes.Select(id => Costume(man, id))]);
    }

    /// <summary>The digit in its id is its rarity.</summary>
    private static Skin Costume(NpcType man, string id)
    {
        // SKIN_POLICEMAN_2_SWAN becomes RARE and sells for 60. An id with neither _1_ nor _2_
        // falls through to EPIC and 120, so a mistyped digit raises no error.
        var (rarity, tier, sellPrice) = id.Contains("_1_") ? (SkinRarity.UNCOMMON, SkinTier.skin_tier1, 30)
            : id.Contains("_2_") ? (SkinRarity.RARE, SkinTier.skin_tier2, 60)
            : (SkinRarity.EPIC, SkinTier.skin_tier3, 120);
        return Hang(man, id, rarity, tier, sellPrice, $"Models/People/Skins/{id}", $"Pictures/Skins/{id}");
    }

    /// <summary>
    /// Clips come from the character's own model whatever the costume. Event and VexelPass skins
    /// stay out of a box's pool until its last fallback, which accepts all attributes.
    /// </summary>
    private static Skin Hang(NpcType man, string id, SkinRarity rarity,
        SkinTier tier, int sellPrice, string model, string icon) => new(id, rarity)
        {
            Icon = icon,
            Model = model,
            ClipsModel = ModelOf(man),
            ShopAnimControllerName = $"{id}/ShopAnimator",
            DifficultyAnimatorControllerName = $"{id}/ShopAnimator",
            Tier = tier,
            SellPrice = sellPrice,
            SkinWorld = id.EndsWith("_PIXELMAN", StringComparison.Ordinal) ? SkinWorld.Pixel : SkinWorld.Default,
            Attributes = id switch
            {
                Const.SKIN_NEIGHBOUR_3_PIXELMAN or Const.SKIN_POLICEMAN_3_PIXELMAN => SkinsAttributes.Event,
                "SKIN_NEIGHBOUR_2_SNOWMAN" or "SKIN_POLICEMAN_2_LOLLY" => SkinsAttributes.VexelPass,
                _ => SkinsAttributes.None,
            },
        };
}
