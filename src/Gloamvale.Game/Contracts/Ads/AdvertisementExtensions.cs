namespace Gloamvale.Game.Contracts.Ads;

public static class AdvertisementExtensions
{
    /// <summary>Shows a rewarded video and says whether it was watched to the end. False also when it was refused.</summary>
    public static async Task<bool> WatchRewarded(
        this IAdvertisementHandler ads, AdPlacement placement, RewardedState purpose, Scheduler scheduler)
    {
        if (ads.IsShowRewarded)
            return false;

        var isWatched = false;
        ads.OnRewardedVideoRewardReceived += OnReward;
        try
        {
            await ads.ShowRewarded(placement, purpose);
            await scheduler.While(() => ads.IsShowRewarded && ads.RewardedState == purpose);
            return isWatched;
        }
        finally
        {
            ads.OnRewardedVideoRewardReceived -= OnReward;
        }

        void OnReward()
        {
            if (ads.RewardedState == purpose)
                (isWatched, ads.RewardedState) = (true, RewardedState.Undefined);
        }
    }
}
