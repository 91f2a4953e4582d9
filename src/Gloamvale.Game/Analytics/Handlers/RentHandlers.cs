/*
 * Logs a rent that is continued, a rent that has ended and a vote for an item to rent; the three
 * differ only in the event's id, and each sends the item as its single parameter, ItemName.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics.Handlers;

public sealed class ContinueRentAnalyticsHandler(IAnalyticsBackend backend) : IContinueRentDesignAe.IAnalyticsHandler
{
    public void Handle(ItemType item) => backend.LogEvent(EventId.ContinueRent, ("ItemName", item));
}

public sealed class EndOfRentAnalyticsHandler(IAnalyticsBackend backend) : IEndOfRentDesignAe.IAnalyticsHandler
{
    public void Handle(ItemType item) => backend.LogEvent(EventId.EndOfRent, ("ItemName", item));
}

public sealed class ItemRentVoteDesignAnalyticHandler(IAnalyticsBackend backend) : IItemRentVoteDesignAe.IAnalyticsHandler
{
    public void Handle(ItemType item) => backend.LogEvent(EventId.RentItemVote, ("ItemName", item));
}
