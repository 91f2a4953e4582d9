namespace Gloamvale.Game.Configs;

/// <summary>The game's own catalogue of what is sold.</summary>
public struct ProductCatalogConcreteV2
{
    public List<ProductConcrete>? products;
    public bool correctParseMarker;
}

public enum SaleType
{
    None = 0,
    Apples = 1,
    RealMoney = 2,
    ForAds = 3,
    Gems = 4,
    Rent = 5,
    Vote = 6,
}
