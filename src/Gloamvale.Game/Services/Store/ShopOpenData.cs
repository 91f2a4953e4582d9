namespace Gloamvale.Game.Services.Store;

public sealed record ShopOpenData
{
    /// <summary>Null or empty for the main shop.</summary>
    public string? ShopName { get; init; }
}
