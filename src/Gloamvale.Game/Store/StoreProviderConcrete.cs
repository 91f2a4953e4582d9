/*
 * Answers questions about the shop's products and runs purchases. Lookups go to the catalogue,
 * readiness comes from the platform and the catalogue together, and listings leave out products
 * that are not valid for the current locale. A purchase passes from BuyProduct through Buy to
 * PayAndGrant, which takes payment by sale type and then has the goods published. The field
 * _underWay is the lock that admits one purchase at a time. The extension methods add an awaitable
 * purchase and the check that hides a product once others are bought.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Store.Platform;

namespace Gloamvale.Game.Store;

/// <summary>Answers for the catalogue, and buys by sale type. One purchase is under way at a time.</summary>
public sealed class StoreProviderConcrete(
    ProductIndex catalog, StoreProvider platform, RealMoneyCheckout money, AdCheckout adCheckout, PurchaseHandler purchases,
    ISoftCoinHolder coins, IReadOnlyList<IPayoutInfo> rules, ILocaleHolder locale, Log log) : IStoreProvider
{
    private ProductConcrete? _underWay;

    public event Action? NotEnoughApples;

    /// <summary>
    /// If the platform has succeeded but the catalogue has not arrived, this is false while
    /// IsInitFailed is true, so IsInitializing is false too and nobody waits on.
    /// </summary>
    public bool IsInit => platform.IsInitSuccess && catalog.HasArrived;

    /// <summary>The platform reports only after the records are read, so a catalogue that is missing then is broken.</summary>
    public bool IsInitFailed => platform.IsInitFailed || (platform.IsInitSuccess && !catalog.HasArrived);

    public bool IsInitializing => !IsInit && !IsInitFailed;

    public bool IsProcessRealPurchase => _underWay is { IsForRealMoney: true };

    public string? PriceNote => platform.PriceNote;

    public void RestorePurchases(Action<bool>? callback = null) => log.Raise(callback, platform.RestorePurchases());

    public bool NeedRestoreButton() => platform.NeedRestoreButton();

    public bool HasProduct(string? productId) => catalog.Find(productId) is not null;

    public ProductConcrete GetProduct(string productId) =>
        catalog.Find(productId) ?? throw new KeyNotFoundException("No such product in store " + productId);

    /// <summary>
    /// Gives false before the store is ready and for an unknown id, where GetProduct would throw.
    /// </summary>
    public bool IsProductBoughtSafe(string productId) => IsInit && catalog.Find(productId) is { IsBought: true };

    public IEnumerable<ProductConcrete> GetProducts(Func<ProductConcrete, bool> predicate) =>
        catalog.All.Where(product => product.IsValid(locale) && predicate(product));

    /// <summary>
    /// Matches only if all payouts have this id, so a bundle that also pays something else is left
    /// out; GetProductsWhereAnyPayout is the looser search. A product with no payouts matches any
    /// id, as All is true on an empty list.
    /// </summary>
    public IEnumerable<ProductConcrete> GetProducts(PayoutId payoutId) =>
        GetProducts(product => product.Payouts.All(payout => payout.id == payoutId));

    public IEnumerable<ProductConcrete> GetProductsWhereAnyPayout(PayoutId payoutId) => GetProducts(product => product.HasPayout(payoutId));

    /// <summary>
    /// A payout that no rule names is allowed; where several rules name it, all of them must agree.
    /// </summary>
    public bool IsBuyAllowed(ProductConcrete product) =>
        !product.IsBought
        && product.Payouts.All(payout => rules.All(rule => rule.PayoutId != payout.id || rule.IsBuyAllowed(payout)))
        && !this.IsAllDependencyProductBought(product);

    public void BuyProduct(string productId, Action<bool>? callback = null, Action? granted = null) =>
        Buy(productId, callback, granted).Forget(log);

    private async Task Buy(string productId, Action<bool>? callback, Action? granted)
    {
        // Stays false for an unknown product, for a call made while another purchase runs, and
        // when payment or granting fails. The callback is raised on all of these paths.
        var isGranted = false;
        if (catalog.Find(productId) is not { } product || !product.IsValid(locale))
        {
            log.Error($"The product \"{productId}\" is not on sale.");
        }
        else if (_underWay is null)
        {
            // Taken before the first await, so a second call during payment skips the branch and
            // is answered with false.
            _underWay = product;
            await log.GuardAsync(async () => isGranted = await PayAndGrant(product, granted));
            // Released before the callback is raised, so the callback may start the next purchase.
            _underWay = null;
        }
        log.Raise(callback, isGranted);
    }

    private async Task<bool> PayAndGrant(ProductConcrete product, Action? granted)
    {
        // The checkout gets the granted action and answers for the whole purchase, so Publish is
        // not called here for real money.
        if (product.IsForRealMoney)
            return await money.Buy(product, granted);

        // Adverts must be watched, votes pass at once, and any other sale type is checked against
        // the soft coin balance.
        var isPaid = product.saleType switch
        {
            SaleType.ForAds or SaleType.Rent => await adCheckout.Watch(product),
            SaleType.Vote => true,
            _ => CanAfford(product),
        };
        return isPaid && await purchases.Publish(product, granted: granted);
    }

    private bool CanAfford(ProductConcrete product)
    {
        // A balance equal to the price is enough: 50 coins buy at 50, but a price of 51 raises
        // NotEnoughApples. Nothing is deducted here.
        if (product.price <= coins.CoinCount(product.saleType))
            return true;

        log.Raise(NotEnoughApples);
        return false;
    }
}

public static class StoreProviderExtensions
{
    /// <summary>True when the goods have been granted.</summary>
    /// <param name="granted">What it changes is saved together with the goods.</param>
    public static Task<bool> BuyAsync(this IStoreProvider store, string productId, Action? granted = null)
    {
        // SetResult throws if called twice, so this relies on BuyProduct raising its callback
        // exactly once, as Buy does on its last line.
        var answer = new TaskCompletionSource<bool>();
        store.BuyProduct(productId, answer.SetResult, granted);
        return answer.Task;
    }

    /// <summary>Whether the products that hide this one are all bought. False when it names none.</summary>
    public static bool IsAllDependencyProductBought(this IStoreProvider store, ProductConcrete product) =>
        product.disableIfProductBought is [_, ..] ids && ids.TrueForAll(id => store.HasProduct(id) && store.GetProduct(id).IsBought);
}
