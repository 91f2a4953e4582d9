/*
 * Runs a match from waiting through countdown and play, with overtime if needed, to its result.
 * StartCountdown sets the first deadline, and the host then has to call Tick, which moves on one
 * phase at a time once the deadline has passed. Capture and Forfeit can end the match between
 * ticks. All of them share the state and _phaseEndsAt, and Finished is final: no method leads out
 * of it.
 */
namespace Gloamvale.Game.Battle.Rules;

public enum MatchState : byte
{
    WaitingForPlayers = 0,
    Countdown = 1,
    Playing = 2,
    Overtime = 3,
    Finished = 4,
}

public enum MatchResult : byte
{
    None = 0,
    RedWin = 1,
    GreenWin = 2,
    Draw = 3,
}

public enum MatchEndReason : byte
{
    None = 0,
    Captures = 1,
    TimeUp = 2,
    OvertimeCapture = 3,
    OvertimeDraw = 4,
    Forfeit = 5,
}

/// <summary>A match's clock, score and end. Only the host runs it; times are the host's seconds since the start.</summary>
public sealed class MatchRules
{
    public const double CountdownSeconds = 5;

    private readonly int _capturesToWin;
    private readonly double _matchSeconds;
    private readonly double _overtimeSeconds;
    private readonly PvPBase? _timeUpWinner;
    /// <summary>
    /// Has a meaning only in the countdown, play and overtime. Before and after them it may hold an
    /// old value, so TimeLeft and Tick look at the state too.
    /// </summary>
    private double _phaseEndsAt;

    /// <param name="capturesToWin">0: only the time ends the match.</param>
    /// <param name="timeUpWinner">Without one the score decides when the time is up.</param>
    public MatchRules(int capturesToWin, double matchSeconds, double overtimeSeconds, PvPBase? timeUpWinner)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(capturesToWin);
        _capturesToWin = capturesToWin;
        _matchSeconds = matchSeconds;
        _overtimeSeconds = overtimeSeconds;
        _timeUpWinner = timeUpWinner;
    }

    public MatchState State { get; private set; }

    public int ScoreRed { get; private set; }

    public int ScoreGreen { get; private set; }

    public MatchResult Result { get; private set; }

    public MatchEndReason EndReason { get; private set; }

    public bool IsRunning => State is MatchState.Playing or MatchState.Overtime;

    public static MatchResult WinOf(PvPBase team) => team == PvPBase.A ? MatchResult.RedWin : MatchResult.GreenWin;

    public int Score(PvPBase team) => team == PvPBase.A ? ScoreRed : ScoreGreen;

    public double TimeLeft(double now) => IsRunning || State == MatchState.Countdown ? Math.Max(0, _phaseEndsAt - now) : 0;

    /// <summary>
    /// Works once: a second call finds another state and leaves the running deadline alone.
    /// </summary>
    public bool StartCountdown(double now)
    {
        if (State != MatchState.WaitingForPlayers)
            return false;

        Enter(MatchState.Countdown, now + CountdownSeconds);
        return true;
    }

    /// <summary>The running phase ends so much later, or earlier.</summary>
    public void Postpone(double seconds) => _phaseEndsAt += seconds;

    /// <summary>True when the state changed.</summary>
    public bool Tick(double now)
    {
        // While waiting the deadline is still 0, so the time gets past this test and the default
        // case below returns false.
        if (now < _phaseEndsAt)
            return false;

        switch (State)
        {
            case MatchState.Countdown:
                // The new phase is measured from this tick, not from the old deadline, so a late
                // tick takes no playing time away. With a countdown due at 15, a tick at 15.2 and
                // 300 seconds of play, the match ends at 315.2.
                Enter(MatchState.Playing, now + _matchSeconds);
                return true;
            // The order of the Playing cases is the rule: a fixed winner beats any score, then the
            // higher score wins, and only a tie goes to overtime or, without overtime, to a draw.
            case MatchState.Playing when _timeUpWinner is { } winner:
                Finish(WinOf(winner), MatchEndReason.TimeUp);
                return true;
            case MatchState.Playing when ScoreRed != ScoreGreen:
                Finish(WinOf(ScoreRed > ScoreGreen ? PvPBase.A : PvPBase.B), MatchEndReason.TimeUp);
                return true;
            case MatchState.Playing when _overtimeSeconds > 0:
                Enter(MatchState.Overtime, now + _overtimeSeconds);
                return true;
            case MatchState.Playing:
                Finish(MatchResult.Draw, MatchEndReason.TimeUp);
                return true;
            // Overtime starts at a tie and its first capture ends it, so running out of time here
            // can only mean a draw.
            case MatchState.Overtime:
                Finish(MatchResult.Draw, MatchEndReason.OvertimeDraw);
                return true;
            default:
                return false;
        }
    }

    /// <summary>A point for the team. False while nothing counts.</summary>
    public bool Capture(PvPBase scorer)
    {
        // The clock isn't asked: a point that arrives after the deadline but before the next Tick
        // still counts.
        if (!IsRunning)
            return false;

        if (scorer == PvPBase.A)
            ScoreRed++;
        else
            ScoreGreen++;

        // Overtime comes first, since there one point decides whatever the limit. In normal play
        // with a limit of 3, the step from 2 to 3 ends the match.
        if (State == MatchState.Overtime)
            Finish(WinOf(scorer), MatchEndReason.OvertimeCapture);
        else if (_capturesToWin >= 1 && Score(scorer) >= _capturesToWin)
            Finish(WinOf(scorer), MatchEndReason.Captures);
        return true;
    }

    /// <summary>
    /// Also counts during the countdown, when no capture does. Once finished, a team that leaves
    /// can't change the result.
    /// </summary>
    public bool Forfeit(PvPBase teamThatLeft)
    {
        if (!IsRunning && State != MatchState.Countdown)
            return false;

        Finish(WinOf(SpawnAssignment.Opposite(teamThatLeft)), MatchEndReason.Forfeit);
        return true;
    }

    private void Enter(MatchState state, double endsAt) => (State, _phaseEndsAt) = (state, endsAt);

    private void Finish(MatchResult result, MatchEndReason reason) => (State, Result, EndReason) = (MatchState.Finished, result, reason);
}
