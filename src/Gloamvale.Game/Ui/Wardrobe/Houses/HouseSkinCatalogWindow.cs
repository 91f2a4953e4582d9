/*
 * Runs the house catalogue: Open starts Build, which makes a page for each listed kind that has
 * items and a card for each known house, then gives the cards their buttons. The later steps turn
 * on one field, the id of the picked house: Pick changes it and sets the buttons anew, while Back
 * and Play hand it to the provider. A purchase or the opening of the store only sets the buttons
 * anew. OnClose sends the cards back to the pool.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Wardrobe.Houses;

/// <summary>
/// The older catalogue of houses, which the older difficulty window opens on the way into a game. A house is chosen on its card, and put on
/// when the player goes back or plays.
/// </summary>
public sealed class HouseSkinCatalogWindow(
    HouseSkinCatalogWindowView view, IWindowHandler windows, IAudioSystem audio,
    ViewPool viewPool, IStoreProvider store, HouseSkinSavesHolder houses,
    HouseSkinSettingsAsset settings, IConfigHolder configs, SelectSkinDataProvider provider, AnalyticProvider analytics)
    : WardrobePage<HouseSkinCatalogWindowView>(view, windows), HouseSkinCatalogWindowView.IBtnClick
{
    private readonly List<HouseSkinCatalogItemSkinView> _cards = [];
    private string _currentVisualizedSkinId = "";
    private Action? _onPlay;

    public override void Open(object? openData)
    {
        // Null when no play action was handed over. The picked card then says that it is chosen,
        // and pressing it reports and saves the choice but starts nothing.
        _onPlay = (openData as HouseSkinCatalogOpenData)?.OnPlayPressed;
        _currentVisualizedSkinId = houses.EquippedSkin;
        ConcreteView.ShowOwnBar(!WindowHandler.IsOpen(WindowType.SkinSelectorTopBar));
        Build(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        _cards.ForEach(card => card.Push());
        _cards.Clear();
    }

    public override void Back()
    {
        SaveSelectedSkin();
        base.Back();
    }

    public void OnEvent(HouseSkinCatalogWindowView.ButtonType button) => Back();

    private static bool IsOffer(HouseSkinCatalogItemSkinView card) => card.ConfigItem.type == HouseSkinCatalogPages.Offers;

    private async Task Build(CancellationToken opening)
    {
        var items = (configs.HouseSkinCatalogConfig.HouseSkinCatalogItems ?? []).ToLookup(item => item.type);
        // The view's list sets the order of the pages. Kinds without items get no page, and items
        // of a kind that isn't listed are left out.
        foreach (var kind in HouseSkinCatalogWindowView.HouseSkinCatalogPages.Where(items.Contains))
        {
            var page = await ConcreteView.CreatePage(kind);
            foreach (var item in items[kind])
            {
                if (settings.IsSkinIdExist(item.id))
                    await BuildItem(item, page, opening);
                else
                    Runtime.Log.Error("Cannot found passed HouseSkinId: " + item.id);
            }
        }

        // If the equipped house has no ordinary card, the first bought one that has is picked
        // instead, and going back will equip it. With a equipped but only on an offer card, b not
        // bought and c bought, that is c. With no such card the id stays as it was.
        if (!_cards.Exists(card => card.SkinId == _currentVisualizedSkinId && !IsOffer(card)))
            _currentVisualizedSkinId = _cards.Find(card => houses.IsSkinBought(card.SkinId) && !IsOffer(card))?.SkinId
                ?? _currentVisualizedSkinId;
        ShowButtons();
        ConcreteView.GoToFirstPage();

        // Houses that aren't bought have a locked button up to here, so the buttons are set again
        // once the store is ready.
        if (!store.IsInit)
        {
            await Runtime.Scheduler.Until(() => store.IsInit, opening);
            ShowButtons();
        }
    }

    private async Task BuildItem(HouseSkinCatalogConfigItem item, HouseSkinCatalogPage page, CancellationToken opening)
    {
        var card = await viewPool.Place<HouseSkinCatalogItemSkinView>(Const.HouseSkinCatalogItemsByType[item.type], page.Root, opening);
        // Listed before it is filled, so that OnClose also returns a card whose Initialize is
        // still waiting.
        _cards.Add(card);
        await card.Initialize(item, provider.GetHouseEntry(item.id!));
    }

    private void ShowButtons()
    {
        foreach (var card in _cards)
            ShowButton(card);
    }

    private void ShowButton(HouseSkinCatalogItemSkinView card)
    {
        var (id, isBought) = (card.SkinId, houses.IsSkinBought(card.SkinId));
        var isPicked = isBought && !IsOffer(card) && id == _currentVisualizedSkinId;
        if (isPicked)
            card.SetPlayButton(_onPlay is null ? "HOUSE_CHOSEN" : "MENU_PLAY", () => WithSound(Play));
        else if (isBought && !IsOffer(card))
            card.SetEquipButton(() => WithSound(() => Pick(id)));
        else if (store.IsInit && store.HasProduct(id))
            card.SetBuyButton(store.GetProduct(id), () => WithSound(() => Buy(id, Token)));
        else
            card.SetEmptyButton(() => WithSound(SayThatTheShopIsShut));

        card.SetSelection(isPicked);
        // An offer for a bought house falls through to the buy or the locked button and is
        // switched off here, after SetButton has switched it on.
        card.SetButtonInteractable(!isBought || !IsOffer(card));
    }

    private void WithSound(Action action)
    {
        audio.PlaySound(UiSounds.Button);
        action();
    }

    private void Pick(string id)
    {
        _currentVisualizedSkinId = id;
        ShowButtons();
    }

    private void Buy(string id, CancellationToken opening) => provider.BuyHouseSkin(provider.GetHouseEntry(id), _ =>
    {
        // The purchase can end after this opening is over, when the cards have gone back to the
        // pool.
        if (!opening.IsCancellationRequested)
            ShowButtons();
    });

    private void SayThatTheShopIsShut()
    {
        if (!WindowHandler.IsOpen(WindowType.ErrorPopup))
            WindowHandler.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(Runtime.Texts.Get("SHOP_NOT_READY")));
    }

    private void Play()
    {
        analytics.GetEvent<ISkinPlayDesignAe>().Publish(SkinTier.none, _currentVisualizedSkinId);
        SaveSelectedSkin();
        _onPlay?.Invoke();
    }

    private void SaveSelectedSkin() => provider.ChangeHouseSkin(_currentVisualizedSkinId);
}
