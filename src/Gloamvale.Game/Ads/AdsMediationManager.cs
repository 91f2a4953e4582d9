/*
 * Runs a request for a full-screen ad through the same steps: the validators and the state are
 * asked, a wait with a time limit gives an ad the chance to load, readiness is checked again, and
 * the mediation shows it. Its reports come back through OnReported, which clears flags set here,
 * and so ends the wait in ShowReadyInterstitial and lets the next request in. InitializeAds must
 * come first, since CanShowRewardedAd and what builds on it say no until then. A refused request
 * just returns, without an event or an error.
 */
using Gloamvale.Game.Ads.Local;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Holders;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Ads;

/// <summary>Decides whether an ad may be shown, waits a bounded time for one to load, and has the mediation show it.</summary>
public sealed partial class AdsMediationManager : IAdvertisementHandler, IConfigObserver<AdsConfig>, IDataObserver<PremiumData>
{
    private readonly LocalAdMediation _sdk;
    private readonly PremiumHolder _premium;
    private readonly NoAdsProvider _noAds;
    private readonly IReadOnlyList<IAdsValidator> _validators;
    private readonly IInternetStatus _internet;
    private readonly AdReporter _reporter;
    private readonly Runtime _runtime;

    private bool _isInitialized;
    /// <summary>
    /// In seconds, copied from the config once by InitializeAds; a later change of the config does
    /// not reach it.
    /// </summary>
    private int _interstitialInterval;
    /// <summary>
    /// Starts at 0, so with an interval of 60 an interstitial is also refused until the clock reads
    /// 60. An app open ad sets it too, a rewarded one does not.
    /// </summary>
    private double _lastForcedAdTime;
    private AdPlacement _placement;
    private AdPlacement _bannerPlacement;
    /// <summary>
    /// The asking flags cover the wait for an ad, before the IsShow ones are set.
    /// </summary>
    private bool _isAskingForInterstitial;
    private bool _isAskingForRewarded;
    private bool _isRewardedInterstitial;
    private bool _isAppOpenUsedUp;
    private bool _isAppOpenLoading;

    public AdsMediationManager(
        LocalAdMediation sdk, PremiumHolder premium, NoAdsProvider noAds, IReadOnlyList<IAdsValidator> validators, IInternetStatus internet,
        AdReporter reporter, IRemoteHolder records, Runtime runtime)
    {
        _sdk = sdk;
        _premium = premium;
        _noAds = noAds;
        _validators = validators;
        (_internet, _reporter, _runtime) = (internet, reporter, runtime);
        records.Attach(this);
        premium.Attach(this);
        noAds.OnNoAdsStatusChanged += _ => UpdateAppReturnAdsEnabled();
    }

    public event Action? OnRewardedShowStarted;
    public event Action? OnRewardedShowFinished;
    public event Action? OnRewardedInterstitialShowStarted;
    public event Action? OnRewardedInterstitialShowFinished;
    public event Action? OnInterstitialShowStarted;
    public event Action? OnInterstitialShowFinished;
    public event Action? OnAppOpenShowStarted;
    public event Action? OnAppOpenShowFinished;

#pragma warning disable CS0067 // A wait that runs out ends with "Finished" like any other.
    public event Action? OnRewardedShowTimeout;
    public event Action? OnRewardedInterstitialShowTimeout;
    public event Action? OnInterstitialShowTimeout;
    public event Action? OnAppOpenShowTimeout;
#pragma warning restore CS0067

    public AdsConfig Config1 { get; set; }
    public RewardedState RewardedState { get; set; }
    public bool IsShowBanner { get; private set; }
    public bool IsShowInterstitial { get; private set; }
    public bool IsShowRewarded { get; private set; }
    public bool ShowAppOpenAd => Config1.showAppOpenAd;
    public int AppOpenShowEntranceNumber => Math.Max(1, Config1.appOpenShowEntranceNumber);
    public int InterstitialShowedCount => _reporter.CountOf(AdKind.Interstitial);

    private double Now => _runtime.Clock.RealTime;

    private bool IsSparedAds => _premium.NoAds || _noAds.NoAdsEnabled;

    public void Update(PremiumData data) => UpdateAppReturnAdsEnabled();

