namespace Gloamvale.Game.Data.Cloud;

/// <summary>The whole save folder, decrypted, so that another device can take it over.</summary>
public struct SaveSnapshot
{
    public int schemaVersion;
    public SaveSnapshotFile[]? files;
}

public struct SaveSnapshotFile
{
    public string? path; // Below the save folder, with "/" between the segments.
    public string? json;
}
