using System.Globalization;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Ui.Framework.Widgets;

/// <summary>Counts down to an end time in a label, once a second, also while the label is hidden. It ends with the label.</summary>
/// <param name="format">A term with gaps for days, hours and minutes, or a format for time spans.</param>
public sealed class UiTimerController(Label timer, string format = UiTimerController.DefaultFormat)
{
    public const string DefaultFormat = "TIMER_EVENT";

    private static readonly TimeSpan TimerStep = TimeSpan.FromSeconds(1);

    private Func<DateTime> _now = () => timer.Runtime.Calendar.GetLocalNow().LocalDateTime;
    private object? _run;

    /// <summary>With the time that is left.</summary>
    public event Action<TimeSpan>? OnTimerTick;

    public event Action? OnTimeOut;

    public bool IsTimeOut
    {
        get;
        set
        {
            field = value;
            if (value)
                OnTimeOut?.Invoke();
        }
    }

    /// <summary>Goes by the server's time from now on, in place of the computer's.</summary>
    public void SetTimeHelper(TimeHelper timeHelper) => _now = () => timeHelper.NowDateTime;

    /// <summary>A text that is no date counts as now, and gives false.</summary>
    public bool StartTimer(string? endTime)
    {
        var isDate = TimeHelper.TryParse(endTime, out var end);
        StartCountDown(isDate ? end : _now());
        return isDate;
    }

    public void StartTimer(DateTime endTime) => StartCountDown(endTime);

    public void StartCountDown(DateTime endTime)
    {
        StopCountDown();
        timer.Runtime.Routines.Start(CountDown(endTime, _run = new object()));
    }

    public void StopCountDown() => (_run, IsTimeOut) = (null, false);

    public void Clear() => (OnTimerTick, OnTimeOut) = (null, null);

    /// <summary>
    /// A listener may stop it or start it anew, also in the first step, so each run checks that it is still the current one.
    /// </summary>
    private IEnumerator<Wait> CountDown(DateTime end, object run)
    {
        while (IsCurrent() && !IsTimeOut)
        {
            var now = _now();
            var left = now > end ? TimeSpan.Zero : end - now;
            timer.Text = timer.Runtime.Texts.Has(format)
                ? timer.Runtime.Texts.Format(format, left.Days, left.Hours, left.Minutes)
                : left.ToString(format, CultureInfo.InvariantCulture);
            if (now > end)
                IsTimeOut = true;
            if (IsCurrent())
                OnTimerTick?.Invoke(left);

            yield return Wait.Until(() => !IsCurrent() || (_now() - now).Duration() >= TimerStep);
        }

        bool IsCurrent() => _run == run && !timer.IsDestroyed;
    }
}
