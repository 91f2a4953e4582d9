/*
 * Lists house skins, each with its catalogue page and badges; a record without the list leaves it
 * null.
 */
using Gloamvale.Game.Core;


namespace Gloamvale.Game.Configs;

public struct HouseSkinCatalogConfig
{
    public bool correctParseMarker;
    public HouseSkinCatalogConfigItem[]? HouseSkinCatalogItems;
}

public struct HouseSkinCatalogConfigItem
{
    public string? id;
    public HouseSkinCatalogPages type;
    public bool isNew;
    public bool isSale;
    public string? offerEnd; // Not read.
}
