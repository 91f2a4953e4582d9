/*
 * Logs bought items, claimed rewards, promo codes and skins in play. The handlers keep no state:
 * each Handle call becomes one event straight away. Their work is to put the contract's arguments
 * under the right parameter names, in the order in which they are to be sent.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Analytics.Handlers;

public sealed class BuyItemDesignAnalyticHandler(IAnalyticsBackend backend) : IBuyItemDesignAe.IAnalyticsHandler
{
    public void Handle(string id) => backend.LogEvent(EventId.BuyItem, ("Id", id));
}

public sealed class TakeRewardAchievementDesignAnalyticHandler(IAnalyticsBackend backend) : ITakeRewardAchievementDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The contract gives the id first, but the sub-event is sent first. Both can be texts in the
    /// log, so keep each value beside its own name when changing this.
    /// </summary>
    public void Handle(string id, SubEventId subEvent) =>
        backend.LogEvent(EventId.TakeRewardAchievment, ("SubEventId", subEvent), ("Id", id));
}

public sealed class DailyTaskRewardDesignAnalyticHandler(IAnalyticsBackend backend) : IDailyTaskRewardDesignAe.IAnalyticsHandler
{
    public void Handle(string item, SubEventId subEvent) =>
        backend.LogEvent(EventId.TakeRewardDaily, ("SubEventId", subEvent), ("ItemName", item));
}

public sealed class PromoCodeRewardDesignAnalyticHandler(IAnalyticsBackend backend) : IPromoCodeRewardDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The outcome is sent as a SubEventId, Success or Fail, and not as true or false. A failed
    /// code is therefore reported too.
    /// </summary>
    public void Handle(WindowType window, bool isSuccess) =>
        backend.LogEvent(EventId.GetPresent, ("WindowType", window), ("Value", isSuccess ? SubEventId.Success : SubEventId.Fail));
}

public sealed class SkinPlayDesignAnalyticHandler(IAnalyticsBackend backend) : ISkinPlayDesignAe.IAnalyticsHandler
{
    public void Handle(SkinTier tier, string id) => backend.LogEvent(EventId.SkinPlay, ("SkinTier", tier), ("Id", id));
}

public sealed class WheelOfFortuneRewardDesignAnalyticHandler(IAnalyticsBackend backend) : IWheelOfFortuneRewardDesignAe.IAnalyticsHandler
{
    public void Handle(SubEventId subEvent, string item, int amount) =>
        backend.LogEvent(EventId.WheelOfFortune, ("SubEventId", subEvent), ("ItemName", item), ("Amount", amount));
}

public sealed class VexelTvRewardDesignAnalyticHandler(IAnalyticsBackend backend) : IVexelTvRewardDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The same parameters as for the wheel of fortune, so only the event's id tells the two
    /// sources apart.
    /// </summary>
    public void Handle(SubEventId subEvent, string item, int amount) =>
        backend.LogEvent(EventId.VexelTv, ("SubEventId", subEvent), ("ItemName", item), ("Amount", amount));
}

public sealed class DailyBonusClaimRewardDesignAnalyticHandler(IAnalyticsBackend backend) : IDailyBonusClaimRewardDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The day is sent as text and exactly as received, with no shift between counting from zero
    /// and from one.
    /// </summary>
    public void Handle(int day) => backend.LogEvent(EventId.DailyBonusClaimReward, ("Day", $"{day}"));
}
