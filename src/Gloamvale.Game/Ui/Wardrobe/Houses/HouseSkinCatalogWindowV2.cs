/*
 * Drives the house selector: each button event from the view becomes a call on the skin provider,
 * the shop window or the filter popup. The base window reads the entries through ReadEntries and
 * passes them to the view, and SetSkins does that again whenever their state may have changed.
 * Opening and closing also record in the saves what has been seen.
 */
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Wardrobe.Houses;

/// <summary>All that the neighbour's house can look like: to look at, to buy and to live beside.</summary>
public sealed class HouseSkinCatalogWindowV2(
    HouseSkinCatalogWindowViewV2 view, IWindowHandler windows, SelectSkinDataProvider provider, HouseSkinSavesHolder houses,
    IInternetStatus internet) : SelectorWindow<HouseSkinCatalogWindowViewV2>(view, windows, internet),
        HouseSkinCatalogWindowViewV2.IBtnClick
{
    public override void Open(object? openData)
    {
        // Comes before the base call, because that one already reads the entries.
        houses.SetSeenNotificationSkins();
        base.Open(openData);
    }

    public override void OnClose()
    {
        base.OnClose();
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
            // With nothing focused the guard fails, no other case matches, and the press does
            // nothing.
            case HouseSkinCatalogWindowViewV2.ButtonType.Change when focused is not null:
                provider.ChangeHouseSkin(focused.Id);
                SetSkins();
                break;
            case HouseSkinCatalogWindowViewV2.ButtonType.Buy:
                // No SetSkins is needed here, since Buy reads the entries again in its callback.
                Buy(provider.BuyHouseSkin);
                break;
            case HouseSkinCatalogWindowViewV2.ButtonType.Event:
                WindowHandler.OpenWindow(WindowType.Shop);
                break;
            case HouseSkinCatalogWindowViewV2.ButtonType.Filter:
                OpenFilter();
                break;
            // The view moves the focus before it publishes this, so the entry marked as seen is
            // the newly chosen one.
            case HouseSkinCatalogWindowViewV2.ButtonType.SkinIcon:
                UpdateSeenStateForSelectedSkin();
                break;
        }
    }

    protected override List<SelectSkinData> ReadEntries() => provider.GetHouseSelectSkinData();

    protected override void SetSeen(SelectSkinData entry) => provider.SetHouseSkinSeen(entry);
}
