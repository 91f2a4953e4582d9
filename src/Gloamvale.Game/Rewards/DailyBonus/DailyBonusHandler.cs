using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Rewards.DailyBonus;

/// <summary>The wait for the next gift is over.</summary>
public interface IAvailableDailyReward : IEvent<IAvailableDailyReward>;

/// <summary>A new cycle has begun.</summary>
public interface IResetDailyBonus : IEvent<IResetDailyBonus>;

/// <summary>Watches the clock for midnight, in every scene.</summary>
public sealed class DailyBonusHandler(DailyBonusProvider provider)
    : ITickable, IPublisher<IAvailableDailyReward, IResetDailyBonus>, IClaimedDailyReward
{
    // Null before the first look: a gift that has waited since an earlier run is no news.
    private bool? _isWaiting;

    public EventAggregator? EventAggregator { get; set; }

    /// <summary>The computer may sleep from this very frame until tomorrow.</summary>
    public void OnEvent() => _isWaiting = true;

    public void Tick()
    {
        if (!provider.IsInit || provider.SecondsToNextDay > 0 == _isWaiting)
            return;

        var wasWaiting = _isWaiting ?? false;
        _isWaiting = provider.SecondsToNextDay > 0;
        if (_isWaiting.Value)
            return;

        if (provider.IsCycleOver && provider.GetAllDays() > 0)
        {
            provider.ResetDailyBonus();
            this.Event2();
        }
        if (wasWaiting)
            this.Event1();
    }
}
