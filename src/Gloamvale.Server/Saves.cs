using System.Data.Common;
using System.Security.Cryptography;
using System.Threading.RateLimiting;
using Dapper;
using Gloamvale.Server.Accounts;
using Gloamvale.Server.Data;

namespace Gloamvale.Server;

/// <summary>
/// What players keep here, as bytes that only their game reads. The tag is made from the content: of two devices that write at once one
/// is told so, and one that repeats a request whose answer was lost isn't.
/// </summary>
public sealed class Saves(Databases databases, Turns largeOnes, Turns writes, SaveCapacity capacity) : IDisposable
{
    /// <summary>Ten times as much as games write. On its way a save is in memory.</summary>
    public const int MaxLength = 1 << 20;

    /// <summary>Longer ones wait for a turn. Games' own don't, or neighbours who send long ones slowly would keep them waiting.</summary>
    private const int UsualLength = MaxLength / 8;

    private const int Most = 8;

    /// <summary>What games write needs less on a slow line. Without an end somebody could keep all turns of his address.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    private readonly Database _database = databases.Accounts;
    private readonly PartitionedRateLimiter<string?> _oneOfEach = Turns.AtOnce(1, player => player, waiting: 1);

    public async Task<IResult> GetAsync(Caller caller, string key, HttpContext http)
    {
        var length = await _database.ReadAsync(db => db.ExecuteScalarAsync<long>(
            "SELECT LENGTH(Content) FROM Saves WHERE PlayerId = @PlayerId AND Name = @key", new { caller.PlayerId, key }));
        return await PassAsync(caller, length, http, async end =>
        {
            var save = await _database.ReadAsync(db => db.QuerySingleOrDefaultAsync<Save>(
                "SELECT Tag, Content FROM Saves WHERE PlayerId = @PlayerId AND Name = @key", new { caller.PlayerId, key }));
            if (save is null)
                return Results.NotFound();
            (http.Response.Headers.ETag, http.Response.ContentLength) = (save.Tag, save.Content.Length);
            await http.Response.Body.WriteAsync(save.Content, end);
            return Results.Empty;
        });
    }

    public Task<IResult> PutAsync(Caller caller, string key, HttpContext http)
    {
        var length = http.Request.ContentLength ?? MaxLength;
        return PassAsync(caller, length, http, async end =>
        {
            using var body = new MemoryStream((int)Math.Min(length, MaxLength));
            await http.Request.Body.CopyToAsync(body, end);
            using var turn = await writes.WaitAsync(caller.Home, end);
            return await WriteAsync(caller, key, body.ToArray(), http);
        });
    }

    public Task<IResult> DeleteAsync(Caller caller, string key, HttpRequest request) =>
        ChangeAsync(caller, key, request, tag: null, async db =>
        {
            await db.ExecuteAsync("DELETE FROM Saves WHERE PlayerId = @PlayerId AND Name = @key", new { caller.PlayerId, key });
            return Results.NoContent();
        });

    public void Dispose() => _oneOfEach.Dispose();

    private async Task<IResult> PassAsync(Caller caller, long length, HttpContext http, Func<CancellationToken, Task<IResult>> pass)
    {
        using var own = await _oneOfEach.AcquireAsync(caller.PlayerId, cancellationToken: http.RequestAborted);
        if (!own.IsAcquired)
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        using var turn = length > UsualLength ? await largeOnes.WaitAsync(caller.Home, http.RequestAborted) : null;
        using var end = CancellationTokenSource.CreateLinkedTokenSource(http.RequestAborted);
        end.CancelAfter(Patience);
        try
        {
            return await pass(end.Token);
        }
        catch (OperationCanceledException) when (end.IsCancellationRequested)
        {
            http.Abort();
            return Results.Empty;
        }
    }

    private Task<IResult> WriteAsync(Caller caller, string key, byte[] content, HttpContext http)
    {
        var tag = $"\"{Convert.ToHexString(SHA256.HashData(content))}\"";
        return ChangeAsync(caller, key, http.Request, tag, async db =>
        {
            var lengths = (await db.QueryAsync<(string Name, long Length)>(
                "SELECT Name, LENGTH(Content) FROM Saves WHERE PlayerId = @PlayerId", caller))
                    .ToDictionary(save => save.Name, save => save.Length);
            var grows = !lengths.Remove(key, out var before) || content.Length > before;
            if (lengths.Count >= Most)
                return Results.BadRequest();
            if (!await capacity.HasAsync(db, caller.Home, content.Length, before))
                return Results.StatusCode(StatusCodes.Status507InsufficientStorage);

            // It counts for the household in which it became so large.
            await db.ExecuteAsync(
                """
                INSERT INTO Saves (PlayerId, Name, Tag, Content, Household) VALUES (@PlayerId, @key, @tag, @content, @Home)
                ON CONFLICT (PlayerId, Name) DO UPDATE SET
                    Tag = @tag, Content = @content, Household = CASE WHEN @grows THEN @Home ELSE Saves.Household END
                """,
                new { caller.PlayerId, key, tag, content, caller.Home, grows });
            http.Response.Headers.ETag = tag;
            return Results.NoContent();
        });
    }

    /// <param name="tag">Of what shall be there afterwards.</param>
    private Task<IResult> ChangeAsync(Caller caller, string key, HttpRequest request,
        string? tag, Func<DbConnection, Task<IResult>> change) =>
        _database.KeepAsync(async db =>
        {
            if (!await PlayerAccounts.LockAsync(_database, db, caller))
                return Results.Unauthorized();
            var there = await db.QuerySingleOrDefaultAsync<string>(
                "SELECT Tag FROM Saves WHERE PlayerId = @PlayerId AND Name = @key", new { caller.PlayerId, key });
            var isExpected = there == tag || Matches(request.Headers.IfMatch, there)
                && !(request.Headers.IfNoneMatch == "*" && there is not null);
            return isExpected ? await change(db) : Results.StatusCode(StatusCodes.Status412PreconditionFailed);
        });

    private static bool Matches(string? ifMatch, string? there) =>
        ifMatch is null || (ifMatch == "*" ? there is not null : ifMatch == there);

    private sealed class Save
    {
        public string Tag { get; init; } = "";
        public byte[] Content { get; init; } = [];
    }
}
