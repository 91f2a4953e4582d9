/*
 * Takes each report the manager passes on and handles it in a fixed order: raise the count, write
 * a debug line, send analytics. The config can switch off the last two, but the counts go on,
 * since the manager's InterstitialShowedCount reads them. The private methods are plain tables
 * that turn a kind and an event into an analytics action, names or a log text.
 */
using System.Globalization;
using Gloamvale.Game.Ads.Local;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Ads;

/// <summary>Counts the ads of a run, and turns the mediation's reports into analytics events and debug lines.</summary>
public sealed class AdReporter(AnalyticProvider analytics, Log log)
{
    private const string Sdk = LocalAdMediation.Name;

    private readonly Dictionary<AdKind, int> _counts = [];

    public int AllAdsCount => _counts.Values.Sum();

    public int CountOf(AdKind kind) => _counts.GetValueOrDefault(kind);

    public void Report(AdReport report, AdPlacement placement, AdsConfig config)
    {
        var (kind, what) = (report.Kind, report.Event);
        // A banner counts once loaded, the other kinds once shown, and an app open ad not at all.
        var isCounted = kind != AdKind.AppOpen && what == (kind == AdKind.Banner ? AdEvent.Loaded : AdEvent.Shown);
        if (isCounted)
            _counts[kind] = CountOf(kind) + 1;
        if (config.debugLogsEnabled && what != AdEvent.Impression)
            log.Info("[Ads] " + LineOf(report));
        if (!config.analyticsEnabled)
            return;

        var (type, counter, format) = NamesOf(kind);
        if (isCounted)
        {
            // After two rewarded ads, the third interstitial sends 3 under its own counter and 5
            // under Any.
            analytics.GetEvent<IAdDesignAe>().Publish(counter, CountOf(kind).ToString(CultureInfo.InvariantCulture));
            analytics.GetEvent<IAdDesignAe>().Publish(SubEventId.Any, AllAdsCount.ToString(CultureInfo.InvariantCulture));
        }

        // The placement passed in belongs to the latest ad asked to show, which says nothing of
        // one that has just loaded or of an app return ad.
        if (kind == AdKind.AppReturn || (what == AdEvent.Loaded && kind != AdKind.Banner))
            placement = AdPlacement.none;
        if (ActionOf(kind, what) is { } action)
            analytics.GetEvent<IAdsAe>().Publish(Sdk, action, type, Sdk, placement);
        if (report is { Event: AdEvent.Impression, Revenue: { } revenue })
            analytics.GetEvent<IEventSourceAdImpressionAe>().Publish(Sdk, Sdk, revenue, format, report.Detail);
    }

    /// <summary>
    /// A null means that no action is sent, as for a failed load of anything but a banner. A
    /// rewarded ad reports its reward at Completed, so its Closed gives null; an interstitial has
    /// no Completed and reports at Closed.
    /// </summary>
    private static AnalyticsAdAction? ActionOf(AdKind kind, AdEvent what) => (kind, what) switch
    {
        (not AdKind.AppOpen, AdEvent.Loaded) => AnalyticsAdAction.Loaded,
        (_, AdEvent.Shown) => AnalyticsAdAction.Show,
        (_, AdEvent.FailedToShow) or (AdKind.Banner, AdEvent.FailedToLoad) => AnalyticsAdAction.FailedShow,
        (_, AdEvent.Clicked) => AnalyticsAdAction.Clicked,
        (_, AdEvent.Completed) or (AdKind.Interstitial or AdKind.AppReturn, AdEvent.Closed) => AnalyticsAdAction.RewardReceived,
        _ => null,
    };

    private static (AnalyticsAdType Type, SubEventId Counter, string Format) NamesOf(AdKind kind) => kind switch
    {
        AdKind.Interstitial => (AnalyticsAdType.Interstitial, SubEventId.Interstitial, "INTERSTITIAL"),
        AdKind.Rewarded => (AnalyticsAdType.RewardedVideo, SubEventId.Reward, "REWARDED_VIDEO"),
        AdKind.AppOpen => (AnalyticsAdType.AppOpen, SubEventId.AppOpen, "APP_OPEN_VIDEO"),
        AdKind.AppReturn => (AnalyticsAdType.AppReturn, SubEventId.AppReturn, "APP_RETURN"),
        _ => (AnalyticsAdType.Banner, SubEventId.Banner, "BANNER"),
    };

    /// <summary>
    /// The first arm that fits wins, so the special cases stand first: an app open ad gives
    /// "OnAppOpenAdShown event received", an interstitial "OnInterstitialAdOpening event received".
    /// </summary>
    private static string LineOf(AdReport report) => (report.Kind, report.Event) switch
    {
        (AdKind.Banner, AdEvent.FailedToLoad) => "OnBannerFailed event received with message: " + report.Detail,
        (AdKind.Banner, var what) => $"OnBanner{what} event received",
        (AdKind.AppOpen, AdEvent.FailedToLoad or AdEvent.Shown) => $"OnAppOpenAd{report.Event} event received",
        (var kind, AdEvent.FailedToLoad or AdEvent.FailedToShow) => $"On{kind}Ad{report.Event}: {report.Detail}",
        (var kind, AdEvent.Shown) => $"On{kind}AdOpening event received",
        (_, AdEvent.Completed) => "OnRewardedAdCompleted event received.",
        var (kind, what) => $"On{kind}Ad{what} event received",
    };
}
