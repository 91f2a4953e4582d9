using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Skins;
using IRemoteConfigs = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Rewards.PromoCodes;

/// <summary>Knows the code and pays its gift, once on each device. Whichever language it is typed in, the save notes the same word.</summary>
public sealed class PromocodeController(
    PromocodesSaveHolder saves, IRemoteConfigs configs, SkinsController skins, IApplesHolder apples, IInventoryProvider inventory,
    AnalyticProvider analytics, Runtime runtime)
{
    public IReadOnlyList<PromocodeRewardItem> PromocodesRewards => Config.promocodesRewards ?? [];

    private PromocodeConfig Config => configs.Get(out PromocodeConfig config) ? config : default;

    /// <summary>Every letter counts, and so does every blank.</summary>
    public bool IsPromocodeValid(string entered) =>
        Config is { promocode: [_, ..] code, promocodeKey: { } key } && entered != "" && entered == runtime.Texts.Get(key)
        && !saves.Data.IsPromocodeUsed(code);

    /// <summary>Notes the code and pays the gift in one save. False when it was paid before.</summary>
    public bool ApplyPromocode()
    {
        if (Config.promocode is not [_, ..] code || saves.Data.IsPromocodeUsed(code))
            return false;

        saves.Data.SetPromocodeUsed(code);
        foreach (var reward in PromocodesRewards)
            runtime.Log.Guard(reward, Give);
        return true;
    }

    private void Give(PromocodeRewardItem reward)
    {
        switch (reward.rewardType)
        {
            case RewardType.Skinbox:
                skins.AddSkinBoxCount(NpcType.Neighbor, reward.count);
                skins.TryOpenRemainingSkinboxes();
                break;
            case RewardType.Apples:
                apples.AddGoldenApples(reward.count, ResourceItemType.MainMenu, ItemId.HuaweiGift);
                break;
            case RewardType.Item:
                foreach (var item in reward.items ?? [])
                    GiveItem(item);
                break;
        }
    }

    private void GiveItem(PromocodeRewardSubItem item)
    {
        inventory.Payout(item.itemType, item.count);
        if (item.itemType == ItemType.Battery)
            analytics.GetEvent<IEventSourceItemResourceAe>()
                .Publish(ResourceCurrency.Batteries, item.count, ResourceItemType.MainMenu, ItemId.HuaweiGift);
    }
}
