namespace Gloamvale.Game.Data.Cloud;

/// <summary>What to do at the start, given this device, the cloud, and what the two last agreed.</summary>
public static class CloudSyncDecision
{
    public static CloudSyncAction Decide(
        SnapshotMark local, bool isFreshInstall, CloudSnapshotMeta? cloud, CloudSyncState state, string appVersion, bool hasLostRecord)
    {
        if (cloud is not { } meta)
            return CloudSyncAction.Upload;
        if (!CanRestore(meta, appVersion) || meta.snapshotHash == local.Hash)
            return CloudSyncAction.None;
        if (!state.HasSynced)
            return isFreshInstall ? CloudSyncAction.RestoreFromCloud : CloudSyncAction.Conflict;

        if (MayHoldWhatWasLost(local, state, hasLostRecord))
            return CloudSyncAction.Conflict;
        if (meta.snapshotHash == state.lastSyncedHash)
            return CloudSyncAction.Upload;

        // An upload into a drive that was offline succeeds, and may still never reach the device that wrote next.
        var knowsOurs = meta.lineage?.ContainsValue(state.lastSyncedHash) ?? true;
        return knowsOurs && local.Progress == state.lastSyncedProgress ? CloudSyncAction.RestoreFromCloud : CloudSyncAction.Conflict;
    }

    /// <summary>Whether the cloud may have the only copy of it. What is as it was last synced has lost nothing that the cloud knows.</summary>
    public static bool MayHoldWhatWasLost(SnapshotMark local, CloudSyncState state, bool hasLostRecord) =>
        hasLostRecord && local.Progress != state.lastSyncedProgress;

    /// <summary>This version would drop whatever a later one has added to the records.</summary>
    public static bool CanRestore(CloudSnapshotMeta meta, string appVersion) =>
        meta.schemaVersion == SaveSnapshotStorage.SchemaVersion && !IsNewer(meta.appVersion, appVersion);

    /// <summary>Such progress is neither restored nor replaced, and so is no question for the player either.</summary>
    public static bool IsFromLaterGame(CloudSnapshotMeta meta, string appVersion) =>
        meta.schemaVersion > SaveSnapshotStorage.SchemaVersion || IsNewer(meta.appVersion, appVersion);

    public static bool IsNewer(string? candidate, string? current) =>
        Version.TryParse(candidate, out var theirs) && Version.TryParse(current, out var ours) && theirs > ours;
}
