namespace Gloamvale.Game.Contracts;

public sealed record ShopOpenData
{
    /// <summary>Null or empty for the main shop.</summary>
    public string? ShopName { get; init; }
}
