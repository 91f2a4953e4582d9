namespace Gloamvale.Game.Data.Cloud;

/// <summary>What to do at the start, given this device, the cloud, and what the two last agreed.</summary>
public static class CloudSyncDecision
{
    /// <param name="isNew">Nothing has been done on this device that would be missed.</param>
    /// <param name="computer">As it stands in the lineage.</param>
    public static CloudSyncAction Decide(
        SnapshotMark local, bool isNew, CloudSnapshotMeta? cloud,
        CloudSyncState state, string appVersion, bool hasLostRecord, string computer)
    {
        if (cloud is not { } meta)
            return CloudSyncAction.Upload;
        if (IsFromLaterGame(meta, appVersion) || meta.snapshotHash == local.Hash)
            return CloudSyncAction.None;
        if (!state.HasSynced)
            return isNew ? CloudSyncAction.RestoreFromCloud : CloudSyncAction.Conflict;

        // The cloud may hold the only copy of a record that was lost here. Progress that is as it was last synced can't have lost any.
        var isAsSynced = local.Progress == state.lastSyncedProgress;
        if (hasLostRecord && !isAsSynced)
            return CloudSyncAction.Conflict;

        if (IsAsAgreed(meta, state))
        {
            // The lineage must name what this device holds, so that another device recognises it later.
            var isKnownToHoldIt = meta.lineage?.GetValueOrDefault(computer) == state.lastSyncedHash;
            return isAsSynced && isKnownToHoldIt ? CloudSyncAction.None : CloudSyncAction.Upload;
        }

        // An upload into a drive that was offline succeeds, and may still never reach the device that wrote next.
        var knowsOurs = meta.lineage?.ContainsValue(state.lastSyncedHash) == true;
        return knowsOurs && isAsSynced ? CloudSyncAction.RestoreFromCloud : CloudSyncAction.Conflict;
    }

    /// <summary>
    /// Whether the cloud holds the progress on which this device agreed with it, whatever else has changed by starting a game.
    /// </summary>
    public static bool IsAsAgreed(CloudSnapshotMeta meta, CloudSyncState state) =>
        meta.snapshotHash == state.lastSyncedHash || (meta.progress is not null && meta.progress == state.lastSyncedProgress);

    /// <summary>
    /// This version would drop whatever a later one has added to the records. So such progress is neither restored nor replaced, and is no
    /// question for the player either.
    /// </summary>
    public static bool IsFromLaterGame(CloudSnapshotMeta meta, string appVersion) =>
        meta.schemaVersion > SaveSnapshotStorage.SchemaVersion || IsNewer(meta.appVersion, appVersion);

    public static bool IsNewer(string? candidate, string? current) =>
        Version.TryParse(candidate, out var theirs) && Version.TryParse(current, out var ours) && theirs > ours;
}
