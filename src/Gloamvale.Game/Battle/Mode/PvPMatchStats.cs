using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>What this player has done and suffered in one match.</summary>
public sealed class PvPMatchStats
{
    private readonly List<int> _roundTrips = [];
    private readonly Dictionary<ulong, PlayerNetState> _enemies = [];
    private PlayerNetState _local;
    private double _startedAt = -1;

    public int FreezesDealt { get; private set; }

    public int FreezesTaken { get; private set; }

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

    public void AddRtt(int milliseconds)
    {
        if (milliseconds >= 0)
            _roundTrips.Add(milliseconds);
    }
}
