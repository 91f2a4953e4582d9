/*
 * Checks a typed code against the one in the remote config and pays that code's rewards. A caller
 * first asks IsPromocodeValid about the text, then calls ApplyPromocode, which takes no text and
 * pays for the configured code. Both consult the save, so a used code is refused until the config
 * brings another.
 */
using System.Globalization;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data;
using IRemoteConfigs = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Rewards.PromoCodes;

/// <summary>Knows the code and pays its gift, once on each device.</summary>
public sealed class PromocodeController(PromocodesSaveHolder saves,
    IRemoteConfigs configs, PlayRewards rewards, Settlement settlement, Log log)
{
    public IReadOnlyList<PromocodeRewardItem> PromocodesRewards => Config.promocodesRewards ?? [];

    /// <summary>
    /// Without a config the code is null, which the list patterns below refuse just like an empty
    /// one.
    /// </summary>
    private PromocodeConfig Config => configs.Get(out PromocodeConfig config) ? config : default;

    /// <summary>
    /// Only the typed text has its digits converted, so the configured code needs plain ones: an
    /// Arabic-Indic three has the value 3 and becomes '0' + 3 = '3'. Letter case and spaces must
    /// match exactly.
    /// </summary>
    public bool IsPromocodeValid(string entered) =>
        Config is { promocode: [_, ..] code } && WithCommonDigits(entered) == code && !saves.Data.IsPromocodeUsed(code);

    /// <summary>Pays the gift. False when it was paid before.</summary>
    public bool ApplyPromocode()
    {
        if (Config is not { promocode: [_, ..] code } || saves.Data.IsPromocodeUsed(code))
            return false;

        settlement.Settle(() => saves.Data.SetPromocodeUsed(code), GiveAll);
        return true;
    }

    /// <summary>Keyboards of other scripts have digits of their own.</summary>
    private static string WithCommonDigits(string text) =>
        string.Concat(text.Select(c => CharUnicodeInfo.GetDecimalDigitValue(c) is >= 0 and var digit ? (char)('0' + digit) : c));

    private void GiveAll()
    {
        foreach (var reward in PromocodesRewards)
            log.Guard(reward, Give);
    }

    private void Give(PromocodeRewardItem reward)
    {
        // Only Item reads the list of items, where each entry brings its own count and
        // reward.count is ignored. A type without a case pays nothing.
        switch (reward.rewardType)
        {
            case RewardType.Skinbox:
                rewards.GiveItems(ItemType.SkinBox, reward.count, ItemId.HuaweiGift, ResourceItemType.MainMenu);
                break;
            case RewardType.Apples:
                rewards.GiveApples(reward.count, ItemId.HuaweiGift, ResourceItemType.MainMenu);
                break;
            case RewardType.Item:
                foreach (var item in reward.items ?? [])
                    rewards.GiveItems(item.itemType, item.count, ItemId.HuaweiGift, ResourceItemType.MainMenu);
                break;
        }
    }
}
