using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Server.Lobbies;

namespace Gloamvale.Server.Relays;

/// <summary>
/// Keeps the places of this node's matches for the members of their lobbies. Whoever leaves a lobby still has his pass, so a match that has
/// no place for somebody may be full of strangers.
/// </summary>
public sealed class GuestWatch(IReadOnlyList<RelaySocket> sockets, Databases databases, SharedKeys keys, ILogger<GuestWatch> log)
    : PeriodicService(TimeSpan.FromSeconds(1), log)
{
    /// <summary>As many as every database takes in one question.</summary>
    private const int Most = 1000;

    protected override async Task RunOnceAsync(CancellationToken stop)
    {
        foreach (var relay in sockets.Select(socket => socket.Switch!))
        {
            List<ulong> crowded;
            lock (relay)
                crowded = relay.TakeCrowded();
            foreach (var matches in crowded.Chunk(Most))
                await PutOutStrangersAsync(relay, matches);
        }
    }

    private async Task PutOutStrangersAsync(RelaySwitch relay, ulong[] matches)
    {
        var members = await databases.Matches.ReadAsync(db => db.QueryAsync<Member>(
            $"""
            SELECT Relays.Id AS RelayId, Code, LastLine, MemberData, PlayerId
            FROM Relays JOIN Lobbies ON Lobbies.HostId = Relays.HostId JOIN Members ON LobbyId = Lobbies.Id
            WHERE SUBSTR(Relays.Id, 1, 18) {databases.Matches.OneOf("@ids")} AND NOT Closed
            """,
            new { ids = matches.Select(RelayPass.IdOf).ToArray() }));
        foreach (var lobby in members.Where(member => member.IsOfRelay).GroupBy(member => (member.RelayId, member.LastLine)))
        {
            var players = lobby.Select(member => RelayPass.PlayerOf(member.PlayerId, keys.Passes)).ToHashSet();
            lock (relay)
                relay.KeepTo(RelayPass.AllocationOf(Guid.Parse(lobby.Key.RelayId)), players, lobby.Key.LastLine);
        }
    }

    private sealed class Member
    {
        public string RelayId { get; init; } = "";
        public string Code { get; init; } = "";
        public int LastLine { get; init; }
        public string MemberData { get; init; } = "";
        public string PlayerId { get; init; } = "";

        /// <summary>A host may play without a lobby, and have another one open.</summary>
        public bool IsOfRelay => LobbyRow.ToEntries(MemberData).ContainsValue(Code);
    }
}
