namespace Gloamvale.Game.Configs;

/// <summary>The shops by name, and the items that their pages list by id.</summary>
public struct ShopsConfig
{
    public bool correctParseMarker;
    public Dictionary<string, ShopConfig>? shops;
    public ShopItemConfig[]? items;
}

public sealed class ShopConfig
{
    public int notEnoughApplesPageId;
    public ShopPageData[]? pages;
}

public struct ShopPageData
{
    public int id; // 1 is the main page.
    public int order;
    public string? key; // The term of its title.
    public bool showBack;
    public string? iconName;
    public string? infoButtonName;
    public string[]? items;
    public ShopPageContentContainer[]? contents;
}

public struct ShopPageContentContainer
{
    public ShopPageContentType type; // Not read.
    public ShopPageContent data;
}

public struct ShopPageContent
{
    public string? view;
    public bool setPos; // Not read.
    public float offsetX;
    public float offsetY;
    public float scale;
    public string? data; // Not read.
}

public enum ShopPageContentType
{
    VoteTimer = 10,
}
