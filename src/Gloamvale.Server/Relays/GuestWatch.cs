using Dapper;
using Gloamvale.Server.Data;

namespace Gloamvale.Server.Relays;

/// <summary>Keeps the places of this node's matches for the members of their lobbies: whoever leaves a lobby still has his pass.</summary>
public sealed class GuestWatch(
    IReadOnlyList<RelaySocket> sockets, RelayNode node, Databases databases, SharedKeys keys, ILogger<GuestWatch> log)
    : PeriodicService(TimeSpan.FromSeconds(1), log)
{
    protected override async Task RunOnceAsync(CancellationToken stop)
    {
        foreach (var socket in sockets)
            await PutOutStrangersAsync(socket.Switch!, node.EndpointOf(socket));
    }

    private async Task PutOutStrangersAsync(RelaySwitch relay, string endpoint)
    {
        // A host may play without a lobby, and have another one open. Only that of his match has its code.
        var members = await databases.Matches.ReadAsync(db => db.QueryAsync<(string Relay, int LastLine, string PlayerId)>(
            """
            SELECT Relays.Id, LastLine, PlayerId
            FROM Relays JOIN Lobbies ON Lobbies.HostId = Relays.HostId JOIN Members ON LobbyId = Lobbies.Id
            WHERE Endpoint = @endpoint AND NOT Closed AND MemberData LIKE '%"' || Code || '"%'
            """,
            new { endpoint }));
        foreach (var match in members.GroupBy(member => (member.Relay, member.LastLine)))
        {
            var players = match.Select(member => RelayPass.PlayerOf(member.PlayerId, keys.Passes)).ToHashSet();
            lock (relay)
                relay.KeepTo(RelayPass.AllocationOf(Guid.Parse(match.Key.Relay)), players, match.Key.LastLine);
        }
    }
}
