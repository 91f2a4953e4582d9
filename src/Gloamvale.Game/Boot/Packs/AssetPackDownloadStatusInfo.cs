namespace Gloamvale.Game.Boot.Packs;

public enum AssetPackDownloadStatus
{
    None = 0,
    Started = 1,
    Downloading = 2,
    Success = 3,
    Failed = 4,
}

public enum AssetPackFailure
{
    None,
    Network,
    InsufficientStorage,
    Other,
}

/// <summary>How far a download has come. The empty record means that there was nothing to download.</summary>
/// <param name="progress">0 to 1.</param>
/// <param name="downloadSize">Of the whole download, in bytes.</param>
public readonly record struct AssetPackDownloadStatusInfo(
    AssetPackDownloadStatus status, float progress = 0, float downloadSize = 0, AssetPackFailure failure = AssetPackFailure.None);
