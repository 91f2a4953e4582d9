using System.Text;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data;
using IRemoteConfigs = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Rewards.PromoCodes;

/// <summary>Knows the code and pays its gift, once on each device. Whichever language it is typed in, the save notes the same word.</summary>
public sealed class PromocodeController(
    PromocodesSaveHolder saves, IRemoteConfigs configs, PlayRewards rewards, Settlement settlement, Runtime runtime)
{
    public IReadOnlyList<PromocodeRewardItem> PromocodesRewards => Config.promocodesRewards ?? [];

    private string Word => Config.promocodeKey is { Length: > 0 } key ? runtime.Texts.Get(key) : "";

    private PromocodeConfig Config => configs.Get(out PromocodeConfig config) ? config : default;

    /// <summary>Every letter counts, and so does every blank.</summary>
    public bool IsPromocodeValid(string entered) =>
        Config.promocode is [_, ..] code && entered != "" && entered == Word && !saves.Data.IsPromocodeUsed(code);

    /// <summary>The word itself where an input method wrote the same letters in other characters: composed of parts, or in full width.</summary>
    public string Read(string entered) => Word != "" && Composed(entered) == Composed(Word) ? Word : entered;

    /// <summary>Pays the gift. False when it was paid before.</summary>
    public bool ApplyPromocode()
    {
        if (Config.promocode is not [_, ..] code || saves.Data.IsPromocodeUsed(code))
            return false;

        settlement.Settle(() => saves.Data.SetPromocodeUsed(code), GiveAll);
        return true;
    }

    // Rune by rune, since half a character, as the backspace key may leave it, can't be composed.
    private static string Composed(string text) => string.Concat(text.EnumerateRunes()).Normalize(NormalizationForm.FormKC);

    private void GiveAll()
    {
        foreach (var reward in PromocodesRewards)
            runtime.Log.Guard(reward, Give);
    }

    private void Give(PromocodeRewardItem reward)
    {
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
