using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Server.Lobbies;
using Gloamvale.Server.Relays;

namespace Gloamvale.Server;

/// <summary>Removes what has ended. Nobody is shown it before that either.</summary>
public sealed class Sweeper(Databases databases, TimeProvider time, ILogger<Sweeper> log) : PeriodicService(TimeSpan.FromSeconds(10), log)
{
    /// <summary>A host whose line is out can come back to the lobby for so long. One that is closed has only its result's minute.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    private DateTimeOffset _clockBegan;
    private long _clockSet;

    protected override async Task RunOnceAsync(CancellationToken stop)
    {
        if (IsClockNew())
            return;
        var now = time.GetUtcNow().ToUnixTimeMilliseconds();
        var longAgo = now - (long)Patience.TotalMilliseconds;
        await databases.Matches.ChangeAsync(db => db.ExecuteAsync(
            "DELETE FROM Lobbies WHERE Ends < CASE WHEN Closed THEN @now ELSE @longAgo END", new { now, longAgo }));
        await databases.Matches.ChangeAsync(db => db.ExecuteAsync("DELETE FROM Relays WHERE Ends < @now", new { now }));
        foreach (var database in databases.All)
            await database.ChangeAsync(db => db.ExecuteAsync("DELETE FROM Quotas WHERE Ends < @now", new { now }));
        await databases.Accounts.ChangeAsync(db => db.ExecuteAsync("DELETE FROM Transfers WHERE Ends < @now", new { now }));
        await databases.Matches.ChangeAsync(db => db.ExecuteAsync(
            "DELETE FROM Nodes WHERE Seen < @since", new { since = now - (long)RelayNode.Life.TotalMilliseconds }));
    }

    /// <summary>After the clock was set, all lobbies look as if their hosts had gone long ago, until each host's next heartbeat.</summary>
    private bool IsClockNew()
    {
        var began = time.GetUtcNow() - time.GetElapsedTime(0);
        if ((began - _clockBegan).Duration() > LobbyService.Life)
            (_clockBegan, _clockSet) = (began, time.GetTimestamp());
        return time.GetElapsedTime(_clockSet) < LobbyService.Life;
    }
}
