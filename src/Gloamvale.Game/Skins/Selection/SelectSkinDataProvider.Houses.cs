using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Skins.Selection;

public partial class SelectSkinDataProvider
{
    /// <summary>The houses of the record, epic ones first. What is neither owned nor sold is left out.</summary>
    public List<SelectSkinData> GetHouseSelectSkinData() =>
    [
        .. from item in configs.HouseSkinCatalogConfig.HouseSkinCatalogItems ?? []
           where item.id is not null && !houseSettings.GetSkinById(item.id).attributes.HasFlag(SkinsAttributes.HiddenInCatalog)
           let entry = GetHouseEntry(item.id!)
           where entry.Product is not null || !entry.IsLocked
           orderby RankOf(entry.Rarity)
           select entry,
    ];

    public SelectSkinData GetHouseEntry(string id)
    {
        var (house, isBought) = (houseSettings.GetSkinById(id) with { id = id }, houses.IsSkinBought(id));
        var entry = new SelectSkinData(id, house.Picture, house.skinRarity, ProductOf(id)) { Title = house.Title! };
        entry.SetAttribute(SelectSkinAttribute.Locked, !isBought);
        entry.SetAttribute(SelectSkinAttribute.IsEquipped, houses.EquippedSkin == id);
        entry.SetAttribute(SelectSkinAttribute.IsNew, isBought && !houses.GetSeenState(id));
        entry.SetAttribute(SelectSkinAttribute.IsEvent, house.attributes.HasFlag(SkinsAttributes.Event));
        return entry;
    }

    /// <summary>Whether the player owns a house that he has neither put on nor looked at yet.</summary>
    public bool HasNewHouseSkins() =>
        houses.OwnedSkins.Any(id => id != houses.EquippedSkin && !houses.GetNotificationSeenState(id));

    public void SetHouseSkinSeen(SelectSkinData entry)
    {
        entry.SetAttribute(SelectSkinAttribute.IsNew, false);
        houses.SetSeenState(entry.Id);
    }

    /// <summary>Calls back once, with whether the player has it now.</summary>
    public void BuyHouseSkin(SelectSkinData entry, Action<bool> onComplete) => Buy(entry, PayoutId.HouseSkin, SetHouseSkinSeen, onComplete);

    /// <summary>Into the cardboard house the men go in cardboard, and when they leave it, in their own clothes.</summary>
    public void ChangeHouseSkin(string id)
    {
        if (!houses.IsSkinBought(id))
            return;

        var wasCardboard = IsGameModeBlocksNeighbourSkinChange;
        houses.SetEquippedSkin(id);
        DressForHouse();
        if (wasCardboard && !IsGameModeBlocksNeighbourSkinChange)
        {
            PutOn(NpcType.Neighbor, Const.SKIN_NEIGHBOUR_DEFAULT);
            PutOn(NpcType.Policeman, Const.SKIN_POLICEMAN_DEFAULT);
        }
    }

    /// <summary>Whatever else the men have been given since, the cardboard house has them in cardboard.</summary>
    public void DressForHouse()
    {
        if (!IsGameModeBlocksNeighbourSkinChange)
            return;

        PutOn(NpcType.Neighbor, Const.SKIN_NEIGHBOUR_3_PIXELMAN);
        PutOn(NpcType.Policeman, Const.SKIN_POLICEMAN_3_PIXELMAN);
    }

    /// <summary>The house may have come without its costumes, which belong to it.</summary>
    private void PutOn(NpcType man, string id)
    {
        if (skins.GetSkin(id) is not { IsSelected: false } skin)
            return;

        skins.UnlockSkin(id, SkinsController.HasAlreadySource);
        skins.EquipSkin(man, skin);
    }
}
