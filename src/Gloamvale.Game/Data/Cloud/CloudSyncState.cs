namespace Gloamvale.Game.Data.Cloud;

/// <summary>What this device last agreed with one cloud account.</summary>
public struct CloudSyncState
{
    public string? lastSyncedHash;
    public ProgressSummary lastSyncedSummary; // Not read.
    public string? lastSyncedAtUtc;

    /// <summary>The <see cref="ProgressFingerprint"/> of what was agreed.</summary>
    public string? lastSyncedProgress;

    /// <summary>Noted before an upload begins: it may arrive without this device living to hear of it.</summary>
    public SnapshotMark? sending;

    /// <summary>Who agreed to it: the settings may have been copied from another computer. States of earlier versions don't say.</summary>
    public string? device;

    public readonly bool HasSynced => !string.IsNullOrEmpty(lastSyncedHash);
}

/// <param name="Progress">A <see cref="ProgressFingerprint"/>.</param>
public readonly record struct DatedProgress(string? Progress, string? SavedAtUtc);

/// <summary>What a device needs to know a snapshot again.</summary>
public readonly record struct SnapshotMark(string? Hash, string Progress, ProgressSummary Summary);
