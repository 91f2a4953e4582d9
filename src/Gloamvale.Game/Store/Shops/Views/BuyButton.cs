/*
 * Buy buttons for the shop, from plain prices to ad buttons with a countdown and sale buttons with
 * a struck-out price. AddButton builds the parts, and OnPop puts them back to what the look asks
 * for, after which the owner sets a price, a term or the permission to press. Refresh works out
 * whether the button can be pressed, while Affordability on the same object changes only its
 * colours and answers IsAffordable. BuyButtonTemplates ties each key to a look and a class.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Views;

/// <param name="Term">For what has no price.</param>
public sealed record BuyButtonLook(bool IsBig, ButtonKind Kind = ButtonKind.Positive, Artwork? Icon = null, string? Term = null);

public class BuyButton(BuyButtonLook look) : ButtonView
{
    /// <summary>Whether its owner lets it be pressed.</summary>
    public bool IsAllowed
    {
        get;
        set
        {
            field = value;
            // Runs even when the value stays the same, so setting it to true on each pop also
            // undoes the dimming of the last use.
            Refresh();
        }
    }

    /// <summary>Whether the player has enough for what it sells.</summary>
    public bool IsAffordable => Button.Object.Require<Affordability>().IsAffordable;

    /// <summary>The sign of the key that presses the button without the focus.</summary>
    public KeyCap KeyToIt { get; private set; } = null!;

    protected Label Text { get; private set; } = null!;

    protected Image Icon { get; private set; } = null!;

    /// <summary>
    /// Changes only the text and the icon. The colours follow the product given to SetProduct, so a
    /// caller that wants the paling has to set both.
    /// </summary>
    public void SetPrice(ProductConcrete product) => (Text.Text, Icon.Shown) = (product.GetPriceTag(), false);

    /// <summary>Says that the player has it already.</summary>
    public void SetAcquired() => (Text.Term, Icon.Artwork, Icon.Shown) = ("BUTTON_ACQUIRED", Icons.Check, true);

    public void SetTerm(string? term) => Text.Term = term;

    public override void OnPop()
    {
        base.OnPop();
        Root.Interactable = true;
        Root.Opacity = 1;
        IsAllowed = true;
        KeyToIt.Keys = () => [];
        // Forgets the product of the last use. With null, Affordability counts the button as
        // affordable and keeps its normal colours.
        Button.SetProduct(null);
        ShowOwnLook();
    }

    protected void ShowOwnLook(string? term = null) =>
        (Text.Term, Icon.Artwork, Icon.Shown) = (term ?? look.Term, look.Icon, look.Icon is not null);

    protected virtual void Refresh() => Button.Interactable = IsAllowed;

    protected override Button AddButton(Element root)
    {
        // The apple ensures that there is an image to find as Icon below, where Last throws if no
        // child has one. OnPop then puts in the look's icon or hides it.
        var button = root.AddButton("Buy", null, look.Kind, Icons.Apple).Sized(look.IsBig ? 340 : 268, look.IsBig ? 96 : 72);
        (button.MinSize, button.Padding, button.IsDefault) = (default, new Insets(12, 2, 12, 2 + SkinArt.Lip), false);
        // Must be set before ShowsAffordability, as Affordability copies the button's colours when
        // it attaches and later writes that copy back.
        button.Colors = button.Colors with { Disabled = new Color(0.68f, 0.66f, 0.74f) };
        (Text, Icon) = (button.Caption!, button.Object.Children.Select(child => child.Get<Image>()).Last(image => image is not null)!);
        (Text.Style, Text.Color, Text.FontSize) = (SkinText.Outlined, SkinColors.Cream, look.IsBig ? 44 : 34);
        (Icon.Size, Icon.Color) = (new Vector2(look.IsBig ? 54 : 42), Color.White);
        KeyToIt = button.AddCornerKeyCap();
        return button.ShowsAffordability();
    }
}

/// <summary>For what an ad pays for. While the next ad has to wait, it is off and counts down, also in a paused game.</summary>
public sealed class TimerBuyButton(BuyButtonLook look) : BuyButton(look), IUpdate
{
    [Inject] private readonly ShopViewedAdsController _viewedAds = null!;

    private ProductConcrete? _product;
    private double _readyAt;
    /// <summary>
    /// -1 forces the next Update to draw, 0 means that no wait is left, and above 0 it is one more
    /// than the number shown.
    /// </summary>
    private long _secondsShown;

    /// <summary>
    /// Call it once per pop: each call subscribes again, and OnPush removes one subscription. The
    /// product is set first, since LoadDisableState reads it.
    /// </summary>
    public void Follow(ProductConcrete product)
    {
        (_product, _secondsShown) = (product, -1);
        _viewedAds.UpdateOtherButtons += LoadDisableState;
        LoadDisableState();
    }

    public void Update()
    {
        var seconds = (long)Math.Max(0, Math.Ceiling(_readyAt - Clock.RealTime));
        // Also keeps an unused button from touching the null product: _readyAt and _secondsShown
        // are both 0 then, so the method ends here.
        if (seconds == _secondsShown)
            return;

        _secondsShown = seconds;
        if (seconds == 0)
            ShowOwnLook(_product!.IsForRent ? "BUTTON_RENT" : null);
        else
            (Text.Text, Icon.Shown) = (DailyAdLimit.FormatCountDown(seconds - 1), false);
        Refresh();
    }

    public override void OnPush()
    {
        // Otherwise the pooled button would still be called and would ask for the time of a null
        // product.
        _viewedAds.UpdateOtherButtons -= LoadDisableState;
        (_product, _readyAt, _secondsShown) = (null, 0, 0);
        base.OnPush();
    }

    protected override void Refresh() => Button.Interactable = IsAllowed && _secondsShown == 0;

    private void LoadDisableState()
    {
        // The countdown ends with a second of 00:00.
        var left = _viewedAds.GetTimeLeft(_product!);
        // With 90 seconds left the wait lasts 91: Update shows 90 first, shows 0 during the last
        // second and only then enables the button.
        _readyAt = left > 0 ? Clock.RealTime + left + 1 : 0;
        Update();
    }
}

/// <summary>Can show the price before a discount beside the present one.</summary>
public sealed class BuyButtonWithSale(BuyButtonLook look) : BuyButton(look)
{
    private Label _sale = null!;

    public void SetSale(bool isActive, string text) => (_sale.Shown, _sale.Text) = (isActive, text);

    public override void OnPop()
    {
        base.OnPop();
        SetSale(false, "");
    }

    protected override void Refresh()
    {
        base.Refresh();
        Button.Opacity = IsAllowed ? 1 : 0.5f;
    }

    protected override Button AddButton(Element root) =>
        base.AddButton(root).With(button => _sale = button.AddNote().Colored(SkinColors.Cream).StruckOut());
}

/// <summary>The buttons that records may name.</summary>
public sealed class BuyButtonTemplates : ITemplateSet
{
    public const string GemsBig = "BuyButtonGemsBig";
    public const string GemsSmall = "BuyButtonGemsSmall";

    public void AddTo(ContentCatalog content)
    {
        var (big, small) = (new BuyButtonLook(IsBig: true), new BuyButtonLook(IsBig: false));
        Add(big, Const.BUY_BUTTON_BIG, Const.BuyButtonBigGreen, Const.BUY_BUTTON_APPLES_BIG, GemsBig);
        Add(big with { Kind = ButtonKind.Secondary }, Const.BuyButtonBigBlue, Const.BuyButtonBigPurple);
        Add(small, Const.BUY_BUTTON_SMALL, Const.BuyButtonSmallGreen,
            Const.BUY_BUTTON_APPLES_SMALL, Const.BuyButtonSmallGreenApples, GemsSmall);
        Add(small with { Kind = ButtonKind.Danger }, Const.BuyButtonSmallRed);
        Add(big with { Icon = Icons.Star, Term = "BUTTON_VOTE" }, Const.VoteButtonBigGreen);
        Add(small with { Icon = Icons.Star, Term = "BUTTON_VOTE" }, Const.VoteButtonSmallGreen);

        // Green and Red in these keys don't decide the colour: they get the Secondary kind, and
        // the small ones differ only in size.
        var watch = new BuyButtonLook(IsBig: true, ButtonKind.Secondary, Icons.Video, "BUTTON_WATCH");
        foreach (var key in (string[])[Const.TimerButtonBigGreen, Const.AdsButtonBigGreen, Const.ADS_BUTTON_BIG])
            content.AddTemplate(key, root => root.Add(new TimerBuyButton(watch)));
        foreach (var key in (string[])[Const.TimerButtonSmallRed, Const.AdsButtonSmallRed, Const.ADS_BUTTON_SMALL])
            content.AddTemplate(key, root => root.Add(new TimerBuyButton(watch with { IsBig = false })));
        foreach (var key in Const.HouseSkinCatalogItemsButtonByType.Values)
            content.AddTemplate(key, root => root.Add(new BuyButtonWithSale(big)));

        void Add(BuyButtonLook look, params string[] keys) =>
            Array.ForEach(keys, key => content.AddTemplate(key, root => root.Add(new BuyButton(look))));
    }
}
