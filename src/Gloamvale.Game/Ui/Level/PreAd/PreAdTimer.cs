using Gloamvale.Game.Configs;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.PreAd;

/// <summary>Counts down to an ad, closes, and then runs the action that it was opened with.</summary>
public sealed class PreAdTimer(PreAdTimerView view, IWindowHandler windows, IConfigHolder config)
    : Controller<PreAdTimerView>(view, windows)
{
    public override void Open(object? openData)
    {
        ConcreteView.Routines.StopAll();
        ConcreteView.Routines.Start(CountDown(openData as Action));
    }

    private IEnumerator<Wait> CountDown(Action? closeCallback)
    {
        var end = Runtime.Clock.Time + config.AdsConfig.preAdDelay;
        var shown = int.MinValue;
        while (Runtime.Clock.Time < end)
        {
            var left = (int)Math.Ceiling(end - Runtime.Clock.Time);
            if (left != shown)
                ConcreteView.SetTime(shown = left);
            yield return Wait.NextFrame;
        }

        Close();
        closeCallback?.Invoke();
    }
}
