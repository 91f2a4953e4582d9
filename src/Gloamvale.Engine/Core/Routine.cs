namespace Gloamvale.Engine.Core;

/// <summary>Steps that run over several frames, started by a <see cref="RoutineHost"/>.</summary>
public sealed class Routine
{
    private readonly Scheduler _scheduler;
    private readonly Stack<IEnumerator<Wait>> _steps = new(2);

    internal Routine(Scheduler scheduler, IEnumerator<Wait> steps)
    {
        _scheduler = scheduler;
        _steps.Push(steps);
    }

    public bool IsRunning { get; private set; } = true;

    /// <summary>It is never resumed, not even for a <c>finally</c>. One that stops itself runs on to its next wait.</summary>
    public void Stop() => IsRunning = false;

    internal void Advance()
    {
        try
        {
            _scheduler.ThrowIfConditionFailed();
            while (IsRunning && _steps.TryPeek(out var steps))
            {
                if (!steps.MoveNext())
                {
                    _steps.Pop();
                }
                else if (steps.Current.Steps is { } inner)
                {
                    _steps.Push(inner);
                }
                else if (IsRunning && !steps.Current.IsNeedless)
                {
                    _scheduler.Resume(steps.Current, this);
                    return;
                }
            }
        }
        catch (Exception exception)
        {
            _scheduler.Log.Exception(exception, "Routine");
        }

        IsRunning = false;
    }
}
