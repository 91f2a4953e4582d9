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

    /// <summary>The <see cref="ProgressFingerprint"/> of the snapshot.</summary>
    public string? progress;

    /// <summary>By device, the hash of its last upload that this snapshot grew from or was chosen over.</summary>
    public Dictionary<string, string?>? lineage;

    public override readonly string ToString() => $"{summary} from {platform} {appVersion} at {savedAtUtc}";
}
