/*
 * Shows one skin entry as a clickable card with its picture, marks and, if wide, its name.
 * SetSelectSkin can be called again and again on the same card, so it sets every part anew and
 * restarts the shaking of a new entry. OnPush ends that shaking, drops the subscribers and clears
 * the picture before the card goes back.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>A costume's card. Its picture is read when it is shown, and unloaded when the card goes back.</summary>
[Template]
public sealed class SkinCatalogItemSkinViewV2 : ElementView
{
    public static readonly Vector2 Size = new(206, 226);

    /// <summary>For a house, which also has its name on it: they look more alike than men in costumes.</summary>
    public static readonly Vector2 WideSize = new(318, 244);

    private const float Rim = 9;

    private static readonly Vector2 PortraitSize = new(200);

    private const float ShortestCalm = 1;
    private const float LongestCalm = 10;

    private Button _card = null!;
    private PictureFile _picture = null!;
    private Element _focus = null!;
    private Element _lock = null!;
    private Element _worn = null!;
    private Element _new = null!;
    private Element _namePlate = null!;
    private Label _name = null!;
    /// <summary>
    /// Spans one call of SetSelectSkin; its token ends the shaking loop.
    /// </summary>
    private Lifetime _shaking;

    public event Action<SelectSkinData>? OnSkinDataClick;

    /// <summary>
    /// Null until the first SetSelectSkin.
    /// </summary>
    public SelectSkinData Entry { get; private set; } = null!;

    /// <summary>The window puts a label here and owns it until the card goes back.</summary>
    public Element LabelRoot { get; private set; } = null!;

    public View? Label { get; set; }

    public Button Card => _card;

    public void SetSelectSkin(SelectSkinData entry, bool isWide)
    {
        (_namePlate.Shown, _name.Term) = (isWide, isWide ? entry.Title : null);
        (Entry, _card.Object.Name, _card.Artwork) = (entry, entry.Id, entry.Rarity.ToCard());
        _lock.Shown = entry.IsLocked;
        _focus.Shown = entry.IsFocused;
        _worn.Shown = entry.IsEquipped;
        _new.Shown = entry.IsNew;
        _card.IsDefault = _card.IsChosen = entry.IsFocused;
        // Not awaited, so the marks and the name are right at once and the picture follows when it
        // is read.
        ShowPicture(entry.Icon, isWide ? WideSize : Size).Forget(Log);
        // Ended even if the new entry is not new, or the loop begun for the entry before would go
        // on shaking this card.
        _shaking.End(Log);
        _shaking.Begin();
        if (entry.IsNew)
            AskForAttention(_shaking.Token).Forget(Log);
    }

    public override void OnPush()
    {
        _shaking.End(Log);
        Label?.Push();
        (Label, OnSkinDataClick) = (null, null);
        _picture.Clear();
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        root.Size = Size;
        _card = root.AddControl<Button>("Card", null, growth: 0.03f).Filling().With(card => card.IsOption = true);
        _picture = _card.Add("Frame").Filling(Rim).With(frame => frame.Masks = true).Add<PictureFile>("Picture").At(Anchor.Bottom);
        _focus = _card.AddImage("Chosen", SkinArt.ChosenFrame).Filling(-4);
        _lock = AddMark(Anchor.BottomRight, Icons.Lock, SkinColors.Night);
        _worn = AddMark(Anchor.BottomLeft, Icons.Check, SkinColors.Moss);
        _new = _card.AddIcon(Icons.GoldStar, 62).At(Anchor.TopRight, 12, -12);
        _namePlate = _card.AddImage("Name", SkinArt.HudPlate).LaidOut(new Row()).Padded(new Insets(14, 4)).At(Anchor.Top, 0, 4);
        _name = _namePlate.AddStyled("Text", null, SkinText.Strong, 26, SkinColors.Cream).With(name => name.MaxSize = new Vector2(270, 66));
        LabelRoot = _card.Add("Label").At(Anchor.Bottom, 0, -84);
        // Entry is read at the time of the click, so this one handler serves whichever entry the
        // card then holds.
        _card.Clicked += () => OnSkinDataClick?.Invoke(Entry);
    }

    private Image AddMark(Vector2 corner, Artwork icon, Color ground)
    {
        // The offset points inwards from either side: a corner X of 0 gives 8 and one of 1 gives
        // -8.
        var mark = _card.AddImage("Mark", SkinArt.Dot, ground).At(corner, (0.5f - corner.X) * 16, -8).Sized(52, 52);
        mark.AddIcon(icon, 30, SkinColors.Cream).At(Anchor.Center);
        return mark;
    }

    /// <summary>A character stands inside the card. The wide picture of a house fills it from edge to edge.</summary>
    private async Task ShowPicture(string key, Vector2 card)
    {
        // The size can only be worked out afterwards, since it depends on the picture's own
        // proportions.
        await _picture.Show(key);
        // A picture wider than high is scaled by the larger ratio, so it covers the card and the
        // frame's mask cuts the rest. On a wide card the inside is 300 by 226: a picture of 600 by
        // 400 takes max(0.5, 0.565) and becomes 339 by 226. Others, square ones included, get the
        // fixed portrait size.
        if (_picture.Artwork is { Size: var size })
            _picture.Size = size.X > size.Y ? size * Math.Max((card.X - 2 * Rim) / size.X, (card.Y - 2 * Rim) / size.Y) : PortraitSize;
    }

    private async Task AskForAttention(CancellationToken token)
    {
        // Has no end of its own; cancelling the token given to the delay stops it.
        while (true)
        {
            // A random wait of 1 to 10 seconds keeps several new cards from shaking in step. Even
            // the shortest outlasts the 0.6 seconds of a shake, so two never overlap.
            await Runtime.Scheduler.Delay(Runtime.Random.Between(ShortestCalm, LongestCalm), TimeKind.Unscaled, token);
            // Three full swings that fade out: at a share of 1/12 the turn is 6 * 11/12 = 5.5, and
            // at 1 it is 0, which leaves the card upright.
            _ = Runtime.Tweens.Number(_card.Object, 0, 1, 0.6f, share => _card.Turned(6 * float.SinPi(share * 6) * (1 - share))).Unscaled();
        }
    }
}
