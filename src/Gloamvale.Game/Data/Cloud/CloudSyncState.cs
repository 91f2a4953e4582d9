namespace Gloamvale.Game.Data.Cloud;

/// <summary>What this device last agreed with one cloud account.</summary>
public struct CloudSyncState
{
    public string? lastSyncedHash;
    public ProgressSummary lastSyncedSummary;
    public string? lastSyncedAtUtc;

    public readonly bool HasSynced => !string.IsNullOrEmpty(lastSyncedHash);
}
