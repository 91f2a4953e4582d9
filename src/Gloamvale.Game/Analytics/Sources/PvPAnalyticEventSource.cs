using Gloamvale.Game.Analytics.Handlers;
using Gloamvale.Game.Battle.Mode;

namespace Gloamvale.Game.Analytics.Sources;

/// <summary>What an arena reports.</summary>
public sealed class PvPAnalyticEventSource : BaseAnalyticEventSource
{
    protected override void AttachHandlers()
    {
        base.AttachHandlers();
        Attach<IPvPAnalyticsAe, PvPAnalyticsHandler>();
    }
}

public sealed class PvPAnalyticInstaller : AnalyticInstaller<PvPAnalyticEventSource>;
