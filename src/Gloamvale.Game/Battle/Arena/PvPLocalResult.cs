using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>How the last match ended for this player, also when he has left it.</summary>
public sealed class PvPLocalResult
{
    public PvPLocalOutcome Outcome { get; private set; }

    /// <summary>The name of a <see cref="MatchEndReason"/>, or another word if the match ended without one.</summary>
    public string Reason { get; private set; } = "";

    public static PvPLocalOutcome From(MatchResult result, PvPBase team) => result switch
    {
        MatchResult.None => PvPLocalOutcome.None,
        MatchResult.Draw => PvPLocalOutcome.Draw,
        _ => result == MatchRules.WinOf(team) ? PvPLocalOutcome.Win : PvPLocalOutcome.Loss,
    };

    public void Set(PvPLocalOutcome outcome, string? reason) => (Outcome, Reason) = (outcome, reason ?? "");

    public void Clear() => Set(PvPLocalOutcome.None, "");
}
