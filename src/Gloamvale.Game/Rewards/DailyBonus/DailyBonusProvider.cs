using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data;
using Gloamvale.Game.Inventory;

namespace Gloamvale.Game.Rewards.DailyBonus;

/// <summary>
/// One gift a day, in the order of the record; the next opens at midnight, however long the player was away. When all have been had, the
/// next midnight begins a new cycle. Days count from 0.
/// </summary>
public sealed class DailyBonusProvider(
    DailyBonusDataHolder saves, CustomTimeRetriever clock, IPayoutProvider payouts, Settlement settlement, IInventoryProvider inventory,
    AnalyticProvider analytics)
    : IDailyBonus, IPublisher<IClaimedDailyReward>
{
    private const int SecondsInDay = 24 * 3600;

    // Kept beside the record, which is compared with the disk whenever somebody reads it.
    private long? _nextOpening;

    public EventAggregator? EventAggregator { get; set; }

    /// <summary>Before that nothing can be had.</summary>
    public bool IsInit => saves.IsInit && inventory.IsInit;

    public bool IsAvailableNextReward => IsInit && !IsCycleOver && SecondsToNextDay == 0;

    /// <summary>The last gift has been had, and the next midnight hasn't come yet.</summary>
    public bool IsCycleOver => GetEarnedRewardsAmount() >= GetAllDays();

    /// <summary>Until a gift opens, or until a finished cycle begins anew; 0 when it may.</summary>
    public int SecondsToNextDay
    {
        get
        {
            var now = clock.GetTime();
            if (_nextOpening is not { } opening || opening - now > SecondsInDay)
                _nextOpening = opening = FindNextOpening(now);
            return (int)Math.Max(0, opening - now);
        }
    }

    public int GetEarnedRewardsAmount() => saves.Rewards.Count;

    public int GetAllDays() => saves.Config1.itemConfigs?.Length ?? 0;

    public bool IsClaimed(int day) => day >= 0 && day < GetEarnedRewardsAmount();

    /// <summary>An empty entry for a day that the record lacks.</summary>
    public DailyBonusItemConfig GetDayConfig(int day) => (saves.Config1.itemConfigs ?? []).FirstOrDefault(item => item.day == day);

    public ProductPayout[] GetPayouts(int day) => GetDayConfig(day).payouts ?? [];

    /// <summary>False when today's gift has been had already.</summary>
    public bool TryClaimReward()
    {
        if (!IsAvailableNextReward)
            return false;

        var day = GetEarnedRewardsAmount();
        var gift = GetPayouts(day);
        settlement.Settle(() => Note(gift.FirstOrDefault()), () => payouts.GivePayout("DailyBonusSource", gift));
        this.Event1();
        analytics.GetEvent<IDailyBonusClaimRewardDesignAe>().Publish(day);
        return true;
    }

    /// <summary>Begins again with the first day, which opens at once.</summary>
    public void ResetDailyBonus()
    {
        saves.Rewards.Clear();
        _nextOpening = null;
    }

    private void Note(ProductPayout gift)
    {
        var now = clock.GetTime();
        saves.Rewards.Add(new EarnedReward
        {
            _rewardStatus = EarnedReward.Claimed,
            _claimedAt = now,
            availableAt = now,
            dailyRewardName = gift.name ?? gift.id.ToString(),
            rewardCount = gift.count,
        });
        _nextOpening = null;
    }

    private long FindNextOpening(long now)
    {
        var rewards = saves.Rewards;
        if (rewards is not [.., var last])
            return 0;

        // The clock has been set back. Counted from now, nobody waits longer than until midnight.
        if (last._claimedAt > now)
            rewards[^1] = last with { _claimedAt = now };
        var claimedAt = Math.Min(last._claimedAt, now);
        return claimedAt - claimedAt % SecondsInDay + SecondsInDay;
    }
}
