/*
 * Joins a buyer's request to the order that answers it. Buy notes the buyer and starts the
 * purchase; the listener's events later lead to Grant, which has PurchaseHandler hand out the
 * goods, or straight to a false answer. Orders without a buyer, such as a deferred one paid later,
 * are granted all the same.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Store.Platform;

namespace Gloamvale.Game.Store;

/// <summary>Turns the purchase service's orders into purchases, whether a buyer is waiting for them or not.</summary>
public sealed class RealMoneyCheckout
{
    private readonly StoreProvider _platform;
    private readonly ProductIndex _catalog;
    private readonly PurchaseHandler _purchases;
    private readonly Log _log;
    private (string ProductId, TaskCompletionSource<bool> Answer, Action? Granted)? _buyer;

    public RealMoneyCheckout(StoreProvider platform, StoreListener listener, ProductIndex catalog, PurchaseHandler purchases, Log log)
    {
        _platform = platform;
        _catalog = catalog;
        _purchases = purchases;
        _log = log;
        listener.PurchaseSuccessEvent += delivery => Grant(delivery).Forget(log);
        listener.PurchaseFailedEvent += product => Answer(product.Id, false);
        listener.PurchaseDeferredEvent += product => Answer(product.Id, false);
    }

    /// <summary>True once the goods are granted.</summary>
    /// <param name="granted">What it changes is saved together with the goods.</param>
    public Task<bool> Buy(ProductConcrete product, Action? granted = null)
    {
        var answer = new TaskCompletionSource<bool>();
        // Noted before the purchase starts, so that an answer arriving during BuyProduct finds its
        // buyer.
        _buyer = (product.id, answer, granted);
        if (!_platform.BuyProduct(product.id))
            Answer(product.id, false);
        return answer.Task;
    }

    private async Task Grant(Delivery delivery)
    {
        if (_catalog.Find(delivery.Product.Id) is not { } product)
        {
            // It stays unconfirmed, so a later catalogue can still honour it.
            _log.Error($"The order for \"{delivery.Product.Id}\" names no product of the catalogue.");
            Answer(delivery.Product.Id, false);
            return;
        }

        product.LastPurchaseReceipt = delivery.Receipt;
        // If the buyer waits for "a" and an order for "b" arrives, the buyer's action isn't run,
        // and Answer leaves the buyer waiting.
        var granted = delivery.IsRepeat || _buyer?.ProductId != product.id ? null : _buyer?.Granted;
        var isGranted = await _purchases.Publish(product, delivery.IsRepeat, delivery.Settle + granted);
        // A repeat was granted earlier and so says nothing about the purchase now awaited.
        if (!delivery.IsRepeat)
            Answer(product.id, isGranted);
    }

    private void Answer(string productId, bool isGranted)
    {
        if (_buyer is not { } buyer || buyer.ProductId != productId)
            return;
        // Cleared first, since SetResult may run the waiting code at once, and a new Buy from
        // there would otherwise lose its buyer.
        _buyer = null;
        buyer.Answer.SetResult(isGranted);
    }
}
