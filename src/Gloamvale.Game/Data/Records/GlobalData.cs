namespace Gloamvale.Game.Data.Records;

/// <summary>Flags and counters that survive a new game.</summary>
public struct GlobalData
{
    public bool isFirstLaunch; // No game has been started yet.
    public bool privacyPolicyAccepted;
    public int savesVersion; // The version under which the story progress was begun.
    public int gameLaunchCount;
    public string? lastPlayedDifficulty;
    public string? lastApplicationVersion;
    public bool isTutorialActive;
    public bool firstEntryRewardReceived;
    public bool solarSystemSkinboxReceived;
    public bool specialOfferFreeReceived;
    public bool specialOfferPurchased;
    public bool selectAdModeShowedAtLaunch;
    public string? padDownloadedVersion;
    public List<AssetPackNameToDownloadPathCache>? padPathsCache;
}

public struct AssetPackNameToDownloadPathCache
{
    public string? bundleName;
    public string? bundlePath;
}
