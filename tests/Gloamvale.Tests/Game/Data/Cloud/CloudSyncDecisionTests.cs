using Gloamvale.Game.Data.Cloud;
using static Gloamvale.Game.Data.Cloud.CloudSyncAction;

namespace Gloamvale.Tests.Game.Data.Cloud;

public sealed class CloudSyncDecisionTests
{
    [Theory]
    [InlineData(null, "old", 0, false, "1.9.3", 1, Upload)]
    [InlineData("theirs", null, 0, true, "1.9.3", 2, None)]
    [InlineData("theirs", null, 0, true, "1.10.0", 1, None)]
    [InlineData("theirs", null, 0, true, "2.0.0-beta", 1, RestoreFromCloud)]
    [InlineData("ours", null, 0, true, "1.9.3", 1, None)]
    [InlineData("theirs", "", 0, false, "1.9", 1, Conflict)]
    [InlineData("old", "old", 1, false, "1.9.3", 1, Upload)]
    [InlineData("theirs", "old", 0, false, "1.9.3", 1, RestoreFromCloud)]
    [InlineData("theirs", "old", 1, true, "1.9.3", 1, Conflict)]
    public void TheDecisionFollowsFromHashesProgressAndVersions(
        string? cloudHash, string? syncedHash, int stepsMade, bool isFresh, string version, int schema, CloudSyncAction expected)
    {
        var meta = new CloudSnapshotMeta
        {
            schemaVersion = schema,
            snapshotHash = cloudHash,
            appVersion = version,
            progress = "theirs",
            lineage = new() { ["desk"] = "old" },
        };
        var local = new SnapshotMark("ours", $"progress {stepsMade}", default);
        var state = new CloudSyncState { lastSyncedHash = syncedHash, lastSyncedProgress = "progress 0" };

        var action =
            CloudSyncDecision.Decide(local, isFresh, cloudHash is null ? null : meta, state, "1.9.3", hasLostRecord: false, "desk");

        Assert.Equal(expected, action);
    }
}
