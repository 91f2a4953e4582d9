using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.NoInternet.Notifier;

public interface INoInetBtnClick : IEvent<INoInetBtnClick>;

/// <summary>A small button at the edge of the screen that leads to the explanation.</summary>
public sealed class NoInternetNotifier(NoInternetNotifierView view, IWindowHandler windows, AnalyticProvider analytics)
    : Controller<NoInternetNotifierView>(view, windows), INoInetBtnClick
{
    public void OnEvent()
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.NoInternet);
        WindowHandler.OpenWindow(WindowType.NoInternetInfo);
    }
}
