/*
 * Shows an error until the player acknowledges it by button or back key, then runs the caller's
 * callback and reports the press to analytics.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Error;

public interface IGotItBtnClick : IEvent<IGotItBtnClick>;

public sealed class ErrorMessagePopup(ErrorMessagePopupView view, IWindowHandler windows, AnalyticProvider analytics)
    : Controller<ErrorMessagePopupView>(view, windows), IGotItBtnClick
{
    private Action? _callback;

    public override void Open(object? openData)
    {
        (var message, _callback) = openData as ErrorPopupData? ?? new ErrorPopupData("Something went wrong");
        ConcreteView.SetText(message);
        ConcreteView.ScaleFadeIn();
    }

    public override void Back() => OnEvent();

    public void OnEvent()
    {
        // Read before Close, so that nothing which happens during closing can change which
        // callback runs.
        var callback = _callback;
        Close();
        callback?.Invoke();
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.GotIt);
    }
}
