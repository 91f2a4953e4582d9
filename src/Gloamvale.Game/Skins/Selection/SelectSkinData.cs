using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins.Selection;

[Flags]
public enum SelectSkinAttribute
{
    Default = 0,
    Locked = 1,
    IsNew = 2,
    IsEquipped = 4,
    IsFocused = 8,
    IsEvent = 16,
}

/// <summary>Which rarities a list shows. It is one choice, never a combination.</summary>
public enum SkinRarityFilter
{
    All = 0,
    Common = 1,
    Rare = 2,
    Epic = 4,
}

public enum SelectSkinTab
{
    HouseSkin = 0,
    NeighbourSkin = 1,
    PolicemanSkin = 2,
}

/// <summary>Whose wardrobe the selector opens with, and what follows when it closes.</summary>
public readonly record struct SkinSelectorTopBarPopupData(SelectSkinTab StartTab, NpcType NpcType, Action? OnClose = null);

/// <summary>For the older catalogue of houses: what the play button on the chosen house does.</summary>
public sealed record HouseSkinCatalogOpenData(Action? OnPlayPressed);

/// <summary>A skin as a selector lists it.</summary>
public sealed class SelectSkinData(string id, string icon, SkinRarity rarity, ProductConcrete? product)
{
    public string Id { get; } = id;

    /// <summary>The term of its name. One more with "_TEXT" describes it.</summary>
    public string Title { get; init; } = id;

    /// <summary>The content key of its picture.</summary>
    public string Icon => icon;

    public SkinRarity Rarity => rarity;

    /// <summary>What sells it. Null when nothing does, or while the store is not ready.</summary>
    public ProductConcrete? Product => product;

    public SelectSkinAttribute Attributes { get; private set; }

    public bool IsLocked => HasAttribute(SelectSkinAttribute.Locked);

    public bool IsNew => HasAttribute(SelectSkinAttribute.IsNew);

    public bool IsEquipped => HasAttribute(SelectSkinAttribute.IsEquipped);

    public bool IsFocused => HasAttribute(SelectSkinAttribute.IsFocused);

    public bool HasAttribute(SelectSkinAttribute attribute) => Attributes.HasFlag(attribute);

    public void SetAttribute(SelectSkinAttribute attribute, bool state) =>
        Attributes = state ? Attributes | attribute : Attributes & ~attribute;
}

/// <summary>What selectors do with their lists.</summary>
public static class SelectSkinDataHelper
{
    /// <summary>Begins with what is worn.</summary>
    public static void InitializeFocus(this IReadOnlyList<SelectSkinData> list) =>
        (list.FirstOrDefault(entry => entry.IsEquipped) ?? list.FirstOrDefault())?.SetAttribute(SelectSkinAttribute.IsFocused, true);

    /// <summary>A list that was made anew stays where the one before it was.</summary>
    public static void KeepFocus(this IReadOnlyList<SelectSkinData> list, SelectSkinData? before)
    {
        if (list.FirstOrDefault(entry => entry.Id == before?.Id) is { } same)
            list.FocusSelectSkinData(same);
        else
            list.InitializeFocus();
    }

    public static void FocusSelectSkinData(this IReadOnlyList<SelectSkinData> list, SelectSkinData wanted) =>
        list.Mark(SelectSkinAttribute.IsFocused, wanted);

    public static SelectSkinData? GetFocusedSelectSkinData(this IReadOnlyList<SelectSkinData> list) =>
        list.FirstOrDefault(entry => entry.IsFocused);

    /// <summary>That one has the mark, and no other.</summary>
    public static void Mark(this IReadOnlyList<SelectSkinData> list, SelectSkinAttribute attribute, SelectSkinData only)
    {
        foreach (var entry in list)
            entry.SetAttribute(attribute, entry == only);
    }

    public static List<SelectSkinData> FilterSelectSkinData(this IReadOnlyList<SelectSkinData> list, SkinRarityFilter filter) =>
        [.. list.Where(entry => TestRarity(entry, filter))];

    private static bool TestRarity(SelectSkinData entry, SkinRarityFilter filter) => filter == SkinRarityFilter.All
        || filter == entry.Rarity switch
        {
            SkinRarity.EPIC => SkinRarityFilter.Epic,
            SkinRarity.RARE => SkinRarityFilter.Rare,
            _ => SkinRarityFilter.Common,
        };
}
