using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins;

public readonly record struct HouseSkinData(string? id, HouseSkinMode mode);

/// <summary>Stands in for the list of house skins. A skin that it does not know plays the plain level.</summary>
public sealed class HouseSkinSettingsAsset
{
    public List<HouseSkinData> HouseSkinDatas { get; } = [new(HouseSkinSavesHolder.SkinDefault, HouseSkinMode.Default)];

    public HouseSkinData GetSkinById(string id) => HouseSkinDatas.Find(skin => skin.id == id);
}

/// <summary>Stands in for the saved house skins: every run starts with the default one.</summary>
public sealed class HouseSkinSavesHolder
{
    public const string SkinDefault = "SKIN_DEFAULT";

    public string EquippedSkin { get; set; } = SkinDefault;
}
