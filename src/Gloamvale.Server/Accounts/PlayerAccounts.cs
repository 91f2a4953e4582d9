using System.Security.Cryptography;
using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Accounts;

/// <summary>A player is known by the secrets of his devices. Only their hashes are kept; random bytes need no slow one.</summary>
public sealed class PlayerAccounts(
    Databases databases, SessionTokens tokens, Turns turns, ServerSettings settings, TimeProvider time)
{
    private const int SecretLength = 32;

    private readonly Quota _newPlayers = new("player", settings.NewPlayers, TimeSpan.FromHours(1), time);
    private readonly Quota _newPlayersOfSite = new("player, site", 4 * settings.NewPlayers, TimeSpan.FromHours(1), time);

    // Lost devices never leave the table.
    private readonly Quota _newDevices = new("device", 20, TimeSpan.FromDays(1), time);

    public async Task<IResult> SignInAsync(DeviceSecret device, string? household, CancellationToken end)
    {
        if (device.Secret.Length != SecretLength)
            return Results.BadRequest();
        using var turn = await turns.WaitAsync(household, end);
        var (hash, site) = (SHA256.HashData(device.Secret), Household.SiteOf(household));
        var (playerId, isWelcome) = await databases.Accounts.ReadAsync(async db =>
            await FindAsync(db, hash) is { } known
                ? (known, true)
                : (null, !await _newPlayers.IsUsedUpAsync(db, household) && !await _newPlayersOfSite.IsUsedUpAsync(db, site)));
        if (playerId is null && isWelcome)
            playerId = await MakePlayerAsync(hash, household, site);
        return playerId is null ? Results.StatusCode(StatusCodes.Status429TooManyRequests) : Results.Ok(tokens.Open(playerId));
    }

    /// <summary>Moves a device here, also from another account.</summary>
    public async Task<IResult> AddDeviceAsync(Caller caller, DeviceSecret device)
    {
        if (device.Secret.Length != SecretLength)
            return Results.BadRequest();
        return await databases.Accounts.KeepAsync(async db =>
        {
            if (!await LockAsync(databases.Accounts, db, caller))
                return Results.Unauthorized();
            if (!await _newDevices.TryTakeAsync(db, caller.PlayerId))
                return Results.StatusCode(StatusCodes.Status429TooManyRequests);
            await db.ExecuteAsync(
                "INSERT INTO Devices (SecretHash, PlayerId) VALUES (@hash, @PlayerId) ON CONFLICT (SecretHash) DO "
                + "UPDATE SET PlayerId = @PlayerId",
                new { hash = SHA256.HashData(device.Secret), caller.PlayerId });
            return Results.NoContent();
        });
    }

    public async Task<IResult> DeleteAsync(Caller caller)
    {
        await databases.Accounts.KeepAsync(db => db.ExecuteAsync("DELETE FROM Players WHERE Id = @PlayerId", caller));
        return Results.NoContent();
    }

    /// <returns>False when the account is gone, which its tokens outlive.</returns>
    internal static async Task<bool> LockAsync(Database accounts, System.Data.Common.DbConnection db, Caller caller) =>
        await db.QuerySingleOrDefaultAsync<string>($"SELECT Id FROM Players WHERE Id = @PlayerId{accounts.ForUpdate}", caller) is not null;

    private static Task<string?> FindAsync(System.Data.Common.DbConnection db, byte[] hash) =>
        db.QuerySingleOrDefaultAsync<string>("SELECT PlayerId FROM Devices WHERE SecretHash = @hash", new { hash });

    /// <returns>Null when the household has made as many players as it may.</returns>
    private Task<string?> MakePlayerAsync(byte[] hash, string? household, string? site) => databases.Accounts.KeepAsync(async db =>
    {
        if (!await _newPlayers.TryTakeAsync(db, household) || !await _newPlayersOfSite.TryTakeAsync(db, site))
            return null;
        var id = RandomNumberGenerator.GetHexString(32, lowercase: true);
        await db.ExecuteAsync("INSERT INTO Players (Id, Created) VALUES (@id, @now)",
            new { id, now = time.GetUtcNow().ToUnixTimeMilliseconds() });
        if (await db.ExecuteAsync("INSERT INTO Devices (SecretHash, PlayerId) VALUES (@hash, @id) ON CONFLICT DO NOTHING",
            new { hash, id }) == 1)
            return id;

        // The same device has asked twice at once, and the other request was first.
        await db.ExecuteAsync("DELETE FROM Players WHERE Id = @id", new { id });
        await _newPlayers.GiveBackAsync(db, household);
        await _newPlayersOfSite.GiveBackAsync(db, site);
        return await FindAsync(db, hash);
    });
}
