using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>
/// The lobby of the battle that is played. Its host writes into it where the match is, when it has begun
/// and how it ended; the others read it.
/// </summary>
public sealed class PvPBattleLobby(IPvPLobbyApi lobbies, PvPBattleTickets tickets, PvPSpawner spawner, PvPLog log, Runtime runtime)
{
    private const float SecondsBeforeRetry = 5;
    private const int MostTries = 3;

    private PvPBattleTicket? _ticket;
    private bool _isLocked;
    private bool _isEnding;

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

            // A stranger may take the id of one that has ended.
            return (lobby?.HostId == _ticket?.Lobby?.HostId ? lobby : null, true);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            token.ThrowIfCancellationRequested();
            log.Warn($"mode: reading lobby {Id} failed {error.GetType().Name}: {error.Message}");
            return (null, false);
        }
    }

    /// <summary>Others need the code to join the match.</summary>
    public Task<bool> AnnounceRelay(string joinCode) =>
        Tell($"relay code {PvPJoinCode.Shortened(joinCode)}", id => lobbies.SetDataAsync(id, LobbyKeys.RelayJoinCode, joinCode));

    /// <summary>The match has begun.</summary>
    public void Lock()
    {
        if (!IsHost || _isLocked)
            return;

        _isLocked = true;
        TellStart().Forget(runtime.Log);
    }

    /// <summary>Leaves it, or closes it if it is the player's own. A result can still be read for a minute.</summary>
    public async Task End(string reason, PvPVerdict? verdict = null)
    {
        if (_isEnding || _ticket is not { } ticket || tickets.Current != ticket)
            return;

        _isEnding = true;
        if (IsHost && verdict is not null)
            await TellResult(ticket, verdict);
        if (tickets.Current == ticket)
            await tickets.EndAsync(reason);
    }

    /// <summary>Written before the lobby is closed: clients whose line broke just before the end learn there that they have lost.</summary>
    private async Task TellResult(PvPBattleTicket ticket, PvPVerdict verdict)
    {
        for (var tries = 1; !await Tell($"result {verdict}", id => lobbies.SetDataAsync(id, LobbyKeys.Result, verdict.ToString())); tries++)
        {
            if (tries == MostTries || tickets.Current != ticket)
                return;

            await runtime.Scheduler.Delay(SecondsBeforeRetry, TimeKind.Real);
        }
    }

    /// <summary>Until the server has heard it, others would still find the battle.</summary>
    private async Task TellStart()
    {
        while (!_isEnding && _ticket is { } ticket && tickets.Current == ticket && !await Tell("the start", lobbies.LockAsync))
            await runtime.Scheduler.Delay(SecondsBeforeRetry, TimeKind.Real);
    }

    private async Task<bool> Tell(string what, Func<string, Task> tell)
    {
        var id = Id;
        try
        {
            await tell(id);
            log.Info($"mode: told lobby {id} {what}");
            return true;
        }
        catch (Exception error)
        {
            log.Warn($"mode: telling lobby {id} {what} failed {error.GetType().Name}: {error.Message}");
            return false;
        }
    }
}
