using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Rewards;

/// <summary>Pays what the menu gives away, and reports where it came from.</summary>
public sealed class PlayRewards(IApplesHolder apples, IInventoryProvider inventory, SkinsController skins, AnalyticProvider analytics)
{
    public void GiveApples(int count, ItemId source, ResourceItemType place = ResourceItemType.Play) =>
        apples.AddGoldenApples(count, place, source);

    /// <summary>What fits neither belt nor backpack goes into the chest. A costume box is the neighbour's, and opens by itself.</summary>
    public void GiveItems(ItemType type, int count, ItemId source, ResourceItemType place = ResourceItemType.Play)
    {
        if (type == ItemType.SkinBox)
        {
            skins.AddSkinBoxCount(NpcType.Neighbor, count);
            skins.TryOpenRemainingSkinboxes();
            return;
        }

        if (type == ItemType.Battery)
            analytics.GetEvent<IEventSourceItemResourceAe>().Publish(ResourceCurrency.Batteries, count, place, source);
        inventory.Payout(type, count);
    }
}
