/*
 * Logs what happens to items and energy cells, one handler for each contract. A Handle call sends
 * one event at once and keeps no state; the energy cell handlers also filter the id before it is
 * sent.
 */
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics.Handlers;

public sealed class ActiveItemDesignAnalyticHandler(IAnalyticsBackend backend) : IActiveItemDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The outcome is told by the event's name and not by a parameter, so a count of all reports
    /// has to add both names.
    /// </summary>
    public void Handle(bool isSuccess, SubEventId subEvent, string item) =>
        backend.LogEvent(isSuccess ? EventId.ActiveItemSuccess : EventId.ActiveItem, ("SubEventId", subEvent), ("ItemName", item));
}

public sealed class PlayerTakeItemAnalyticHandler(IAnalyticsBackend backend) : IPlayerTakeItemDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// Handle receives no sub-event, so the event's own id fills that parameter.
    /// </summary>
    public void Handle(string item) => backend.LogEvent(EventId.TakeItem, ("SubEventId", EventId.TakeItem), ("ItemName", item));
}

public sealed class PlayerDropItemDesignAnalyticHandler(IAnalyticsBackend backend) : IPlayerDropItemDesignAe.IAnalyticsHandler
{
    public void Handle(SubEventId subEvent, string item) =>
        backend.LogEvent(EventId.DropItem, ("SubEventId", subEvent), ("ItemName", item));
}

public sealed class PlayerThrowItemDesignAnalyticHandler(IAnalyticsBackend backend) : IPlayerThrowItemDesignAe.IAnalyticsHandler
{
    public void Handle(SubEventId subEvent, string item) =>
        backend.LogEvent(EventId.ThrowBulk, ("SubEventId", subEvent), ("ItemName", item));
}

public sealed class TakeEnergyCellDesignAnalyticHandler(IAnalyticsBackend backend) : ITakeEnergyCellDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The filter drops signs outside its short list, so "cell#3/a" is sent as "cell3a".
    /// </summary>
    public void Handle(int seconds, string id) =>
        backend.LogEvent(EventId.EnergyCellTaken, ("Duration", seconds), ("Id", AnalyticTextValidator.FilterText(id)));
}

public sealed class SpentEnergyCellDesignAnalyticHandler(IAnalyticsBackend backend) : ISpentEnergyCellDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The same filter as for a taken cell, so one id reads alike in both events.
    /// </summary>
    public void Handle(int seconds, string id) =>
        backend.LogEvent(EventId.EnergyCellSpent, ("Duration", seconds), ("Id", AnalyticTextValidator.FilterText(id)));
}
