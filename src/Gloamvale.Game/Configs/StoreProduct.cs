namespace Gloamvale.Game.Configs;

/// <summary>A product as the purchase service knows it.</summary>
public sealed record StoreProduct(string Id, ProductType Type, string Title, decimal Price, string PriceText, string CurrencyCode)
{
    public bool IsAvailable { get; init; } = true;
}
