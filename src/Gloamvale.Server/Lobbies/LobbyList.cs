using System.Net.Mime;
using System.Text.Json;
using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Lobbies;

/// <summary>The open lobbies. No site fills the list: its second one is taken after everybody's first.</summary>
public sealed class LobbyList(Databases databases, SharedAnswers answers, TimeProvider time)
{
    private const int Length = 100;

    public async Task<IResult> GetAsync(string version = "", string region = "")
    {
        if (!Input.IsText(version) || !Input.IsText(region))
            return Results.BadRequest();
        return Results.Bytes(await answers.GetAsync((version, region), () => ListAsync(version, region)), MediaTypeNames.Application.Json);
    }

    /// <summary>Made of the same lobbies for every region, since anybody can ask for regions that don't exist.</summary>
    private async Task<byte[]> ListAsync(string version, string region)
    {
        var open = await answers.GetAsync(version, () => FindAsync(version));
        var listed = open.OrderBy(lobby => lobby.Turn).ThenBy(IsFar).ThenBy(lobby => lobby.Created).Take(Length)
            .OrderBy(IsFar).ThenBy(lobby => lobby.Created);
        return JsonSerializer.SerializeToUtf8Bytes(listed.Select(lobby => lobby.ToInfo(forMember: false)), OnlineApi.Json);

        bool IsFar(LobbyRow lobby) => lobby.Region != region;
    }

    /// <summary>What ends too late is from before the clock was put back, and its host hasn't been heard of since.</summary>
    private Task<List<LobbyRow>> FindAsync(string version) => databases.Matches.ReadAsync(async db =>
    {
        var now = time.GetUtcNow().ToUnixTimeMilliseconds();
        return (await db.QueryAsync<LobbyRow>(
            $"""
            SELECT Lobbies.*, ROW_NUMBER() OVER (PARTITION BY COALESCE({Household.SiteIn("Household")}, HostId) ORDER BY Created) AS Turn
            FROM Lobbies JOIN Members ON LobbyId = Id AND PlayerId = HostId
            WHERE NOT Closed AND NOT Locked AND PlayerCount < MaxPlayers AND Ends > @now AND Ends <= @latest AND Version = @version
            """,
            new { version, now, latest = now + (long)LobbyService.Life.TotalMilliseconds })).AsList();
    });
}
