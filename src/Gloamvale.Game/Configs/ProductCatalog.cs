using Gloamvale.Game.Contracts;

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
    public List<StoreID>? storeIDs; // Not read. For a store that knows the product under another id.
    public ProductDescription defaultDescription;
    public List<ProductDescription>? descriptions; // Not read.
    public List<ProductCatalogPayout>? payouts; // Not read.
}

public struct StoreID
{
    public string? store; // Not read.
    public string? id; // Not read.
}

public struct ProductDescription
{
    public string? locale; // Not read.
    public string? title;
    public string? description; // Not read.
}

public struct ProductCatalogPayout
{
    public string? type; // Not read.
    public string? subtype; // Not read.
    public double quantity; // Not read.
    public string? data; // Not read.
}
