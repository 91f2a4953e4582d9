/*
 * Opens the review window on request or when a configured daily bonus day is claimed. ReadDays
 * fills the waiting days once the config is in; until then OnEvent finds none.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store;

/// <summary>Asks for a review where the store has a link: when told to, and on the configured days of the daily bonus.</summary>
public sealed class ReviewPopupController(
    IConfigHolder configs, IWindowHandler windows, UrlHelper links, Scene scene, IDailyBonus? dailyBonus = null)
    : IInitializable, IClaimedDailyReward
{
    private List<int> _waitingDays = [];

    public bool IsReviewRequestAllowed => configs.CommonConfig.reviewRequestAllowed;

    public void Initialize() => ReadDays().Forget(scene.Runtime.Log);

    public void RequestReview()
    {
        if (IsReviewRequestAllowed && links.Has(SocialNetworks.Store))
            windows.OpenWindow(WindowType.RateUs);
    }

    public void OnEvent()
    {
        // Removing a day makes it count once, and several days claimed together lead to one
        // request.
        if (_waitingDays.RemoveAll(IsClaimed) > 0)
            RequestReview();
    }

    /// <summary>
    /// Configured days count from 1, the bonus from 0: day 7 asks for index 6.
    /// </summary>
    private bool IsClaimed(int day) => dailyBonus?.IsClaimed(day - 1) ?? false;

    private async Task ReadDays()
    {
        await scene.Runtime.Scheduler.Until(() => configs.IsInit, scene.Token);
        // Days claimed before the start are left out, or the next claim would ask for them.
        _waitingDays = [.. (configs.CommonConfig.reviewRequestDailyBonusDays ?? []).Where(day => !IsClaimed(day))];
    }
}
