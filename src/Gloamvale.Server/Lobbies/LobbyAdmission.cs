using System.Data.Common;
using System.Security.Cryptography;
using System.Text;
using Dapper;
using Gloamvale.Server.Data;

namespace Gloamvale.Server.Lobbies;

/// <param name="Reason">For the measurements.</param>
/// <param name="Wait">After that the player may try again; null when it isn't known.</param>
internal sealed record LobbyRefusal(string Reason, TimeSpan? Wait = null);

/// <summary>
/// Who may come into a battle that has a free place, so that a few can't take everybody's, fill the list, or guess codes.
/// </summary>
public sealed class LobbyAdmission(Databases databases, SharedKeys keys, ServerSettings settings, TimeProvider time)
{
    public const string WrongPassword = "password";
    public const string TooMany = "household";
    public const string TooOften = "tries";
    public const string Absent = "absent";

    private static readonly TimeSpan CodeWindow = TimeSpan.FromMinutes(5);

    // A code has a million forms. All together have so many tries that a few households can't keep its friends out.
    private readonly Quota _triesOfPlayer = new("code", 5, CodeWindow, time);
    private readonly Quota _triesOfHousehold = new("code, household", 25, CodeWindow, time);
    private readonly Quota _triesOfSite = new("code, site", 100, CodeWindow, time);
    private readonly Quota _triesOfAll = new("code, all", 1000, CodeWindow, time);

    // Who has kept a place a few times without coming leaves it to others for a while.
    private readonly Quota _emptyPlaces = new("empty place", 3, TimeSpan.FromMinutes(10), time);
    private readonly Quota _emptyPlacesOfSite = new("empty place, site", 24, TimeSpan.FromHours(1), time);

    // One home's many accounts could keep the places of all battles in turn. Who leaves before a host has missed him has only changed his
    // mind, and doesn't count here: his neighbours would have to wait for it, too.
    private readonly Quota _missedOfSite = new("missed, site", settings.WaitingPlayers, TimeSpan.FromMinutes(30), time);

    private long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <returns>Why not, or null.</returns>
    internal async Task<LobbyRefusal?> RefuseAsync(DbConnection db, Caller caller, LobbyRow lobby, string? password) =>
        await AbsenceAsync(db, caller, lobby) is { } wait ? new(Absent, wait)
        : await IsHouseholdWaitingAsync(db, caller) ? new(TooMany)
        : await TryPasswordAsync(db, caller, lobby, password);

    /// <summary>The player has left, or lost his place, before the host had seen him.</summary>
    public async Task NoteEmptyPlaceAsync(DbConnection db, Caller player, string id, bool wasMissed)
    {
        await _emptyPlaces.TryTakeAsync(db, player.PlayerId, id);
        await _emptyPlacesOfSite.TryTakeAsync(db, player.Site, id);
        if (wasMissed)
            await _missedOfSite.TryTakeAsync(db, player.Site);
    }

    /// <summary>Whether so many others of the player's household wait for battles that he can't join one.</summary>
    public async Task<bool> IsHouseholdWaitingAsync(DbConnection db, Caller caller)
    {
        if (caller.Home is not { } home)
            return false;
        await databases.Matches.LockAsync(db, home);
        return settings.WaitingPlayers <= await db.ExecuteScalarAsync<int>(
            """
            SELECT COUNT(DISTINCT PlayerId) FROM Members JOIN Lobbies ON Id = LobbyId
            WHERE Household = @home AND PlayerId <> @PlayerId AND NOT Closed AND NOT Locked AND Ends > @Now
            """, new { home, caller.PlayerId, Now });
    }

    public byte[] Hash(string lobbyId, string password) => HMACSHA256.HashData(keys.Passwords, Encoding.UTF8.GetBytes(lobbyId + password));

    /// <summary>How long the places that the player, or his home, left empty are kept for others. Null when that time is over.</summary>
    private async Task<TimeSpan?> AbsenceAsync(DbConnection db, Caller caller, LobbyRow lobby)
    {
        var quotas = new[]
        {
            (_emptyPlaces, caller.PlayerId, lobby.Id), (_emptyPlacesOfSite, caller.Site, lobby.Id), (_missedOfSite, caller.Site, ""),
        };
        foreach (var (quota, who, at) in quotas)
        {
            if (await quota.IsUsedUpAsync(db, who, at))
                return await quota.LeftAsync(db, who, at);
        }
        return null;
    }

    private async Task<LobbyRefusal?> TryPasswordAsync(DbConnection db, Caller caller, LobbyRow lobby, string? password)
    {
        if (lobby.Password is null)
            return null;
        if (password is null)
            return new(WrongPassword);
        var quotas = new[]
        {
            (_triesOfPlayer, caller.PlayerId), (_triesOfHousehold, caller.Home), (_triesOfSite, caller.Site), (_triesOfAll, lobby.Id),
        };
        foreach (var (tries, who) in quotas)
        {
            if (!await tries.TryTakeAsync(db, who))
                return new(TooOften, await tries.LeftAsync(db, who));
        }
        if (!CryptographicOperations.FixedTimeEquals(lobby.Password, Hash(lobby.Id, password)))
            return new(WrongPassword);
        foreach (var (tries, who) in quotas)
            await tries.GiveBackAsync(db, who);
        return null;
    }
}
