using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>What this player has done and suffered in one match.</summary>
public sealed class PvPMatchStats
{
    /// <summary>
    /// The score may change some frames after the apple has left the player's hands. One that he took
    /// within this time is the next, after a mate's capture.
    /// </summary>
    private const double ScoreDelay = 0.5;

    private readonly List<int> _roundTrips = [];
    private readonly Dictionary<ulong, PlayerNetState> _enemies = [];
    private PlayerNetState _local;
    private double _startedAt = -1;
    private double _takenAt = double.NegativeInfinity;
    private double _carriedAt = double.NegativeInfinity;
    private bool _hasApple;
    private int _score;

    public int FreezesDealt { get; private set; }

    public int FreezesTaken { get; private set; }

    /// <summary>Apples that this player has brought home.</summary>
    public int ApplesBrought { get; private set; }

    public bool Started => _startedAt >= 0;

    public int RttMedianMs => Median(_roundTrips);

    /// <summary>The middle one, or -1 of none.</summary>
    public static int Median(IReadOnlyCollection<int> samples)
    {
        if (samples.Count == 0)
            return -1;

        int[] sorted = [.. samples.Order()];
        return (sorted[(sorted.Length - 1) / 2] + sorted[sorted.Length / 2]) / 2;
    }

    /// <summary>The word for it that is counted.</summary>
    public static string EndResult(PvPLocalOutcome outcome, string reason)
    {
        var isForfeit = reason is nameof(MatchEndReason.Forfeit) or "opponent_left";
        return outcome switch
        {
            _ when reason == "host_left" => "host_left",
            PvPLocalOutcome.Win => isForfeit ? "forfeit_win" : "win",
            PvPLocalOutcome.Loss => isForfeit ? "forfeit_loss" : "lose",
            PvPLocalOutcome.Draw => "draw",
            _ => "disconnect",
        };
    }

    public void MarkPlayStarted(double now)
    {
        if (!Started)
            _startedAt = now;
    }

    public int DurationSeconds(double now) => Started ? (int)(now - _startedAt) : 0;

    public void ObserveLocal(PlayerNetState state)
    {
        if (PlayerStates.IsDisabled(state) && !PlayerStates.IsDisabled(_local))
            FreezesTaken++;
        _local = state;
    }

    public void ObserveEnemy(ulong client, PlayerNetState state, bool isByLocal)
    {
        if (isByLocal && PlayerStates.IsDisabled(state) && !PlayerStates.IsDisabled(_enemies.GetValueOrDefault(client)))
            FreezesDealt++;
        _enemies[client] = state;
    }

    /// <param name="hasApple">The other team's.</param>
    /// <param name="score">Of the player's team.</param>
    /// <param name="now">In unscaled seconds, as everywhere here.</param>
    public void ObserveApple(bool hasApple, int score, double now)
    {
        if (hasApple && !_hasApple)
            _takenAt = now;
        if (hasApple)
            _carriedAt = now;
        if (score > _score && now - _carriedAt < ScoreDelay && now - _takenAt > ScoreDelay)
            ApplesBrought++;
        (_hasApple, _score) = (hasApple, score);
    }

    public void AddRtt(int milliseconds)
    {
        if (milliseconds >= 0)
            _roundTrips.Add(milliseconds);
    }
}
