using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Queue;

namespace Gloamvale.Game.Rewards.DailyBonus;

/// <summary>Lets the calendar open by itself when a gift waits and the game is online, unless the player has seen it in this run.</summary>
public sealed class DailyBonusShower(DailyBonusProvider provider, IInternetStatus internet) : IDailyBonusShower
{
    private bool _hasShown;

    public bool CanShowOnceBySession => !_hasShown && internet.HasInternet && provider.IsAvailableNextReward;

    public void OnShown() => _hasShown = true;
}
