/*
 * Checks the two services that hold a state for as long as some locker wants it: TimeManager for
 * the game's pause and ActionQueueCounterToggle for an on/off switch. Tests take and release locks
 * with different owners, change scenes or act from inside handlers, then read the state and the
 * recorded events.
 */
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Core.Queues;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Tests.Game.Core;

public sealed class LockerTests
{
    /// <summary>
    /// Plain objects serve as lockers because nothing but their identity counts.
    /// </summary>
    private readonly object _first = new();
    private readonly object _second = new();

    [Fact]
    public void ThePauseLastsUntilTheLastLockerLetsGo()
    {
        using var test = new TestRuntime();
        var time = new TimeManager(test.Runtime);
        var told = "";
        time.OnGamePause += () => told += "pause ";
        time.OnGameResume += () => told += "resume";

        time.PauseGame(_first);
        // A second pause by the same locker adds nothing, so one resume releases it. The resume by
        // a stranger has no effect, and the clock stands still until the second locker lets go.
        time.PauseGame(_first);
        time.PauseGame(_second);
        time.ResumeGame(new object());
        time.ResumeGame(_first);
        Assert.Equal(0, test.Runtime.Clock.TimeScale);

        time.ResumeGame(_second);
        Assert.Equal(1, test.Runtime.Clock.TimeScale);
        Assert.Equal("pause resume", told);
    }

    [Fact]
    public void AResumeFromAPauseHandlerReachesLaterListenersAfterThePause()
    {
        using var test = new TestRuntime();
        var time = new TimeManager(test.Runtime);
        var told = "";
        // This handler resumes while the pause is still being announced. The resume must wait
        // until the next listener has heard of the pause, or the order would be reversed.
        time.OnGamePause += () => time.ResumeGame(_first);
        time.OnGamePause += () => told += "pause ";
        time.OnGameResume += () => told += "resume";

        time.PauseGame(_first);

        Assert.Equal(("pause resume", 1f), (told, test.Runtime.Clock.TimeScale));
    }

    [Fact]
    public void NoPauseOutlivesTheSceneOfItsLocker()
    {
        using var test = new TestRuntime();
        var time = new TimeManager(test.Runtime);
        var locker = test.Runtime.CreateObject("Popup").Add<AsyncProcessor>();
        time.PauseGame(locker);

        test.Load(_ => { });

        Assert.Equal(1, test.Runtime.Clock.TimeScale);
        // Keeping the locker alive proves that the scene change ended the pause, not the garbage
        // collector.
        GC.KeepAlive(locker);
    }

    [Fact]
    public void ALockEndsWithTheSceneWhoseServiceHoldsItButNotThatOfAProjectsService()
    {
        using var test = new TestRuntime();
        var (ofScene, ofProject) = (new ActionQueueCounterToggle(test.Runtime), new ActionQueueCounterToggle(test.Runtime));
        test.Runtime.Project.BindInstance(_second);
        // The second service is bound in the project and in the scene; belonging to the project
        // must win, so its lock stays.
        test.Load(scene => Array.ForEach([_first, _second], service => scene.Container.BindInstance(service)));
        ofScene.Enable(_first);
        ofProject.Enable(_second);

        test.Load(_ => { });

        Assert.Equal((false, true), (ofScene.IsToggled, ofProject.IsToggled));
    }

    [Fact]
    public void AToggleThatIsReleasedByItsOwnHandlerEndsOff()
    {
        using var test = new TestRuntime();
        var toggle = new ActionQueueCounterToggle(test.Runtime);
        List<bool> changes = [];
        toggle.ToggleChange += isOn =>
        {
            changes.Add(isOn);
            // The handler runs again for the change to off and calls Disable once more, which must
            // not raise a third change.
            toggle.Disable(_first);
        };

        toggle.Enable(_first);

        Assert.Equal([true, false], changes);
        Assert.False(toggle.IsToggled);
    }

    [Fact]
    public void NestedRequestsWaitTheirTurnEvenWhenTheRunningActionFails()
    {
        using var test = new TestRuntime();
        var toggle = new ActionQueueCounterToggle(test.Runtime);

        Assert.Throws<InvalidDataException>(() => toggle.RunAction(() =>
        {
            // The request waits until the running action is over, hence the toggle is still off on
            // the next line. The exception reaches the caller, yet the waiting request is carried
            // out.
            toggle.Enable(_first);
            Assert.False(toggle.IsToggled);
            throw new InvalidDataException();
        }));
        Assert.True(toggle.IsToggled);

        // A further request shows that the queue is not left blocked by the failure.
        toggle.Disable(_first);
        Assert.False(toggle.IsToggled);
    }
}
