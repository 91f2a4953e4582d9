using System.Security.Cryptography;
using Dapper;
using Gloamvale.Server.Accounts;
using Gloamvale.Server.Data;
using Microsoft.Net.Http.Headers;

namespace Gloamvale.Server;

/// <summary>
/// What players keep here, as bytes that only their game reads. The tag is made from the content: of two devices that write at once one
/// is told so, and one that repeats a request whose answer was lost isn't.
/// </summary>
public sealed class Saves(Databases databases)
{
    public const int MaxLength = 16 * 1024 * 1024;

    private const int Most = 8;

    private readonly Database _database = databases.Accounts;

    public async Task<IResult> GetAsync(Caller caller, string key)
    {
        var save = await _database.ReadAsync(db => db.QuerySingleOrDefaultAsync<Save>(
            "SELECT Tag, Content FROM Saves WHERE PlayerId = @PlayerId AND Name = @key", new { caller.PlayerId, key }));
        return save is null ? Results.NotFound() : Results.Bytes(save.Content, entityTag: new EntityTagHeaderValue(save.Tag));
    }

    public async Task<IResult> PutAsync(Caller caller, string key, HttpRequest request, HttpResponse response)
    {
        if (!Input.IsText(key))
            return Results.BadRequest();
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body, request.HttpContext.RequestAborted);
        var content = body.ToArray();
        var tag = $"\"{Convert.ToHexString(SHA256.HashData(content))}\"";

        return await ChangeAsync(caller, key, request, tag, async db =>
        {
            var others = await db.ExecuteScalarAsync<int>(
                "SELECT COUNT(*) FROM Saves WHERE PlayerId = @PlayerId AND Name <> @key", new { caller.PlayerId, key });
            if (others >= Most)
                return Results.BadRequest();
            await db.ExecuteAsync(
                """
                INSERT INTO Saves (PlayerId, Name, Tag, Content) VALUES (@PlayerId, @key, @tag, @content)
                ON CONFLICT (PlayerId, Name) DO UPDATE SET Tag = @tag, Content = @content
                """,
                new { caller.PlayerId, key, tag, content });
            response.Headers.ETag = tag;
            return Results.NoContent();
        });
    }

    public Task<IResult> DeleteAsync(Caller caller, string key, HttpRequest request) =>
        ChangeAsync(caller, key, request, tag: null, async db =>
        {
            await db.ExecuteAsync("DELETE FROM Saves WHERE PlayerId = @PlayerId AND Name = @key", new { caller.PlayerId, key });
            return Results.NoContent();
        });

    /// <param name="tag">Of what shall be there afterwards.</param>
    private Task<IResult> ChangeAsync(Caller caller, string key, HttpRequest request, string? tag, Func<System.Data.Common.DbConnection, Task<IResult>> change) =>
        _database.KeepAsync(async db =>
        {
            if (!await PlayerAccounts.LockAsync(_database, db, caller))
                return Results.Unauthorized();
            var there = await db.QuerySingleOrDefaultAsync<string>(
                "SELECT Tag FROM Saves WHERE PlayerId = @PlayerId AND Name = @key", new { caller.PlayerId, key });
            var isExpected = there == tag || Matches(request.Headers.IfMatch, there) && !(request.Headers.IfNoneMatch == "*" && there is not null);
            return isExpected ? await change(db) : Results.StatusCode(StatusCodes.Status412PreconditionFailed);
        });

    private static bool Matches(string? ifMatch, string? there) => ifMatch is null || (ifMatch == "*" ? there is not null : ifMatch == there);

    private sealed class Save
    {
        public string Tag { get; init; } = "";
        public byte[] Content { get; init; } = [];
    }
}
