/*
 * Keeps the tweens that run on their own and moves each one on by its clock's step in Update. The
 * To overloads, Number and After all come down to Drive, which puts a new ValueTween on the
 * running list at once. A tween leaves the list through Remove, either when it ends or when a
 * sequence takes it in as a step and from then on drives it by Seek.
 */
namespace Gloamvale.Engine.Tweens;

/// <summary>Makes and runs tweens. A target that can be destroyed takes its tweens with it.</summary>
public sealed class Tweener
{
    private readonly Clock _clock;
    private readonly WalkList<Tween> _running = new();

    internal Tweener(Clock clock, Log log)
    {
        _clock = clock;
        Log = log;
    }

    internal Log Log { get; }

    /// <summary>
    /// The lerp does not clamp, so an easing that passes 1, such as OutBack, carries the value
    /// beyond its end and back.
    /// </summary>
    public Tween To(object? target, Func<float> read, Action<float> write, float end, float seconds) =>
        Drive(target, seconds, read, (start, share) => write(float.Lerp(start, end, share)));

    public Tween To(object? target, Func<Vector2> read, Action<Vector2> write, Vector2 end, float seconds) =>
        Drive(target, seconds, read, (start, share) => write(Vector2.Lerp(start, end, share)));

    public Tween To(object? target, Func<Vector3> read, Action<Vector3> write, Vector3 end, float seconds) =>
        Drive(target, seconds, read, (start, share) => write(Vector3.Lerp(start, end, share)));

    public Tween To(object? target, Func<Color> read, Action<Color> write, Color end, float seconds) =>
        Drive(target, seconds, read, (start, share) => write(Color.Lerp(start, end, share)));

    /// <summary>The short way.</summary>
    public Tween To(object? target, Func<Quaternion> read, Action<Quaternion> write, Quaternion end, float seconds) =>
        Drive(target, seconds, read, (start, share) => write(Quaternion.Slerp(start, end, share)));

    public Tween Number(object? target, float start, float end, float seconds, Action<float> write) =>
        To(target, () => start, write, end, seconds);

    /// <summary>The general form: shows a value from what was read at the start and the eased share of the way.</summary>
    public Tween Drive<T>(object? target, float seconds, Func<T> read, Action<T, float> show) =>
        Add(new ValueTween<T>(this, target, seconds, read, show));

    /// <summary>
    /// Counts from 0 to 0 only to pass the time; the action hangs on completion, so stopping the
    /// tween drops it. Even with 0 seconds it waits until the tween is next advanced.
    /// </summary>
    public Tween After(float seconds, Action action) => Number(null, 0, 0, seconds, static _ => { }).OnComplete(action);

    public Sequence Sequence(object? target = null) => Add(new Sequence(this, target));

    /// <summary>
    /// Looks at running tweens only: a step inside a sequence does not count, just the target of
    /// the sequence itself.
    /// </summary>
    public bool IsTweening(object target)
    {
        foreach (var tween in _running)
        {
            if (tween.Target == target)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Unlike StopWithin this does not reach into sequences, so a step with this target goes on if
    /// its sequence has another.
    /// </summary>
    public void StopFor(object target, bool complete = false) => StopWhere(tween => tween.Target == target, complete);

    /// <summary>Those of the object, of all below it and of their components, also where they are steps of a sequence.</summary>
    public void StopWithin(SceneObject root)
    {
        foreach (var tween in _running)
            tween.StopWithin(root);
    }

    public void StopAll() => StopWhere(static _ => true, complete: false);

    internal bool Runs(Tween tween) => _running.Contains(tween);

    /// <summary>
    /// The result tells End whether the tween ran on its own. Only then does End raise the
    /// completion callback, since Seek calls it for a step.
    /// </summary>
    internal bool Remove(Tween tween)
    {
        var wasRunning = Runs(tween);
        _running.Remove(tween);
        return wasRunning;
    }

    internal void Update()
    {
        foreach (var tween in _running)
        {
            // The target is checked before the pause, so that a paused tween does not outlive it.
            if (tween.Target is not null && tween.Target.IsMissing())
                tween.Stop();
            else if (!tween.IsPaused)
                tween.Advance(_clock.DeltaOf(tween.Time));
        }
    }

    private T Add<T>(T tween)
        where T : Tween
    {
        _running.Add(tween);
        return tween;
    }

    private void StopWhere(Func<Tween, bool> matches, bool complete)
    {
        foreach (var tween in _running)
        {
            if (!matches(tween))
                continue;
            if (complete)
                tween.Complete();
            else
                tween.Stop();
        }
    }
}
