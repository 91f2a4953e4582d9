using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Store.Offers;

/// <param name="IsTopWindow">Above every other window.</param>
/// <param name="SetPause">The game stands still while it is open.</param>
public sealed record OfferWindowOpenData(string? ProductId = null, bool IsTopWindow = false, bool SetPause = false);

/// <summary>The base of every window that shows an offer.</summary>
public abstract class BaseOfferWindowController<TView>(TView view, IWindowHandler windows, TimeManager time)
    : Controller<TView>(view, windows) where TView : ScenarioView, IWindowView
{
    public override void Open(object? openData)
    {
        if (openData is OfferWindowOpenData { IsTopWindow: true })
            View.Canvas.Order = Const.TopSortWindow;
        if (openData is OfferWindowOpenData { SetPause: true })
            time.PauseGame(this);
    }

    public override void OnClose() => time.ResumeGame(this);
}
