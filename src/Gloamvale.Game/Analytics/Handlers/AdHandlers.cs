/*
 * Ad activity reaches the backend along two paths. One handler subscribes to the ad service in its
 * constructor and logs how each rewarded video ended, while its Handle logs the counts that
 * callers pass in. The other three go through Report in their shared base class, which sets the
 * common parameters and their order, so they differ only in the event name and in the extra value
 * two of them append.
 */
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics.Handlers;

/// <summary>Reports the running counts of ads, and by itself how each rewarded video ended.</summary>
public sealed class AdDesignAnalyticHandler : IAdDesignAe.IAnalyticsHandler
{
    private readonly IAnalyticsBackend _backend;

    public AdDesignAnalyticHandler(IAnalyticsBackend backend, IAdvertisementHandler ads)
    {
        _backend = backend;
        // Building the handler is enough to start this report and the next one, with no call to
        // Handle. A second handler built over the same ads would log each outcome twice.
        ads.OnRewardedVideoRewardReceived += () => backend.LogEvent(EventId.AdClimed, ("SubEventId", SubEventId.Reward));
        ads.OnRewardedVideoRewardInterrupted += () => backend.LogEvent(EventId.AdInterrapted, ("SubEventId", SubEventId.Reward));
    }

    public void Handle(SubEventId kind, string count) => _backend.LogEvent(EventId.AdCountSession, ("SubEventId", kind), ("Value", count));
}

public abstract class AdsEventBase(IAnalyticsBackend backend)
{
    /// <summary>A click is also reported as an event of its own.</summary>
    protected void Report(
        string name, AnalyticsAdAction action, AnalyticsAdType type, string sdk, AdPlacement placement, params (string, object?)[] more)
    {
        // A click makes two events, the short one first: Clicked under the name "Ads" logs
        // "ad_action" and then "Ads" with AdAction set to Clicked.
        if (action == AnalyticsAdAction.Clicked)
            backend.LogEvent("ad_action", ("SubEventId", "clicked"));
        backend.LogEvent(name, [("AdAction", action), ("AdType", type), ("AdSdkName", sdk), ("AdPlacement", placement), .. more]);
    }
}

public sealed class AdsAnalyticHandler(IAnalyticsBackend backend) : AdsEventBase(backend), IAdsAe.IAnalyticsHandler
{
    public void Handle(string sdk, AnalyticsAdAction action, AnalyticsAdType type, string network, AdPlacement placement) =>
        Report("Ads", action, type, sdk, placement);
}

public sealed class DurationAdsAnalyticHandler(IAnalyticsBackend backend) : AdsEventBase(backend), IDurationAdsAe.IAnalyticsHandler
{
    public void Handle(AnalyticsAdAction action, AnalyticsAdType type, string sdk, AdPlacement placement, long duration) =>
        Report("AdsDuration", action, type, sdk, placement, ("Duration", duration));
}

public sealed class ErrorAdsAnalyticHandler(IAnalyticsBackend backend) : AdsEventBase(backend), IErrorAdsAe.IAnalyticsHandler
{
    public void Handle(AnalyticsAdAction action, AnalyticsAdType type, string sdk, AdPlacement placement, AnalyticsAdError error) =>
        Report("AdsError", action, type, sdk, placement, ("NoAdReason", error));
}
