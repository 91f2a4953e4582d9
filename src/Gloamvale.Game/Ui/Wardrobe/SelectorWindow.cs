/*
 * Keeps a selector view's list in step with its data. Open subscribes to the internet status,
 * reads the entries and marks the focused one as seen; OnClose drops the subscription, so the two
 * must stay paired. Subclasses say where entries come from and how one is marked.
 */
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>Lists what can be chosen, and buys it. Whatever has been looked at is no longer new.</summary>
public abstract class SelectorWindow<TView>(TView view, IWindowHandler windows,
    IInternetStatus internet) : WardrobePage<TView>(view, windows)
    where TView : ScenarioView, IWindowView, ISelectorView
{
    public override void Open(object? openData)
    {
        internet.OnInternetStatusChange += OnInternetStatusChange;
        SetSkins();
        UpdateSeenStateForSelectedSkin();
    }

    public override void OnClose() => internet.OnInternetStatusChange -= OnInternetStatusChange;

    protected abstract List<SelectSkinData> ReadEntries();

    protected abstract void SetSeen(SelectSkinData entry);

    protected virtual void SetSkins() => ConcreteView.SetSelectSkinDataList(ReadEntries());

    protected void OpenFilter() => WindowHandler.OpenWindow(
        WindowType.SkinRarityFilter, new SkinRarityFilterPopupData(ConcreteView.SkinRarityFilter, ConcreteView.SetSkinRarityFilter));

    protected void Buy(Action<SelectSkinData, Action<bool>> buy)
    {
        // Taken before the purchase starts, because the answer may come after this opening has
        // ended, and the list must then be left alone.
        var opening = Token;
        if (ConcreteView.FocusedSelectSkinData is { } focused)
            buy(focused, OnSkinBought);

        void OnSkinBought(bool isBought)
        {
            // Reads the entries again whether or not the purchase succeeded.
            if (!opening.IsCancellationRequested)
                SetSkins();
        }
    }

    protected void UpdateSeenStateForSelectedSkin()
    {
        // Stops when nothing is focused, or when the entry was seen before.
        if (ConcreteView.FocusedSelectSkinData is not { IsNew: true } focused)
            return;

        SetSeen(focused);
        ConcreteView.OnDataUpdate();
    }

    private void OnInternetStatusChange(bool hasInternet) => SetSkins();
}
