namespace Gloamvale.Game.Data.Cloud;

/// <summary>What to do at the start, given this device, the cloud, and what the two last agreed.</summary>
public static class CloudSyncDecision
{
    public static CloudSyncAction Decide(
        string localHash, ProgressSummary localSummary, bool isFreshInstall,
        CloudSnapshotMeta? cloud, CloudSyncState state, string appVersion)
    {
        if (cloud is not { } meta)
            return CloudSyncAction.Upload;
        if (!CanRestore(meta, appVersion) || meta.snapshotHash == localHash)
            return CloudSyncAction.None;
        if (!state.HasSynced)
            return isFreshInstall ? CloudSyncAction.RestoreFromCloud : CloudSyncAction.Conflict;

        // A device that has synced before and looks fresh has lost its saves, and the cloud may hold the only copy.
        if (meta.snapshotHash == state.lastSyncedHash)
            return isFreshInstall ? CloudSyncAction.Conflict : CloudSyncAction.Upload;

        return localSummary == state.lastSyncedSummary ? CloudSyncAction.RestoreFromCloud : CloudSyncAction.Conflict;
    }

    /// <summary>This version would drop whatever a later one has added to the records.</summary>
    public static bool CanRestore(CloudSnapshotMeta meta, string appVersion) =>
        meta.schemaVersion == SaveSnapshotStorage.SchemaVersion && !IsNewer(meta.appVersion, appVersion);

    public static bool IsNewer(string? candidate, string? current) =>
        Version.TryParse(candidate, out var theirs) && Version.TryParse(current, out var ours) && theirs > ours;
}
