using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Tweens;

public enum LoopKind
{
    Restart,
    BackAndForth,
}

/// <summary>
/// A change over time. It begins when the frame next runs its tweens, so it is set up by chained calls on what made it.
/// Awaiting it gives true when it completed and false when it was cut short.
/// </summary>
public abstract class Tween
{
    public const int Forever = int.MaxValue;

    private Action? _completed;
    private Action? _updated;
    private TaskCompletionSource<bool>? _ended;
    private bool? _outcome;
    private float _delay;
    private int _loops = 1;
    private int _loop;
    private LoopKind _loopKind;
    private double _time = -1;

    private protected Tween(Tweener tweener, object? target)
    {
        Tweener = tweener;
        Target = target;
    }

    public object? Target { get; private set; }

    /// <summary>Neither completed nor stopped; a paused tween is still active.</summary>
    public bool IsActive => _outcome is null;

    public bool IsPaused { get; set; }

    /// <summary>With its delay and all its loops.</summary>
    public double TotalLength => _delay + (double)Length * _loops;

    public Task<bool> Ended => _outcome is { } outcome ? Task.FromResult(outcome) : (_ended ??= new()).Task;

    internal TimeKind Time { get; private set; }

    private protected Tweener Tweener { get; }

    private protected Func<float, float>? Easing { get; private set; }

    /// <summary>Of one loop.</summary>
    private protected abstract float Length { get; }

    public Tween Eased(Func<float, float> ease)
    {
        Easing = ease;
        return this;
    }

    public Tween Delayed(float seconds)
    {
        _delay = seconds;
        return this;
    }

    public Tween Looped(int times = Forever, LoopKind kind = LoopKind.Restart)
    {
        (_loops, _loopKind) = (Math.Max(times, 1), kind);
        return this;
    }

    /// <summary>Goes on while the game is paused.</summary>
    public Tween Unscaled(bool isUnscaled = true)
    {
        Time = isUnscaled ? TimeKind.Unscaled : TimeKind.Game;
        return this;
    }

    /// <summary>The tween ends with this target, and can be stopped by it.</summary>
    public Tween For(object target)
    {
        Target = target;
        return this;
    }

    public Tween OnUpdate(Action action)
    {
        _updated += action;
        return this;
    }

    /// <summary>Not called when the tween is cut short.</summary>
    public Tween OnComplete(Action action)
    {
        _completed += action;
        return this;
    }

    /// <summary>Leaves the value where it is.</summary>
    public void Stop() => End(completed: false);

    /// <summary>Jumps to the end; an endless tween to the end of its present loop.</summary>
    public void Complete()
    {
        if (_loops == Forever)
            _loops = _loop + 1;
        Advance(double.MaxValue);
    }

    public TaskAwaiter<bool> GetAwaiter() => Ended.GetAwaiter();

    internal void Advance(double seconds)
    {
        try
        {
            Seek(Math.Max(_time, 0) + seconds);
            if (_time >= TotalLength)
                End(completed: true);
        }
        catch (Exception exception)
        {
            Tweener.Log.Exception(exception, $"Tween of {Target}");
            Stop();
        }
    }

    /// <summary>Shows the tween at a time since its start; a negative time is before it.</summary>
    internal void Seek(double time)
    {
        if (Target is not null && Target.IsMissing())
            Stop();

        var before = _time;
        _time = time >= TotalLength - 1e-6 ? TotalLength : Math.Max(time, -1);
        if (!IsActive || _time == before || (_time < _delay && before < _delay))
            return;

        ShowAt(_time - _delay);
        _updated?.Invoke();
        if (_time < TotalLength || !IsActive)
            return;

        // A tween on its own is over when its callback runs, which may well start the next one on the same target.
        if (Tweener.Runs(this))
            End(completed: true);
        else
            _completed?.Invoke();
    }

    internal virtual void StopWithin(SceneObject root)
    {
        if ((Target as SceneObject ?? (Target as Component)?.Object)?.IsWithin(root) == true)
            Stop();
    }

    internal virtual void End(bool completed)
    {
        if (!IsActive)
            return;

        _outcome = completed;
        if (Tweener.Remove(this) && completed)
            Tweener.Log.Raise(_completed);
        _ended?.SetResult(completed);
    }

    /// <summary>Shows one loop at a time up to its <see cref="Length"/>; a negative time is before it.</summary>
    private protected abstract void Show(float time);

    private void ShowAt(double played)
    {
        var loop = Length > 0 ? (int)Math.Clamp(played / Length, 0, _loops - 1) : 0;
        while (_loop < loop && IsActive)
        {
            // No loop's end is skipped, however long the frame, since callbacks hang on it.
            Show(IsBackwards(_loop++) ? 0 : Length);
            if (_loopKind == LoopKind.Restart)
                Show(-1);
        }

        _loop = loop;
        var time = _time >= TotalLength ? Length : (float)(played - (double)loop * Length);
        if (IsActive)
            Show(IsBackwards(loop) ? Length - time : time);
    }

    private bool IsBackwards(int loop) => _loopKind == LoopKind.BackAndForth && loop % 2 == 1;
}
