using System.Security.Cryptography;
using Dapper;
using Gloamvale.Server.Data;
using Gloamvale.Wire.Api;

namespace Gloamvale.Server.Accounts;

/// <summary>Lets a new device into an account: it shows a code, which is typed on a device that is signed in.</summary>
public sealed class Transfers(Databases databases, SessionTokens tokens, TimeProvider time, ILogger<Transfers> log)
{
    private const int CodeLength = 8;

    private static readonly TimeSpan Life = TimeSpan.FromMinutes(10);

    private readonly Quota _wrongCodes = new("transfer", 5, TimeSpan.FromMinutes(1), time);

    public async Task<IResult> StartAsync(NewTransfer transfer)
    {
        if (!Input.IsText(transfer.Device))
            return Results.BadRequest();
        var (code, claim) = (RandomNumberGenerator.GetString(Transfer.Letters, CodeLength), RandomNumberGenerator.GetBytes(32));
        var ends = time.GetUtcNow() + Life;
        await databases.Accounts.ChangeAsync(db => db.ExecuteAsync(
            "INSERT INTO Transfers (Code, ClaimHash, Device, Ends) VALUES (@code, @hash, @Device, @ends)",
            new { code, hash = SHA256.HashData(claim), transfer.Device, ends = ends.ToUnixTimeMilliseconds() }));
        return Results.Ok(new Transfer(code, claim, ends.UtcDateTime));
    }

    public async Task<IResult> ConfirmAsync(Caller caller, string code)
    {
        var (mayTry, device) = await databases.Accounts.ChangeAsync(async db =>
        {
            if (!await _wrongCodes.TryTakeAsync(db, caller.PlayerId))
                return (false, null);
            var found = await db.QuerySingleOrDefaultAsync<string>(
                """
                UPDATE Transfers SET PlayerId = @PlayerId
                WHERE Code = @code AND Ends > @now AND (PlayerId IS NULL OR PlayerId = @PlayerId)
                AND EXISTS (SELECT 1 FROM Players WHERE Id = @PlayerId)
                RETURNING Device
                """,
                new { caller.PlayerId, code = code.ToUpperInvariant(), now = time.GetUtcNow().ToUnixTimeMilliseconds() });
            if (found is not null)
                await _wrongCodes.GiveBackAsync(db, caller.PlayerId);
            return (true, found);
        });
        if (!mayTry)
            return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        if (device is null)
            return Results.NotFound();
        log.LogInformation("Player {Player} has let {Device} into his account.", caller.PlayerId, device);
        return Results.NoContent();
    }

    /// <summary>The claim stays good until it ends, in case the answer is lost.</summary>
    public async Task<IResult> ClaimAsync(TransferClaim transfer)
    {
        var found = await databases.Accounts.ReadAsync(db => db.QuerySingleOrDefaultAsync<Claimed>(
            "SELECT PlayerId FROM Transfers WHERE ClaimHash = @hash AND Ends > @now",
            new { hash = SHA256.HashData(transfer.Claim), now = time.GetUtcNow().ToUnixTimeMilliseconds() }));
        return found switch
        {
            null => Results.NotFound(),
            { PlayerId: null } => Results.Accepted(),
            { PlayerId: { } id } => Results.Ok(tokens.Open(id)),
        };
    }

    private sealed class Claimed
    {
        public string? PlayerId { get; init; }
    }
}
