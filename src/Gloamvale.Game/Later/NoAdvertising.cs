/*
 * Answers the game's ad calls without any real ads: banners, interstitials and app-open ads do
 * nothing, and the two rewarded kinds show a panel that the player sits out or skips. Request
 * decides whether a panel may open, and Show pauses the game around it and then raises the reward
 * or the interruption event. IsShowRewarded, which both use, keeps a second panel from opening
 * while one is up. InitializeAds has to be called before a rewarded request can succeed.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Services.Ads;

/// <summary>Stands in for the ads service. It shows nothing but, for the rewarded kinds, a <see cref="RewardedAdPanel"/>.</summary>
public sealed class NoAdvertising(Runtime runtime, IInternetStatus internet, IConfigHolder configs, TimeManager time)
    : IAdvertisementHandler
{
    private bool _isInitialized;

    public event Action? OnRewardedVideoRewardReceived;
    public event Action? OnRewardedVideoRewardInterrupted;
    public event Action? OnRewardedInterstitialRewardReceived;
    public event Action? OnRewardedInterstitialRewardInterrupted;

#pragma warning disable CS0067 // Nothing is ever loaded, so there is no wait to announce.
    public event Action? OnRewardedLoadFailed;
    public event Action? OnRewardedShowStarted;
    public event Action? OnRewardedShowFinished;
    public event Action? OnRewardedShowTimeout;
    public event Action? OnInterstitialShowStarted;
    public event Action? OnInterstitialShowFinished;
    public event Action? OnInterstitialShowTimeout;
    public event Action? OnInterstitialClosed;
    public event Action? OnAppOpenShowStarted;
    public event Action? OnAppOpenShowFinished;
    public event Action? OnAppOpenShowTimeout;
    public event Action? OnRewardedInterstitialShowStarted;
    public event Action? OnRewardedInterstitialShowFinished;
    public event Action? OnRewardedInterstitialShowTimeout;
#pragma warning restore CS0067

    public RewardedState RewardedState { get; set; }
    public bool IsShowRewarded { get; private set; }
    public bool IsShowInterstitial => false;
    public bool IsShowBanner => false;
    public int InterstitialShowedCount => 0;
    public bool ShowAppOpenAd => configs.AdsConfig.showAppOpenAd;
    /// <summary>
    /// Configured values below 1 are lifted: 0 becomes 1, while 3 stays 3.
    /// </summary>
    public int AppOpenShowEntranceNumber => Math.Max(1, configs.AdsConfig.appOpenShowEntranceNumber);

    public Task<ConsentFlowShowStatus> TryShowConsentFlow() => Task.FromResult(ConsentFlowShowStatus.NotRequired);

    public void InitializeAds() => _isInitialized = true;

    public Task ShowRewarded(AdPlacement adPlacement, RewardedState rewardedType) =>
        Request(rewardedType, isWatched => isWatched ? OnRewardedVideoRewardReceived : OnRewardedVideoRewardInterrupted);

    public Task ShowRewardedInterstitial(AdPlacement adPlacement, RewardedState rewardedType) =>
        Request(rewardedType, isWatched => isWatched ? OnRewardedInterstitialRewardReceived : OnRewardedInterstitialRewardInterrupted);

    public Task ShowInterstitialAsync(AdPlacement adPlacement, CancellationToken cancellationToken = default) => Task.CompletedTask;

    public Task TryShowAppOpenAd(bool instant, CancellationToken cancellationToken = default) => Task.CompletedTask;

    public void ShowInterstitial(AdPlacement adPlacement)
    {
    }

    public void ShowBanner(AdPlacement adPlacement, AdPosition adPosition)
    {
    }

    public void HideBanner()
    {
    }

    /// <summary>
    /// Takes a function and not the listeners themselves, so the event is read when the panel
    /// closes and a listener added during the wait is still called. The returned task is already
    /// complete while the panel is open, so callers learn the outcome from the events and not by
    /// awaiting.
    /// </summary>
    private Task Request(RewardedState rewardedType, Func<bool, Action?> listenersOf)
    {
        // A request that fails a check is dropped without any event, and RewardedState keeps its
        // old value.
        if (_isInitialized && internet.HasInternet && !IsShowRewarded)
        {
            RewardedState = rewardedType;
            Show(listenersOf).Forget(runtime.Log);
        }
        return Task.CompletedTask;
    }

    private async Task Show(Func<bool, Action?> listenersOf)
    {
        var panel = runtime.Survivors.AddChild(nameof(RewardedAdPanel)).Add<RewardedAdPanel>();
        // Set before the first await, so a second request in the same frame is already turned
        // down.
        IsShowRewarded = true;
        // The panel stands for this pause, and the same object must be passed to ResumeGame.
        time.PauseGame(panel);
        await runtime.Scheduler.Until(() => panel.IsWatched || panel.IsSkipped);
        time.ResumeGame(panel);
        IsShowRewarded = false;
        panel.Object.Destroy();
        // IsWatched alone decides, so a skip pressed once the bar is full still brings the reward.
        // The flag is cleared by now, so a listener may ask for the next ad at once.
        runtime.Log.Raise(listenersOf(panel.IsWatched));
    }
}
