using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.NoInternet;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>What a <see cref="SelectorWindow{TView}"/> needs of its view.</summary>
public interface ISelectorView
{
    SkinRarityFilter SkinRarityFilter { get; }

    SelectSkinData? FocusedSelectSkinData { get; }

    /// <summary>What all the cards are in.</summary>
    Element CardList { get; }

    /// <summary>A refreshed list keeps its place.</summary>
    void SetSelectSkinDataList(IReadOnlyList<SelectSkinData> list);

    void SetSkinRarityFilter(SkinRarityFilter filter);

    void OnDataUpdate();
}

/// <summary>Cards on the left; on the right the one that is chosen, large, and what can be done with it.</summary>
public abstract class SelectorView<TController, TEvent> : ViewUi<TController, TEvent>, ISelectorView
    where TController : IWindowController, TEvent where TEvent : IEventBase
{
    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly NoInternetDisablerFactory _disablers = null!;

    private NoInternetDisablerUI? _buyBlocker;
    private string? _shownId;
    private bool _isAnimating;

    public SkinRarityFilter SkinRarityFilter => Cards.Filter;

    public IReadOnlyList<SelectSkinData> SelectSkinDataList { get; private set; } = [];

    public SelectSkinData? FocusedSelectSkinData => SelectSkinDataList.GetFocusedSelectSkinData();

    public Element CardList => Cards.List;

    private protected SkinCards Cards { get; private set; } = null!;

    private protected SkinActions Actions { get; private set; } = null!;

    public void SetSelectSkinDataList(IReadOnlyList<SelectSkinData> list)
    {
        list.KeepFocus(FocusedSelectSkinData);
        SelectSkinDataList = list;
        var isNew = FocusedSelectSkinData?.Id != _shownId;
        ShowEntries(reveals: isNew);
        if (isNew)
            UpdatePreview().Forget(Log);
    }

    public void SetSkinRarityFilter(SkinRarityFilter filter)
    {
        Cards.Filter = filter;
        OnDataUpdate();
    }

    public void OnDataUpdate() => ShowEntries(reveals: false);

    public override Task OnPop()
    {
        (_isAnimating, _shownId) = (false, null);
        _buyBlocker = _disablers.Create(Actions.Buy, Actions.Buy, scale: 1.5f);
        return Task.CompletedTask;
    }

    public override void OnPush()
    {
        Cards.Clear();
        _buyBlocker?.Dispose();
        SelectSkinDataList = [];
    }

    private protected SkinCards AddCards(Element root, int columns, bool isWide = false)
    {
        Cards = new SkinCards(root, columns, isWide);
        Cards.Clicked += OnSkinDataClick;
        return Cards;
    }

    private protected SkinActions AddActions(Element parent, string changeTerm, string wornTerm) =>
        Actions = new SkinActions(parent, changeTerm, wornTerm);

    /// <summary>The player has chosen another card.</summary>
    protected abstract void PublishChoice();

    /// <summary>The one before leaves to the right, and the next one comes from the left.</summary>
    protected abstract Task ShowPreview(SelectSkinData? entry, CancellationToken opening);

    protected virtual void ShowWords(SelectSkinData? entry)
    {
    }

    private protected virtual void DecorateCard(SkinCatalogItemSkinViewV2 card)
    {
    }

    protected void OnSkinDataClick(SelectSkinData entry)
    {
        // During the animation only clicks are ignored: where arrow keys lead, the buttons must be for the focused entry.
        if (entry.IsFocused || (_isAnimating && Runtime.Input.LastDevice == InputDevice.Mouse))
            return;

        SelectSkinDataList.FocusSelectSkinData(entry);
        OnDataUpdate();
        Infrastructure.AudioSystem.PlaySound(UiSounds.Button);
        PublishChoice();
        UpdatePreview().Forget(Log);
    }

    private void ShowEntries(bool reveals)
    {
        Actions.Show(FocusedSelectSkinData);
        ShowWords(FocusedSelectSkinData);
        ShowCards(reveals, Token).Forget(Log);
    }

    private async Task ShowCards(bool reveals, CancellationToken opening)
    {
        await Cards.Show(SelectSkinDataList, _viewPool, opening);
        foreach (var card in Cards.Shown)
            DecorateCard(card);
        if (reveals)
            Cards.RevealFocused();
    }

    private async Task UpdatePreview()
    {
        if (_isAnimating)
            return;

        var opening = Token;
        _isAnimating = true;
        try
        {
            // If the player has gone on to another one while this was loading, that is shown next.
            do
            {
                var entry = FocusedSelectSkinData;
                _shownId = entry?.Id;
                await ShowPreview(entry, opening);
            }
            while (!opening.IsCancellationRequested && FocusedSelectSkinData?.Id != _shownId);
        }
        finally
        {
            if (!opening.IsCancellationRequested)
                _isAnimating = false;
        }
    }
}
