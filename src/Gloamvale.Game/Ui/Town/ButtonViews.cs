/*
 * Makes the button that stands under a look: a price, a reduced price beside the old one, or a
 * choice. PlacePrice and PlaceChoice are handed the view that stood there before and return the
 * one that stands there now. If the kind still fits, the same view gets new words; otherwise
 * another is placed from the pool. Neither pushes back a view that no longer fits, so the caller
 * has to compare the two and do it.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

[Template(Key)]
public sealed class BuyBlueBtnView : ClickableView
{
    public const string Key = "CitySkinBuyBlueBtn";

    public void SetText(string price) => Button.Caption!.Text = price;

    protected override void Build(Element root) => Button = root.AddLookButton("Buy", ButtonKind.Secondary).ShowsAffordability();
}

[Template(Key)]
public sealed class SaleBlueBtnView : ClickableView
{
    public const string Key = "CitySkinSaleBlueBtn";

    private Label _before = null!;

    public void SetText(string before, string price) => (_before.Text, Button.Caption!.Text) = (before, price);

    protected override void Build(Element root)
    {
        Button = root.AddLookButton("Buy", ButtonKind.Secondary).ShowsAffordability();
        _before = Button.AddStyled("Before", null, SkinText.Body, 26, SkinColors.Lilac).StruckOut();
    }
}

[Template(Key)]
public sealed class SelectedGreenBtnView : ClickableView
{
    public const string Key = "CitySkinGreenBtn";

    /// <summary>What is up says so as clearly as what can be put up.</summary>
    public void SetSelectable(bool selectable)
    {
        // A look that is worn already keeps its button, but it can't be pressed and its caption
        // stands apart.
        var caption = Button.Caption!;
        (Button.Interactable, caption.Term, caption.StandsApart) = (selectable, IdParser.ElementBtnTerm(selectable), !selectable);
    }

    protected override void Build(Element root) => Button = root.AddLookButton("Choose", ButtonKind.Positive);
}

/// <summary>The buttons that say what can be done with a look. One that is there already and of the right kind is used again.</summary>
internal static class ButtonPlacing
{
    public static async Task<ClickableView> PlacePrice(
        this ViewPool pool, ProductConcrete product, Element root, ClickableView? before, CancellationToken token)
    {
        // The discount alone decides the kind. At 0 the plain button is used, above 0 the one with
        // the struck-out price.
        if (product.discount > 0)
        {
            // The cast gives null for no view as well as for one of the wrong kind, so both lead
            // to the pool.
            var sale = before as SaleBlueBtnView ?? await pool.Place<SaleBlueBtnView>(SaleBlueBtnView.Key, root, token);
            var (original, price) = IdParser.DiscountedText(product);
            sale.SetText(original, price);
            sale.Button.SetProduct(product);
            return sale;
        }

        var buy = before as BuyBlueBtnView ?? await pool.Place<BuyBlueBtnView>(BuyBlueBtnView.Key, root, token);
        buy.SetText(IdParser.SimplePriceText(product));
        // A view that is used again may have carried another product, so this is set on both
        // paths.
        buy.Button.SetProduct(product);
        return buy;
    }

    public static async Task<ClickableView> PlaceChoice(
        this ViewPool pool, bool selectable, Element root, ClickableView? before, CancellationToken token)
    {
        // Worn and choosable share one kind of view, so going from one to the other needs no new
        // button.
        var choice = before as SelectedGreenBtnView ?? await pool.Place<SelectedGreenBtnView>(SelectedGreenBtnView.Key, root, token);
        choice.SetSelectable(selectable);
        return choice;
    }
}
