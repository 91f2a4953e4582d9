using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Game.Skins.Selection;

/// <summary>Lists the costumes of a man for a selector, and does what the player wants with one of them.</summary>
public sealed class SelectSkinDataProvider(
    SkinsController skins, SkinsDataHolder saves, HouseSkinSavesHolder houses, IStoreProvider store, Log log)
{
    /// <summary>The cardboard house dresses him itself.</summary>
    public bool IsGameModeBlocksNeighbourSkinChange => houses.EquippedSkin == Const.SKIN_DEFAULT_minecraft;

    /// <summary>Epic ones first. What can be neither worn nor bought here is left out.</summary>
    public List<SelectSkinData> GetSelectSkinData(NpcType man) =>
    [
        .. from skin in skins.GetSkinsControllerDataByNpcType(man).Skins
           let product = store.IsInit && store.HasProduct(skin.Id) ? store.GetProduct(skin.Id) : null
           where IsListed(skin, product)
           orderby skin.Rarity switch { SkinRarity.EPIC => 0, SkinRarity.RARE => 1, _ => 2 }
           select EntryOf(skin, product),
    ];

    /// <summary>Whether he has got something that he doesn't wear and whose news the player hasn't followed.</summary>
    public bool HasNewNpcSkins(NpcType man) => skins.GetSkinsControllerDataByNpcType(man).Skins
        .Any(skin => skin.State == SkinState.UNLOCKED && !saves.GetNotificationSeenState(skin.Id));

    public void SetSkinSeen(SelectSkinData entry)
    {
        entry.Set(SelectSkinAttribute.IsNew, false);
        saves.SetSeenState(entry.Id);
    }

    public void ChangeNpcSkin(NpcType man, SelectSkinData entry, IReadOnlyList<SelectSkinData> list)
    {
        if (skins.GetSkin(entry.Id) is not { IsUnlocked: true } skin)
            return;

        list.Mark(SelectSkinAttribute.IsEquipped, entry);
        skins.EquipSkin(man, skin);
    }

    /// <summary>Calls back once, with whether he has it now.</summary>
    public void BuyNpcSkin(SelectSkinData entry, Action<bool> onComplete)
    {
        var payouts = entry.Product?.payouts ?? [];
        var index = payouts.FindIndex(payout => payout.id == PayoutId.Skin);
        if (index < 0)
        {
            log.Error($"Product {entry.Id} must have at least one payout of type Skin");
            onComplete(false);
            return;
        }

        // A record may leave open which costume it is that the product of this name sells.
        if (string.IsNullOrEmpty(payouts[index].name))
            payouts[index] = payouts[index] with { name = entry.Id };
        store.BuyProduct(entry.Product!.id, isBought =>
        {
            if (isBought)
            {
                entry.Set(SelectSkinAttribute.Locked, false);
                SetSkinSeen(entry);
            }
            onComplete(isBought);
        });
    }

    private static bool IsListed(Skin skin, ProductConcrete? product) =>
        !skin.IsHiddenInCatalog
        && (skin.IsUnlocked || (!skin.Attributes.HasFlag(SkinsAttributes.VexelPass)
            && (product is not null || !skin.Attributes.HasFlag(SkinsAttributes.Event))));

    private SelectSkinData EntryOf(Skin skin, ProductConcrete? product)
    {
        var entry = new SelectSkinData(skin.Id, skin.Icon, skin.Rarity, product);
        entry.Set(SelectSkinAttribute.Locked, !skin.IsUnlocked);
        entry.Set(SelectSkinAttribute.IsEquipped, skin.IsSelected);
        entry.Set(SelectSkinAttribute.IsNew, skin.IsUnlocked && !saves.GetSeenState(skin.Id));
        entry.Set(SelectSkinAttribute.IsEvent, skin.Attributes.HasFlag(SkinsAttributes.Event));
        return entry;
    }
}
