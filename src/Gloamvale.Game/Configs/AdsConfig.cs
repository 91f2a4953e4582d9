/*
 * Carries the advertising settings as plain data. ConfigHolder.Read fetches the record from the
 * remote holder, and keeps it and hands it to AdsConfigEvent only if its marker is set.
 */
namespace Gloamvale.Game.Configs;

/// <summary>When which ads may be shown. Times are seconds.</summary>
public struct AdsConfig
{
    /// <summary>
    /// While this is false ConfigHolder drops the record, and its AdsConfig stays as it was: at
    /// first all false, zero and null.
    /// </summary>
    public bool correctParseMarker;
    public Level3Ads level3Ads;
    public float preAdDelay;
    public int disableAdsPopupPeriod;
    public bool useSoftCoinsInDisableAdsPopup;
    public string[]? blackListPlacements;
    public int adsWatchCountDownSec;
    public bool debugLogsEnabled;
    public bool mediationDebugMode; // Not read.
    public bool showAppOpenAd;
    public bool showAppReturnAd;
    public int appOpenShowEntranceNumber;
    public int appOpenShowTimeout;
    public bool showInterstitial;
    public int interstitialInterval;
    public int interstitialShowTimeout;
    public bool showInterstitialAfterTutorialCinematic;
    public int rewardedShowTimeout;
    public int rewardedInterstitialShowTimeout;
    public bool showBanner;
    public bool analyticsEnabled;
    public bool enableSelectAdMode;
    public string? selectAdModeProductId;
    public string? loadingMode; // Not read.
    public bool appReturnAdsEnabled;
    public AdsBehaviour adsBehaviour;
    public int adFreeSessions;
    public int freeApplesAdsDailyLimit;
}

public struct Level3Ads
{
    public int afterEnergyCellsCount;
}

public enum AdsBehaviour
{
    /// <summary>
    /// Zero, so a default AdsConfig means Classic.
    /// </summary>
    Classic = 0,
    IosRequirement = 1,
}
