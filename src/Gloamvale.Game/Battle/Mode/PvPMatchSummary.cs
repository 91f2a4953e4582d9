using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>What a player is told at the end of a match.</summary>
/// <param name="Team">The player's own.</param>
/// <param name="Grant">What the match has earned him.</param>
/// <param name="Stats">What he did in it; null if he never got to play.</param>
public sealed record PvPMatchSummary(
    PvPLocalOutcome Outcome, string Reason, PvPBase Team, int Red, int Green, PvPRewardGrant Grant, PvPMatchStats? Stats)
{
    /// <summary>The apples that the attackers needed, if it was a siege.</summary>
    public int? SiegeGoal { get; init; }
}

/// <summary>Pays and counts a match that has ended. Must be called once for each.</summary>
public sealed class PvPSettlement(PvPProgress progress, PvPTaskStatsHolder taskStats, PvPModeAnalytics analytics, PvPLocalResult result)
{
    public PvPMatchSummary Settle(PvPBase team, int red, int green, PvPRemoteConfig config)
    {
        var (outcome, reason, stats) = (result.Outcome, result.Reason, analytics.Stats);
        var grant = progress.FinishMatch(outcome, reason, config);
        var (own, other) = team == PvPBase.B ? (green, red) : (red, green);
        if (stats is { Started: true })
            taskStats.AddMatch(outcome == PvPLocalOutcome.Win, stats.FreezesDealt, stats.FreezesTaken, own);

        analytics.EndMatch(PvPMatchStats.EndResult(outcome, reason), own, other);
        if (grant.Amount > 0 || grant.Capped)
            analytics.Rewarded(grant.Amount, grant.Capped);
        return new(outcome, reason, team, red, green, grant, stats);
    }
}
