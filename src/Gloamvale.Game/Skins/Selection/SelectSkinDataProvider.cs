using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Game.Skins.Selection;

/// <summary>Lists the costumes of a character, or the looks of the neighbour's house, and buys or puts on one of them.</summary>
public sealed partial class SelectSkinDataProvider(
    SkinsController skins, SkinsDataHolder saves, HouseSkinSavesHolder houses, HouseSkinSettingsAsset houseSettings, IConfigHolder configs,
    IStoreProvider store, Log log)
{
    /// <summary>The cardboard house has a costume of its own for the neighbour.</summary>
    public bool IsGameModeBlocksNeighbourSkinChange => houses.IsCardboardChosen;

    /// <summary>Epic ones first. What can be neither worn nor bought here is left out.</summary>
    public List<SelectSkinData> GetSelectSkinData(NpcType man) =>
    [
        .. from skin in skins.GetSkinsControllerDataByNpcType(man).Skins
           let product = ProductOf(skin.Id)
           where IsListed(skin, product)
           orderby RankOf(skin.Rarity)
           select EntryOf(skin, product),
    ];

    /// <summary>Whether the character has a costume that he doesn't wear and that the player hasn't looked at yet.</summary>
    public bool HasNewNpcSkins(NpcType man) => skins.GetSkinsControllerDataByNpcType(man).Skins
        .Any(skin => skin.State == SkinState.UNLOCKED && !saves.GetNotificationSeenState(skin.Id));

    public void SetSkinSeen(SelectSkinData entry)
    {
        entry.SetAttribute(SelectSkinAttribute.IsNew, false);
        saves.SetSeenState(entry.Id);
    }

    public void ChangeNpcSkin(NpcType man, SelectSkinData entry, IReadOnlyList<SelectSkinData> list)
    {
        if (skins.GetSkin(entry.Id) is not { IsUnlocked: true } skin)
            return;

        list.Mark(SelectSkinAttribute.IsEquipped, entry);
        skins.EquipSkin(man, skin);
    }

    /// <summary>Calls back once, with whether the player has it now.</summary>
    public void BuyNpcSkin(SelectSkinData entry, Action<bool> onComplete) => Buy(entry, PayoutId.Skin, SetSkinSeen, onComplete);

    private static int RankOf(SkinRarity rarity) => rarity switch { SkinRarity.EPIC => 0, SkinRarity.RARE => 1, _ => 2 };

    private static bool IsListed(Skin skin, ProductConcrete? product) =>
        !skin.IsHiddenInCatalog
        && (skin.IsUnlocked || (!skin.Attributes.HasFlag(SkinsAttributes.VexelPass)
            && (product is not null || !skin.Attributes.HasFlag(SkinsAttributes.Event))));

    private SelectSkinData EntryOf(Skin skin, ProductConcrete? product)
    {
        var entry = new SelectSkinData(skin.Id, skin.Icon, skin.Rarity, product);
        entry.SetAttribute(SelectSkinAttribute.Locked, !skin.IsUnlocked);
        entry.SetAttribute(SelectSkinAttribute.IsEquipped, skin.IsSelected);
        entry.SetAttribute(SelectSkinAttribute.IsNew, skin.IsUnlocked && !saves.GetSeenState(skin.Id));
        entry.SetAttribute(SelectSkinAttribute.IsEvent, skin.Attributes.HasFlag(SkinsAttributes.Event));
        return entry;
    }

    private ProductConcrete? ProductOf(string? id) => store.IsInit && store.HasProduct(id) ? store.GetProduct(id!) : null;

    private void Buy(SelectSkinData entry, PayoutId kind, Action<SelectSkinData> setSeen, Action<bool> onComplete)
    {
        var payouts = entry.Product?.payouts ?? [];
        var index = payouts.FindIndex(payout => payout.id == kind);
        if (index < 0)
        {
            log.Error($"Product {entry.Id} must have at least one payout of type {kind}");
            onComplete(false);
            return;
        }

        // A record may leave open which skin it is that the product of this name sells.
        if (string.IsNullOrEmpty(payouts[index].name))
            payouts[index] = payouts[index] with { name = entry.Id };
        store.BuyProduct(entry.Product!.id, isBought =>
        {
            if (isBought)
            {
                entry.SetAttribute(SelectSkinAttribute.Locked, false);
                setSeen(entry);
            }
            onComplete(isBought);
        });
    }
}
