using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Store;

/// <summary>Where every purchase ends: it is announced, which takes its price and grants its goods, and saved.</summary>
public sealed class PurchaseHandler(AnalyticProvider analytics, IHoldersRegistry saves, Scheduler scheduler) : IPublisher
{
    public EventAggregator? EventAggregator { get; set; }

    /// <summary>Set by the start when all services run. Until then purchases wait.</summary>
    public bool IsInitPurchaseHandle { get; set; }

    /// <param name="isRepeat">The order was granted in full before.</param>
    /// <param name="granted">What it notes is saved together with the goods.</param>
    public async Task Publish(ProductConcrete product, bool isRepeat = false, Action? granted = null)
    {
        // Without an aggregator the event would be kept for later, and the purchase count as granted before it is.
        await scheduler.Until(() => IsInitPurchaseHandle && EventAggregator is not null);
        if (isRepeat)
            this.Publish<IPurchaseRestoredEvent, ProductConcrete>(product);
        else
            this.Publish<IPurchaseEvent, ProductConcrete>(product);

        granted?.Invoke();
        saves.Flush();

        if (isRepeat || product.IsForVote)
            return;
        analytics.GetEvent<IPurchaseItemBusinessAe>().Publish(product);
        analytics.GetEvent<IBuyItemDesignAe>().Publish(product.id);
    }
}
