namespace Gloamvale.Game.Data.Cloud;

/// <summary>What lies beside the snapshot in the cloud: enough to decide without fetching it.</summary>
public struct CloudSnapshotMeta
{
    public int schemaVersion;
    public string? snapshotHash;
    public string? appVersion;
    public string? platform; // Not read.

    /// <summary>When the progress was saved, however often it has been uploaded since.</summary>
    public string? savedAtUtc;

    public ProgressSummary summary;

    /// <summary>The <see cref="ProgressFingerprint"/> of the snapshot.</summary>
    public string? progress;

    /// <summary>By computer, the hash of its last upload that this snapshot grew from or was chosen over.</summary>
    public Dictionary<string, string?>? lineage;

    public override readonly string ToString() => $"{summary} from {platform} {appVersion} at {savedAtUtc}";
}
