using System.Net.Mime;
using System.Text.Json;
using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Wire.Api;
using Microsoft.Extensions.Caching.Memory;

namespace Gloamvale.Server.Lobbies;

/// <summary>The open lobbies. Everybody who looks within a second gets the same answer, so the database is asked once.</summary>
public sealed class LobbyList(Databases databases, TimeProvider time) : IDisposable
{
    private const int Length = 100;

    /// <summary>What ends too late is from before the clock was put back, and its host hasn't been heard of since.</summary>
    private const string Open =
        "SELECT * FROM Lobbies WHERE NOT Closed AND NOT Locked AND PlayerCount < MaxPlayers AND Ends > @now AND Ends <= @latest AND Version = @version";

    private static readonly TimeSpan Age = TimeSpan.FromSeconds(1);

    private readonly MemoryCache _answers = new(new MemoryCacheOptions { SizeLimit = 1000 });

    public async Task<IResult> GetAsync(string version = "", string region = "")
    {
        if (!Input.IsText(version) || !Input.IsText(region))
            return Results.BadRequest();
        var answer = _answers.GetOrCreate((version, region), entry =>
        {
            entry.SetSize(1).SetAbsoluteExpiration(Age);
            return new Lazy<Task<byte[]>>(() => QueryAsync(version, region));
        });
        return Results.Bytes(await answer!.Value, MediaTypeNames.Application.Json);
    }

    public void Dispose() => _answers.Dispose();

    private Task<byte[]> QueryAsync(string version, string region) => databases.Matches.ReadAsync(async db =>
    {
        var now = time.GetUtcNow().ToUnixTimeMilliseconds();
        var latest = now + (long)LobbyService.Life.TotalMilliseconds;
        var near = (await db.QueryAsync<LobbyRow>(
            $"{Open} AND Region = @region ORDER BY Created LIMIT @Length", new { version, region, now, latest, Length })).AsList();
        if (near.Count < Length)
        {
            near.AddRange(await db.QueryAsync<LobbyRow>(
                $"{Open} AND Region <> @region ORDER BY Created LIMIT @rest", new { version, region, now, latest, rest = Length - near.Count }));
        }
        return JsonSerializer.SerializeToUtf8Bytes(near.Select(lobby => lobby.ToInfo(forMember: false)), OnlineApi.Json);
    });
}
