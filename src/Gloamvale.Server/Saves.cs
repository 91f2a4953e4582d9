using System.Data.Common;
using System.Security.Cryptography;
using Dapper;
using Gloamvale.Server.Accounts;
using Gloamvale.Server.Data;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Data.Sqlite;

namespace Gloamvale.Server;

/// <summary>
/// What players keep here, as bytes that only their game reads. The tag is made from the content: of two devices that write at once one
/// is told so, and one that repeats a request whose answer was lost isn't.
/// </summary>
public sealed class Saves(Databases databases, SaveTraffic traffic, SaveCapacity capacity, ServerSettings settings) : IDisposable
{
    public const int MaxLength = 16 * 1024 * 1024;

    private const int Most = 8;
    private const int DiskFull = 28;
    private const int DiskFullOnWindows = 112;

    /// <summary>
    /// More than that of a save is in memory only while the database takes it in, which is a matter of the server's disk.
    /// </summary>
    private const int SliceLength = 256 * 1024;

    private readonly Database _database = databases.Accounts;
    private readonly SemaphoreSlim _whole = new(4);

    /// <summary>Saves that were on their way when a server was killed.</summary>
    public static void DeleteUnfinished(string folder)
    {
        try
        {
            foreach (var rest in Directory.GetFiles(folder, "ASPNETCORE_*.tmp"))
                File.Delete(rest);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // They only take up room.
        }
    }

    public Task<IResult> GetAsync(Caller caller, string key, HttpContext http) => traffic.PassAsync(caller, http, async end =>
    {
        if (await ReadAsync(caller, key) is not { } save)
            return Results.NotFound();
        (http.Response.Headers.ETag, http.Response.ContentLength) = (save.Tag, save.Length);
        for (var sent = 0; save is not null; save = await ReadAsync(caller, key, sent, save.Tag))
        {
            await http.Response.Body.WriteAsync(save.Content, end);
            sent += save.Content.Length;
            if (sent == save.Length)
                return Results.Empty;
        }

        // Another device has written meanwhile. Half a save must not look like a whole one.
        http.Abort();
        return Results.Empty;
    });

    public Task<IResult> PutAsync(Caller caller, string key, HttpContext http) => !Input.IsText(key)
        ? Task.FromResult(Results.BadRequest())
        : traffic.PassAsync(caller, http, async end =>
        {
            try
            {
                return await TakeAsync(caller, key, http, end);
            }
            catch (IOException full) when ((full.HResult & 0xFFFF) is DiskFull or DiskFullOnWindows)
            {
                return Results.StatusCode(StatusCodes.Status507InsufficientStorage);
            }
        });

    public Task<IResult> DeleteAsync(Caller caller, string key, HttpRequest request) =>
        ChangeAsync(caller, key, request, tag: null, async db =>
        {
            await db.ExecuteAsync("DELETE FROM Saves WHERE PlayerId = @PlayerId AND Name = @key", new { caller.PlayerId, key });
            return Results.NoContent();
        });

    public void Dispose() => _whole.Dispose();

    private async Task<IResult> TakeAsync(Caller caller, string key, HttpContext http, CancellationToken end)
    {
        await using var body = new FileBufferingReadStream(http.Request.Body, SliceLength, MaxLength, settings.Data);
        await body.DrainAsync(end);
        await _whole.WaitAsync(end);
        try
        {
            var content = new byte[body.Length];
            body.Position = 0;
            await body.ReadExactlyAsync(content, end);
            return await WriteAsync(caller, key, content, http);
        }
        finally
        {
            _whole.Release();
        }
    }

    /// <param name="tag">Of the save whose beginning was read.</param>
    private Task<Save?> ReadAsync(Caller caller, string key, int from = 0, string? tag = null)
    {
        const string Source = "FROM Saves WHERE PlayerId = @PlayerId AND Name = @key AND Tag = COALESCE(@tag, Tag)";
        var values = new { caller.PlayerId, key, tag, first = from + 1, SliceLength };
        return _database.ReadAsync(async db =>
        {
            if (db is not SqliteConnection file)
            {
                return await db.QuerySingleOrDefaultAsync<Save>(
                    $"SELECT Tag, LENGTH(Content) AS Length, SUBSTR(Content, @first, @SliceLength) AS Content {Source}", values);
            }

            // For its SUBSTR SQLite would read the whole save, and again for each slice.
            await using var moment = file.BeginTransaction(deferred: true);
            if (await file.QuerySingleOrDefaultAsync<Save>($"SELECT Tag, LENGTH(Content) AS Length, rowid AS Row {Source}", values)
                is not { } save)
                return null;
            await using var content = new SqliteBlob(file, "Saves", "Content", save.Row, readOnly: true);
            content.Position = from;
            save.Content = new byte[Math.Min(SliceLength, save.Length - from)];
            content.ReadExactly(save.Content);
            return save;
        });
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
        public long Length { get; init; }
        public long Row { get; init; }
        public byte[] Content { get; set; } = [];
    }
}
