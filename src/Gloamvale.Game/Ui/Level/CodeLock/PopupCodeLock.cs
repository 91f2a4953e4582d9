using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Ui.Level.CodeLock;

public enum CodeLockBtnType
{
    Close = 0,
    Accept = 1,
    Clear = 2,
}

public interface ICodeLockBtnClick : IEvent<ICodeLockBtnClick, CodeLockBtnType>;

public interface IBtnNumberClick : IEvent<IBtnNumberClick, int>;

/// <summary>The keypad. It is opened with an <see cref="ICodeLock"/>, which decides, and closes it for the right code.</summary>
public sealed class PopupCodeLock(
    PopupCodeLockView view, IWindowHandler windows, IAudioSystem audio, AnalyticProvider analytics, TimeManager time)
    : Controller<PopupCodeLockView>(view, windows), ICodeLockBtnClick, IBtnNumberClick
{
    private const string CodeText = "CODE";
    private const string WrongText = "WRONG";
    private const string KeySound = "event:/Interactable/CodeLock/CodeLockButton";
    private const float WrongSeconds = 2;
    private static readonly Color Green = new(0.3230057f, 1, 0);
    private static readonly Color Red = new(0.8f, 0, 0);

    private ICodeLock? _lock;
    private Routine? _wrong;

    public override void Open(object? openData)
    {
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(WindowType.PopupCodeLock);
        time.PauseGame(this);
        if ((_lock = openData as ICodeLock) is null)
            Runtime.Log.Error("No assigned code lock to a code lock panel");
        _lock?.OnIncorrectCode += ShowWrong;
        SetDefaultDisplay();
    }

    public override void OnClose()
    {
        _wrong?.Stop();
        _lock?.OnIncorrectCode -= ShowWrong;
        _lock?.DisplayText(CodeText);
        _lock = null;
        time.ResumeGame(this);
    }

    public void OnEvent(int digit)
    {
        if (_lock is null)
            return;

        ResolveWrong();
        if (_lock.EnteredCode.Count < _lock.Code.Length)
            _lock.EnteredCode.Add(digit);
        ShowDigits(_lock);
    }

    public void OnEvent(CodeLockBtnType button)
    {
        if (button == CodeLockBtnType.Close)
        {
            Close();
        }
        else if (button == CodeLockBtnType.Accept)
        {
            ResolveWrong();
            _lock?.EnterCode();
        }
        else if (_lock is not null)
        {
            _lock.Clear();
            ShowDigits(_lock);
        }
    }

    private void ShowDigits(ICodeLock owner)
    {
        audio.PlaySound(KeySound);
        ConcreteView.SetDisplayText(string.Concat(owner.EnteredCode));
        owner.DisplayText(string.Concat(owner.EnteredCode));
    }

    private void SetDefaultDisplay()
    {
        _wrong?.Stop();
        ConcreteView.SetupDisplay(CodeText, Green);
        _lock?.DisplayText(CodeText);
        _lock?.Clear();
    }

    private void ResolveWrong()
    {
        if (_wrong is { IsRunning: true })
            SetDefaultDisplay();
    }

    private void ShowWrong()
    {
        ConcreteView.SetupDisplay(WrongText, Red);
        _lock?.DisplayText(WrongText);
        _wrong = ConcreteView.Routines.Start(ClearSoon());
    }

    private IEnumerator<Wait> ClearSoon()
    {
        yield return Wait.Seconds(WrongSeconds, TimeKind.Unscaled);
        SetDefaultDisplay();
    }
}
