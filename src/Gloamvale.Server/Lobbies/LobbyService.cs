using System.Data.Common;
using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Lobbies;

/// <summary>Battles that wait for players. A change locks its row, so nobody gets a place twice. A player is in one at a time.</summary>
public sealed class LobbyService(Databases databases, LobbyAdmission admission, TimeProvider time)
{
    private const int MostPlayers = 16;

    public static readonly TimeSpan Life = TimeSpan.FromSeconds(40);
    private static readonly TimeSpan ResultLife = TimeSpan.FromSeconds(60);

    private readonly Database _database = databases.Matches;

    private long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    public async Task<IResult> CreateAsync(Caller caller, NewLobby lobby)
    {
        if (!Input.IsId(lobby.Id) || lobby.MaxPlayers is < 2 or > MostPlayers || !IsPassword(lobby.Password)
            || !Input.AreEntries(lobby.Data) || !Input.AreEntries(lobby.MemberData))
            return Results.BadRequest();

        var (created, refusal) = await _database.ChangeAsync<(LobbyInfo?, int)>(async db =>
        {
            var older = await db.QuerySingleOrDefaultAsync<LobbyRow>(
                $"SELECT * FROM Lobbies WHERE HostId = @PlayerId AND NOT Closed{_database.ForUpdate}", caller);
            if (older?.Id == lobby.Id && older.Ends > Now)
                return (older.ToInfo(forMember: true), 0);
            if (await admission.IsHouseholdWaitingAsync(db, caller))
                return (null, StatusCodes.Status429TooManyRequests);
            if (older is not null)
                await CloseAsync(db, older);

            var isNew = await db.ExecuteAsync(
                """
                INSERT INTO Lobbies (Id, HostId, Version, Region, PlayerCount, MaxPlayers, Password, WrongTries,
                    Locked, Closed, Data, MemberData, Created, Ends)
                VALUES (@Id, @HostId, @Version, @Region, 1, @MaxPlayers, @Password, 0, FALSE, FALSE, @Data, @MemberData, @Created, @Ends)
                ON CONFLICT DO NOTHING
                """,
                new
                {
                    lobby.Id,
                    HostId = caller.PlayerId,
                    Version = lobby.Data.GetValueOrDefault("appVersion", ""),
                    Region = lobby.Data.GetValueOrDefault("region", ""),
                    lobby.MaxPlayers,
                    Password = lobby.Password is { } password ? admission.Hash(lobby.Id, password) : null,
                    Data = LobbyRow.ToText(lobby.Data),
                    MemberData = LobbyRow.ToText(lobby.MemberData),
                    Created = Now,
                    Ends = Now + (long)Life.TotalMilliseconds,
                });
            if (isNew == 0)
                return (null, StatusCodes.Status409Conflict);
            await AddAsync(db, lobby.Id, caller);
            return ((await LockAsync(db, lobby.Id))!.ToInfo(forMember: true), 0);
        });
        if (created is null)
            return Results.StatusCode(refusal);
        await LeaveOthersAsync(caller, lobby.Id);
        return Results.Ok(created);
    }

    public async Task<IResult> GetAsync(Caller caller, string id)
    {
        var (lobby, isMember) = await _database.ReadAsync(async db =>
            (await FindAsync(db, id, ""), await IsMemberAsync(db, id, caller.PlayerId)));
        return lobby is null || (lobby.Closed && !isMember) ? Results.NotFound() : Results.Ok(lobby.ToInfo(isMember));
    }

    public Task<IResult> ChangeAsync(Caller caller, string id, LobbyChange change) => _database.ChangeAsync(async db =>
    {
        if (await LockAsync(db, id, caller.PlayerId) is not { Closed: false } lobby)
            return Results.NotFound();
        if (lobby.HostId != caller.PlayerId)
            return Results.StatusCode(StatusCodes.Status403Forbidden);
        var entries = LobbyRow.ToEntries(lobby.MemberData);
        foreach (var (key, value) in change.MemberData ?? [])
        {
            // Of two results the first stands.
            if (key != LobbyResults.Key || !entries.ContainsKey(key))
                entries[key] = value;
        }
        if (!Input.AreEntries(entries))
            return Results.BadRequest();
        await db.ExecuteAsync(
            "UPDATE Lobbies SET MemberData = @entries, Locked = @locked WHERE Id = @id",
            new { id, entries = LobbyRow.ToText(entries), locked = change.Locked ?? lobby.Locked });
        return Results.Ok((await LockAsync(db, id, caller.PlayerId))!.ToInfo(forMember: true));
    });

