using System.Data.Common;
using Dapper;
using Gloamvale.Server.Data;

namespace Gloamvale.Server;

/// <summary>Whether there is room for a save: for its household, for all, and on the disk, where the database needs some itself.</summary>
public sealed class SaveCapacity(Databases databases, ServerSettings settings, TimeProvider time, ILogger<SaveCapacity> log)
{
    private const long Megabyte = 1 << 20;

    /// <summary>As many households of a site may fill their room.</summary>
    private const int RangesOfSite = 4;

    /// <summary>Adding up everybody's saves takes a moment.</summary>
    private static readonly TimeSpan Age = TimeSpan.FromMinutes(1);

    private readonly Database _database = databases.Accounts;
    private long _ofAll;
    private long? _countedAt;
    private bool _hasWarned;

    /// <param name="db">In a change.</param>
    /// <param name="home">Whose save it will be.</param>
    /// <param name="length">Of the new save.</param>
    /// <param name="before">Of the one that it replaces.</param>
    public async Task<bool> HasAsync(DbConnection db, string? home, long length, long before)
    {
        if (length <= before)
        {
            Interlocked.Add(ref _ofAll, length - before);
            return true;
        }
        if (home is not null)
        {
            var site = Household.SiteOf(home)!;
            await _database.LockAsync(db, site);
            var (more, limit) = (length - before, settings.SavesOfAddress * Megabyte);
            if (await KeptAsync(db, home) + more > limit || await KeptAsync(db, site) + more > RangesOfSite * limit)
                return false;
        }

        if (_countedAt is not { } countedAt || time.GetElapsedTime(countedAt) > Age)
        {
            (_countedAt, _hasWarned) = (time.GetTimestamp(), false);
            _ofAll = await db.ExecuteScalarAsync<long>("SELECT COALESCE(SUM(LENGTH(Content)), 0) FROM Saves");
        }
        if (_ofAll + length - before <= settings.SavesOfAll * Megabyte && await _database.HasRoomAsync(db, length))
        {
            Interlocked.Add(ref _ofAll, length - before);
            return true;
        }
        if (!_hasWarned)
            log.LogWarning("There is no room for more saves: all together take {Megabytes} MB.", _ofAll / Megabyte);
        _hasWarned = true;
        return false;
    }

    /// <param name="household">How its name begins; the letters of names end with F.</param>
    private static Task<long> KeptAsync(DbConnection db, string household) => db.ExecuteScalarAsync<long>(
        "SELECT COALESCE(SUM(LENGTH(Content)), 0) FROM Saves WHERE Household >= @household AND Household < @end",
        new { household, end = household + "G" });
}
