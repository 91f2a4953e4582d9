using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.ExceptionServices;

namespace Gloamvale.Engine.Core;

/// <summary>Resumes everything that waits, on the main thread, in the order in which it began to wait.</summary>
public sealed class Scheduler
{
    private readonly Clock _clock;
    private readonly List<Waiter> _waiters = [];
    private readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> _posted = new();
    private int _outside;
    private ExceptionDispatchInfo? _failedCondition;

    internal Scheduler(Clock clock, Log log)
    {
        _clock = clock;
        Log = log;
        Context = new MainThreadContext(this);
    }

    /// <summary>That of the runtime whose main thread is calling, for the rare code that can be handed nothing.</summary>
    public static Scheduler Current =>
        (SynchronizationContext.Current as MainThreadContext)?.Owner ?? throw new InvalidOperationException("This is no main thread.");

    /// <summary>Work on another thread, or an answer from outside, is still to come.</summary>
    public bool IsBusy => _outside > 0 || !_posted.IsEmpty;

    internal Log Log { get; }

    internal SynchronizationContext Context { get; }

    public Awaitable NextFrame(CancellationToken token = default) => new(this, Wait.NextFrame, token);

    public Awaitable Frames(int count, CancellationToken token = default) => new(this, Wait.Frames(count), token);

    public Awaitable Until(Func<bool> condition, CancellationToken token = default) => new(this, Wait.Until(condition), token);

    public Awaitable While(Func<bool> condition, CancellationToken token = default) => new(this, Wait.While(condition), token);

    public Awaitable Delay(float seconds, CancellationToken token = default) => Delay(seconds, TimeKind.Game, token);

    public Awaitable Delay(float seconds, TimeKind time, CancellationToken token = default) =>
        new(this, Wait.Seconds(seconds, time), token);

    /// <summary>Waits for a task for at most so many real seconds; false when it took longer. The task itself goes on.</summary>
    public async Task<bool> Within(float seconds, Task task, CancellationToken token = default)
    {
        var deadline = _clock.RealTime + seconds;
        await Until(() => task.IsCompleted || _clock.RealTime >= deadline, token);
        if (!task.IsCompleted)
        {
            task.Forget(Log);
            return false;
        }

        await task;
        return true;
    }

    /// <summary>Takes the place of <c>Task.Run</c>. In a repeatable run the result comes with the next frame.</summary>
    public Task<T> InBackground<T>(Func<T> work) => Outside(_clock.IsRepeatable ? WithNextFrame(work) : Task.Run(work));

    /// <inheritdoc cref="InBackground{T}(Func{T})"/>
    public Task InBackground(Action work) => InBackground(() =>
    {
        work();
        return true;
    });

    /// <summary>Counts a task that the frames don't drive, such as a web request, towards <see cref="IsBusy"/>.</summary>
    public async Task Outside(Task task)
    {
        Interlocked.Increment(ref _outside);
        try
        {
            await task;
        }
        finally
        {
            Interlocked.Decrement(ref _outside);
        }
    }

    /// <inheritdoc cref="Outside(Task)"/>
    public async Task<T> Outside<T>(Task<T> task)
    {
        await Outside((Task)task);
        return task.Result;
    }

    /// <summary>
    /// For the end of a run, when no frame comes any more: takes answers from outside until the task has ended, for at most so many
    /// real seconds. What waits for frames stays where it is.
    /// </summary>
    public void Finish(Task task, float seconds)
    {
        var began = Stopwatch.GetTimestamp();
        while (!task.IsCompleted && Stopwatch.GetElapsedTime(began).TotalSeconds < seconds)
        {
            RunPosted();
            Thread.Sleep(1);
        }
    }

    /// <summary>Hands work from any thread to the main thread.</summary>
    public void Post(Action action) => _posted.Enqueue((static state => ((Action)state!)(), action));

    internal void Resume(Wait wait, Action continuation, CancellationToken token) => Add(wait, continuation, null, token);

    internal void Resume(Wait wait, Routine routine) => Add(wait, null, routine, default);

    internal void ThrowIfConditionFailed()
    {
        var failure = _failedCondition;
        _failedCondition = null;
        failure?.Throw();
    }

    internal void RunFrame()
    {
        RunPosted();
        var (count, kept) = (_waiters.Count, 0);
        for (var i = 0; i < count; i++)
        {
            var waiter = _waiters[i];
            if (waiter.Routine is { IsRunning: false })
                continue;

            // What has begun to wait in this frame waits for the next one at least.
            if (!waiter.Token.IsCancellationRequested && (waiter.Began == _clock.Frame || !IsOver(waiter)))
                _waiters[kept++] = waiter;
            else if (waiter.Routine is { } routine)
                routine.Advance();
            else
                Log.Guard(waiter.Continuation!, static continuation => continuation());
        }

        _waiters.RemoveRange(kept, count - kept);
    }

    // Only what is there now: work that posts itself again must not hold the frame.
    private void RunPosted()
    {
        for (var left = _posted.Count; left > 0 && _posted.TryDequeue(out var work); left--)
            Log.Guard(work.Call, work.State, static (call, state) => call(state));
    }

    private async Task<T> WithNextFrame<T>(Func<T> work)
    {
        await NextFrame();
        return work();
    }

    private void Add(Wait wait, Action? continuation, Routine? routine, CancellationToken token) =>
        _waiters.Add(new Waiter(wait, _clock.Frame, wait.DeadlineFromNow(_clock), continuation, routine, token));

    private bool IsOver(in Waiter waiter)
    {
        try
        {
            return waiter.Wait.IsOver(_clock, waiter.Deadline);
        }
        catch (Exception exception)
        {
            // The waiter is resumed next and meets the failure where it waited.
            _failedCondition = ExceptionDispatchInfo.Capture(exception);
            return true;
        }
    }

    private readonly record struct Waiter(
        Wait Wait, long Began, double Deadline, Action? Continuation, Routine? Routine, CancellationToken Token);

    private sealed class MainThreadContext(Scheduler scheduler) : SynchronizationContext
    {
        public Scheduler Owner => scheduler;

        public override void Post(SendOrPostCallback d, object? state) => scheduler._posted.Enqueue((d, state));

        public override SynchronizationContext CreateCopy() => this;
    }
}
