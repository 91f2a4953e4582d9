/*
 * Pairs each event contract with the handler that logs it, for the sources derived from this
 * class. The first type argument is the contract and the second the handler that implements it. A
 * new handler for windows, rewards or currencies needs its own line in this list before these
 * sources attach it.
 */
using Gloamvale.Game.Analytics.Handlers;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics.Sources;

/// <summary>What the menu and every story level report: windows, rewards and currencies.</summary>
public abstract class BaseAnalyticEventSource : AnalyticEventSource
{
    /// <summary>
    /// A source that overrides this to add its own handlers must also call the base method, or it
    /// loses the whole list.
    /// </summary>
    protected override void AttachHandlers()
    {
        Attach<IWindowSwipeButtonDesignAe, WindowSwipeButtonDesignAnalyticHandler>();
        // This contract and the next two all end in a TapButton event, so the choice among them
        // decides the parameters and not the event's name.
        Attach<IWindowButtonWithValuesDesignAe, WindowButtonWithValuesDesignAnalyticHandler>();
        Attach<IWindowButtonDesignAe, WindowButtonDesignAnalyticHandler>();
        Attach<IShopWindowButtonDesignAe, ShopWindowButtonDesignAnalyticHandler>();
        Attach<IOpenWindowWithValueDesignAe, OpenWindowWithValueDesignAnalyticHandler>();
        Attach<ITakeRewardAchievementDesignAe, TakeRewardAchievementDesignAnalyticHandler>();
        Attach<IPromoCodeRewardDesignAe, PromoCodeRewardDesignAnalyticHandler>();
        Attach<ISettingSetDesignAe, SettingSetDesignAnalyticHandler>();
        Attach<IDailyTaskRewardDesignAe, DailyTaskRewardDesignAnalyticHandler>();
        Attach<IItemRentVoteDesignAe, ItemRentVoteDesignAnalyticHandler>();
        Attach<IContinueRentDesignAe, ContinueRentAnalyticsHandler>();
        Attach<IEndOfRentDesignAe, EndOfRentAnalyticsHandler>();
        Attach<IPurchaseItemBusinessAe, PurchaseItemBusinessAnalyticHandler>();
        Attach<IBuyItemDesignAe, BuyItemDesignAnalyticHandler>();
        // Only this pair is attached with noLazy set; the handler for a window opened with a
        // value, above, is not.
        Attach<IOpenWindowDesignAe, OpenWindowDesignAnalyticHandler>(noLazy: true);
        Attach<ICloseWindowDesignAe, CloseWindowDesignAnalyticHandler>(noLazy: true);
        // The four Sink contracts end in SpendCurrency, and the six Source contracts after them in
        // EarnCurrency.
        Attach<IEventSinkResourceAe, EventSinkResourceAnalyticHandler>();
        Attach<IEventSinkChargeItemResourceAe, EventSinkChargeItemResourceAnalyticHandler>();
        Attach<IEventSinkItemResourceAe, EventSinkItemResourceAnalyticHandler>();
        Attach<IEventSinkProductResourceAe, EventSinkProductResourceAnalyticHandler>();
        Attach<IEventSourceResourceAe, EventSourceResourceAnalyticHandler>();
        Attach<IEventSourceItemResourceAe, EventSourceItemResourceAnalyticHandler>();
        Attach<IEventSourcePlayResourceAe, EventSourcePlayResourceAnalyticHandler>();
        Attach<IEventSourceProductResourceAe, EventSourceProductResourceAnalyticHandler>();
        Attach<IEventSourceSkinboxResourceAe, EventSourceSkinboxResourceAnalyticHandler>();
        Attach<IEventSourceSpecialOfferResourceAe, EventSourceSpecialOfferResourceAnalyticHandler>();
    }
}
