/*
 * Keeps the golden apple balance in the protected data and tells listeners and analytics of its
 * changes. The overloads that name a source or a sink publish one analytics event and leave the
 * balance and the change events to the one-argument methods. Those report nothing to analytics.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Inventory;

public sealed class ApplesHolder(ProtectedDataHolder protectedData, AnalyticProvider analytics, Log log) : IApplesHolder
{
    public event Action? OnApplesChange;
    public event Action<int>? OnApplesAdd;
    public event Action<int>? OnApplesReduce;

    public int GetGoldenApplesCount() => protectedData.GetApples();

    public void AddGoldenApples(int value)
    {
        protectedData.AddApples(value);
        // Comes after the balance has changed, so that a handler reading the count gets the new
        // total.
        log.Raise(OnApplesChange);
        log.Raise(OnApplesAdd, value);
    }

    public void AddGoldenApples(int value, ResourceItemType itemType, ItemId itemId)
    {
        AddGoldenApples(value);
        analytics.GetEvent<IEventSourceItemResourceAe>().Publish(ResourceCurrency.Apples, value, itemType, itemId);
    }

    public void AddGoldenApples(int value, ProductConcrete? product)
    {
        AddGoldenApples(value);
        if (product is null)
            analytics.GetEvent<IEventSourceSpecialOfferResourceAe>().Publish(ResourceCurrency.Apples, value);
        else
            analytics.GetEvent<IEventSourceProductResourceAe>().Publish(ResourceCurrency.Apples, value, product);
    }

    public void AddGoldenApples(int value, SkinRarity itemId)
    {
        AddGoldenApples(value);
        analytics.GetEvent<IEventSourceSkinboxResourceAe>().Publish(ResourceCurrency.Apples, value, itemId);
    }

    public void ReduceGoldenApples(int value)
    {
        // Widened before it is negated, since the negative of int.MinValue doesn't fit an int.
        protectedData.AddApples(-(long)value);
        log.Raise(OnApplesChange);
        // Spending 5 adds -5 to the balance, but handlers get 5.
        log.Raise(OnApplesReduce, value);
    }

    public void ReduceGoldenApples(int value, ResourceItemType itemType, ItemId itemId)
    {
        // Goes out while the count still holds the old amount; the adding overloads publish after
        // the change.
        analytics.GetEvent<IEventSinkItemResourceAe>().Publish(ResourceCurrency.Apples, value, itemType, itemId);
        ReduceGoldenApples(value);
    }

    public void ReduceGoldenApples(int value, ProductConcrete product)
    {
        analytics.GetEvent<IEventSinkProductResourceAe>().Publish(ResourceCurrency.Apples, value, product);
        ReduceGoldenApples(value);
    }
}
