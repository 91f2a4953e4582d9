/*
 * Draws one day of the calendar and moves it between its states. The base class owns the words,
 * the gift slots and the shaking, while the two subclasses build the opening in OnAttach and say
 * how it opens and rattles. SetState is the centre: it stops the old shake, sets the button and
 * board, calls SetOpen and then starts a new shake or straightens the parts. OnAttach must have
 * set Button and called AddWords before SetState or SetGift is used.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.DailyBonus;

/// <summary>One day: what can be opened, above or below it a board that names the gift, and the day's number.</summary>
public abstract class BaseDailyRewardItemView : Element
{
    /// <summary>
    /// Also the number of slots that AddWords makes, so SetGift takes an index from 0 to 2.
    /// </summary>
    public const int MostPayouts = 3;

    private const float ShakeSeconds = 0.6f;

    private readonly List<(Image Icon, Label Amount)> _gifts = [];
    private Image _board = null!;

    public enum ViewState
    {
        None = 0,
        Claimed = 1,
        Active = 2,
        Locked = 3,
    }

    public Label Header { get; private set; } = null!;

    /// <summary>What the gift is called; apples need no name.</summary>
    public Label Gift { get; protected set; } = null!;

    public Button Button { get; protected set; } = null!;

    /// <param name="isNow">It has just been opened, before the player's eyes.</param>
    public void SetState(ViewState state, bool isNow = false)
    {
        // The shake is tied to this element; left running, it would tilt the parts again after
        // Rattle(0).
        Runtime.Tweens.StopFor(this);
        Button.Interactable = Button.IsDefault = state == ViewState.Active;
        (_board.Artwork, _board.Opacity) =
            (state == ViewState.Active ? SkinArt.HudPlateLit : SkinArt.HudPlate, state == ViewState.Claimed ? 0.6f : 1);
        SetOpen(state == ViewState.Claimed, isNow ? 0.4f : 0);
        // The number runs from 0 to 2 in two seconds, and Shake moves the parts only below 0.6, so
        // a rest follows each rattle. Other states call Rattle(0), because a shake may have been
        // stopped halfway.
        if (state == ViewState.Active)
            Runtime.Tweens.Number(this, 0, 2, 2, Shake).Looped().Unscaled();
        else
            Rattle(0);
    }

    /// <summary>
    /// A null payout hides the whole slot. A count of 50 reads "x50", while a costume keeps its
    /// icon and shows no amount.
    /// </summary>
    public void SetGift(int index, ProductPayout? payout, Artwork? sprite)
    {
        var (icon, amount) = _gifts[index];
        icon.Shown = amount.Shown = payout is not null;
        (icon.Artwork, amount.Text) = (sprite, payout is { id: not PayoutId.Skin } ? $"x{payout.Value.count}" : "");
        // Narrows the visibility set above, so it has to come after the text is known.
        amount.Shown &= amount.Text != "";
    }

    /// <summary>
    /// Zero seconds sets the end position at once; a longer time animates towards it.
    /// </summary>
    protected abstract void SetOpen(bool isOpen, float seconds);

    /// <param name="amount">From -1 to 1.</param>
    protected abstract void Rattle(float amount);

    /// <summary>
    /// Fills _board and _gifts, so an OnAttach calls it once. The place of the call among the other
    /// additions decides whether the board comes above or below the opening in the column.
    /// </summary>
    protected void AddWords(float width, float height)
    {
        Header = this.AddHudText().With(label => (label.FontSize, label.Wraps) = (28, false));
        _board = this.AddHudPlate("Gift").Sized(width, height).LaidOut(new Row(8)).Padded(new Insets(8, 4));
        for (var i = 0; i < MostPayouts; i++)
            _gifts.Add((_board.AddIcon(Icons.Gift, height - 14),
                _board.AddHudText().With(label => (label.FontSize, label.Wraps) = (32, false))));
    }

    /// <summary>A day that can't be opened looks as it is, and not like a button that is switched off.</summary>
    protected Button AddOpening(string name, Artwork artwork, Vector2 size)
    {
        var button = this.AddControl<Button>(name, artwork).Sized(size.X, size.Y);
        button.Colors = new ControlColors(Color.White, Color.White, Color.White, Color.White);
        return button;
    }

    /// <summary>
    /// A sine of ten swings a second that fades in a straight line: at 0.025 s it is 1 * (1 - 0.025
    /// / 0.6), about 0.96, and from 0.6 s on it is 0.
    /// </summary>
    private void Shake(float time) => Rattle(time < ShakeSeconds ? float.SinPi(time * 20) * (1 - time / ShakeSeconds) : 0);
}

/// <summary>A window behind two shutters.</summary>
public sealed class DailyRewardItemView : BaseDailyRewardItemView
{
    /// <summary>
    /// The minus sign turns the shutter over about its pivot, and 0.95 leaves it a little narrower
    /// than when shut.
    /// </summary>
    private const float OpenScale = -0.95f;

    private Image _left = null!;
    private Image _right = null!;
    private Image _checkMark = null!;

    protected override void SetOpen(bool isOpen, float seconds)
    {
        _checkMark.Shown = isOpen;
        foreach (var shutter in new[] { _left, _right })
        {
            // The swing runs on the shutter's own object, so it is stopped there; otherwise it
            // could overwrite a scale that is set at once.
            Runtime.Tweens.StopFor(shutter.Object);
            var scale = new Vector3(isOpen ? OpenScale : 1, 1, 1);
            if (seconds > 0)
                shutter.Object.ScaleTo(scale, seconds).Eased(Ease.OutBack).Unscaled();
            else
                shutter.Object.LocalScale = scale;
        }
    }

    protected override void Rattle(float amount)
    {
        // The two shutters tilt in opposite directions by different amounts, and an amount of 0
        // sets both straight.
        _left.Turned(2.5f * amount);
        _right.Turned(-2 * amount);
    }

    protected override void OnAttach()
    {
        this.LaidOut(new Column(4, Stretches: false));
        Button = AddOpening("Shutters", HouseFront.LitWindow, new Vector2(200, 176));
        // Added before the shutters, so that they cover it until they swing aside.
        _checkMark = Button.AddIcon(Icons.Check, 90, SkinColors.Moss).At(Anchor.Center);
        _left = Button.AddImage("Left", HouseFront.Shutter).At(Anchor.Left, 8).Sized(92, 168);
        _right = Button.AddImage("Right", HouseFront.Shutter).At(Anchor.Right, -8).Sized(92, 168);
        AddWords(200, 60);
        Header.At(Anchor.Top, 0, -40);
        Gift = this.AddHudText().At(Anchor.Bottom, 0, 36)
            .With(label => (label.FontSize, label.Wraps, label.MaxSize) = (24, false, new(370, 34)));
    }
}

/// <summary>The day's gift is a costume, whose wearer steps out of the door.</summary>
public sealed class DailyRewardSkinItemView : BaseDailyRewardItemView
{
    private Image _leaf = null!;
    private Image _skin = null!;

    /// <summary>What the costume's camera sees.</summary>
    public Picture Stage { get; } = Picture.ForCamera(420, 520);

    public void HideSkin() => _skin.Shown = false;

    /// <summary>
    /// Opens the door without SetState, so the button and the board keep their look. The costume
    /// starts unseen at 0.7 of its size, then fades in and grows at the same time while the leaf is
    /// still turning.
    /// </summary>
    public void StepOut()
    {
        SetOpen(true, 0.4f);
        (_skin.Shown, _skin.Opacity, _skin.Object.LocalScale) = (true, 0, new Vector3(0.7f));
        Runtime.Tweens.StopFor(_skin);
        Runtime.Tweens.Sequence(_skin).Then(_skin.FadeTo(1, 0.3f)).With(_skin.Object.ScaleTo(1, 0.7f).Eased(Ease.OutBack)).Unscaled();
    }

    protected override void SetOpen(bool isOpen, float seconds)
    {
        Runtime.Tweens.StopFor(_leaf.Object);
        // The open leaf stays visible as a strip about 33 wide, 0.14 of 234.
        var scale = new Vector3(isOpen ? 0.14f : 1, 1, 1);
        if (seconds > 0)
            _leaf.Object.ScaleTo(scale, seconds).Eased(Ease.OutQuad).Unscaled();
        else
            _leaf.Object.LocalScale = scale;
    }

    /// <summary>
    /// The 18 repeats the leaf's offset in OnAttach, so change both together; the leaf moves
    /// between 15 and 21.
    /// </summary>
    protected override void Rattle(float amount) => _leaf.Position = new Vector2(18 + 3 * amount, 0);

    protected override void OnAttach()
    {
        this.LaidOut(new Column(6, Stretches: false));
        AddWords(270, 84);
        Button = AddOpening("Door", HouseFront.Doorway, new Vector2(270, 420));
        _leaf = Button.AddImage("Leaf", HouseFront.Door).At(Anchor.BottomLeft, 18).Sized(234, 400);
        // A child of the leaf, so the name narrows and shakes along with the door.
        Gift = _leaf.AddHudText().At(Anchor.Top, 0, 70).Sized(170).With(label => label.FontSize = 26);
        _skin = Button.AddImage("Skin", new PictureArtwork(Stage)).At(Anchor.Bottom, 0, 26).Sized(380, 470).Hidden();
    }
}
