/*
 * Shows a notice and keeps the game paused from Open to OnClose; the button and the back key share
 * one path to the callback.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Alert;

public interface IBtnClick : IEvent<IBtnClick>;

public sealed class AlertPopupController(AlertPopupView view, IWindowHandler windows, TimeManager time)
    : Controller<AlertPopupView>(view, windows), IBtnClick
{
    private AlertPopupData? _data;

    public override void Open(object? openData)
    {
        // Data of another type gives null: the view's texts stay as they were and no callback
        // runs.
        _data = openData as AlertPopupData?;
        if (_data is { } data)
            ConcreteView.Show(data);
        time.PauseGame(this);
    }

    public override void OnClose() => time.ResumeGame(this);

    public override void Back() => OnEvent();

    public void OnEvent() => CloseAfter(_data?.callback);
}
