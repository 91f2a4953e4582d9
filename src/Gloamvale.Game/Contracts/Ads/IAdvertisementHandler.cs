namespace Gloamvale.Game.Contracts.Ads;

/// <summary>
/// Shows ads. A rewarded request reports its outcome only through the events, and a refused one raises none. Every subscriber hears
/// every reward and acts only when <see cref="RewardedState"/> is its own. "Started" and "Finished" enclose the wait for an ad to load.
/// </summary>
public interface IAdvertisementHandler
{
    event Action? OnRewardedVideoRewardReceived;
    event Action? OnRewardedVideoRewardInterrupted;
    event Action? OnRewardedLoadFailed;
    event Action? OnRewardedShowStarted;
    event Action? OnRewardedShowFinished;
    event Action? OnRewardedShowTimeout;
    event Action? OnInterstitialShowStarted;
    event Action? OnInterstitialShowFinished;
    event Action? OnInterstitialShowTimeout;
    event Action? OnInterstitialClosed;
    event Action? OnAppOpenShowStarted;
    event Action? OnAppOpenShowFinished;
    event Action? OnAppOpenShowTimeout;
    event Action? OnRewardedInterstitialShowStarted;
    event Action? OnRewardedInterstitialShowFinished;
    event Action? OnRewardedInterstitialShowTimeout;
    event Action? OnRewardedInterstitialRewardReceived;
    event Action? OnRewardedInterstitialRewardInterrupted;

    /// <summary>What the last rewarded request was for. Callers overwrite it after granting, so that no reward is taken twice.</summary>
    RewardedState RewardedState { get; set; }

    bool ShowAppOpenAd { get; }

    /// <summary>The main-menu entry of the run, counted from 1, at which the app-open ad is tried.</summary>
    int AppOpenShowEntranceNumber { get; }

    int InterstitialShowedCount { get; }
    bool IsShowBanner { get; }
    bool IsShowInterstitial { get; }
    bool IsShowRewarded { get; }

    Task<ConsentFlowShowStatus> TryShowConsentFlow();

    /// <summary>Until this is called every request is refused.</summary>
    void InitializeAds();

    Task ShowRewarded(AdPlacement adPlacement, RewardedState rewardedType);
    Task ShowRewardedInterstitial(AdPlacement adPlacement, RewardedState rewardedType);
    void ShowInterstitial(AdPlacement adPlacement);

    /// <summary>Ends when the interstitial has closed or was not shown.</summary>
    Task ShowInterstitialAsync(AdPlacement adPlacement, CancellationToken cancellationToken = default);

    void ShowBanner(AdPlacement adPlacement, AdPosition adPosition);
    void HideBanner();
    Task TryShowAppOpenAd(bool instant, CancellationToken cancellationToken = default);
}
