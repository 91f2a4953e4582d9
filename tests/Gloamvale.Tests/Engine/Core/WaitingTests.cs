/*
 * Checks how tasks and routines wait on the game's scheduler: in which order they resume, which
 * clock they follow, and how they end by cancelling, failure or the loss of their object. A test
 * starts some waits, steps a TestRuntime by hand and then compares what was noted in _calls.
 * Nothing waiting for a later frame goes on until Step, Run or Await moves the game, so the place
 * of each assertion between the steps is part of what is tested.
 */
namespace Gloamvale.Tests.Engine.Core;

public sealed class WaitingTests
{
    /// <summary>
    /// Holds the names in the order in which the waits ended. xUnit makes a new instance for each
    /// test case, so it starts out empty.
    /// </summary>
    private readonly List<string> _calls = [];

    [Fact]
    public void WaitersResumeInTheOrderInWhichTheyBeganAndWhatHoldsAlreadyDoesNotWait()
    {
        using var test = new TestRuntime();
        var scheduler = test.Runtime.Scheduler;
        var isOpen = false;
        _ = Note("until", scheduler.Until(() => isOpen));
        _ = Note("two frames", scheduler.Frames(2));
        _ = Note("delay", scheduler.Delay(0.01f));
        _ = Note("frame", scheduler.NextFrame());
        _ = Note("holds", scheduler.Until(() => true));
        // An async method runs on the caller's stack until it meets an unfinished wait. The
        // condition that holds already is therefore noted before the first step, though it was
        // begun last.
        Assert.Equal(["holds"], _calls);

        isOpen = true;
        test.Step();
        // The order is that of the beginnings, not of the kinds of wait: "delay" began before
        // "frame" and is due in the same step. "two frames" began earlier than both but still
        // lacks a frame.
        Assert.Equal(["holds", "until", "delay", "frame"], _calls);
        test.Step();
        Assert.Equal("two frames", _calls[^1]);
    }

    [Theory]
    [InlineData(false, "Unscaled Real")]
    [InlineData(true, "Real")]
    public void APauseHoldsGameTimeAndAFullStopUnscaledTimeToo(bool isStopped, string ended)
    {
        using var test = new TestRuntime();
        (test.Runtime.Clock.TimeScale, test.Runtime.Clock.IsStopped) = (0, isStopped);
        foreach (var time in Enum.GetValues<TimeKind>())
            _ = Note(time.ToString(), test.Runtime.Scheduler.Delay(0.5f, time));

        test.Run(1);

        Assert.Equal(ended, string.Join(' ', _calls));
    }

    [Fact]
    public void CancellingEndsAWaitByThrowingOrQuietlyAndIsNeverLogged()
    {
        using var test = new TestRuntime();
        using var life = new CancellationTokenSource();
        var loud = Note("went on", test.Runtime.Scheduler.Delay(9, life.Token));
        loud.Forget(test.Runtime.Log);
        var quiet = Quiet();

        life.Cancel();

        // Quietly turns the cancelling into the result false, where a plain await throws.
        Assert.False(test.Await(quiet, 0.1f));
        // The throw inside Note ends it before it can add its name, which is why _calls stays
        // empty.
        Assert.True(loud.IsCanceled);
        Assert.Empty(_calls);

        async Task<bool> Quiet() => await test.Runtime.Scheduler.Delay(9, life.Token).Quietly();
    }

    [Fact]
    public void AConditionThatThrowsFailsItsOwnWaiterAndNoOther()
    {
        using var test = new TestRuntime();
        var isBroken = false;
        // The condition is false at first, so the wait really begins, and the throw comes later
        // from inside a step. There it must not keep the "frame" waiter, which stands behind it,
        // from resuming.
        var failing = test.Runtime.Scheduler.Until(() => isBroken ? throw new InvalidOperationException() : false);
        Note("never", failing).Forget(test.Runtime.Log);
        _ = Note("frame", test.Runtime.Scheduler.NextFrame());

        isBroken = true;
        test.Step(2);

        Assert.IsType<InvalidOperationException>(Assert.Single(test.TakeExceptions()));
        Assert.Equal(["frame"], _calls);
    }

