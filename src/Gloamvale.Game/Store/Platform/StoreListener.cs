using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Store.Local;

namespace Gloamvale.Game.Store.Platform;

/// <summary>The transactions whose goods the player has received.</summary>
public struct GrantedOrders
{
    public List<string>? transactionIds;
}

/// <summary>A paid order on its way to the player.</summary>
/// <param name="IsRepeat">It was granted before.</param>
/// <param name="Settle">To be called as soon as the goods have been granted.</param>
public sealed record Delivery(StoreProduct Product, string Receipt, bool IsRepeat, Action Settle);

/// <summary>Talks to the purchase service, and sees to it that an order is granted once and confirmed only afterwards.</summary>
public sealed class StoreListener
{
    private const float ConnectTimeout = 30;

    private readonly LocalStore _store;
    private readonly DataHolder<GrantedOrders> _granted;
    private readonly IHoldersRegistry _saves;
    private readonly Runtime _runtime;
    private readonly HashSet<string> _underWay = [];

    public StoreListener(LocalStore store, DataHolder<GrantedOrders> granted, IHoldersRegistry saves, Runtime runtime)
    {
        _store = store;
        _granted = granted;
        _saves = saves;
        _runtime = runtime;
        store.PurchasePending += Deliver;
        store.PurchasesFetched += OnPurchasesFetched;
        store.PurchaseFailed += OnPurchaseFailed;
        store.PurchaseDeferred += product => runtime.Log.Raise(PurchaseDeferredEvent, product);
    }

    public event Action<Delivery>? PurchaseSuccessEvent;
    public event Action<StoreProduct>? PurchaseFailedEvent;
    public event Action<StoreProduct>? PurchaseDeferredEvent;

    public bool IsInitialized { get; private set; }

    public string? PriceNote => LocalStore.PriceNote;

    private List<string> Granted => _granted.Data.transactionIds ??= [];

    /// <summary>False when the service could not be reached.</summary>
    public async Task<bool> Initialize(ProductCatalog catalog)
    {
        if (!await Connect())
            return false;

        foreach (var product in _store.FetchProducts(catalog))
            Note($"Product {product.Id} fetched.");
        IsInitialized = true;
        return true;
    }

    /// <summary>Has everything delivered that was bought before, or paid while the game was not running.</summary>
    public void FetchPurchases() => _store.FetchPurchases();

    public StoreProduct? GetProduct(string id) => _store.GetProduct(id);

    public bool IsProductOwned(string id) => _store.IsOwned(id);

    public void InitiatePurchase(StoreProduct product) => _store.Purchase(product).Forget(_runtime.Log);

    public string? RestoreTransactions() => _store.RestoreTransactions();

    private async Task<bool> Connect()
    {
        using var patience = new CancellationTokenSource();
        try
        {
            var connection = _store.Connect(patience.Token);
            if (await _runtime.Scheduler.Within(ConnectTimeout, connection))
            {
                await connection;
                Note("Store connected");
                return true;
            }

            patience.Cancel();
            Note($"StoreController.Connect timed out after {ConnectTimeout}s");
        }
        catch (IOException error)
        {
            Note("StoreController.Connect failed: " + error.Message);
        }
        return false;
    }

    private void OnPurchasesFetched(IReadOnlyList<Order> orders)
    {
        foreach (var order in orders)
        {
            Note($"Confirmed order: product={order.productId}, transaction={order.transactionId}");
            Deliver(order);
        }
    }

    private void OnPurchaseFailed((StoreProduct Product, string Reason) failure)
    {
        Note($"Purchase failed: {failure.Product.Id}. {failure.Reason}");
        _runtime.Log.Raise(PurchaseFailedEvent, failure.Product);
    }

    private void Deliver(Order order)
    {
        var id = order.transactionId;
        if (GetProduct(order.productId) is { } product && _underWay.Add(id))
        {
            // An order is confirmed only once it was granted, also when the note of that is damaged.
            var isRepeat = order.state == OrderState.Confirmed || Granted.Contains(id);
            _runtime.Log.Raise(PurchaseSuccessEvent, new Delivery(product, id, isRepeat, () => Settle(order)));
        }
    }

    // The goods and the note that they were granted share one write; a kill before the confirmation then repeats nothing.
    private void Settle(Order order)
    {
        _underWay.Remove(order.transactionId);
        if (!Granted.Contains(order.transactionId))
            Granted.Add(order.transactionId);
        _saves.Flush();
        if (order.state == OrderState.Pending && _saves.Troubles.IsNothingOwed)
            _store.Confirm(order);
    }

    private void Note(string text) => _runtime.Log.Info("[StoreListener] " + text);
}
