using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Server.Lobbies;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Relays;

/// <summary>
/// Ends the battles whose host this node's relays have missed for long, so that each has one result. Guests can't report it: they would win
/// by it.
/// </summary>
public sealed class HostWatch(IReadOnlyList<RelaySocket> sockets, Databases databases, LobbyService lobbies, ILogger<HostWatch> log)
    : Rounds(TimeSpan.FromSeconds(1), log)
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(LobbyResults.SecondsWithoutHost);

    protected override async Task RoundAsync(CancellationToken stop)
    {
        foreach (var relay in sockets.Select(socket => socket.Switch).OfType<RelaySwitch>())
        {
            List<ulong> left;
            lock (relay)
                left = relay.WithoutHost(Patience);
            foreach (var allocation in left)
                await EndAsync(allocation);
        }
    }

    private async Task EndAsync(ulong allocation)
    {
        // The relay knows only the first half of the id. It reports a missing host for as long as guests stay, also after the battle.
        var id = new Guid([.. BitConverter.GetBytes(allocation), .. new byte[8]]).ToString()[..18] + "%";
        var (hostId, code) = await databases.Matches.ReadAsync(db => db.QuerySingleOrDefaultAsync<(string, string)>(
            """
            SELECT Relays.HostId, Code FROM Relays JOIN Lobbies ON Lobbies.HostId = Relays.HostId
            WHERE Relays.Id LIKE @id AND Locked AND NOT Closed
            """,
            new { id }));
        if (hostId is not null && await lobbies.EndWithoutHostAsync(hostId, code))
            log.LogInformation("The host of relay {Id} is gone, and his battle over.", id[..18]);
    }
}
