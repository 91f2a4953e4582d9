using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Toast;

public interface IBackgroundClick : IEvent<IBackgroundClick>;

/// <summary>
/// One line of text for a few seconds. It is opened with a string or a <see cref="PopupTextData"/>; a new one replaces the last, and a
/// window that opens over it takes it away.
/// </summary>
public sealed class PopupText(PopupTextView view, IWindowHandler windows, HudHandler? hud = null)
    : Controller<PopupTextView>(view, windows), IBackgroundClick
{
    private int _disablingTimeMilliseconds = 3000;
    private PopupTextData _data;
    private Routine? _autoClose;

    public override void Open(object? openData)
    {
        EndShowing();
        _data = openData is string text ? new PopupTextData(text) : (PopupTextData)openData!;
        if (_data.Duration > 0)
            _disablingTimeMilliseconds = _data.Duration;

        ConcreteView.SetTextPositionY(_data.TextPositionY);
        ConcreteView.SetSlim(_data.IsSlim);
        ConcreteView.Captions = _data.IsSlim ? null : hud?.Captions;
        if (!string.IsNullOrEmpty(_data.Text))
            ConcreteView.SetText(_data.Text);
        ConcreteView.ShowShadow(_data.ShowBackground);
        _autoClose = ConcreteView.Routines.Start(CloseLater());
        WindowHandler.OpenWindowEvent += OnWindowOpened;
        WindowHandler.CloseWindowEvent += OnWindowClosed;
    }

    public override void OnClose() => EndShowing();

    public void OnEvent()
    {
        if (_data.CloseWidthClick)
            Close();
    }

    private void OnWindowOpened(WindowType type)
    {
        // A stun opens a blocker together with its toast, and the HUD's bars don't cover a toast.
        if (type is not (WindowType.PopupText or WindowType.ScreenBlocker)
            && WindowHandler.GetTopWindow()?.View.Has(WindowAttribute.IgnoreSort) == false)
            Close();
    }

    /// <summary>What stood in a window's little room would cover the belt, once that is closed.</summary>
    private void OnWindowClosed(WindowType type)
    {
        if (!_data.IsSlim || WindowHandler.IsCovered)
            return;

        ConcreteView.SetTextPositionY(PopupTextData.UsualPositionY);
        ConcreteView.Captions = hud?.Captions;
    }

    private void EndShowing()
    {
        WindowHandler.OpenWindowEvent -= OnWindowOpened;
        WindowHandler.CloseWindowEvent -= OnWindowClosed;
        _autoClose?.Stop();
        var onClose = _data.OnClose;
        _data = default;
        onClose?.Invoke();
    }

    private IEnumerator<Wait> CloseLater()
    {
        yield return Wait.Seconds(_disablingTimeMilliseconds / 1000f, TimeKind.Unscaled);
        Close();
    }
}
