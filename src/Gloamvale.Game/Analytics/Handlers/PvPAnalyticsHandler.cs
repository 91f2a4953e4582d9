/*
 * Writes the event to the match's log first and only then tries the backend, so a failed send
 * still leaves its trace there and becomes a warning instead of an exception in the caller.
 */
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Analytics.Handlers;

/// <summary>Each event also stands in the log of its match.</summary>
public sealed class PvPAnalyticsHandler(IAnalyticsBackend backend, Log log, PvPLog matchLog) : IPvPAnalyticsAe.IAnalyticsHandler
{
    public void Handle(PvPAnalyticsEvent happened)
    {
        matchLog.Info($"analytics: {happened}");
        try
        {
            backend.LogEvent(happened.Name, [.. happened.AllParameters]);
        }
        catch (Exception error)
        {
            log.Warning($"[PvP] analytics: {happened.Name} not sent ({error.GetType().Name}: {error.Message})");
        }
    }
}
