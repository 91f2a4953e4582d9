/*
 * Attaches the handlers for launch, ads, scenes, cloud saves and push messages, and binds two
 * helpers. It derives directly from AnalyticEventSource, so the handlers of
 * BaseAnalyticEventSource are not part of it.
 */
using Gloamvale.Game.Analytics.Handlers;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;

namespace Gloamvale.Game.Analytics.Sources;

/// <summary>The handlers that live for the whole run.</summary>
public sealed class ProjectAnalyticEventSource : AnalyticEventSource
{
    protected override void AttachHandlers()
    {
        Attach<ILaunchGameDesignAe, LaunchGameDesignAnalyticHandler>();
        // The ad and scene handlers set noLazy; the launch, cloud save and push handlers keep the
        // default.
        Attach<IAdDesignAe, AdDesignAnalyticHandler>(noLazy: true);
        Attach<IAdsAe, AdsAnalyticHandler>(noLazy: true);
        Attach<IDurationAdsAe, DurationAdsAnalyticHandler>(noLazy: true);
        Attach<IErrorAdsAe, ErrorAdsAnalyticHandler>(noLazy: true);
        Attach<ISceneLoadedDesignAe, SceneLoadedAnalyticHandler>(noLazy: true);
        Attach<ISceneTransitionDesignAe, SceneTransitionAnalyticHandler>(noLazy: true);
        Attach<ICloudSaveDesignAe, CloudSaveAnalyticHandler>();
        Attach<IPushOpenDesignAe, PushOpenAnalyticHandler>();
        Attach<IPushPermissionDesignAe, PushPermissionAnalyticHandler>();
        Container.Bind<AnalyticsOnceStore>();
        // Bound under the event's interface, so that the reset handler is found by resolving
        // IResetGameProgressEvent.
        Container.Bind<IResetGameProgressEvent, AnalyticsProgressReset>();
    }
}