    public Task<IResult> DeleteAsync(Caller caller, string id) => _database.ChangeAsync(async db =>
    {
        if (await LockAsync(db, id, caller.PlayerId) is not { Closed: false } lobby)
            return Results.NoContent();
        if (lobby.HostId != caller.PlayerId)
            return Results.StatusCode(StatusCodes.Status403Forbidden);
        await CloseAsync(db, lobby);
        return Results.NoContent();
    });

    public async Task<IResult> JoinAsync(Caller caller, string id, LobbyEntry entry)
    {
        if (!IsPassword(entry.Password))
            return Results.BadRequest();
        var (joined, refusal) = await _database.ChangeAsync<(LobbyInfo?, LobbyRefusal?)>(async db =>
        {
            if (await LockAsync(db, id) is not { Closed: false } lobby)
                return (null, new("gone"));
            if (await IsBackAsync(db, id, caller))
                return (lobby.ToInfo(forMember: true), null);
            if (lobby.Locked || lobby.PlayerCount >= lobby.MaxPlayers)
                return (null, new(lobby.Locked ? "locked" : "full"));
            if (await admission.RefuseAsync(db, caller, lobby, entry.Password) is { } reason)
                return (null, reason);
            await AddAsync(db, id, caller);
            await db.ExecuteAsync("UPDATE Lobbies SET PlayerCount = PlayerCount + 1 WHERE Id = @id", new { id });
            return (lobby.ToInfo(forMember: true, lobby.PlayerCount + 1), null);
        });
        if (refusal is null)
        {
            await LeaveOthersAsync(caller, id);
            return Results.Ok(joined);
        }
        Measurements.RefusedJoins.Add(1, new KeyValuePair<string, object?>("reason", refusal.Reason));
        if (refusal.Wait is { } wait)
            return refusal.Reason == LobbyAdmission.Absent ? new RetryLater(wait, StatusCodes.Status410Gone) : new RetryLater(wait);
        return Results.StatusCode(refusal.Reason switch
        {
            LobbyAdmission.WrongPassword => StatusCodes.Status403Forbidden,
            LobbyAdmission.TooMany => StatusCodes.Status429TooManyRequests,
            _ => StatusCodes.Status410Gone,
        });
    }

    public Task<IResult> LeaveAsync(Caller caller, string id) => _database.ChangeAsync(async db =>
    {
        if (await LockAsync(db, id, caller.PlayerId) is not { } lobby)
            return Results.NoContent();
        if (lobby.HostId == caller.PlayerId && !lobby.Closed)
            await CloseAsync(db, lobby);
        else if (await RemoveAsync(db, id, caller.PlayerId) is { Came: false } member && !lobby.Locked)
            await admission.NoteEmptyPlaceAsync(db, caller with { Home = member.Household }, id, member.Missing is not null);
        return Results.NoContent();
    });

    /// <summary>
    /// Takes away the place of a player whom the host misses, unless the match has begun or the player is back. One who had come before has
    /// only lost his line, and may join again at once.
    /// </summary>
    internal Task<bool> PutOutAsync(string id, string playerId, long? missingSince) => _database.ChangeAsync(async db =>
    {
        if (await LockAsync(db, id) is not { Locked: false, Closed: false })
            return false;
        var found = (await db.QueryAsync<(string? Home, bool Came)>(
            "SELECT Household, Came FROM Members WHERE LobbyId = @id AND PlayerId = @playerId AND (Came OR Missing <= @missingSince)",
            new { id, playerId, missingSince })).AsList();
        if (found is not [var (home, came)])
            return false;
        if (!came)
            await admission.NoteEmptyPlaceAsync(db, new Caller(playerId, home), id, wasMissed: true);
        return await RemoveAsync(db, id, playerId) is not null;
    });

    /// <summary>Whether a relay's code is for the members of its host's lobby alone, and this player isn't one.</summary>
    internal Task<bool> ForbidsRelayAsync(string hostId, string joinCode, string playerId) => _database.ReadAsync(async db =>
    {
        var lobby =
            await db.QuerySingleOrDefaultAsync<LobbyRow>("SELECT * FROM Lobbies WHERE HostId = @hostId AND NOT Closed", new { hostId });
        return lobby is not null
            && LobbyRow.ToEntries(lobby.MemberData).ContainsValue(joinCode)
            && !await IsMemberAsync(db, lobby.Id, playerId);
    });

