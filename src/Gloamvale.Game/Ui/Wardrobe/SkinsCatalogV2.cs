using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>All costumes of one man: to look at, to buy and to put on.</summary>
public sealed class SkinsCatalogV2(
    SkinsCatalogViewV2 view, IWindowHandler windows, SelectSkinDataProvider provider, SkinsDataHolder saves, SkinsController skins,
    SkinsPool pool, IInternetStatus internet) : WardrobePage<SkinsCatalogViewV2>(view, windows), SkinsCatalogViewV2.IBtnClick
{
    private NpcType _currentNpcType = NpcType.Neighbor;

    public override void Open(object? openData)
    {
        if (openData is NpcType and not NpcType.None)
            _currentNpcType = (NpcType)openData;

        provider.DressForHouse();
        saves.SetSeenNotificationSkins();
        internet.OnInternetStatusChange += OnInternetStatusChange;
        skins.OnSkinUnlocked += OnSkinUnlocked;
        SetSkins();
        UpdateSeenStateForSelectedSkin();
    }

    public override void OnClose()
    {
        internet.OnInternetStatusChange -= OnInternetStatusChange;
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
            case SkinsCatalogViewV2.BtnType.Change when focused is not null:
                provider.ChangeNpcSkin(_currentNpcType, focused, ConcreteView.SelectSkinDataList);
                ConcreteView.OnDataUpdate();
                break;
            case SkinsCatalogViewV2.BtnType.Buy when focused is not null:
                Buy(focused, Token);
                break;
            case SkinsCatalogViewV2.BtnType.Event:
                WindowHandler.OpenWindow(WindowType.Shop);
                break;
            case SkinsCatalogViewV2.BtnType.Filter:
                WindowHandler.OpenWindow(
                    WindowType.SkinRarityFilter, new SkinRarityFilterPopupData(ConcreteView.SkinRarityFilter, ConcreteView.SetSkinRarityFilter));
                break;
            case SkinsCatalogViewV2.BtnType.SkinIcon:
                UpdateSeenStateForSelectedSkin();
                break;
        }
    }

    private void Buy(SelectSkinData entry, CancellationToken opening) => provider.BuyNpcSkin(entry, _ =>
    {
        if (!opening.IsCancellationRequested)
            SetSkins();
    });

    private void OnInternetStatusChange(bool hasInternet) => SetSkins();

    // A box or a present may be unpacked above the open wardrobe.
    private void OnSkinUnlocked(Skins.Skin skin) => SetSkins();

    private void SetSkins() => ConcreteView.SetSelectSkinDataList(
        provider.GetSelectSkinData(_currentNpcType), provider.IsGameModeBlocksNeighbourSkinChange);

    private void UpdateSeenStateForSelectedSkin()
    {
        if (ConcreteView.FocusedSelectSkinData is not { IsNew: true } focused)
            return;

        provider.SetSkinSeen(focused);
        ConcreteView.OnDataUpdate();
    }
}
