/*
 * Logs currency that was earned or spent. Each concrete handler fits the arguments of one contract
 * to Earn or Spend, filling in a fixed category or id where the contract brings none. Those two
 * choose the event's name and flow, and Report builds the parameter list that all of them share,
 * so a change there reaches every currency event.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics.Handlers;

/// <summary>Reports that a currency was earned or spent, where, and for what.</summary>
public abstract class ResourceAnalyticHandler(IAnalyticsBackend backend)
{
    /// <summary>
    /// The amount is a double so that handlers with whole and with fractional amounts can use the
    /// same path.
    /// </summary>
    protected void Earn(ResourceCurrency currency, double amount, ResourceItemType category, object? item) =>
        Report("EarnCurrency", "Source", currency, amount, category, item);

    /// <summary>
    /// The amount's sign is left as it came: 50 spent is sent as Amount 50, and only the name and
    /// the flow say that it went out.
    /// </summary>
    protected void Spend(ResourceCurrency currency, double amount, ResourceItemType category, object? item) =>
        Report("SpendCurrency", "Sink", currency, amount, category, item);

    /// <summary>
    /// The item is an object because the handlers pass different kinds of value: a text, an ItemId
    /// or a SkinRarity.
    /// </summary>
    private void Report(string name, string flow, ResourceCurrency currency, double amount, ResourceItemType category, object? item) =>
        backend.LogEvent(
            name, ("ResourceFlowType", flow), ("Currency", currency), ("Amount", amount), ("Category", category), ("Id", item));
}

public sealed class EventSinkResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSinkResourceAe.IAnalyticsHandler
{
    public void Handle(ResourceCurrency currency, int amount, ResourceItemType category, string item) =>
        Spend(currency, amount, category, item);
}

public sealed class EventSinkItemResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSinkItemResourceAe.IAnalyticsHandler
{
    public void Handle(ResourceCurrency currency, int amount, ResourceItemType category, ItemId item) =>
        Spend(currency, amount, category, item);
}

public sealed class EventSinkProductResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSinkProductResourceAe.IAnalyticsHandler
{
    /// <summary>
    /// The contract brings no category, so it is fixed to Shop, and of the product only the id is
    /// sent.
    /// </summary>
    public void Handle(ResourceCurrency currency, int amount, ProductConcrete product) =>
        Spend(currency, amount, ResourceItemType.Shop, product.id);
}

public sealed class EventSinkChargeItemResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSinkChargeItemResourceAe.IAnalyticsHandler
{
    /// <summary>
    /// The prefix keeps charging an item apart from other spending on it: "Lamp" is reported as
    /// "ChargeLamp".
    /// </summary>
    public void Handle(ResourceCurrency currency, int amount, ResourceItemType category, string item) =>
        Spend(currency, amount, category, "Charge" + item);
}

public sealed class EventSourceResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSourceResourceAe.IAnalyticsHandler
{
    /// <summary>
    /// The one contract here with a fractional amount. Widening a float shows its rounding, so 0.5
    /// stays 0.5 but 0.1 is sent as about 0.100000001.
    /// </summary>
    public void Handle(ResourceCurrency currency, float amount, ResourceItemType category, string item) =>
        Earn(currency, amount, category, item);
}

public sealed class EventSourceItemResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSourceItemResourceAe.IAnalyticsHandler
{
    public void Handle(ResourceCurrency currency, int amount, ResourceItemType category, ItemId item) =>
        Earn(currency, amount, category, item);
}

public sealed class EventSourcePlayResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSourcePlayResourceAe.IAnalyticsHandler
{
    public void Handle(ResourceCurrency currency, int amount, string item) => Earn(currency, amount, ResourceItemType.Play, item);
}

public sealed class EventSourceProductResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSourceProductResourceAe.IAnalyticsHandler
{
    /// <summary>
    /// The product may be missing, and the earning is then still logged, with "NoProduct" as its
    /// id.
    /// </summary>
    public void Handle(ResourceCurrency currency, int amount, ProductConcrete? product) =>
        Earn(currency, amount, ResourceItemType.Shop, product?.id ?? "NoProduct");
}

public sealed class EventSourceSkinboxResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSourceSkinboxResourceAe.IAnalyticsHandler
{
    /// <summary>
    /// No item is given, so the rarity takes its place as the id.
    /// </summary>
    public void Handle(ResourceCurrency currency, int amount, SkinRarity rarity) =>
        Earn(currency, amount, ResourceItemType.Skinbox, rarity);
}

public sealed class EventSourceSpecialOfferResourceAnalyticHandler(IAnalyticsBackend backend)
    : ResourceAnalyticHandler(backend), IEventSourceSpecialOfferResourceAe.IAnalyticsHandler
{
    /// <summary>
    /// Every such earning has the same id, "Free", so only the currency and the amount tell two of
    /// them apart.
    /// </summary>
    public void Handle(ResourceCurrency currency, int amount) => Earn(currency, amount, ResourceItemType.SpecialOffer, "Free");
}
