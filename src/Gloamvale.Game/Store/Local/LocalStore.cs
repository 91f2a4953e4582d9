/*
 * Plays a purchase service on this machine: products come from a catalog, orders live in a saved
 * list, and results go out as events. FetchProducts has to run before GetProduct or Confirm, since
 * both read the table it fills. Purchase asks PaymentSheet, saves an order and raises
 * PurchasePending; Confirm later drops the order of a consumable and keeps the others as
 * Confirmed. FetchPurchases raises unconfirmed orders again. Fault steers connecting, paying and
 * restoring into their failure paths.
 */
using System.Globalization;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Store.Local;

/// <summary>How the local store is told to misbehave.</summary>
public enum StoreFault
{
    None,
    ConnectionFails,
    ConnectionHangs,
    PaymentFails,
    PaymentIsDeferred,
    RestoreFails,
}

/// <summary>Stands where a platform's purchase service would. It charges nothing, and keeps its orders in a save of its own.</summary>
public sealed class LocalStore(DataHolder<LocalStoreData> saves, IdFactory ids, Runtime runtime, TimeManager time)
{
    /// <summary>Its sheet says the same, but only after a press.</summary>
    public const string PriceNote = "PAYMENT_NOTE";

    private Dictionary<string, StoreProduct> _products = [];

    /// <summary>An order is paid. It comes again at every start until it is confirmed.</summary>
    public event Action<Order>? PurchasePending;

    /// <summary>With the reason.</summary>
    public event Action<(StoreProduct Product, string Reason)>? PurchaseFailed;

    public event Action<StoreProduct>? PurchaseDeferred;

    /// <summary>With the confirmed orders.</summary>
    public event Action<IReadOnlyList<Order>>? PurchasesFetched;

    public StoreFault Fault { get; set; }

    private List<Order> Orders => saves.Data.orders ?? [];

    public async Task Connect(CancellationToken token)
    {
        // The fault is read again after the wait, so a hanging connection goes through once it is
        // set to None, and throws once it is set to ConnectionFails.
        await runtime.Scheduler.While(() => Fault == StoreFault.ConnectionHangs, token);
        if (Fault == StoreFault.ConnectionFails)
            throw new IOException("The store does not answer.");
    }

    public IReadOnlyCollection<StoreProduct> FetchProducts(ProductCatalog catalog)
    {
        // ToDictionary throws on a repeated key, so only the first item with a given id is kept.
        _products = (catalog.products ?? [])
            .Where(item => !string.IsNullOrWhiteSpace(item.id))
            .DistinctBy(item => item.id)
            .ToDictionary(item => item.id!, item => Describe(item, catalog));
        return _products.Values;
    }

    public void FetchPurchases()
    {
        // FindAll copies the matches, so Save may replace the stored list, and a listener may
        // confirm an order, while the loop runs. A Deferred order turns Pending here, which is how
        // its approval arrives.
        foreach (var order in Orders.FindAll(order => order.state != OrderState.Confirmed))
            runtime.Log.Raise(PurchasePending, Save(order with { state = OrderState.Pending }));
        ReportConfirmed();
    }

    public StoreProduct? GetProduct(string id) => _products.GetValueOrDefault(id);

    /// <summary>
    /// A Pending order counts as owned already, even before it is confirmed.
    /// </summary>
    public bool IsOwned(string productId) => Orders.Exists(order => order.productId == productId && order.state != OrderState.Deferred);

    /// <summary>Answered by exactly one of the three purchase events.</summary>
    public async Task Purchase(StoreProduct product)
    {
        // An order in any state blocks a second purchase here, even a Deferred one, which IsOwned
        // does not count.
        if (product.Type != ProductType.Consumable && Orders.Exists(order => order.productId == product.Id))
        {
            runtime.Log.Raise(PurchaseFailed, (product, "DuplicateTransaction"));
            return;
        }

        var isAccepted = await PaymentSheet.Ask(runtime, time, product);
        var order = new Order { transactionId = ids.NewId(), productId = product.Id };
        if (!isAccepted || Fault == StoreFault.PaymentFails)
        {
            runtime.Log.Raise(PurchaseFailed, (product, isAccepted ? "PaymentDeclined" : "UserCancelled"));
        }
        else if (Fault == StoreFault.PaymentIsDeferred)
        {
            Save(order with { state = OrderState.Deferred });
            runtime.Log.Raise(PurchaseDeferred, product);
        }
        else
        {
            // The order keeps its default state, Pending. Save runs before the event is raised, so
            // a listener that confirms at once finds the order in the list.
            runtime.Log.Raise(PurchasePending, Save(order));
        }
    }

    public void Confirm(Order order)
    {
        // A consumable may be bought again, so its order goes. A product that is not in the table
        // takes the other branch, and its order stays.
        if (GetProduct(order.productId) is { Type: ProductType.Consumable })
        {
            Orders.RemoveAll(each => each.transactionId == order.transactionId);
            saves.Save();
        }
        else
        {
            Save(order with { state = OrderState.Confirmed });
        }
    }

    /// <summary>Reports the confirmed orders again. Null, or what went wrong.</summary>
    public string? RestoreTransactions()
    {
        if (Fault == StoreFault.RestoreFails)
            return "The store does not answer.";
        ReportConfirmed();
        return null;
    }

    private static StoreProduct Describe(ProductCatalogItem item, ProductCatalog catalog)
    {
        // A price beyond the range of decimal is clamped instead of throwing. Round takes a
        // midpoint to the even digit, so 0.125 becomes 0.12. Zero still counts as available, a
        // negative price does not.
        var price = Math.Round(decimal.CreateSaturating(item.price), 2);
        var text = catalog.currencySign + price.ToString("0.00", CultureInfo.InvariantCulture);
        return new StoreProduct(item.id!, item.type, item.defaultDescription.title ?? item.id!, price, text, catalog.currencyCode ?? "")
        {
            IsAvailable = price >= 0,
        };
    }

    private void ReportConfirmed() => runtime.Log.Raise(PurchasesFetched, Orders.FindAll(order => order.state == OrderState.Confirmed));

    private Order Save(Order order)
    {
        // Replaces the order with the same transactionId, so each id is kept once, and moves it to
        // the end. This also creates the list when there was none.
        saves.Data.orders = [.. Orders.Where(each => each.transactionId != order.transactionId), order];
        saves.Save();
        return order;
    }
}
