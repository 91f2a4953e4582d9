namespace Gloamvale.Engine.Tweens;

/// <summary>Tweens after and beside each other, run as one. A step gets its delay and loops before it is added.</summary>
public sealed class Sequence : Tween
{
    private readonly List<(float Start, Tween Tween)> _steps = [];
    private float _length;
    private float _lastStart;
    private float _shown = -1;

    internal Sequence(Tweener tweener, object? target)
        : base(tweener, target)
    {
    }

    private protected override float Length => _length;

    /// <summary>After everything so far.</summary>
    public Sequence Then(Tween step) => At(_length, step);

    /// <summary>Together with the step before.</summary>
    public Sequence With(Tween step) => At(_lastStart, step);

    public Sequence At(float seconds, Tween step)
    {
        Tweener.Remove(step);
        _steps.Insert(_steps.FindLastIndex(earlier => earlier.Start <= seconds) + 1, (seconds, step));
        _lastStart = seconds;
        _length = Math.Max(_length, seconds + (float)step.TotalLength);
        return this;
    }

    public Sequence Pause(float seconds)
    {
        _lastStart = _length;
        _length += seconds;
        return this;
    }

    public Sequence Call(Action action) => Then(Tweener.After(0, action));

    internal override void StopWithin(SceneObject root)
    {
        base.StopWithin(root);
        foreach (var (_, step) in _steps)
            step.StopWithin(root);
    }

    internal override void End(bool completed)
    {
        base.End(completed);
        foreach (var (_, step) in _steps)
            step.End(completed);
    }

    private protected override void Show(float time)
    {
        if (Easing is not null && time > 0 && time < _length)
            time = Easing(time / _length) * _length;

        // Going back, the earliest step must have the last word on a value that several share.
        var isForwards = time >= _shown;
        _shown = time;
        for (var i = 0; i < _steps.Count && IsActive; i++)
        {
            var (start, step) = _steps[isForwards ? i : _steps.Count - 1 - i];
            step.Seek(time >= _length ? step.TotalLength : time - start);
        }
    }
}