    /// <summary>
    /// Does not look at IsSparedAds, so a player who is spared ads can still watch one for a
    /// reward.
    /// </summary>
    public bool CanShowRewardedAd() => _isInitialized && _runtime.HasFocus && _internet.HasInternet;

    /// <summary>
    /// A missing black list blocks nothing, since null is not true.
    /// </summary>
    public bool CanShowAd(AdPlacement placement) =>
        CanShowRewardedAd() && !IsSparedAds && Config1.blackListPlacements?.Contains(placement.ToString()) != true;

    /// <summary>Our own ads collect nothing, so there is nothing to consent to.</summary>
    public Task<ConsentFlowShowStatus> TryShowConsentFlow() => Task.FromResult(ConsentFlowShowStatus.NotRequired);

    public void InitializeAds()
    {
        if (_isInitialized)
            return;

        (_isInitialized, _interstitialInterval) = (true, Config1.interstitialInterval);
        // Subscribed before Initialize, so that a report raised during it is heard.
        _sdk.Reported += OnReported;
        _sdk.Initialize();
        UpdateAppReturnAdsEnabled();
        if (Config1.showAppOpenAd)
            LoadAppOpenAd();
    }

    public Task ShowRewarded(AdPlacement adPlacement, RewardedState rewardedType) =>
        AllAllow(rule => rule.RewardedValidate()) ? Reward(adPlacement, rewardedType, asInterstitial: false) : Task.CompletedTask;

    public Task ShowRewardedInterstitial(AdPlacement adPlacement, RewardedState rewardedType) =>
        AllAllow(rule => rule.RewardedInterstitialValidate())
            ? Reward(adPlacement, rewardedType, asInterstitial: true)
            : Task.CompletedTask;

    public void ShowInterstitial(AdPlacement adPlacement) => ShowInterstitialAsync(adPlacement).Forget(_runtime.Log);

    public async Task ShowInterstitialAsync(AdPlacement adPlacement, CancellationToken cancellationToken = default)
    {
        if (!AllAllow(rule => rule.InterstitialValidate()) || IsShowInterstitial || _isAskingForInterstitial || !CanShowAd(adPlacement))
            return;
        // With an interval of 30 and a forced ad at 100, a request at 120 is refused and one at
        // 130 goes on.
        if (Now - _lastForcedAdTime < _interstitialInterval)
            return;

        _isAskingForInterstitial = true;
        try
        {
            await WaitForInterstitial(Config1.interstitialShowTimeout, cancellationToken);
        }
        finally
        {
            // A cancelled wait throws; without the finally the flag would stay up and later
            // requests would be refused.
            _isAskingForInterstitial = false;
        }
        if (!_sdk.IsReady(AdKind.Interstitial))
            return;

        // Raised before the pause of a frame, as the asking flag is down by now and a second
        // request could slip in.
        IsShowInterstitial = true;
        if (await _runtime.Scheduler.NextFrame(cancellationToken).Quietly())
            await ShowReadyInterstitial(adPlacement, cancellationToken);
        else
            IsShowInterstitial = false;
    }

    public async Task TryShowAppOpenAd(bool instant, CancellationToken cancellationToken = default)
    {
        if (!AllAllow(rule => rule.AppOpenValidate()) || _isAppOpenUsedUp || IsShowInterstitial || !CanShowAd(AdPlacement.scene_load))
            return;

        if (!_sdk.IsReady(AdKind.AppOpen))
            await WaitForAppOpenAd(instant, cancellationToken);

        // A call that is not instant uses up the one chance whatever comes of it; an instant one
        // does so just when there is an ad to show, so it can be tried again later.
        _isAppOpenUsedUp = !instant || _sdk.IsReady(AdKind.AppOpen) || _sdk.IsReady(AdKind.Interstitial);
        if (_sdk.IsReady(AdKind.AppOpen))
            ShowForced(AdKind.AppOpen, AdPlacement.scene_load);
        else if (_sdk.IsReady(AdKind.Interstitial))
            await ShowReadyInterstitial(AdPlacement.scene_load, cancellationToken);
    }

    public void ShowBanner(AdPlacement adPlacement, AdPosition adPosition)
    {
        if (!AllAllow(rule => rule.BannerValidate()) || !CanShowAd(adPlacement))
            return;
        (_bannerPlacement, IsShowBanner) = (adPlacement, true);
        _sdk.ShowBanner(adPosition);
    }

