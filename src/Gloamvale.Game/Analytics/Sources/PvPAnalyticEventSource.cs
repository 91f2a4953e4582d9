using Gloamvale.Game.Analytics.Handlers;
using Gloamvale.Game.Battle.Mode;

namespace Gloamvale.Game.Analytics.Sources;

/// <summary>An arena reports its matches, and nothing of its windows and items.</summary>
public sealed class PvPAnalyticEventSource : AnalyticEventSource
{
    protected override void AttachHandlers() => Attach<IPvPAnalyticsAe, PvPAnalyticsHandler>();
}

public sealed class PvPAnalyticInstaller : AnalyticInstaller<PvPAnalyticEventSource>;
