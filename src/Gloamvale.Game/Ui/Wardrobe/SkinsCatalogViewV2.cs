/*
 * Lays out the costume window and shows the chosen costume on a 3D figure, which is drawn into a
 * picture and slid across a mask. Build makes the cards, stage, words and turn buttons, whose
 * clicks go out as events. OnPop fetches the figure from the pool, and ShowPreview then dresses it
 * for each choice. Stick, swipe and buttons all turn it through Turn, which keeps the angle they
 * share. OnPush lets go of the figure and the picture.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Store.Shops.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>The man himself slides in, dressed in the chosen costume, and can be turned.</summary>
[WindowTemplate(WindowType.NeighbourSKinV2, WindowAttribute.Modal)]
public sealed class SkinsCatalogViewV2 : SelectorView<SkinsCatalogV2, SkinsCatalogViewV2.IBtnClick>, IUpdate
{
    private const float SlideSeconds = 0.2f;
    private const float WordsWidth = 380;
    private const float MaskWidth = 960;
    private const float TurnButtonSize = 76;

    // The picture has more air than the figure needs, so that he stands clear of the words.
    private const float Aside = 60;
    private const float DegreesOfAButton = 45;
    private const float StickDegreesPerSecond = 200;
    private const float Shrunk = 0.89f;

    // As high as the window, with air above him for hats that jump.
    private static readonly Vector2 StageSize = new(700, 1080);

    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly SkinsController _skins = null!;
    [Inject] private readonly SkinCatalogViewConfigHolder _looks = null!;

    private readonly Picture _picture = Picture.ForCamera((int)StageSize.X, (int)StageSize.Y);
    private Image _stage = null!;
    private Label _rarity = null!;
    private Label _name = null!;
    private Label _description = null!;
    /// <summary>
    /// Null until OnPop has its figure, and again after OnPush. Turn allows for that, while
    /// ShowPreview needs it to be set.
    /// </summary>
    private Npc3DPreview? _preview;
    private bool _isChangeBlocked;
    private float _turn;
    /// <summary>
    /// The angle at which a swipe began. Continuous swipe events are added to this and not to the
    /// current angle, which would count the same way again and again.
    /// </summary>
    private float _turnAtStart;

    public enum BtnType
    {
        Back = 0,
        Change = 1,
        Buy = 2,
        Filter = 3,
        HouseSkin = 4,
        SkinIcon = 5,
        Event = 6,
    }

    public interface IBtnClick : IEvent<IBtnClick, BtnType>;

    /// <summary>The house may decide on the neighbour's costume itself.</summary>
    public void SetChangeBlocked(bool isBlocked) => _isChangeBlocked = isBlocked;

    public override async Task OnPop()
    {
        // Hides the picture until ShowPreview has a dressed figure to put in it.
        _stage.Opacity = 0;
        await base.OnPop();
        _preview = await _viewPool.PopPreview(SkinStage.WardrobePlace, _picture, Token);
        _preview.Root.LocalScale = new Vector3(Shrunk);
        Turn(0);
    }

    public override void OnPush()
    {
        base.OnPush();
        _preview = null;
        _picture.Release();
    }

    /// <summary>Up and down, the stick scrolls the cards.</summary>
    void IUpdate.Update()
    {
        var stick = Runtime.Input.RightStick;
        // Only a mostly sideways stick turns him, so scrolling the cards with a slightly slanted
        // stick leaves him still. Held fully to one side for half a second, it turns him by 100
        // degrees.
        if (Math.Abs(stick.X) > Math.Abs(stick.Y))
            Turn(_turn + stick.X * StickDegreesPerSecond * Clock.UnscaledDelta);
    }

    protected override void Build(Element root)
    {
        var top = SkinSelectorTopBarView.Height;
        var cards = AddCards(root, columns: 4);
        OnClick(cards.FilterButton, () => this.Event1(BtnType.Filter));

        AddStage(root.Add("Mask").At(Anchor.BottomRight).Sized(MaskWidth, StageSize.Y).With(mask => mask.Masks = true), StageSize.Y - top);
        // The left edge of the words. The two turn buttons and their gap take 2 * 76 + 16 = 168,
        // so their row starts 212 further right and ends with the words at 380.
        var words = cards.Right + 26;
        AddWords(root.AddColumn(14).At(Anchor.TopLeft, words, top + 30).Sized(WordsWidth));

        // Below the words, so that an arrow key leads from the price to them and back.
        AddTurnButtons(root.AddRow(16).At(Anchor.BottomLeft, words + WordsWidth - 2 * TurnButtonSize - 16, -28));
    }

    protected override void PublishChoice() => this.Event1(BtnType.SkinIcon);

    protected override async Task ShowPreview(SelectSkinData? entry, CancellationToken opening)
    {
        var preview = _preview!;
        // On the first showing there is nobody to send away. Later he leaves to the right: at 700
        // + 60 = 760 the whole picture is beyond the edge of the mask.
        if (preview.CurrentSkin is not null)
            await SlideTo(StageSize.X + Aside);
        // Another choice may have cancelled this one during the slide. Going on would hide the
        // stage and load a costume that is no longer wanted.
        opening.ThrowIfCancellationRequested();
        _stage.Opacity = 0;
        // Without a skin to show, the method ends with the stage still hidden.
        if (_skins.GetSkin(entry?.Id) is not { } skin)
            return;

        await preview.CreateSkin(skin);
        // Checked again, since loading takes time too. The figure becomes visible only after this,
        // a full mask's width to the left, and slides in from there.
        opening.ThrowIfCancellationRequested();
        preview.PlayAnim(Const.SkinCatalogAnimationIdle);
        // A new costume is first seen from the front, however far the last one was turned.
        Turn(0);

        (_stage.Position, _stage.Opacity) = (new Vector2(-MaskWidth, 0), 1);
        await SlideTo(Aside);

        // Unscaled, so that the slide keeps its pace when game time is slowed or stopped.
        Tween SlideTo(float x) => _stage.Object.MoveLocalTo(new Vector3(x, 0, 0), SlideSeconds).Eased(Ease.OutQuad).Unscaled();
    }

    protected override void ShowWords(SelectSkinData? entry)
    {
        // Without an entry the texts are cleared and the colour falls back to lilac.
        _rarity.Term = entry?.Rarity.ToTerm();
        _rarity.Color = entry?.Rarity.ToColor() ?? SkinColors.Lilac;
        (_name.Term, _description.Term) = (entry?.Id, entry is null ? null : _skins.GetSkin(entry.Id)?.Description);

        (Actions.Change.Interactable, Actions.Change.Caption!.Term) = _isChangeBlocked
            ? (false, "HOUSE_OF_CARDBOARD")
            : (true, "SKINBOX_EQUIP");
    }

    /// <summary>What a record says of a costume that is still for sale.</summary>
    private protected override void DecorateCard(SkinCatalogItemSkinViewV2 card)
    {
        // Cards are filled again for other entries, so the old label goes back first. Clearing the
        // field keeps Create from pushing it a second time.
        card.Label?.Push();
        card.Label = null;
        // The order matters: the shop item is looked up only for a locked costume and once the
        // configuration is ready.
        var isDecorated = card.Entry.IsLocked && _looks.IsInit && _looks.HasShopItem(card.Entry.Id);
        var contents = isDecorated ? _looks.GetShopItem(card.Entry.Id)!.contents : null;
        if (contents?.FirstOrDefault(content => content.type == ProductContentType.SpecialLabel)
            is { type: ProductContentType.SpecialLabel } label)
            Create(label.data).Forget(Log);

        async Task Create(ProductContent data)
        {
            // A record without a view gets the big label. Its vertical offset is negated, so
            // offsets of 10 and 20 place it at (10, -20), and a scale of 0 or less counts as 1.
            var view = await _viewPool.Place<SpecialLabel>(data.view ?? Const.SPECIAL_LABEL_BIG, card.LabelRoot, card.Token);
            (view.Root.Position, view.Object.LocalScale) =
                (new Vector2(data.offsetX, -data.offsetY), new Vector3(data.scale > 0 ? data.scale : 1));
            view.SetText(data.data ?? "");

            // The card may have been shown twice meanwhile.
            card.Label?.Push();
            card.Label = view;
        }
    }

    private void AddStage(Element mask, float reach)
    {
        _stage = mask.AddImage("Man", new PictureArtwork(_picture)).At(Anchor.BottomRight, Aside).Sized(StageSize.X, StageSize.Y);
        // The swipe area is as high as the stage less the top bar, so swipes on the bar don't turn
        // him.
        var swipe = mask.Add("Turntable").At(Anchor.BottomRight).Sized(StageSize.X, reach).Object.Add(
            new SelectSkinSwipeHelper { HorizontalSwipeMode = SwipeMode.Continuous, BaseContinuousSwipeDistance = 400 });
        swipe.OnSwipeStart += () => _turnAtStart = _turn;
        // A way of 0.5 adds 90 degrees to the angle at the start.
        swipe.OnSwipeContinuous += way => Turn(_turnAtStart + way.X * 180);
    }

    private void AddTurnButtons(Element buttons)
    {
        foreach (var (name, icon, way) in new[] { ("TurnLeft", Icons.TurnLeft, -1), ("TurnRight", Icons.TurnRight, 1) })
        {
            OnClick(buttons.AddIconButton(name, icon, size: TurnButtonSize), () =>
            {
                // Two running tweens would both write the angle. The new one starts from where the
                // old one got to: a second press at 20 degrees leads to 65, not to 90.
                Runtime.Tweens.StopFor(this);
                _ = Runtime.Tweens.Number(this, _turn, _turn + way * DegreesOfAButton, SlideSeconds, Turn).Unscaled();
            });
        }
    }

    private void AddWords(Element words)
    {
        _rarity = words.AddHudText().Aligned(Anchor.Left).With(label => label.FontSize = 32);
        _name = words.AddTitle().Aligned(Anchor.Left).With(label => label.FontSize = 50);
        _description = words.AddHudText().Aligned(Anchor.Left).With(label => label.FontSize = 32);

        var buttons = words.AddColumn(16).Padded(new Insets(0, 20, 0, 0));
        var actions = AddActions(buttons, "SKINBOX_EQUIP", "WARDROBE_WORN");
        OnClick(actions.Change, () => this.Event1(BtnType.Change));
        OnClick(actions.Buy, () => this.Event1(BtnType.Buy));
        OnClick(actions.Event, () => this.Event1(BtnType.Event));
    }

    private void Turn(float degrees)
    {
        // Kept even while there is no figure, because the next turn starts from it.
        _turn = degrees;
        _preview?.Root.LocalAngles = new Vector3(0, degrees, 0);
    }
}
