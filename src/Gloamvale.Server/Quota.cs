using System.Data.Common;
using Dapper;

namespace Gloamvale.Server;

/// <summary>
/// How often each may do something in a stretch of time, which begins with the first try. All nodes count together, in a table: a count
/// belongs to the transaction that it decides about. A stretch that ends too late was begun before the clock was put back, and counts as
/// over. A try that is refused writes nothing, so nobody makes others wait for the disk by it.
/// </summary>
public sealed class Quota(string name, int limit, TimeSpan window, TimeProvider time)
{
    private const string IsRunning = "Quotas.Ends > @Now AND Quotas.Ends <= @Latest";

    private long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    private long Latest => Now + (long)window.TotalMilliseconds;

    /// <param name="db">In a change.</param>
    /// <param name="who">Null is nobody in particular, and never counted.</param>
    /// <param name="at">Where it is done, if that counts for itself.</param>
    public async Task<bool> TryTakeAsync(DbConnection db, string? who, string at = "") =>
        who is null || await db.ExecuteScalarAsync<int?>(
        $"""
        INSERT INTO Quotas (Name, Who, Taken, Ends) VALUES (@name, @who, 1, @Latest)
        ON CONFLICT (Name, Who) DO UPDATE SET
            Taken = CASE WHEN {IsRunning} THEN Quotas.Taken + 1 ELSE 1 END,
            Ends = CASE WHEN {IsRunning} THEN Quotas.Ends ELSE @Latest END
            WHERE Quotas.Taken < @limit OR NOT ({IsRunning})
        RETURNING Taken
        """,
        new { name, who = who + at, limit, Now, Latest }) is not null;

    public Task GiveBackAsync(DbConnection db, string? who) =>
        db.ExecuteAsync("UPDATE Quotas SET Taken = Taken - 1 WHERE Name = @name AND Who = @who AND Taken > 0", new { name, who });

    /// <summary>How long it is until the tries count anew.</summary>
    public async Task<TimeSpan> LeftAsync(DbConnection db, string? who, string at = "") => TimeSpan.FromMilliseconds(
        Math.Max(0, await db.ExecuteScalarAsync<long>("SELECT Ends FROM Quotas WHERE Name = @name AND Who = @who",
            new { name, who = who + at }) - Now));

    /// <summary>Whether the next try would be one too many.</summary>
    public async Task<bool> IsUsedUpAsync(DbConnection db, string? who, string at = "") =>
        who is not null && await db.ExecuteScalarAsync<bool>(
        $"SELECT COUNT(*) FROM Quotas WHERE Name = @name AND Who = @who AND Taken >= @limit AND {IsRunning}",
        new { name, who = who + at, limit, Now, Latest });
}
