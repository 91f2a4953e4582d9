namespace Gloamvale.Game.Data.Cloud;

/// <summary>What lies beside the snapshot in the cloud: enough to decide without fetching it.</summary>
public struct CloudSnapshotMeta
{
    public int schemaVersion;
    public string? snapshotHash;
    public string? appVersion;
    public string? platform; // Not read.
    public string? savedAtUtc; // Not read.
    public ProgressSummary summary;

    /// <summary>The <see cref="ProgressFingerprint"/> of the snapshot; null from an older game.</summary>
    public string? progress;

    /// <summary>By device, the hash of its last upload that this snapshot grew from or was chosen over.</summary>
    public Dictionary<string, string?>? lineage;

    /// <summary>It lay on a server in the open, where anybody could have made it up.</summary>
    public bool isUnproven;

    public override readonly string ToString() => $"{summary} from {platform} {appVersion} at {savedAtUtc}";
}
