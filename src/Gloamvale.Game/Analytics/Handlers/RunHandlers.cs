/*
 * Logs launches, cloud saves and push notifications, each call giving one event.
 */
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics.Handlers;

public sealed class LaunchGameDesignAnalyticHandler(IAnalyticsBackend backend) : ILaunchGameDesignAe.IAnalyticsHandler
{
    public void Handle(SubEventId subEvent, SubEventId value) =>
        backend.LogEvent(EventId.LaunchGame, ("SubEventId", subEvent), ("Value", value));
}

public sealed class CloudSaveAnalyticHandler(IAnalyticsBackend backend) : ICloudSaveDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// The caller supplies the event's name, so this one handler can give rise to differently named
    /// events, all with a single result.
    /// </summary>
    public void Handle(string name, string result) => backend.LogEvent(name, ("result", result));
}

public sealed class PushOpenAnalyticHandler(IAnalyticsBackend backend) : IPushOpenDesignAe.IAnalyticsHandler
{
    /// <summary>
    /// A notification without a command sends an empty text, so the parameter is present either
    /// way.
    /// </summary>
    public void Handle(int id, int variant, string? command) =>
        backend.LogEvent("push_open", ("notification_id", id), ("variant", variant), ("command", command ?? ""));
}

public sealed class PushPermissionAnalyticHandler(IAnalyticsBackend backend) : IPushPermissionDesignAe.IAnalyticsHandler
{
    public void Handle(string result) => backend.LogEvent("push_permission", ("result", result));
}
