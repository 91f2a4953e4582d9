using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Rewards.DailyBonus;

/// <summary>
/// Lets the calendar open by itself if a gift waited and the game was online when the run's first menu asked, until one is claimed.
/// </summary>
public sealed class DailyBonusShower(DailyBonusProvider provider, IInternetStatus internet) : IDailyBonusShower, IClaimedDailyReward
{
    private bool? _canShow;

    public bool CanShowOnceBySession => _canShow ??= internet.HasInternet && provider.IsAvailableNextReward;

    public void OnEvent() => _canShow = false;
}
