namespace Gloamvale.Game.Contracts;

/// <summary>The store as the rest of the game sees it.</summary>
public interface IStoreProvider
{
    /// <summary>A purchase has failed for lack of apples or gems.</summary>
    event Action? NotEnoughApples;

    bool IsInit { get; }
    bool IsInitFailed { get; }
    bool IsInitializing { get; }
    bool IsProcessRealPurchase { get; }

    /// <summary>The term of what the purchase service has to say about prices in money, if anything.</summary>
    string? PriceNote { get; }

    void RestorePurchases(Action<bool>? callback = null);

    /// <summary>Calls back exactly once, perhaps within the call: true when the goods have been granted, false on any failure.</summary>
    /// <param name="granted">What it changes is saved together with the goods.</param>
    void BuyProduct(string productId, Action<bool>? callback = null, Action? granted = null);

    bool NeedRestoreButton();

    /// <summary>Fails for an id that the catalogue lacks: ask <see cref="HasProduct"/> first where the id comes from a record.</summary>
    ProductConcrete GetProduct(string productId);

    bool IsProductBoughtSafe(string productId);

    /// <summary>Only valid products, in the catalogue's order.</summary>
    IEnumerable<ProductConcrete> GetProducts(Func<ProductConcrete, bool> predicate);

    /// <summary>Those that grant nothing else.</summary>
    IEnumerable<ProductConcrete> GetProducts(PayoutId payoutId);

    IEnumerable<ProductConcrete> GetProductsWhereAnyPayout(PayoutId payoutId);
    bool HasProduct(string? productId);

    /// <summary>False for what the player has already. It doesn't look at the price.</summary>
    bool IsBuyAllowed(ProductConcrete product);
}
