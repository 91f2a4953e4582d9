using Gloamvale.Game.Data.Files;

namespace Gloamvale.Game.Data.Records;

/// <summary>Flags and counters that survive a new game.</summary>
public struct GlobalData : IHasBookkeeping
{
    public bool isFirstLaunch; // No game has been started yet.
    public bool privacyPolicyAccepted;
    public int savesVersion; // The version under which the story progress was begun.
    public int gameLaunchCount;
    public string? lastPlayedDifficulty;
    public string? lastApplicationVersion; // Not read.
    public bool isTutorialActive;
    public bool isTutorialPutOff; // It was left unfinished for a Ghost game, and goes with the next story.
    public bool firstEntryRewardReceived;
    public bool solarSystemSkinboxReceived;
    public bool specialOfferFreeReceived;
    public bool specialOfferPurchased;
    public bool selectAdModeShowedAtLaunch;
    public string? padDownloadedVersion;
    public List<AssetPackNameToDownloadPathCache>? padPathsCache;

    public readonly object? GetProgress() => this with
    {
        privacyPolicyAccepted = false,
        gameLaunchCount = 0,
        lastApplicationVersion = null,
        selectAdModeShowedAtLaunch = false,
        padDownloadedVersion = null,
        padPathsCache = null,
    };
}

public struct AssetPackNameToDownloadPathCache
{
    public string? bundleName;
    public string? bundlePath; // Not read.
}
