using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Data;

namespace Gloamvale.Game.Rewards.Television;

/// <summary>Shows the player a clip and pays the rung that it reaches, whether or not a window is there to see it.</summary>
public sealed class VexelTvHandler(
    VexelTvDataHolder ladder, PlayRewards rewards, Settlement settlement, IAdvertisementHandler ads, AnalyticProvider analytics,
    Runtime runtime)
{
    public bool CanWatch => !ladder.IsMaxAmountRewards && ladder.TimeToEnable == 0;

    /// <summary>The rung that was paid; null when the clip was refused or not watched to its end.</summary>
    public async Task<ItemData?> Watch()
    {
        if (!CanWatch
            || !await ads.WatchRewarded(AdPlacement.vexeltv_reward, RewardedState.VexelTv, runtime.Scheduler)
            || ladder.IsMaxAmountRewards)
            return null;

        var item = ladder.Items[ladder.AmountWatchedVideos];
        var isLast = ladder.AmountWatchedVideos == ladder.Items.Count - 1;
        var trap = item.id == Const.RndTrap ? runtime.Random.Pick(Const.LIST_TRAPS) : null;
        var paid = item with { id = isLast ? nameof(ItemType.SkinBox) : trap ?? item.id };
        settlement.Settle(() => ladder.WatchedVideos(trap), () => GiveReward(paid));
        return paid;
    }

    private void GiveReward(ItemData item)
    {
        if (item.id == nameof(ItemType.Apple))
        {
            rewards.GiveApples(item.count, ItemId.VexelTV);
            analytics.GetEvent<IVexelTvRewardDesignAe>().Publish(SubEventId.Get, nameof(SubEventId.Apples), item.count);
        }
        else if (EnumNames.TryParse(item.id, out ItemType type) && type != ItemType.None)
        {
            rewards.GiveItems(type, item.count, ItemId.VexelTV);
        }
        else
        {
            runtime.Log.Error("Not exist Item Type!");
        }
    }
}