    [Fact]
    public void AResultFromAnotherThreadArrivesOnTheMainThread()
    {
        using var test = new TestRuntime();
        Assert.Equal(Environment.CurrentManagedThreadId, test.Await(ThreadAfterWork()));

        async Task<int> ThreadAfterWork()
        {
            // The work ends on a pool thread. The short sleep makes it likely that the task is
            // still running when it is awaited, so that the way back to the main thread is really
            // used.
            await test.Runtime.Scheduler.Outside(Task.Run(() => Thread.Sleep(5)));
            return Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public void OfTwoGamesOnOneThreadEachResumesOnlyItsOwnWork()
    {
        using var first = new TestRuntime();
        using var second = new TestRuntime();
        var answer = new TaskCompletionSource();
        // Ask begins inside a step of the first game, so the rest of it belongs to that game. The
        // answer is then set between steps, and three steps of the second game must leave it
        // alone.
        first.Runtime.Scheduler.Post(() => _ = Ask());
        first.Step();

        answer.SetResult();
        second.Step(3);
        Assert.Empty(_calls);
        first.Step();
        Assert.Equal(["answered"], _calls);

        async Task Ask()
        {
            await answer.Task;
            _calls.Add("answered");
        }
    }

    [Fact]
    public void RoutinesEndWithTheObjectButNotWithTheEnabledFlag()
    {
        using var test = new TestRuntime();
        var host = test.Runtime.CreateObject("Host").Add<Plain>();
        // Start runs the routine at once up to its first wait, and through the nested Inner too,
        // so "inner" is noted before any step.
        var routine = host.Routines.Start(Outer());
        Assert.Equal(["inner"], _calls);

        host.Enabled = false;
        test.Step();
        Assert.Equal(2, _calls.Count);

        // Switching the object off ends its routines for good. A routine started meanwhile doesn't
        // even run its first step, and switching the object on again revives nothing, so the count
        // stays at 2.
        host.Object.IsActive = false;
        Assert.False(host.Routines.Start(Inner()).IsRunning);
        host.Object.IsActive = true;
        test.Step();
        Assert.Equal((2, false), (_calls.Count, routine.IsRunning));

        IEnumerator<Wait> Outer()
        {
            yield return Wait.For(Inner());
        }

        IEnumerator<Wait> Inner()
        {
            while (true)
            {
                _calls.Add("inner");
                yield return Wait.NextFrame;
            }
        }
    }

    [Fact]
    public void ARoutineDoesNotGoOnAfterATaskThatFailed()
    {
        using var test = new TestRuntime();
        var work = new TaskCompletionSource();
        var routine = test.Runtime.Routines.Start(Steps());

        // The failed task is logged as an exception and ends the routine at its yield, so the line
        // after it is not reached.
        work.SetException(new IOException());
        test.Step();

        Assert.IsType<IOException>(Assert.Single(test.TakeExceptions()));
        Assert.False(routine.IsRunning || _calls.Count > 0);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.For(work.Task);
            _calls.Add("went on");
        }
    }

    [Fact]
    public void ARoutineCanReplaceItselfInItsFirstStep()
    {
        using var test = new TestRuntime();
        var host = test.Runtime.Routines;
        host.Start(First());
        test.Step(2);

        Assert.Equal(["first runs to its wait", "second"], _calls);

        IEnumerator<Wait> First()
        {
            // An iterator can't be broken off between two yields. First is stopped here but still
            // runs to its own yield, and only then is it left behind, while Second, which it
            // started, goes on.
            host.StopAll();
            host.Start(Second());
            _calls.Add("first runs to its wait");
            yield return Wait.NextFrame;
            _calls.Add("first again");
        }

        IEnumerator<Wait> Second()
        {
            yield return Wait.NextFrame;
            _calls.Add("second");
        }
    }

    [Fact]
    public void WaitingAndTweeningFrameAfterFrameAllocateNothing()
    {
        using var test = new TestRuntime();
        _ = Spin();
        test.Runtime.Routines.Start(Steps());
        var mover = test.Runtime.CreateObject("Mover");
        test.Runtime.Tweens.Sequence().Then(mover.MoveTo(Vector3.One, 0.1f)).Pause(0.1f).Looped();
        // The first frames may allocate while code is compiled and lists and pools grow. Only the
        // frames after them are measured.
        test.Step(20);

        // This counter covers the current thread alone, so tests that run at the same time on
        // other threads don't disturb it.
        var before = GC.GetAllocatedBytesForCurrentThread();
        test.Step(100);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        async Task Spin()
        {
            while (true)
                await test.Runtime.Scheduler.NextFrame();
        }

        static IEnumerator<Wait> Steps()
        {
            while (true)
                yield return Wait.Seconds(0.05f);
        }
    }

    /// <summary>
    /// Adds the name only if the wait ends well. A cancelled or failed wait throws at the await and
    /// leaves no entry.
    /// </summary>
    private async Task Note(string name, Awaitable wait)
    {
        await wait;
        _calls.Add(name);
    }

    private sealed class Plain : Component;
}
