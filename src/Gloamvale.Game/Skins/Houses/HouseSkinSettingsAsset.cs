using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Skins.Houses;

/// <param name="id">Also names its product, its payouts and its picture, and is the term of its name unless it has a title of its
/// own.</param>
/// <param name="sellPrice">The apples that it pays when a bundle brings it a second time.</param>
public readonly record struct HouseSkinData(
    string? id, HouseSkinMode mode = HouseSkinMode.Default, SkinsAttributes attributes = SkinsAttributes.None,
    SkinRarity skinRarity = SkinRarity.UNCOMMON, int sellPrice = 0, string? customTitleKey = null)
{
    public string? Title => customTitleKey is [_, ..] ? customTitleKey : id;

    /// <summary>The content key of the house as seen from its gate.</summary>
    public string Picture => $"Pictures/Houses/{id}";
}

/// <summary>The looks that the neighbour's house can have. One that isn't listed here plays the plain level.</summary>
public sealed class HouseSkinSettingsAsset
{
    private const int SellPrice = 20;

    public List<HouseSkinData> HouseSkinDatas { get; } =
    [
        // The neighbour's own clothes have the same id, and the term.
        new(HouseSkinSavesHolder.SkinDefault, skinRarity: SkinRarity.DEFAULT, customTitleKey: "HOUSE_SKIN_DEFAULT"),
        Uncommon("skin_house_summer"),
        Uncommon("skin_house_spring"),
        Rare("skin_house_Circuse"),
        Rare("skin_house_winter"),
        Rare("skin_house_easter"),
        Epic("skin_house_Gingerbread"),
        Epic("skin_house_chinese"),
        Epic("skin_house_indian"),
        Epic(Const.SKIN_DEFAULT_minecraft) with { mode = HouseSkinMode.Minecraft, sellPrice = 100 },
    ];

    public HouseSkinData GetSkinById(string? id) => HouseSkinDatas.Find(skin => skin.id == id);

    public bool IsSkinIdExist(string? id) => HouseSkinDatas.Exists(skin => skin.id == id);

    private static HouseSkinData Uncommon(string id) => new(id, skinRarity: SkinRarity.UNCOMMON, sellPrice: SellPrice);

    private static HouseSkinData Rare(string id) => new(id, skinRarity: SkinRarity.RARE, sellPrice: SellPrice);

    private static HouseSkinData Epic(string id) => new(id, skinRarity: SkinRarity.EPIC, sellPrice: SellPrice);
}
