/*
 * Shows one house of the catalogue as a pooled card with a picture, badges and a single button.
 * Initialize fills it and places the kind of button that the item's type asks for; only then may
 * the methods that set the button be called, since they need it in place. Each of them leaves its
 * action in one field, which both the picture and the button run. OnPush gives up the button and
 * the offline guard and forgets the action, so that nothing of them reaches the next use.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Popups.NoInternet;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe.Houses;

/// <summary>A house's card on a page. Its picture does what its one button does.</summary>
[Template]
[Template("HouseSkinCatalogItemModeView")]
[Template("HouseSkinCatalogItemOfferView")]
public sealed class HouseSkinCatalogItemSkinView : ElementView
{
    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly NoInternetDisablerFactory _disablers = null!;

    private Image _background = null!;
    private Button _imageButton = null!;
    private PictureFile _imageHouse = null!;
    private Label _title = null!;
    private Element _imageNew = null!;
    private Element _imageSale = null!;
    private Element _buttonPlaceholder = null!;
    private BuyButtonWithSale? _buyButton;
    private NoInternetDisablerUI? _offline;
    private Action? _action;

    public HouseSkinCatalogConfigItem ConfigItem { get; private set; }

    public string SkinId => ConfigItem.id!;

    public async Task Initialize(HouseSkinCatalogConfigItem item, SelectSkinData entry)
    {
        (ConfigItem, _imageButton.Object.Name) = (item, entry.Id);
        (_background.Artwork, _title.Term) = (entry.Rarity.ToCard(), entry.Title);
        (_imageNew.Shown, _imageSale.Shown) = (item.isNew, item.isSale);
        // The picture loads on its own, so the card doesn't wait for it, and a failure goes to the
        // log.
        _imageHouse.Show(entry.Icon).Forget(Log);
        _buyButton =
            await _viewPool.Place<BuyButtonWithSale>(Const.HouseSkinCatalogItemsButtonByType[item.type], _buttonPlaceholder, Token);
        _buyButton.Button.Clicked += Act;
    }

    /// <summary>While the store isn't open yet.</summary>
    public void SetEmptyButton(Action action) => SetButton("USE_LOCKED", action, needsInternet: true);

    public void SetBuyButton(ProductConcrete product, Action action)
    {
        // SetButton clears the sale, so price and sale have to be set after it.
        SetButton(null, action, needsInternet: true);
        _buyButton!.SetPrice(product);
        _buyButton.SetSale(ConfigItem.isSale, product.GetOriginalPriceString());
    }

    public void SetEquipButton(Action action)
    {
        // A bought house is no longer on sale. The badge can come back only with the next
        // Initialize.
        _imageSale.Shown = false;
        SetButton("HOUSE_CHOOSE", action);
    }

    public void SetPlayButton(string term, Action action) => SetButton(term, action);

    public void SetSelection(bool isSelected) => _background.Color = isSelected ? SkinColors.Amber : Color.White;

    /// <summary>
    /// Needs a placed button. SetButton turns both parts on again, so a card that should stay off
    /// must be turned off after it.
    /// </summary>
    public void SetButtonInteractable(bool isInteractable) => _buyButton!.IsAllowed = _imageButton.Interactable = isInteractable;

    public override void OnPush()
    {
        // The card may go back before its button was placed or an offline guard was made, so
        // either can be null.
        _buyButton?.Push();
        _offline?.Dispose();
        (_buyButton, _offline, _action) = (null, null, null);
        _imageHouse.Clear();
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        root.LaidOut(new Column(12)).Padded(new Insets(24, 26, 24, 24)).Sized(470);
        _background = root.AddImage("Card").Filling();
        _imageButton = root.AddControl<Button>("House", SkinArt.Well, growth: 0.02f).Sized(420, 315);
        _imageHouse = _imageButton.Add<PictureFile>("Picture").Filling();
        _imageButton.Clicked += Act;
        _title = root.AddHeading().With(title => title.Wraps = false);
        _buttonPlaceholder = root.Add("Button").LaidOut(new Row());
        _imageNew = root.AddIcon(Icons.GoldStar, 84).At(Anchor.TopRight, 16, -18);
        _imageSale = root.AddImage("Sale", SkinArt.GreenButton).At(Anchor.TopLeft, -12, -16);
        _imageSale.LaidOut(new Row()).Padded(new Insets(20, 6, 20, 14))
            .AddStyled("Caption", "HOUSE_SALE", SkinText.Strong, 30, SkinColors.Cream);
    }

    private void Act() => _action?.Invoke();

    private void SetButton(string? term, Action action, bool needsInternet = false)
    {
        _action = action;
        // The old guard goes before a new one can be made, so a card never holds two. Actions that
        // need no connection are left without one.
        _offline?.Dispose();
        _offline = null;
        SetButtonInteractable(true);
        _buyButton!.SetTerm(term);
        _buyButton.SetSale(false, "");
        if (needsInternet)
            _offline = _disablers.Create(Root, _imageButton, scale: 2.5f);
    }
}
