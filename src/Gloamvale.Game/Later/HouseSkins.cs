using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Skins;

public readonly record struct HouseSkinData(string? id, HouseSkinMode mode, int sellPrice = 0, string? customTitleKey = null);

/// <summary>Stands in for the list of house skins. A skin that it does not know plays the plain level.</summary>
public sealed class HouseSkinSettingsAsset
{
    public List<HouseSkinData> HouseSkinDatas { get; } = [new(HouseSkinSavesHolder.SkinDefault, HouseSkinMode.Default)];

    public HouseSkinData GetSkinById(string id) => HouseSkinDatas.Find(skin => skin.id == id);
}

public struct HouseSkinSaveData
{
    public Dictionary<string, string?>? sourcesOfBoughtSkins;
}

/// <summary>Stands in for the saved house skins. It remembers which were granted, but every run starts with the default one.</summary>
public sealed class HouseSkinSavesHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<HouseSkinSaveData>(files, registry)
{
    public const string SkinDefault = "SKIN_DEFAULT";

    public string EquippedSkin { get; set; } = SkinDefault;

    public bool IsSkinBought(string? id) => id == SkinDefault || (id is not null && Data.sourcesOfBoughtSkins?.ContainsKey(id) == true);

    public void UnlockSkin(string? id, string? source)
    {
        if (id is not null)
            (Data.sourcesOfBoughtSkins ??= []).TryAdd(id, source);
    }
}
