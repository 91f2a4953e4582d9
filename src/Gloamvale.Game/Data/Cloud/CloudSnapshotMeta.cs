namespace Gloamvale.Game.Data.Cloud;

/// <summary>What lies beside the snapshot in the cloud: enough to decide without fetching it.</summary>
public struct CloudSnapshotMeta
{
    public int schemaVersion;
    public string? snapshotHash;
    public string? appVersion;
    public string? platform;
    public string? savedAtUtc;
    public ProgressSummary summary;

    public override readonly string ToString() => $"{summary} from {platform} {appVersion} at {savedAtUtc}";
}
