namespace Gloamvale.Game.Configs;

/// <summary>How skins are shown for sale; an item's store id is the id of its skin.</summary>
public struct SkinCatalogViewConfig
{
    public bool correctParseMarker;
    public ShopItemConfig[]? items;
}
