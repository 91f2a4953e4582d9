using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>Sells the season's golden pass.</summary>
public sealed class GoldenVexelPassPopupController(
    GoldenVexelPassPopupView view, IWindowHandler windows, TimeManager time, IStoreProvider store, AnalyticProvider analytics,
    VexelPassManager pass)
    : Controller<GoldenVexelPassPopupView>(view, windows), GoldenVexelPassPopupView.IBtnClick
{
    private string _productId = "";

    public override void Open(object? openData)
    {
        time.PauseGame(this);
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        ConcreteView.Clear(pass.GoldenPassProductId);
        ConcreteView.SetDailyBonus(VexelPassManager.DailyGoldenAppleBonus);
        OfferProduct(Token).Forget(Runtime.Log);
    }

    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent(GoldenVexelPassPopupView.BtnType button)
    {
        if (button == GoldenVexelPassPopupView.BtnType.Close)
            Close();
        else
            Buy();
    }

    // Without its product there is nothing to buy, and the button rests.
    private async Task OfferProduct(CancellationToken token)
    {
        await Runtime.Scheduler.Until(() => store.IsInit, token);
        _productId = pass.GoldenPassProductId;
        if (store.HasProduct(_productId))
            ConcreteView.SetPrice(store.GetProduct(_productId).GetPriceString(), store.PriceNote);
    }

    private void Buy()
    {
        var opening = Token;
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Buy);
        ConcreteView.Sign();
        store.BuyProduct(_productId, _ =>
        {
            if (!opening.IsCancellationRequested)
                Close();
        });
    }
}

/// <summary>A membership card, which the player signs.</summary>
[WindowTemplate(WindowType.GoldenPassPopup, WindowAttribute.Modal)]
public sealed class GoldenVexelPassPopupView : ViewUi<GoldenVexelPassPopupController, GoldenVexelPassPopupView.IBtnClick>
{
    private const float SigningSeconds = 0.9f;

    private static readonly Artwork Signature = Icons.Sign(
        "M1 15Q4 4 5.4 8T3.6 17Q5 12 7 12T7.4 16Q9 11 10.4 12.4T10 16Q12 8 13.4 8T12 17Q13 12 14.6 13T15 16"
        + "Q17 12 18 12.6T17.6 16Q20 14 23 9M3 19.6Q12 17.4 21 19",
        width: 0.9f);

    [Inject] private readonly StoreSpriteHolder _sprites = null!;
    private Image _tint = null!;
    private Image _card = null!;
    private Image _photo = null!;
    private Label _season = null!;
    private Image _signature = null!;
    private Button _buyButton = null!;
    private Label _priceText = null!;
    private Label _priceNote = null!;
    private Label _dailyBonusText = null!;

    public enum BtnType
    {
        Buy = 0,
        Close = 1,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public void Clear(string productId)
    {
        _sprites.Show(_photo, productId, Token);
        Runtime.Tweens.StopFor(_signature);
        _season.Term = productId;
        _signature.Fill = 0;
        _priceText.Text = "…";
        _buyButton.Interactable = false;
    }

    public void SetPrice(string price, string? note) => (_priceText.Text, _priceNote.Term, _buyButton.Interactable) = (price, note, true);

    public void SetDailyBonus(int goldenApples) => _dailyBonusText.Text = $"x{goldenApples}";

    /// <summary>Once is enough.</summary>
    public void Sign()
    {
        _buyButton.Interactable = false;
        _signature.FillTo(1, SigningSeconds).Unscaled();
    }

    public override Task OnPop()
    {
        this.ScaleFadeIn(_tint, _card, 0.2f);
        return base.OnPop();
    }

    protected override void Build(Element root)
    {
        _tint = root.AddTint();
        _card = root.AddImage("Card", Paper.Slip, Color.Hex(0xFFE3A0)).At(Anchor.Center).Sized(1180, 780).Turned(-1);
        var head = _card.AddImage("Head", Paper.Slip, SkinColors.Amber).Sized(null, 104);
        head.Spanning(Anchor.TopLeft, Anchor.TopRight, new Insets(22, 0));
        head.Position = new Vector2(0, 20);
        head.LaidOut(new Row(20)).Padded(new Insets(30, 6));
        head.AddIcon(SeasonArt.Badge, 76, Paper.Ink);
        head.AddInkHeading("PASS_CARD_TITLE", 52).Growing().Wraps = false;
        _season = head.AddStyled("Season", null, SkinText.Handwritten, 34, Paper.Ink).With(label => label.Wraps = false);

        var photo = _card.AddSlip("Photo", Color.White).Padded(12).At(Anchor.TopLeft, 46, 158).Sized(316, 330).Turned(-3);
        _photo = photo.AddImage("Cover").Sized(290, 290);
        photo.AddTape(5);

        var words = _card.AddColumn(16).At(Anchor.TopLeft, 410, 160).Sized(720);
        words.AddInk("PASS_CARD_TEXT", 32);
        AddPerk(words, SeasonArt.Badge, "PASS_CARD_PRIZES");
        _dailyBonusText = AddPerk(words, Icons.Apple, "PASS_CARD_APPLES", Color.White);
        AddPerk(words, Icons.Video, "PASS_CARD_NO_ADS");

        var line = _card.Add("Line").At(Anchor.BottomLeft, 50, -40).Sized(620, 120);
        line.AddStyled("Name", "PASS_CARD_NAME", SkinText.Body, 26, Paper.Pencil).At(Anchor.BottomLeft).Wraps = false;
        line.AddImage("Stroke", color: Paper.Pencil).Sized(null, 3)
            .Spanning(Anchor.BottomLeft, Anchor.BottomRight, new Insets(150, 0, 0, 0));
        _signature = line.AddImage("Signature", Signature, Color.Hex(0x2C3A9A)).At(Anchor.Bottom, 40, 46).Sized(300, 200);

        _buyButton = _card.AddButton("Buy", "PASS_CARD_SIGN").At(Anchor.BottomRight, -44, -40).Sized(400, 104);
        _priceText = _buyButton.AddStyled("Price", null, SkinText.Strong, 38, Paper.Ink).With(label => label.Wraps = false);
        _priceNote = _card.AddStyled("PriceNote", null, SkinText.Body, 26, Paper.Pencil).At(Anchor.BottomRight, -44, -164).Sized(470);
        OnClick(_buyButton, () => this.Event1(BtnType.Buy));
        var close = _card.AddWayOut("Close", Icons.Close, 84).At(Anchor.TopRight, 30, -30);
        OnClick(close, () => this.Event1(BtnType.Close));
    }

    private static Label AddPerk(Element words, Artwork icon, string term, Color? color = null)
    {
        var row = words.AddRow(18);
        row.AddIcon(icon, 48, color ?? Paper.Green);
        row.AddStyled("Perk", term, SkinText.Strong, 34, Paper.Ink).Aligned(Anchor.Left).Growing();
        return row.AddStyled("Count", null, SkinText.Strong, 38, Paper.Ink).With(label => label.Wraps = false);
    }
}
