namespace Gloamvale.Game.Battle.Rules;

/// <summary>Who sits where. A player who comes back gets a place in his old team.</summary>
public sealed class TeamRoster(int teamSize)
{
    private readonly Dictionary<ulong, Seat> _connected = [];
    private readonly Dictionary<string, Seat> _byPlayerId = [];

    public int TeamSize { get; } = teamSize;

    public int Red => Count(PvPBase.A);

    public int Green => Count(PvPBase.B);

    /// <summary>The ids of those who are here.</summary>
    public IEnumerable<string> Players => _connected.Values.Select(seat => seat.PlayerId).OfType<string>();

    /// <summary>Of a seat, from 1 on, as the teams fill in turn.</summary>
    public static byte NumberOf(PvPBase team, int slot) => (byte)(2 * slot + (team == PvPBase.A ? 1 : 2));

    /// <summary>Null when no player with this id is here.</summary>
    public ulong? ClientOf(string playerId)
    {
        foreach (var (client, seat) in _connected)
        {
            if (seat.PlayerId == playerId)
                return client;
        }
        return null;
    }

    public int Count(PvPBase team)
    {
        var count = 0;
        foreach (var seat in _connected.Values)
            count += seat.Team == team ? 1 : 0;
        return count;
    }

    /// <summary>Whether this player had a seat, has left it, and would find room in his team.</summary>
    public bool MayReturn(string? playerId) =>
        !string.IsNullOrEmpty(playerId)
        && _byPlayerId.TryGetValue(playerId, out var seat)
        && !_connected.Values.Any(other => other.PlayerId == playerId)
        && HasRoom(seat.Team);

    /// <summary>False, with slot -1, when both teams are full.</summary>
    public bool Assign(ulong clientId, string? playerId, out PvPBase team, out int slot)
    {
        if (TryGet(clientId, out team, out slot))
            return true;

        if (!string.IsNullOrEmpty(playerId) && _byPlayerId.TryGetValue(playerId, out var before) && HasRoom(before.Team))
        {
            team = before.Team;
            slot = IsSlotFree(team, before.Slot) ? before.Slot : FirstFreeSlot(team);
        }
        else
        {
            team = TeamRules.TeamForNewPlayer(Red, Green);
            if (!HasRoom(team))
                team = SpawnAssignment.Opposite(team);
            slot = FirstFreeSlot(team);
            if (slot < 0)
                return false;
        }

        var seat = new Seat(team, slot, playerId);
        _connected[clientId] = seat;
        if (!string.IsNullOrEmpty(playerId))
            _byPlayerId[playerId] = seat;
        return true;
    }

    public bool TryGet(ulong clientId, out PvPBase team, out int slot)
    {
        var isKnown = _connected.TryGetValue(clientId, out var seat);
        (team, slot) = isKnown ? (seat.Team, seat.Slot) : (PvPBase.A, -1);
        return isKnown;
    }

    /// <summary>Frees the seat; the player may come back to it.</summary>
    public bool Remove(ulong clientId) => _connected.Remove(clientId);

    public bool IsSlotFree(PvPBase team, int slot) => !_connected.Values.Any(seat => seat.Team == team && seat.Slot == slot);

    /// <summary>The lowest free slot, or -1.</summary>
    public int FirstFreeSlot(PvPBase team)
    {
        for (var slot = 0; slot < TeamSize; slot++)
        {
            if (IsSlotFree(team, slot))
                return slot;
        }
        return -1;
    }

    private bool HasRoom(PvPBase team) => Count(team) < TeamSize;

    private readonly record struct Seat(PvPBase Team, int Slot, string? PlayerId);
}
