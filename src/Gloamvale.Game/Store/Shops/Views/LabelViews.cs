/*
 * Pooled labels for the shop: a line of text, a slanted tag, a discount, and countdowns for an
 * offer and for the vote. Build makes the parts, mostly with the Tags helpers at the end, and the
 * texts are filled in once the view is in use. The timers get a new UiTimerController on every pop
 * and stop it on push; VoteTimer also starts its own.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>A line of text from a term.</summary>
[Template]
[Template(Const.DEFAULT_PRODUCT_TEXT)]
public class TextLocalizedView : ElementView
{
    public string? TranslationKey
    {
        get => Text.Term;
        set => Text.Term = value;
    }

    /// <summary>
    /// Settable by subclasses, because one that overrides Build without calling the base has to
    /// fill it itself.
    /// </summary>
    protected Label Text { get; set; } = null!;

    public void SetTerm(string term, params object[] arguments) => Text.SetTerm(term, arguments);

    protected override void Build(Element root) => Text = root.Sized(340, 84).AddNote().Filling();
}

/// <summary>A red tag, stuck on at a slant.</summary>
[Template(Const.SPECIAL_LABEL_BIG)]
public sealed class SpecialLabel : TextLocalizedView
{
    /// <summary>A term, or a text that is shown as it is.</summary>
    public void SetText(string value)
    {
        // A key that the texts know is set as a term; anything else, such as a ready-made "-20 %",
        // goes in unchanged.
        if (Runtime.Texts.Has(value))
            Text.Term = value;
        else
            Text.Text = value;
    }

    protected override void Build(Element root) => Text = root.AddTag(SkinColors.Berry).Turned(-7).AddTagText();
}

/// <summary>A product's discount, with its old price struck out.</summary>
[Template]
public sealed class LabelDiscountView : ElementView
{
    private Label _percentage = null!;
    private Label _price = null!;

    public void SetDiscountPrice(ShopItemConfig item)
    {
        // The pattern fails for a missing product as well as for a discount below 1, and both end
        // in the warning and Disable. A discount of 20 reads "-20 %".
        if (item.ProductConcrete is { discount: >= 1 } product)
        {
            (_price.Text, _percentage.Text) = (product.GetOriginalPriceString() + product.saleType.Sign(), $"-{product.discount} %");
            return;
        }

        Log.Warning($"Product {item.storeId} haven`t discount but try to show it");
        Disable();
    }

    protected override void Build(Element root)
    {
        var tag = root.AddTag(SkinColors.Cream).Turned(5);
        _price = tag.AddStyled("Price", null, SkinText.Strong, 28, SkinColors.Violet).StruckOut();
        _percentage = tag.AddStyled("Percentage", null, SkinText.Strong, 30, SkinColors.Berry).With(label => label.Wraps = false);
    }
}

/// <summary>A countdown. The code that places it starts it.</summary>
[Template]
public class LabelTimer : ElementView
{
    public UiTimerController TimerController { get; private set; } = null!;

    protected Label Time { get; private set; } = null!;

    public override void OnPop()
    {
        base.OnPop();
        // A new controller for each use, so handlers that the last user added to OnTimeOut don't
        // pile up.
        TimerController = new UiTimerController(Time, "TIMER_OFFER");
    }

    public override void OnPush()
    {
        TimerController.Clear();
        TimerController.StopCountDown();
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        var line = AddLine(root.AddTag(SkinColors.Violet));
        line.AddIcon(Icons.Clock, 30, SkinColors.Cream);
        Time = line.AddTagText();
    }

    /// <summary>Where in the tag the time stands.</summary>
    protected virtual Element AddLine(Element tag) => tag;
}

/// <summary>What the present vote is about, and the time until it ends.</summary>
[Template]
public sealed class VoteTimer : LabelTimer
{
    [Inject] private readonly InventoryItemRentManager _rents = null!;

    private Label _timeLeft = null!;

    public override void OnPop()
    {
        base.OnPop();
        // The end of a vote in an earlier use may have hidden it.
        _timeLeft.Shown = true;
        TimerController.SetTimeHelper(_rents.TimeHelper);
        // Added before StartTimer, so that a vote which is already over can't run out unheard.
        TimerController.OnTimeOut += () => (Time.Term, _timeLeft.Shown) = ("VOTE_IS_OVER", false);
        TimerController.StartTimer(_rents.VoteEndDate);
    }

    /// <summary>
    /// Called from the base's Build before the icon and the time are added, so the second row
    /// reads: time left, clock, time.
    /// </summary>
    protected override Element AddLine(Element tag)
    {
        tag.LaidOut(new Column()).AddTagText().Term = "SHOP_VOTE_FOR";
        var line = tag.AddRow(10);
        _timeLeft = line.AddTagText();
        _timeLeft.Term = "VOTE_TIME_LEFT";
        return line;
    }
}

internal static class Tags
{
    /// <summary>
    /// Returns the bar and not root, so whatever is added next lands inside the tag.
    /// </summary>
    public static Image AddTag(this Element root, Color color) =>
        root.LaidOut(new Row()).AddImage("Tag", SkinArt.Bar, color).LaidOut(new Row(10)).Padded(new Insets(18, 7));

    public static Label AddTagText(this Element tag) => tag.AddHudText().With(label => (label.FontSize, label.Wraps) = (26, false));
}
