/*
 * Keeps the gem balance in a saved record and announces its changes. The overloads that take a
 * product publish an analytics event first and then change the balance through the plain ones.
 * Nothing here calls Save, so a change stays in memory until the record is saved elsewhere.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Data.Records;

public struct Gems
{
    public int count;
}

/// <summary>The second currency. Spending has no floor: callers compare the price with <see cref="GemsCount"/> first.</summary>
public sealed class GemsHolder(AnalyticProvider analytics, ILocalDataProvider localDataProvider, IHoldersRegistry registry, Log log)
    : DataHolder<Gems>(localDataProvider, registry)
{
    public event Action? GemsChangeEvent;
    public event Action<int>? GemsAddEvent;
    public event Action<int>? GemsReduceEvent;

    public int GemsCount => Data.count;

    /// <summary>Adds without telling anybody.</summary>
    public void AddGems(int amount) => Data.count = int.CreateSaturating((long)Data.count + amount);

    public void AddGems(int amount, ProductConcrete product)
    {
        analytics.GetEvent<IEventSourceProductResourceAe>().Publish(ResourceCurrency.Gems, amount, product);
        AddGems(amount);
        // Listeners get the requested amount even where the sum was capped: 2147483640 plus 10
        // gives 2147483647, yet they hear 10.
        log.Raise(GemsAddEvent, amount);
        log.Raise(GemsChangeEvent);
    }

    public void ReduceGems(int price)
    {
        Data.count -= price;
        log.Raise(GemsReduceEvent, price);
        // Raised last, when the count is already the new one.
        log.Raise(GemsChangeEvent);
    }

    public void ReduceGems(int price, ProductConcrete product)
    {
        analytics.GetEvent<IEventSinkProductResourceAe>().Publish(ResourceCurrency.Gems, price, product);
        ReduceGems(price);
    }
}
