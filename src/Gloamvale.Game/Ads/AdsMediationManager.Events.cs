/*
 * Turns the mediation's reports into the manager's state and the game's events. The reporter goes
 * first, so a handler of these events finds the counts up to date. The flags cleared here are what
 * the manager's show methods refuse on or wait for, so a missed one would hold up later requests.
 */
using Gloamvale.Game.Ads.Local;

namespace Gloamvale.Game.Ads;

// What the mediation's reports change, and what the game is told of them.
public sealed partial class AdsMediationManager
{
    /// <summary>
    /// Remembers a Completed until the Closed that follows, so that this Closed is not told as an
    /// interruption.
    /// </summary>
    private bool _isRewardReceived;

    public event Action? OnRewardedVideoRewardReceived;
    public event Action? OnRewardedVideoRewardInterrupted;
    public event Action? OnRewardedInterstitialRewardReceived;
    public event Action? OnRewardedInterstitialRewardInterrupted;
    public event Action? OnRewardedLoadFailed;
    public event Action? OnInterstitialClosed;

    /// <summary>
    /// The mediation has one rewarded kind for both uses; the flag set by Reward tells whose
    /// handlers to call.
    /// </summary>
    private Action? Received => _isRewardedInterstitial ? OnRewardedInterstitialRewardReceived : OnRewardedVideoRewardReceived;

    private Action? Interrupted => _isRewardedInterstitial ? OnRewardedInterstitialRewardInterrupted : OnRewardedVideoRewardInterrupted;

    private void OnReported(AdReport report)
    {
        _reporter.Report(report, report.Kind == AdKind.Banner ? _bannerPlacement : _placement, Config1);
        switch (report.Kind, report.Event)
        {
            case (AdKind.Interstitial, AdEvent.FailedToShow):
                IsShowInterstitial = false;
                break;
            case (AdKind.Interstitial, AdEvent.Closed):
                // Cleared before the event, so a handler sees the interstitial as over.
                IsShowInterstitial = false;
                _runtime.Log.Raise(OnInterstitialClosed);
                break;
            case (AdKind.Rewarded, AdEvent.FailedToLoad):
                _runtime.Log.Raise(OnRewardedLoadFailed);
                IsShowRewarded = false;
                break;
            case (AdKind.Rewarded, AdEvent.Completed):
                (IsShowRewarded, _isRewardReceived) = (false, true);
                _runtime.Log.Raise(Received);
                break;
            case (AdKind.Rewarded, AdEvent.Closed) when _isRewardReceived:
                _isRewardReceived = false;
                break;
            case (AdKind.Rewarded, AdEvent.Closed or AdEvent.FailedToShow):
                IsShowRewarded = false;
                _runtime.Log.Raise(Interrupted);
                break;
            case (AdKind.AppOpen, AdEvent.Loaded or AdEvent.FailedToLoad):
                // A failed load ends the wait in WaitForAppOpenAd as well.
                _isAppOpenLoading = false;
                break;
        }
    }
}
