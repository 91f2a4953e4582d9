using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Inventory.Items;

namespace Gloamvale.Game.Store;

/// <summary>
/// Where every purchase ends: its goods are granted, its price is taken, the purchase is counted, and all that is one save.
/// </summary>
/// <param name="payouts">Lazy, as some of them need the store, which needs this.</param>
public sealed class PurchaseHandler(
    Lazy<PayoutProvider> payouts, SoftCoinHolder coins, AnalyticProvider analytics, IHoldersRegistry saves, Scheduler scheduler, Log log)
    : IPublisher
{
    public EventAggregator? EventAggregator { get; set; }

    /// <summary>Set by the start when all services run. Until then purchases wait.</summary>
    public bool IsInitPurchaseHandle { get; set; }

    /// <summary>False when nothing of it could be granted. It then costs nothing.</summary>
    /// <param name="isRepeat">The order was granted in full before.</param>
    /// <param name="granted">What it notes is saved together with the goods.</param>
    public async Task<bool> Publish(ProductConcrete product, bool isRepeat = false, Action? granted = null)
    {
        // Without an aggregator the event would be kept for later, and the purchase count as granted before it is.
        await scheduler.Until(() => IsInitPurchaseHandle && EventAggregator is not null);
        if (payouts.Value.Grant(product, isRepeat) is not { } items)
            return false;

        if (!isRepeat)
            coins.TakePrice(product);
        granted?.Invoke();
        if (!isRepeat)
            log.Guard(product, items, Announce);
        saves.Flush();
        return true;
    }

    private void Announce(ProductConcrete product, IReadOnlyCollection<Item> items)
    {
        this.Publish<IPurchaseEvent, ProductConcrete>(product);
        if (items.Count > 0)
            this.Publish<IItemsBoughtEvent, IReadOnlyCollection<Item>>(items);
        if (product.IsForVote)
            return;
        analytics.GetEvent<IPurchaseItemBusinessAe>().Publish(product);
        analytics.GetEvent<IBuyItemDesignAe>().Publish(product.id);
    }
}