    /// <summary>The relay with that code misses the host of a battle that has begun. False when there is none, or it had ended.</summary>
    internal Task<bool> EndWithoutHostAsync(string hostId, string joinCode) => _database.ChangeAsync(async db =>
    {
        var lobby = await db.QuerySingleOrDefaultAsync<LobbyRow>(
            $"SELECT * FROM Lobbies WHERE HostId = @hostId AND Locked AND NOT Closed{_database.ForUpdate}", new { hostId });
        if (lobby is null || LobbyRow.ToEntries(lobby.MemberData) is var entries && !entries.ContainsValue(joinCode))
            return false;
        var isEnd = entries.TryAdd(LobbyResults.Key, LobbyResults.HostGone);
        await db.ExecuteAsync(
            "UPDATE Lobbies SET MemberData = @entries, Closed = TRUE, Ends = @ends WHERE Id = @Id",
            new { lobby.Id, entries = LobbyRow.ToText(entries), ends = Now + (long)ResultLife.TotalMilliseconds });
        return isEnd;
    });

    private static bool IsPassword(string? text) => text is null || Input.IsText(text);

    private static Task<bool> IsMemberAsync(DbConnection db, string id, string playerId) =>
        db.ExecuteScalarAsync<bool>("SELECT COUNT(*) FROM Members WHERE LobbyId = @id AND PlayerId = @playerId", new { id, playerId });

    /// <summary>Whether he is a member already. He begins anew, since the host may still report him missing from before.</summary>
    private static async Task<bool> IsBackAsync(DbConnection db, string id, Caller caller) => 0 < await db.ExecuteAsync(
        "UPDATE Members SET Came = FALSE WHERE LobbyId = @id AND PlayerId = @PlayerId", new { id, caller.PlayerId });

    private static Task AddAsync(DbConnection db, string id, Caller caller) => db.ExecuteAsync(
        "INSERT INTO Members (LobbyId, PlayerId, Household) VALUES (@id, @PlayerId, @Home)", new { id, caller.PlayerId, caller.Home });

    /// <summary>One after the other, so that two players who change places don't wait for each other's lock.</summary>
    private async Task LeaveOthersAsync(Caller caller, string id)
    {
        var others = await _database.ReadAsync(db => db.QueryAsync<string>(
            "SELECT LobbyId FROM Members JOIN Lobbies ON Id = LobbyId WHERE PlayerId = @PlayerId AND LobbyId <> @id AND NOT Closed",
            new { caller.PlayerId, id }));
        foreach (var other in others)
            await LeaveAsync(caller, other);
    }

    /// <returns>Null when he wasn't a member.</returns>
    private static async Task<Member?> RemoveAsync(DbConnection db, string id, string playerId)
    {
        var member = await db.QuerySingleOrDefaultAsync<Member>(
            "DELETE FROM Members WHERE LobbyId = @id AND PlayerId = @playerId RETURNING Household, Came, Missing", new { id, playerId });
        if (member is not null)
            await db.ExecuteAsync("UPDATE Lobbies SET PlayerCount = PlayerCount - 1 WHERE Id = @id", new { id });
        return member;
    }

    private Task<LobbyRow?> LockAsync(DbConnection db, string id, string hostId = "") => FindAsync(db, id, _database.ForUpdate, hostId);

    /// <summary>Its host also finds one that has run out: he may be back before his next heartbeat.</summary>
    private Task<LobbyRow?> FindAsync(DbConnection db, string id, string forUpdate, string hostId = "") =>
        db.QuerySingleOrDefaultAsync<LobbyRow>(
        $"SELECT * FROM Lobbies WHERE Id = @id AND (Ends > @Now OR (HostId = @hostId AND NOT Closed)){forUpdate}", new { id, Now, hostId });

    /// <summary>A result can still be read for a while, so that nobody wins by pulling the cable.</summary>
    private Task CloseAsync(DbConnection db, LobbyRow lobby) => db.ExecuteAsync(
        LobbyRow.ToEntries(lobby.MemberData).ContainsKey(LobbyResults.Key)
            ? "UPDATE Lobbies SET Closed = TRUE, Ends = @ends WHERE Id = @Id"
            : "DELETE FROM Lobbies WHERE Id = @Id",
        new { lobby.Id, ends = Now + (long)ResultLife.TotalMilliseconds });

    private sealed class Member
    {
        public string? Household { get; init; }
        public bool Came { get; init; }
        public long? Missing { get; init; }
    }
}
