namespace Gloamvale.Game.Contracts;

/// <summary>A product as the purchase service knows it.</summary>
public sealed record StoreProduct(string Id, ProductType Type, string Title, decimal Price, string PriceText, string CurrencyCode)
{
    public bool IsAvailable { get; init; } = true;
}

public enum ProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}
