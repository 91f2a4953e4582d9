using System.Security.Cryptography;
using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Server.Lobbies;
using Gloamvale.Wire;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Relays;

/// <summary>Gives matches a relay, and its players their lines.</summary>
public sealed class RelayService(
    Databases databases, SharedKeys keys, LobbyService lobbies, RelayNode node, ServerSettings settings, TimeProvider time,
    ILogger<RelayService> log)
{
    private const int MostConnections = 15;
    private const int CodeLength = 6;
    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    private static readonly TimeSpan Life = TimeSpan.FromHours(6);

    private readonly Quota _wrongCodes = new("relay", 5, TimeSpan.FromMinutes(1), time);

    // So a few opponents can't use up the numbers while somebody's line is broken.
    private readonly Quota _lines = new("line", 2, LineNumbers.Stretch, time);

    private long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    public async Task<IResult> GetRegionsAsync(HttpRequest request)
    {
        var nodes = await databases.Matches.ReadAsync(db => db.QueryAsync<Place>(
            "SELECT Region, Endpoint FROM Nodes WHERE Seen > @since ORDER BY Region, Seen DESC", new { since = Since(RelayNode.Life) }));
        return Results.Ok(nodes.DistinctBy(place => place.Region)
            .Select(place => new RelayRegion(place.Region, EndpointFor(request, place.Endpoint))));
    }

    /// <summary>A host has one relay; another one takes its place.</summary>
    public async Task<IResult> AllocateAsync(Caller caller, NewRelay wanted, HttpRequest request)
    {
        if (wanted.MaxConnections is < 1 or > MostConnections || !Input.IsText(wanted.Region ?? ""))
            return Results.BadRequest();

        // The load is counted up here, so that the matches of the next seconds don't all go to the same relay.
        var place = await databases.Matches.ChangeAsync(db => db.QuerySingleOrDefaultAsync<Place>(
            """
            UPDATE Nodes SET Load = Load + @MaxConnections + 1
            WHERE Endpoint = (
                SELECT Endpoint FROM Nodes WHERE Seen > @since ORDER BY Seen > @lately DESC, Region = @region DESC, Load LIMIT 1)
            RETURNING Region, Endpoint
            """,
            new
            {
                wanted.MaxConnections,
                region = wanted.Region ?? settings.Region,
                since = Since(RelayNode.Life),
                lately = Since(RelayNode.Silence),
            }));
        if (place is null)
            return Results.StatusCode(StatusCodes.Status503ServiceUnavailable);

        var id = Guid.NewGuid();
        var ends = Now + (long)Life.TotalMilliseconds;
        var code = await databases.Matches.ChangeAsync(async db =>
        {
            string code;
            do
                code = RandomNumberGenerator.GetString(Letters, CodeLength);
            while (await db.ExecuteScalarAsync<bool>("SELECT COUNT(*) FROM Relays WHERE Code = @code", new { code }));
            await db.ExecuteAsync(
                """
                INSERT INTO Relays (Id, HostId, Code, Region, Endpoint, Places, LastLine, Ends)
                VALUES (@id, @PlayerId, @code, @Region, @Endpoint, @MaxConnections, 0, @ends)
                ON CONFLICT (HostId) DO UPDATE SET
                    Id = @id, Code = @code, Region = @Region, Endpoint = @Endpoint, Places = @MaxConnections, LastLine = 0, Ends = @ends
                """,
                new { id = id.ToString(), caller.PlayerId, code, place.Region, place.Endpoint, wanted.MaxConnections, ends });
            return code;
        });
        log.LogInformation("Relay {Id} in {Region} at {Endpoint}, code {Code}...", id, place.Region, place.Endpoint, code[..2]);
        return Results.Ok(new RelayAllocation(
            id, place.Region, [EndpointFor(request, place.Endpoint)], code,
            PassFor(caller, id, 0, wanted.MaxConnections, ends), keys.SecretOf(id)));
    }

    public async Task<IResult> JoinAsync(Caller caller, string joinCode, HttpRequest request)
    {
        var code = new { code = joinCode.ToUpperInvariant(), Now };
        var (mayTry, found) = await databases.Matches.ReadAsync(async db => (
            !await _wrongCodes.IsUsedUpAsync(db, caller.PlayerId),
            await db.QuerySingleOrDefaultAsync<Relay>("SELECT * FROM Relays WHERE Code = @code AND Ends > @Now", code)));
        if (!mayTry)
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        if (found is null)
        {
            await databases.Matches.ChangeAsync(db => _wrongCodes.TryTakeAsync(db, caller.PlayerId));
            return Results.NotFound();
        }
        if (await lobbies.ForbidsRelayAsync(found.HostId, code.code, caller.PlayerId))
            return Results.StatusCode(StatusCodes.Status403Forbidden);
        if (!await databases.Matches.ChangeAsync(db => _lines.TryTakeAsync(db, caller.PlayerId)))
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);

        var numbers = LineNumbers.At(Life - TimeSpan.FromMilliseconds(found.Ends - Now), found.LastLine);
        var relay = node.Age < LineNumbers.Stretch ? null : await databases.Matches.KeepAsync(db => db.QuerySingleOrDefaultAsync<Relay>(
            """
            UPDATE Relays SET LastLine = CASE WHEN LastLine < @First THEN @First ELSE LastLine + 1 END
            WHERE Id = @Id AND LastLine < @Last RETURNING *
            """,
            new { found.Id, numbers.First, numbers.Last }));
        if (relay is null)
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        var (id, line, secret) = (Guid.Parse(relay.Id), (ushort)relay.LastLine, keys.SecretOf(Guid.Parse(relay.Id)));
        return Results.Ok(new RelayLine(
            id, relay.Region, [EndpointFor(request, relay.Endpoint)], line, PassFor(caller, id, line, relay.Places, relay.Ends),
            LineKeys.KeyOf(secret, line), LineKeys.ProofOf(secret, line, caller.PlayerId)));
    }

    private long Since(TimeSpan before) => Now - (long)before.TotalMilliseconds;

    private static RelayEndpoint EndpointFor(HttpRequest request, string endpoint)
    {
        var colon = endpoint.LastIndexOf(':');
        var host = colon == 0 ? request.Host.Host : endpoint[..colon];
        return new RelayEndpoint(RelayEndpoint.Dtls, host, int.Parse(endpoint[(colon + 1)..]));
    }

    private byte[] PassFor(Caller caller, Guid id, ushort line, int places, long ends) =>
        new RelayPass(RelayPass.AllocationOf(id), line, ends / 1000, (byte)places, RelayPass.PlayerOf(caller.PlayerId, keys.Passes))
            .Sign(keys.Passes);

    private sealed class Place
    {
        public string Region { get; init; } = "";
        public string Endpoint { get; init; } = "";
    }

    private sealed class Relay
    {
        public string Id { get; init; } = "";
        public string HostId { get; init; } = "";
        public string Region { get; init; } = "";
        public string Endpoint { get; init; } = "";
        public int Places { get; init; }
        public int LastLine { get; init; }
        public long Ends { get; init; }
    }
}
