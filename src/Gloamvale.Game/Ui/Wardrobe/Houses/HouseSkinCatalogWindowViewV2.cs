using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Offline;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe.Houses;

/// <summary>Cards on the left; on the right a postcard of the house, which a swipe sends off.</summary>
[WindowTemplate(WindowType.HouseSkin, WindowAttribute.Modal)]
public sealed class HouseSkinCatalogWindowViewV2 : ViewUi<HouseSkinCatalogWindowV2, HouseSkinCatalogWindowViewV2.IBtnClick>
{
    private const float SlideSeconds = 0.2f;
    private const float Tilt = 1.5f;

    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly NoInternetDisablerFactory _disablers = null!;

    private SkinCards _cards = null!;
    private SkinActions _actions = null!;
    private Element _mask = null!;
    private Postcard _postcard = null!;
    private NoInternetDisablerUI? _buyBlocker;
    private string? _shownId;
    private bool _isAnimating;

    public enum ButtonType
    {
        Back = 0,
        Change = 1,
        Buy = 2,
        Filter = 3,
        NeighbourSkin = 4,
        SkinIcon = 5,
        Event = 6,
    }

    public interface IBtnClick : IEvent<IBtnClick, ButtonType>;

    public SkinRarityFilter SkinRarityFilter => _cards.Filter;

    public IReadOnlyList<SelectSkinData> SelectSkinDataList { get; private set; } = [];

    public SelectSkinData? FocusedSelectSkinData => SelectSkinDataList.Focused();

    public void SetSelectSkinDataList(IReadOnlyList<SelectSkinData> list)
    {
        list.KeepFocus(FocusedSelectSkinData);
        SelectSkinDataList = list;
        OnDataUpdate();
        if (FocusedSelectSkinData?.Id != _shownId)
            ShowHouse(way: 0).Forget(Log);
    }

    public void SetSkinRarityFilter(SkinRarityFilter filter)
    {
        _cards.Filter = filter;
        OnDataUpdate();
    }

    public void OnDataUpdate()
    {
        _cards.Show(SelectSkinDataList, _viewPool, Token).Forget(Log);
        _actions.Show(FocusedSelectSkinData);
    }

    public override Task OnPop()
    {
        (_isAnimating, _shownId) = (false, null);
        _buyBlocker = _disablers.Create(_actions.Buy, _actions.Buy, scale: 1.5f);
        return Task.CompletedTask;
    }

    public override void OnPush()
    {
        _cards.Clear();
        _postcard.Clear();
        _buyBlocker?.Dispose();
        SelectSkinDataList = [];
    }

    protected override void Build(Element root)
    {
        var top = SkinSelectorTopBarView.Height;
        _cards = new SkinCards(root, columns: 3);
        _cards.Clicked += OnSkinDataClick;
        OnClick(_cards.FilterButton, () => this.Event1(ButtonType.Filter));

        _mask = root.Add("Mask").Spanning(Anchor.TopLeft, Anchor.BottomRight, new Insets(_cards.Right + 6, top - 10, 0, 130));
        _mask.Masks = true;
        _postcard = _mask.Add<Postcard>("Postcard").At(Anchor.Center).Turned(Tilt);
        var swipe = _mask.Object.Add(new SelectSkinSwipeHelper { HorizontalSwipeMode = SwipeMode.Discrete, VerticalSwipeMode = SwipeMode.Discrete });
        swipe.OnSwipeDiscrete += way => SwipeSelectedSkin(way.X + way.Y > 0 ? 1 : -1);

        var buttons = root.AddRow(20).At(Anchor.BottomRight, -20, -22).Sized(1920 - _cards.Right - 40, 104);
        _actions = new SkinActions(buttons, "HOUSE_EQUIP", "HOUSE_WORN");
        OnClick(_actions.Change, () => this.Event1(ButtonType.Change));
        OnClick(_actions.Buy, () => this.Event1(ButtonType.Buy));
        OnClick(_actions.Event, () => this.Event1(ButtonType.Event));
    }

    /// <summary>To the neighbour among the cards that are shown.</summary>
    private void SwipeSelectedSkin(int offset)
    {
        var shown = SelectSkinDataList.Where(entry => SkinRarityFilter.Passes(entry)).ToList();
        var place = shown.FindIndex(entry => entry.IsFocused);
        if (place >= 0 && shown.ElementAtOrDefault(place + offset) is { } next)
            OnSkinDataClick(next);
    }

    private void OnSkinDataClick(SelectSkinData entry)
    {
        if (_isAnimating || entry.IsFocused)
            return;

        // To the right, like the swipe that brings the next one.
        var way = SelectSkinDataList.First(each => each == entry || each.IsFocused) == entry ? -1 : 1;
        SelectSkinDataList.Focus(entry);
        OnDataUpdate();
        Infrastructure.AudioSystem.PlaySound(UiSounds.Button);
        this.Event1(ButtonType.SkinIcon);
        ShowHouse(way).Forget(Log);
    }

    /// <param name="way">To which side the card before it leaves; 0 when there was none.</param>
    private async Task ShowHouse(int way)
    {
        var (opening, entry) = (Token, FocusedSelectSkinData);
        var aside = way * (_mask.Size.X + Postcard.CardSize.X) / 2;
        _shownId = entry?.Id;
        _isAnimating = true;
        try
        {
            if (way != 0)
                await SlideTo(aside, Ease.InQuad);
            opening.ThrowIfCancellationRequested();
            await _postcard.Show(entry);
            opening.ThrowIfCancellationRequested();
            _postcard.Position = new Vector2(-aside, 0);
            _postcard.Turned(way == 0 ? Tilt : way * Tilt);
            _ = SlideTo(0, Ease.OutBack);
        }
        finally
        {
            if (!opening.IsCancellationRequested)
                _isAnimating = false;
        }
    }

    private Tween SlideTo(float x, Func<float, float> ease)
    {
        Runtime.Tweens.StopFor(_postcard.Object);
        return _postcard.Object.MoveLocalTo(new Vector3(x, 0, 0), SlideSeconds).Eased(ease).Unscaled();
    }
}
