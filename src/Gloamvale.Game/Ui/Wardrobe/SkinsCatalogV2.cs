/*
 * Runs the costume window of one character. Open settles whose costumes are shown and starts to
 * listen for unlocks, and OnClose stops listening. In between, the view's button events arrive in
 * OnEvent, which passes the changes on to the provider and the rest to the base window.
 * ReadEntries, SetSeen and SetSkins are the hooks through which the base gets its data.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>All costumes of one man: to look at, to buy and to put on.</summary>
public sealed class SkinsCatalogV2(
    SkinsCatalogViewV2 view, IWindowHandler windows, SelectSkinDataProvider provider, SkinsDataHolder saves, SkinsController skins,
    SkinsPool pool, IInternetStatus internet) : SelectorWindow<SkinsCatalogViewV2>(view, windows, internet), SkinsCatalogViewV2.IBtnClick
{
    private NpcType _currentNpcType = NpcType.Neighbor;

    public override void Open(object? openData)
    {
        // Any other argument, None included, keeps the character of the previous opening, at first
        // the neighbour.
        if (openData is NpcType and not NpcType.None)
            _currentNpcType = (NpcType)openData;

        provider.DressForHouse();
        saves.SetSeenNotificationSkins();
        // Paired with the removal in OnClose. Without that, a second opening would make one unlock
        // call SetSkins twice.
        skins.OnSkinUnlocked += OnSkinUnlocked;
        base.Open(openData);
    }

    public override void OnClose()
    {
        base.OnClose();
        skins.OnSkinUnlocked -= OnSkinUnlocked;
        saves.SetSeenSkins();
        pool.LetGoOfIdle();
    }

    public void OnEvent(SkinsCatalogViewV2.BtnType button)
    {
        var focused = ConcreteView.FocusedSelectSkinData;
        switch (button)
        {
            case SkinsCatalogViewV2.BtnType.Back:
                Back();
                break;
            // With nothing in focus the guard fails and no other case matches, so the press does
            // nothing.
            case SkinsCatalogViewV2.BtnType.Change when focused is not null:
                provider.ChangeNpcSkin(_currentNpcType, focused, ConcreteView.SelectSkinDataList);
                ConcreteView.OnDataUpdate();
                break;
            case SkinsCatalogViewV2.BtnType.Buy:
                Buy(provider.BuyNpcSkin);
                break;
            case SkinsCatalogViewV2.BtnType.Event:
                WindowHandler.OpenWindow(WindowType.Shop);
                break;
            case SkinsCatalogViewV2.BtnType.Filter:
                OpenFilter();
                break;
            case SkinsCatalogViewV2.BtnType.SkinIcon:
                UpdateSeenStateForSelectedSkin();
                break;
        }
    }

    protected override List<SelectSkinData> ReadEntries() => provider.GetSelectSkinData(_currentNpcType);

    protected override void SetSeen(SelectSkinData entry) => provider.SetSkinSeen(entry);

    protected override void SetSkins()
    {
        // SetChangeBlocked only stores the flag and redraws nothing, so it comes before the base
        // refreshes the entries.
        ConcreteView.SetChangeBlocked(provider.IsGameModeBlocksNeighbourSkinChange);
        base.SetSkins();
    }

    // A box or a present may be unpacked above the open wardrobe.
    private void OnSkinUnlocked(Skins.Skin skin) => SetSkins();
}
