using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Server.Lobbies;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Relays;

/// <summary>
/// Ends the battles whose host this node's relays have missed for long, so that each has one result. Guests can't report it: they would win
/// by it.
/// </summary>
public sealed class HostWatch(
    IReadOnlyList<RelaySocket> sockets, RelayNode node, Databases databases, LobbyService lobbies, ILogger<HostWatch> log)
    : PeriodicService(TimeSpan.FromSeconds(1), log)
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(LobbyResults.SecondsWithoutHost);

    protected override async Task RunOnceAsync(CancellationToken stop)
    {
        foreach (var socket in sockets)
        {
            List<ulong> left;
            lock (socket.Switch!)
                left = socket.Switch.WithoutHost(Patience);
            foreach (var allocation in left)
                await EndAsync(allocation, node.EndpointOf(socket));
        }
    }

    /// <param name="allocation">The relay reports it for as long as guests stay, also after the battle.</param>
    /// <param name="endpoint">Guests can show their passes to any relay. Only at the match's own its host is missing.</param>
    private async Task EndAsync(ulong allocation, string endpoint)
    {
        var id = RelayPass.IdOf(allocation);
        var (hostId, code) = await databases.Matches.ReadAsync(db => db.QuerySingleOrDefaultAsync<(string, string)>(
            """
            SELECT Relays.HostId, Code FROM Relays JOIN Lobbies ON Lobbies.HostId = Relays.HostId
            WHERE SUBSTR(Relays.Id, 1, 18) = @id AND Endpoint = @endpoint AND Locked AND NOT Closed
            """,
            new { id, endpoint }));
        if (hostId is not null && await lobbies.EndWithoutHostAsync(hostId, code))
            log.LogInformation("The host of relay {Id} is gone, and his battle over.", id);
    }
}
