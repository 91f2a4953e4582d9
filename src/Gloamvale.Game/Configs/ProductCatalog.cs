namespace Gloamvale.Game.Configs;

/// <summary>The products that the purchase service sells for money.</summary>
public sealed class ProductCatalog
{
    public string? currencyCode;
    public string? currencySign;
    public List<ProductCatalogItem>? products;

    public bool HasValidProducts => products?.Exists(product => !string.IsNullOrWhiteSpace(product.id)) ?? false;
}

public struct ProductCatalogItem
{
    public string? id;
    public ProductType type;
    public double price; // Only shown: the local store charges nothing.
    public List<StoreID>? storeIDs; // For a store that knows the product under another id.
    public ProductDescription defaultDescription;
    public List<ProductDescription>? descriptions;
    public List<ProductCatalogPayout>? payouts;
}

public struct StoreID
{
    public string? store;
    public string? id;
}

public struct ProductDescription
{
    public string? locale;
    public string? title;
    public string? description;
}

public struct ProductCatalogPayout
{
    public string? type;
    public string? subtype;
    public double quantity;
    public string? data;
}

public enum ProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}
