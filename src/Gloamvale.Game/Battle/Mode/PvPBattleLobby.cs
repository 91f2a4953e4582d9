using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>
/// The lobby of the battle that is played. Its host says there where the match is, when it has begun and how it ended; the others read it.
/// </summary>
public sealed class PvPBattleLobby(IPvPLobbyApi lobbies, PvPBattleTickets tickets, PvPSpawner spawner, PvPLog log)
{
    private PvPBattleTicket? _ticket;
    private bool _isLocked;

    public string PlayerId => lobbies.PlayerId ?? "";

    private bool IsHost => _ticket?.Role == PvPRole.Host;

    private string Id => _ticket?.Lobby?.Id ?? "";

    public void Open(PvPBattleTicket ticket)
    {
        _ticket = ticket;
        if (IsHost)
            tickets.Present = () => [.. spawner.Roster.Players];
    }

    /// <summary>Null when it is gone. Then, and when there is a lobby, the server has answered.</summary>
    public async Task<(PvPLobbyInfo? Lobby, bool HasAnswered)> Read(CancellationToken token)
    {
        try
        {
            var lobby = await lobbies.GetAsync(Id);
            token.ThrowIfCancellationRequested();
            return (lobby, true);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            token.ThrowIfCancellationRequested();
            log.Warn($"mode: reading lobby {Id} failed {error.GetType().Name}: {error.Message}");
            return (null, false);
        }
    }

    /// <summary>Without the code nobody would come.</summary>
    public Task<bool> AnnounceRelay(string joinCode) =>
        Tell($"relay code {PvPJoinCode.Shortened(joinCode)} written to", () => lobbies.SetDataAsync(Id, LobbyKeys.RelayJoinCode, joinCode));

    /// <summary>The match has begun.</summary>
    public void Lock()
    {
        if (!IsHost || _isLocked)
            return;

        _isLocked = true;
        _ = Tell("start locked", () => lobbies.LockAsync(Id));
    }

    /// <summary>Leaves it, or closes it if it is the player's own. Whoever has lost his line can read the result for a minute.</summary>
    public async Task End(string reason, PvPVerdict? verdict = null)
    {
        if (_ticket is not { } ticket || tickets.Current != ticket)
            return;

        _ticket = null;
        if (ticket is { Role: PvPRole.Host, Lobby.Id: { } id } && verdict is not null)
            await Tell($"result {verdict} written to", () => lobbies.SetDataAsync(id, LobbyKeys.Result, verdict.ToString()));
        if (tickets.Current == ticket)
            await tickets.EndAsync(reason);
    }

    private async Task<bool> Tell(string what, Func<Task> tell)
    {
        try
        {
            await tell();
            log.Info($"mode: {what} lobby {Id}");
            return true;
        }
        catch (Exception error)
        {
            log.Warn($"mode: not {what} lobby {Id}: {error.GetType().Name}: {error.Message}");
            return false;
        }
    }
}