    public void HideBanner()
    {
        IsShowBanner = false;
        _sdk.HideBanner();
    }

    private bool AllAllow(Func<IAdsValidator, bool> allows) => _validators.All(allows);

    /// <summary>
    /// Worked out anew by InitializeAds and when the premium data or the no-ads status changes.
    /// </summary>
    private void UpdateAppReturnAdsEnabled() => _sdk.ShowsAppReturnAds =
        _isInitialized && Config1.appReturnAdsEnabled && AllAllow(rule => rule.AppReturnValidate()) && !IsSparedAds;

    // A second request is refused while one is under way: it would turn the first one's reward into its own.
    private async Task Reward(AdPlacement placement, RewardedState purpose, bool asInterstitial)
    {
        if (!CanShowRewardedAd() || IsShowRewarded || _isAskingForRewarded)
            return;

        _isAskingForRewarded = true;
        // Delegates do not change, so these are the handlers subscribed at this moment: one that
        // leaves during the wait is still told of its end, one that joins is not.
        var (seconds, started, finished) = asInterstitial
            ? (Config1.rewardedInterstitialShowTimeout, OnRewardedInterstitialShowStarted, OnRewardedInterstitialShowFinished)
            : (Config1.rewardedShowTimeout, OnRewardedShowStarted, OnRewardedShowFinished);
        await WaitFor(IsLoaded, seconds, started, finished);
        _isAskingForRewarded = false;
        if (!IsLoaded())
            return;

        // Set after the wait, since until then reports may still belong to another ad.
        _placement = placement;
        _isRewardedInterstitial = asInterstitial;
        IsShowRewarded = true;
        RewardedState = purpose;
        await _runtime.Scheduler.NextFrame();
        _sdk.Show(AdKind.Rewarded);

        bool IsLoaded() => _sdk.IsReady(AdKind.Rewarded);
    }

    private Task WaitForInterstitial(int seconds, CancellationToken token) =>
        WaitFor(() => _sdk.IsReady(AdKind.Interstitial), seconds, OnInterstitialShowStarted, OnInterstitialShowFinished, token);

    private Task WaitForAppOpenAd(bool instant, CancellationToken token)
    {
        // With no app open ad being loaded, an instant call does not start one but waits for an
        // interstitial, which may stand in for it.
        if (instant && !_isAppOpenLoading)
            return WaitForInterstitial(Config1.appOpenShowTimeout, token);
        LoadAppOpenAd();
        return WaitFor(() => !_isAppOpenLoading, Config1.appOpenShowTimeout, OnAppOpenShowStarted, OnAppOpenShowFinished, token);
    }

    /// <summary>"Finished" comes after a cancelled wait too, since a window covers the screen until then.</summary>
    private async Task WaitFor(Func<bool> isOver, int seconds, Action? started, Action? finished, CancellationToken token = default)
    {
        // An ad that is ready, or a limit below one second, means no wait and neither event.
        if (isOver() || seconds < 1)
            return;

        var end = Now + seconds;
        _runtime.Log.Raise(started);
        // The cancellation is held back here and thrown after "finished"; otherwise
        // AdsLoaderBlockerHandler would keep its count up and its window open.
        await _runtime.Scheduler.Until(() => isOver() || Now >= end, token).Quietly();
        _runtime.Log.Raise(finished);
        token.ThrowIfCancellationRequested();
    }

    private async Task ShowReadyInterstitial(AdPlacement placement, CancellationToken token)
    {
        // Set before the ad is shown: if a report cleared it during that call and it were set
        // afterwards, the wait below would not end.
        IsShowInterstitial = true;
        ShowForced(AdKind.Interstitial, placement);
        await _runtime.Scheduler.While(() => IsShowInterstitial, token);
    }

    private void ShowForced(AdKind kind, AdPlacement placement)
    {
        (_placement, _lastForcedAdTime) = (placement, Now);
        _sdk.Show(kind);
    }

    private void LoadAppOpenAd()
    {
        if (_isAppOpenLoading)
            return;
        // Raised before Load, so that a report which comes within the call can clear it for good.
        _isAppOpenLoading = true;
        _sdk.Load(AdKind.AppOpen);
    }
}
