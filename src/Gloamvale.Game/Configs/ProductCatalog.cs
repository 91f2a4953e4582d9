namespace Gloamvale.Game.Configs;

/// <summary>The products that the purchase service sells for money.</summary>
public sealed class ProductCatalog
{
    public List<ProductCatalogItem>? products;

    public bool HasValidProducts => products?.Exists(product => !string.IsNullOrWhiteSpace(product.id)) ?? false;
}

public struct ProductCatalogItem
{
    public string? id;
    public ProductType type;
}

public enum ProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}
