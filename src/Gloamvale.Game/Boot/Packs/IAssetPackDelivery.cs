using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Boot.Packs;

/// <summary>Brings content that is not installed with the game onto the computer, pack by pack.</summary>
public interface IAssetPackDelivery
{
    /// <summary>Downloads cost nothing, so they may run unasked.</summary>
    bool IsOnLocalNetwork { get; }

    Task<string[]> ListOnDemandPacks();

    /// <summary>Null for content that is installed with the game.</summary>
    string? PackOf(string contentKey);

    bool IsAvailable(string pack);

    /// <summary>Reports on the main thread, and logs the cause of a failure.</summary>
    Task<AssetPackDownloadStatusInfo> Download(IReadOnlyList<string> packs, Action<AssetPackDownloadStatusInfo>? statusChanged);

    List<AssetPackNameToDownloadPathCache> MakePathCache();

    /// <summary>Makes the content of packs that were downloaded in an earlier run loadable without asking the service.</summary>
    void LoadPathCache(IEnumerable<AssetPackNameToDownloadPathCache> cache);
}
