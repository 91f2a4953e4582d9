using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Skins;

public enum SkinState
{
    LOCKED = 0,
    UNLOCKED = 1,
    SELECTED = 2,
}

public enum SkinWorld
{
    Default = 0,
    Pixel = 1,
}

/// <summary>Each of them keeps a skin out of the boxes.</summary>
[Flags]
public enum SkinsAttributes
{
    None = 0,
    Event = 1,
    HiddenInCatalog = 2,
    VexelPass = 4,
}

/// <summary>A costume. There is one of each for the whole run, and <see cref="SkinsController"/> changes its state in place.</summary>
/// <param name="id">Also the term of its name, the name of its template and of its payouts.</param>
public sealed class Skin(string id, SkinRarity rarity)
{
    public string Id => id;
    public SkinRarity Rarity { get; internal set; } = rarity;
    public SkinState State { get; internal set; }
    public string[] SourceOfReceipt { get; internal set; } = [];

    public string Description => DescriptionOf(id);

    /// <summary>The content key of its portrait.</summary>
    public string Icon { get; init; } = "";

    /// <summary>The content key of its model.</summary>
    public string Model { get; init; } = "";

    /// <summary>The content key of the model whose clips it plays.</summary>
    public string ClipsModel { get; init; } = "";

    public string PrefabsPath { get; init; } = Const.NeighborSkinsPrefabsPath;
    public string ShopAnimControllerName { get; init; } = "";
    public string DifficultyAnimatorControllerName { get; init; } = "";

    /// <summary>The apples that a duplicate pays.</summary>
    public int SellPrice { get; init; }

    public SkinTier Tier { get; init; }
    public SkinsAttributes Attributes { get; init; }
    public SkinWorld SkinWorld { get; init; }

    public bool IsUnlocked => State != SkinState.LOCKED;
    public bool IsSelected => State == SkinState.SELECTED;
    public bool IsHiddenInCatalog => Attributes.HasFlag(SkinsAttributes.HiddenInCatalog);

    public static string DescriptionOf(string id) => id + "_TEXT";

    internal void TryAddSourceOfReceipt(string? source)
    {
        if (source is not null && !SourceOfReceipt.Contains(source))
            SourceOfReceipt = [.. SourceOfReceipt, source];
    }
}

/// <summary>The skins of one character.</summary>
public sealed record SkinsControllerData(NpcType NpcType, Skin DefaultSkin, IReadOnlyList<Skin> Skins);
