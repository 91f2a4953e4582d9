/*
 * Builds a shop scene with a blackboard and writes the offer on it as two lines, the free part
 * above the paid one. Show sets texts and buttons at once and starts Chalk, which resets the
 * scene, waits until both lines hold their reward views, and only then lets PlaySum uncover them.
 * Presses go out as BtnType events, which SpecialOfferPopup answers. The reward views are borrowed
 * from a pool, and OnPush must hand them back before the lines are filled again.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Offers.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Offers;

/// <summary>The special offer as a sum that Mr Cao chalks on his blackboard, frowns at, and checks again.</summary>
[WindowTemplate(WindowType.DoubleOfferPopup, WindowAttribute.Modal)]
public sealed class SpecialOfferPopupView : ViewUi<SpecialOfferPopup, SpecialOfferPopupView.IBtnClick>
{
    /// <summary>
    /// The same for either line, however short its text, because the mask is widened over the whole
    /// line.
    /// </summary>
    private const float WritingSeconds = 0.8f;
    private const string Portrait = "Pictures/Portraits/MrCao";
    private const string ChalkSound = "event:/Offers/Chalk";

    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly StoreSpriteHolder _sprites = null!;

    private Image _face = null!;
    private Image _frown = null!;
    private ChalkLine _free = null!;
    private ChalkLine _paid = null!;
    private Button _freeButton = null!;
    private Button _buyButton = null!;
    private Image _multiplier = null!;
    private Label _multiplierText = null!;

    public enum BtnType
    {
        Close = 0,
        Free = 1,
        Buy = 2,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    /// <param name="gifts">What is to be had for nothing.</param>
    public void Show(ProductConcrete product, IReadOnlyList<ProductPayout> gifts, int multiplier)
    {
        var paid = Runtime.Texts.Format("OFFER_SUM_PAID", multiplier, product.GetPriceString());
        _face.Artwork = new PictureArtwork(Runtime.Content.Require<Picture>(Portrait));
        // Without gifts the free button, the free line and the multiplier badge all go, which
        // leaves a plain sale with one line and one button.
        _freeButton.Shown = _free.Root.Shown = _multiplier.Shown = gifts.Count > 0;
        _multiplierText.Text = $"x{multiplier}";
        (_free.Text.Term, _paid.Text.Text, _buyButton.Caption!.Text) = ("OFFER_SUM_FREE", paid, paid);
        SetBuyable(true);
        // Show does not wait for the pictures; the buttons already work while the board is still
        // empty.
        Chalk(product.Payouts, gifts, Token).Forget(Log);
    }

    /// <summary>
    /// Both buttons share one state, so a purchase under way also bars the free part.
    /// </summary>
    public void SetBuyable(bool isBuyable) => _buyButton.Interactable = _freeButton.Interactable = isBuyable;

    /// <summary>
    /// The tweens stop first, as they would go on changing a scene that has been put away. The
    /// lists are emptied after their views are pushed, or the next push would hand the same views
    /// back twice.
    /// </summary>
    public override void OnPush()
    {
        Runtime.Tweens.StopFor(this);
        _free.Rewards.ForEach(view => view.Push());
        _paid.Rewards.ForEach(view => view.Push());
        _free.Rewards.Clear();
        _paid.Rewards.Clear();
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("special_sum", width: 1180);
        var stage = dialog.Body.AddImage("Shop", SumArt.ShopFront).Sized(SumArt.StageSize.X, SumArt.StageSize.Y);
        _face = stage.AddImage("MrCao").At(Anchor.BottomLeft, 20, -30).Sized(330, 330);
        _frown = _face.AddImage("Frown", SumArt.Frown).Filling();
        // Added after the portrait, so it covers the lower edge of it, which hangs 30 below the
        // stage.
        stage.AddImage("Counter", SumArt.Counter).At(Anchor.Bottom, 0, 4).Sized(SumArt.StageSize.X + 12, 62);

        var board = stage.AddColumn(8).At(Anchor.TopLeft, SumArt.Board.X + 26, SumArt.Board.Y + 22).Sized(SumArt.Board.Width - 52);
        _free = new ChalkLine(board);
        _paid = new ChalkLine(board);

        _freeButton = Add(BtnType.Free, "OFFER_SUM_FREE", ButtonKind.Secondary);
        _buyButton = Add(BtnType.Buy, null, ButtonKind.Positive);
        // A child of the buy button, so it moves with the button and sticks out over its corner.
        _multiplier = _buyButton.AddImage("Multiplier", SkinArt.Bar, SkinColors.Berry).At(Anchor.TopRight, 16, -22).LaidOut(new Row());
        _multiplierText = _multiplier.Padded(new Insets(16, 4)).Turned(7).AddHudText();

        // A hasty press must not buy.
        dialog.CloseButton.IsDefault = true;
        OnClick(dialog.CloseButton, () => this.Event1(BtnType.Close));

        // The enum value gives the element its name and is also what the click sends, so one call
        // ties a button to its event.
        Button Add(BtnType type, string? term, ButtonKind kind)
        {
            var button = dialog.Buttons.AddButton($"{type}", term, kind).Sized(326, 104).Padded(new Insets(16, 4, 16, 4 + SkinArt.Lip));
            OnClick(button, () => this.Event1(type));
            return button;
        }
    }

    /// <summary>
    /// The scene may still stand as the last sum left it, so everything that PlaySum animates goes
    /// back to its start before the first wait. Both masks stay at width 0 during loading, which
    /// keeps half-filled lines out of sight.
    /// </summary>
    private async Task Chalk(IReadOnlyList<ProductPayout> goods, IReadOnlyList<ProductPayout> gifts, CancellationToken token)
    {
        _frown.Opacity = 0;
        _paid.Tick.Opacity = 0;
        _free.Width = 0;
        _paid.Width = 0;
        _face.Object.LocalRotation = Quaternion.Identity;
        await _free.Fill(gifts, _pool, _sprites, token);
        await _paid.Fill(goods, _pool, _sprites, token);
        PlaySum(gifts.Count > 0);
    }

    /// <summary>
    /// The steps run one after another on unscaled time, so a time scale of zero does not hold them
    /// up. With gifts the frown starts after 0.4 + 2 * (0.8 + 0.25) + 0.2 = 2.7 seconds, without
    /// them after 1.65.
    /// </summary>
    private void PlaySum(bool hasGifts)
    {
        var sum = Runtime.Tweens.Sequence(this).Pause(0.4f);
        // A hidden line would still cost its 1.05 seconds of writing, so it is left out.
        if (hasGifts)
            Write(_free);
        Write(_paid);
        sum.Pause(0.2f)
            .Then(_frown.FadeTo(1, 0.1f)).With(_face.Object.RotateLocalTo(new Vector3(0, 0, 5), 0.3f))
            .Pause(0.9f)
            .Call(() => Infrastructure.AudioSystem.PlaySound(ChalkSound))
            .Then(_paid.Tick.FadeTo(1, 0.2f))
            .Pause(0.3f)
            .Then(_frown.FadeTo(0, 0.1f)).With(_face.Object.RotateLocalTo(Vector3.Zero, 0.3f))
            .Unscaled();

        // Appends to the one sequence above, so the order of the calls is the order of writing.
        // Linear easing keeps the chalk at an even pace.
        void Write(ChalkLine line) => sum
            .Call(() => Infrastructure.AudioSystem.PlaySound(ChalkSound))
            .Then(Runtime.Tweens.Number(line.Root, 0, SumArt.Board.Width - 52, WritingSeconds, width => line.Width = width)
                .Eased(Ease.Linear))
            .Pause(0.25f);
    }

    /// <summary>A line on the board, seen as far as it has been written.</summary>
    private sealed class ChalkLine
    {
        private const float Height = 104;
        /// <summary>
        /// Room above and below the line, which makes the mask 104 + 2 * 16 = 136 high.
        /// </summary>
        private const float Overhang = 16;

        private static readonly LineRewardViewSetting Setting = new(ImageSize: 84, TextSize: 34);

        private readonly Element _mask;
        private readonly Element _things;

        public ChalkLine(Element board)
        {
            // 628 - 52 = 576 wide, the same as the column it stands in and the width that Write
            // animates to. The three must change together.
            Root = board.Add("Line").Sized(SumArt.Board.Width - 52, Height);

            // The amounts stand out above their line.
            _mask = Root.Add("Written").At(Anchor.Left).Sized(0, Height + 2 * Overhang).With(mask => mask.Masks = true);
            // The row keeps its full width inside the mask. A narrow mask therefore cuts it off
            // and does not squeeze or shift what is already written.
            var row = _mask.AddRow(22).At(Anchor.Left).Sized(SumArt.Board.Width - 52, Height);
            Text = row.AddStyled("Sum", null, SkinText.Handwritten, 46, SumArt.Chalk).Aligned(Anchor.Left);
            Text.Wraps = false;
            // The growing room takes the space that the text leaves and so pushes the rewards to
            // the right end. The tick starts unseen in both lines, and PlaySum fades in the paid
            // one.
            Tick = row.Add("Room").Growing().AddIcon(Icons.Check, 54, SumArt.Chalk).At(Anchor.Left).With(tick => tick.Opacity = 0);
            _things = row.AddRow(26).Padded(new Insets(0, 0, 20, 0));
        }

        public Element Root { get; }

        public Label Text { get; }

        public Image Tick { get; }

        /// <summary>
        /// Views on loan from the pool. Fill adds them, and the window's OnPush returns them.
        /// </summary>
        public List<OfferSpecialToolRewardView> Rewards { get; } = [];

        public float Width
        {
            set => _mask.Width = value;
        }

        /// <summary>
        /// Adds to whatever the line already holds and clears nothing. One payout is awaited at a
        /// time, so the views stand in the order of the payouts, however long a sprite takes.
        /// </summary>
        public async Task Fill(IReadOnlyList<ProductPayout> payouts, ViewPool pool, StoreSpriteHolder sprites, CancellationToken token)
        {
            foreach (var payout in payouts)
            {
                var sprite = await sprites.GetSprite(payout);
                var view = await pool.Place<OfferSpecialToolRewardView>(nameof(OfferSpecialToolRewardView), _things, token);
                view.Init(sprite, payout.count, Setting);
                Rewards.Add(view);
            }
        }
    }
}
