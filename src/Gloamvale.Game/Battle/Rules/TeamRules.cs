namespace Gloamvale.Game.Battle.Rules;

/// <summary>How a match ended for this player.</summary>
public enum PvPLocalOutcome : byte
{
    None = 0,
    Win = 1,
    Loss = 2,
    Draw = 3,
}

/// <summary>When the players suffice, who goes where, and what follows when somebody leaves.</summary>
public static class TeamRules
{
    public static readonly IReadOnlyList<int> AllTeamSizes = [1, 2, 3, 4];

    public static bool IsValidTeamSize(int size) => size is >= 1 and <= 4;

    /// <summary>The team sizes that a new battle may have, from a comma list of numbers.</summary>
    public static IReadOnlyList<int> OfferedTeamSizes(string? list) =>
        PlainNumber.Offered(list, AllTeamSizes, number => number, 1);

    public static PvPBase TeamForNewPlayer(int redCount, int greenCount) => greenCount < redCount ? PvPBase.B : PvPBase.A;

    public static bool CanStart(int redCount, int greenCount, int teamSize) =>
        redCount >= 1 && greenCount >= 1 && redCount <= teamSize && greenCount <= teamSize;

    public static bool IsFull(int redCount, int greenCount, int teamSize) => redCount >= teamSize && greenCount >= teamSize;

    public static bool IsEnemy(PvPBase a, PvPBase b) => a != b;

    /// <summary>The team that has nobody left while the other still has somebody.</summary>
    public static PvPBase? TeamThatForfeits(int redCount, int greenCount) => (redCount, greenCount) switch
    {
        (0, >= 1) => PvPBase.A,
        ( >= 1, 0) => PvPBase.B,
        _ => null,
    };

    public static PvPLocalOutcome OutcomeWhenHostLeft(int playersInBattle) =>
        playersInBattle < 3 ? PvPLocalOutcome.Win : PvPLocalOutcome.Draw;

    public static string ReasonWhenHostLeft(int playersInBattle) => playersInBattle < 3 ? "opponent_left" : "host_left";

    /// <summary>The same end for a host that was silent for too long.</summary>
    public static (PvPLocalOutcome Outcome, string Reason) ResultOfLostHost(int playersInBattle) =>
        playersInBattle < 3 ? (PvPLocalOutcome.Loss, nameof(MatchEndReason.Forfeit)) : (PvPLocalOutcome.Draw, "host_left");
}
