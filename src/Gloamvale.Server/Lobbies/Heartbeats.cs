using System.Threading.Channels;
using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Lobbies;

/// <summary>
/// Collects heartbeats for a second and writes them together, which the database takes a hundred times as many of. Each is matched by the
/// sender's id, so that only the host keeps a lobby alive. One that had run out comes back.
/// </summary>
public sealed class Heartbeats(Databases databases, LobbyService lobbies,
    ServerSettings settings, TimeProvider time, ILogger<Heartbeats> log)
    : PeriodicService(settings.HeartbeatPause, log)
{
    private const int Most = 1000;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(75);

    private readonly Channel<Beat> _beats = Channel.CreateBounded<Beat>(100 * Most);

    public async Task<IResult> BeatAsync(Caller caller, string id, LobbyHeartbeat heartbeat)
    {
        if (heartbeat.Present is { } present && (present.Length > 16 || !present.All(Input.IsText)))
            return Results.BadRequest();
        var beat = new Beat(id, caller.PlayerId, heartbeat.Present);
        if (!_beats.Writer.TryWrite(beat))
            return Results.StatusCode(StatusCodes.Status503ServiceUnavailable);
        return await beat.IsAlive.Task switch
        {
            true => Results.NoContent(),
            false => Results.NotFound(),
            null => Results.StatusCode(StatusCodes.Status503ServiceUnavailable),
        };
    }

    protected override async Task RunOnceAsync(CancellationToken stop)
    {
        await _beats.Reader.WaitToReadAsync(stop);
        while (_beats.Reader.TryPeek(out _))
        {
            var beats = new List<Beat>();
            while (beats.Count < Most && _beats.Reader.TryRead(out var beat))
                beats.Add(beat);
            try
            {
                await WriteAsync(beats);
            }
            finally
            {
                // Those that got no answer from the database try again with their next heartbeat.
                foreach (var beat in beats)
                    beat.IsAlive.TrySetResult(null);
            }
        }
    }

    private async Task WriteAsync(List<Beat> beats)
    {
        var now = time.GetUtcNow().ToUnixTimeMilliseconds();
        var alive = await databases.Matches.ChangeAsync(async db => (await db.QueryAsync<(string Id, string HostId)>(
            $"UPDATE Lobbies SET Ends = @ends WHERE HostId {databases.Matches.OneOf("@hosts")} AND NOT Closed RETURNING Id, HostId",
            new { hosts = beats.Select(beat => beat.HostId).Distinct().ToArray(), ends = now + (long)LobbyService.Life.TotalMilliseconds }))
                .ToHashSet());

        var withRoster = beats.Where(beat => beat.Present is not null && alive.Contains((beat.LobbyId, beat.HostId))).ToList();
        if (withRoster.Count > 0)
            await UpdateMissingAsync(withRoster, now);
        foreach (var beat in beats)
            beat.IsAlive.TrySetResult(alive.Contains((beat.LobbyId, beat.HostId)));
    }

    /// <summary>
    /// Almost always everybody is there, and nothing is written. Who is missing since a later time than now was so before the clock was put
    /// back, and is counted anew.
    /// </summary>
    private async Task UpdateMissingAsync(List<Beat> beats, long now)
    {
        var members = await databases.Matches.ReadAsync(db => db.QueryAsync<Member>(
            $"""
            SELECT LobbyId, PlayerId, Missing, Came FROM Members JOIN Lobbies ON Id = LobbyId
            WHERE LobbyId {databases.Matches.OneOf("@ids")} AND PlayerId <> HostId AND NOT Locked
            """,
            new { ids = beats.Select(beat => beat.LobbyId).Distinct().ToArray() }));
        var rosters = beats.ToLookup(beat => beat.LobbyId, beat => beat.Present!);
        foreach (var member in members)
        {
            var isPresent = rosters[member.LobbyId].Last().Contains(member.PlayerId);
            if (!isPresent && (member.Came || member.Missing <= now - (long)Patience.TotalMilliseconds))
                await lobbies.PutOutAsync(member.LobbyId, member.PlayerId, member.Missing);
            else if ((isPresent, isPresent) != (member.Missing is null, member.Came) || member.Missing > now)
                await databases.Matches.ChangeAsync(db => db.ExecuteAsync(
                    "UPDATE Members SET Missing = @missing, Came = @isPresent WHERE LobbyId = @LobbyId AND PlayerId = @PlayerId",
                    new { member.LobbyId, member.PlayerId, missing = isPresent ? (long?)null : now, isPresent }));
        }
    }

    private sealed record Beat(string LobbyId, string HostId, string[]? Present)
    {
        public TaskCompletionSource<bool?> IsAlive { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }

    private sealed class Member
    {
        public string LobbyId { get; init; } = "";
        public string PlayerId { get; init; } = "";
        public long? Missing { get; init; }
        public bool Came { get; init; }
    }
}
