using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Wardrobe.Houses;

/// <summary>All that the neighbour's house can look like: to look at, to buy and to live beside.</summary>
public sealed class HouseSkinCatalogWindowV2(
    HouseSkinCatalogWindowViewV2 view, IWindowHandler windows, SelectSkinDataProvider provider, HouseSkinSavesHolder houses,
    IInternetStatus internet) : WardrobePage<HouseSkinCatalogWindowViewV2>(view, windows), HouseSkinCatalogWindowViewV2.IBtnClick
{
    public override void Open(object? openData)
    {
        houses.SetSeenNotificationSkins();
        internet.OnInternetStatusChange += OnInternetStatusChange;
        SetSkins();
        UpdateSeenStateForSelectedSkin();
    }

    public override void OnClose()
    {
        internet.OnInternetStatusChange -= OnInternetStatusChange;
        houses.SetSeenSkins();
    }

    /// <summary>The shop may have sold one meanwhile.</summary>
    public override void Unblock() => SetSkins();

    public void OnEvent(HouseSkinCatalogWindowViewV2.ButtonType button)
    {
        var focused = ConcreteView.FocusedSelectSkinData;
        switch (button)
        {
            case HouseSkinCatalogWindowViewV2.ButtonType.Back:
                Back();
                break;
            case HouseSkinCatalogWindowViewV2.ButtonType.Change when focused is not null:
                provider.ChangeHouseSkin(focused.Id);
                SetSkins();
                break;
            case HouseSkinCatalogWindowViewV2.ButtonType.Buy when focused is not null:
                Buy(focused, Token);
                break;
            case HouseSkinCatalogWindowViewV2.ButtonType.Event:
                WindowHandler.OpenWindow(WindowType.Shop);
                break;
            case HouseSkinCatalogWindowViewV2.ButtonType.Filter:
                WindowHandler.OpenWindow(
                    WindowType.SkinRarityFilter, new SkinRarityFilterPopupData(ConcreteView.SkinRarityFilter, ConcreteView.SetSkinRarityFilter));
                break;
            case HouseSkinCatalogWindowViewV2.ButtonType.SkinIcon:
                UpdateSeenStateForSelectedSkin();
                break;
        }
    }

    private void Buy(SelectSkinData entry, CancellationToken opening) => provider.BuyHouseSkin(entry, _ =>
    {
        if (!opening.IsCancellationRequested)
            SetSkins();
    });

    private void OnInternetStatusChange(bool hasInternet) => SetSkins();

    private void SetSkins() => ConcreteView.SetSelectSkinDataList(provider.GetHouseSelectSkinData());

    private void UpdateSeenStateForSelectedSkin()
    {
        if (ConcreteView.FocusedSelectSkinData is not { IsNew: true } focused)
            return;

        provider.SetHouseSkinSeen(focused);
        ConcreteView.OnDataUpdate();
    }
}
