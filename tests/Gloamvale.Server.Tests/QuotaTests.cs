using Gloamvale.Server.Data;
using Microsoft.Extensions.Logging.Abstractions;

namespace Gloamvale.Server.Tests;

public sealed class QuotaTests
{
    /// <summary>Otherwise somebody who is refused again and again makes everybody wait for the disk.</summary>
    [Fact]
    public async Task ARefusedTryWritesNothing()
    {
        using var folder = new TempFolder();
        var time = new SettableTime();
        var quota = new Quota("tries", 2, TimeSpan.FromMinutes(1), time);
        await using var database = Database.OpenFile(folder["tries.db"], new DatabaseLog(NullLogger<DatabaseLog>.Instance, time));
        Task<bool> TryAsync() => database.KeepAsync(db => quota.TryTakeAsync(db, "somebody"));
        Assert.True(await TryAsync());
        Assert.True(await TryAsync());
        var written = new FileInfo(folder["tries.db-wal"]).Length;

        Assert.False(await TryAsync());
        Assert.Equal(written, new FileInfo(folder["tries.db-wal"]).Length);
        time.Now += TimeSpan.FromMinutes(1);
        Assert.True(await TryAsync());
    }
}
