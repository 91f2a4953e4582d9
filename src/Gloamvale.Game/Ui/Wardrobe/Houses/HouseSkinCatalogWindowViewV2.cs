/*
 * Lays out the house cards, the large postcard and the action buttons, and publishes presses as
 * events for the window. A swipe over the postcard picks a neighbouring card through
 * OnSkinDataClick, the same path as a click. The base view then awaits ShowPreview, which slides
 * the old postcard out, fills it and slides it in again.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe.Houses;

/// <summary>The chosen house greets from a postcard, which a swipe sends off.</summary>
[WindowTemplate(WindowType.HouseSkin, WindowAttribute.Modal)]
public sealed class HouseSkinCatalogWindowViewV2 : SelectorView<HouseSkinCatalogWindowV2, HouseSkinCatalogWindowViewV2.IBtnClick>
{
    private const float SlideSeconds = 0.2f;
    private const float Tilt = 1.5f;

    private Element _mask = null!;
    private Postcard _postcard = null!;

    public enum ButtonType
    {
        Back = 0,
        Buy = 1,
        Change = 2,
        Filter = 3,
        NeighbourSkin = 4,
        SkinIcon = 5,
        Event = 6,
    }

    public interface IBtnClick : IEvent<IBtnClick, ButtonType>;

    public override void OnPush()
    {
        _postcard.Clear();
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        var top = SkinSelectorTopBarView.Height;
        var cards = AddCards(root, columns: 2, isWide: true);
        OnClick(cards.FilterButton, () => this.Event1(ButtonType.Filter));

        // The mask cuts off the postcard outside this area, which is what makes it vanish when it
        // slides aside.
        _mask = root.Add("Mask").Spanning(Anchor.TopLeft, Anchor.BottomRight, new Insets(cards.Right + 6, top - 10, 0, 130));
        _mask.Masks = true;
        _postcard = _mask.Add<Postcard>("Postcard").At(Anchor.Center).Turned(Tilt);
        var swipe = _mask.Object.Add(
            new SelectSkinSwipeHelper { HorizontalSwipeMode = SwipeMode.Discrete, VerticalSwipeMode = SwipeMode.Discrete });
        // The helper reports a unit step along one axis, so the sum is 1 for right or down, which
        // goes to the next card, and -1 for left or up.
        swipe.OnSwipeDiscrete += way => SwipeSelectedSkin(way.X + way.Y > 0 ? 1 : -1);

        // With two wide columns the cards end at 752, which leaves 1920 - 752 - 40 = 1128 for the
        // row.
        var buttons = root.AddRow(20).At(Anchor.BottomRight, -20, -22).Sized(1920 - cards.Right - 40, 104);
        buttons.AddHudText("HOUSE_PIECES").Aligned(Anchor.Left).Sized(620, 104).With(label => label.FontSize = 28);
        var actions = AddActions(buttons, "HOUSE_EQUIP", "HOUSE_WORN");
        OnClick(actions.Change, () => this.Event1(ButtonType.Change));
        OnClick(actions.Buy, () => this.Event1(ButtonType.Buy));
        OnClick(actions.Event, () => this.Event1(ButtonType.Event));
    }

    protected override void PublishChoice() => this.Event1(ButtonType.SkinIcon);

    protected override async Task ShowPreview(SelectSkinData? entry, CancellationToken opening)
    {
        // Half the mask plus half the card puts a centred card just past the edge: a mask 1200
        // wide gives (1200 + 960) / 2 = 1080. A blank postcard has nothing to send off and stays
        // at 0.
        var aside = _postcard.IsBlank ? 0 : (_mask.Size.X + Postcard.CardSize.X) / 2;
        if (!_postcard.IsBlank)
            await SlideTo(aside, Ease.InQuad);
        // If the window was closed during the wait, this leaves the method and ends the base's
        // preview loop.
        opening.ThrowIfCancellationRequested();
        await _postcard.Show(entry);
        opening.ThrowIfCancellationRequested();
        _postcard.Position = new Vector2(-aside, 0);
        // Not awaited, so the preview counts as finished while the card still slides in, and a new
        // choice may interrupt it.
        _ = SlideTo(0, Ease.OutBack);
    }

    /// <summary>To the neighbour among the cards that are shown.</summary>
    private void SwipeSelectedSkin(int offset)
    {
        // Neighbours are counted in the filtered list. A focused entry that is filtered out gives
        // -1, and a step past either end finds null; both leave the choice as it is, without
        // wrapping round.
        var shown = SelectSkinDataList.FilterSelectSkinData(SkinRarityFilter);
        var place = shown.FindIndex(entry => entry.IsFocused);
        if (place >= 0 && shown.ElementAtOrDefault(place + offset) is { } next)
            OnSkinDataClick(next);
    }

    private Tween SlideTo(float x, Func<float, float> ease)
    {
        // An earlier slide may still be running, and two at once would both move the postcard.
        Runtime.Tweens.StopFor(_postcard.Object);
        return _postcard.Object.MoveLocalTo(new Vector3(x, 0, 0), SlideSeconds).Eased(ease).Unscaled();
    }
}
