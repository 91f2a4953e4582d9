using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.Lobbies;

/// <summary>Holds the ticket in force from the menu to the arena and back. A host's lobby is kept alive as long as it is there.</summary>
public sealed class PvPBattleTickets(Runtime runtime, OnlineAccount account, PvPLog log) : IDisposable
{
    public const float HeartbeatSeconds = 15;

    private const float SecondsAtTheEnd = 2;

    private IPvPLobbyApi? _api;
    private CancellationTokenSource? _heartbeat;
    private Task _leaving = Task.CompletedTask;

    public PvPBattleTicket? Current
    {
        get;
        private set
        {
            field = value;
            account.IsPlaying = value is not null;
        }
    }

    /// <summary>The server has closed the host's lobby, as it does when it misses him for long.</summary>
    public bool IsLobbyClosed { get; private set; }

    /// <summary>
    /// Who is in the match, by player id; set by the match of a host. Members of the lobby who are missing for long lose their place.
    /// </summary>
    public Func<IReadOnlyCollection<string>>? Present { get; set; }

    /// <summary>An older ticket's lobby is left to itself.</summary>
    public void Begin(PvPBattleTicket ticket, IPvPLobbyApi api)
    {
        if (Current is not null)
            log.Warn($"ticket: a new battle replaces {Current}");

        StopHeartbeat();
        (Current, _api, IsLobbyClosed) = (ticket, api, false);
        log.Info($"ticket: {ticket}");
        if (ticket is not { Role: PvPRole.Host, Lobby: { } lobby })
            return;

        _heartbeat = new CancellationTokenSource();
        KeepAlive(api, lobby.Id, _heartbeat.Token).Forget(runtime.Log);
    }

    /// <summary>Leaves the lobby. Never fails, and nobody needs to wait for it.</summary>
    public Task EndAsync(string reason)
    {
        var (ticket, api) = (Current, _api);
        (Current, _api) = (null, null);
        StopHeartbeat();
        return ticket?.Lobby is { } lobby && api is not null ? _leaving = Leave(api, lobby, reason) : Task.CompletedTask;
    }

    /// <summary>Nobody shall find a battle whose host has closed the game. The arena may have begun to leave it a moment ago.</summary>
    public void Dispose()
    {
        _ = EndAsync("quit");
        runtime.Scheduler.Finish(_leaving, SecondsAtTheEnd);
    }

    private async Task Leave(IPvPLobbyApi api, PvPLobbyInfo lobby, string reason)
    {
        try
        {
            await api.LeaveAsync(lobby);
            log.Info($"ticket: left lobby {lobby.Id} ({reason})");
        }
        catch (Exception error)
        {
            log.Warn($"ticket: leaving lobby {lobby.Id} failed {error.GetType().Name}: {error.Message}");
        }
    }

    private void StopHeartbeat()
    {
        _heartbeat?.Cancel();
        (_heartbeat, Present) = (null, null);
    }

    private async Task KeepAlive(IPvPLobbyApi api, string lobbyId, CancellationToken token)
    {
        while (true)
        {
            await runtime.Scheduler.Delay(HeartbeatSeconds, TimeKind.Real, token);
            Beat(api, lobbyId).Forget(runtime.Log);
        }
    }

    private async Task Beat(IPvPLobbyApi api, string lobbyId)
    {
        try
        {
            IsLobbyClosed |= !await api.HeartbeatAsync(lobbyId, Present?.Invoke()) && Current?.Lobby?.Id == lobbyId;
        }
        catch (Exception error)
        {
            log.Warn($"ticket: lobby heartbeat failed {error.GetType().Name}: {error.Message}");
        }
    }
}
