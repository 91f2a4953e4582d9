using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;

namespace Gloamvale.Game.Ui.Level.Journal;

/// <summary>Hints for a video: one at a time, and the next of the same quest only after a while. It outlasts the journal's pages.</summary>
public sealed class HintVideos(IAdvertisementHandler ads, IConfigHolder configs, Runtime runtime)
{
    private readonly Dictionary<int, double> _nextVideoTimes = [];

    public Action<bool>? OnAdsStatusChange { get; set; }

    public bool IsWaiting { get; private set; }

    public int SecondsToWait(int quest) =>
        (int)Math.Max(0, Math.Ceiling(_nextVideoTimes.GetValueOrDefault(quest) - runtime.Clock.RealTime));

    /// <summary>False when it was refused or broken off.</summary>
    public async Task<bool> Watch(int quest)
    {
        SetWaiting(true);
        try
        {
            var isWatched = await ads.WatchRewarded(AdPlacement.detective_hint, RewardedState.DetectiveTaskHint, runtime.Scheduler);
            if (isWatched)
                _nextVideoTimes[quest] = runtime.Clock.RealTime + configs.AdsConfig.adsWatchCountDownSec;
            return isWatched;
        }
        finally
        {
            SetWaiting(false);
        }
    }

    private void SetWaiting(bool isWaiting)
    {
        IsWaiting = isWaiting;
        OnAdsStatusChange?.Invoke(isWaiting);
    }
}
