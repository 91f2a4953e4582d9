/*
 * Checks the life of objects, components, services and scenes: in what order their hooks run, what
 * happens when they are destroyed, switched off or throw, and how one scene follows another. Probe
 * and Service write each hook they get into the shared _calls list, which the tests compare with
 * the expected order. Some tests clear it first, to leave out what the setup wrote. Load brings up
 * a scene, and Step runs one frame or the given number of them.
 */
namespace Gloamvale.Tests.Engine.Core;

public sealed class LifeTests
{
    private readonly List<string> _calls = [];

    [Fact]
    public void ASceneInjectsThenCreatesServicesThenWakesEnablesInitialisesAndStarts()
    {
        using var test = new TestRuntime();
        test.Load(scene =>
        {
            scene.Add("A").Add(new Probe("a", _calls));
            scene.Add("B").Add(new Probe("b", _calls)).Object.IsActive = false;
            scene.Add("C").Add(new Probe("c", _calls));
            scene.Container.Bind<Service>().AndInterfaces().WithArguments(_calls);
        });

        // B is inactive, so b is injected but gets no further hook. The service makes an object in
        // its own constructor, which wakes at once, before those of the scene, and is not
        // injected, as it is added through the runtime.
        Assert.Equal(
            "a injected, b injected, c injected, service made, made wake, made enable, a wake, c wake, a enable, c enable, "
            + "service initialised, made start, a start, c start",
            string.Join(", ", _calls.TakeWhile(call => call != "service tick")));
    }

    [Fact]
    public void AFrameRunsItsPhasesInOrder()
    {
        using var test = new TestRuntime();
        var scene = test.Load(scene => scene.Container.Bind<Service>().AndInterfaces().WithArguments(_calls));
        scene.Routines.Start(Steps());
        // Even a delay of 0 waits for the tweens of the next frame; had it been called at once,
        // Clear would have removed its note.
        test.Runtime.Tweens.After(0, () => _calls.Add("tween"));
        _calls.Clear();

        test.Step();

        Assert.Equal(["made step", "service tick", "made update", "routine", "tween", "made late"], _calls);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.NextFrame;
            _calls.Add("routine");
        }
    }

    [Fact]
    public void ATemplateIsInjectedWholeBeforeItWakesAndItsPrototypeNeverIs()
    {
        using var test = new TestRuntime();
        test.Runtime.Content.AddTemplate("Pair", root =>
        {
            root.Add(new Probe("a", _calls));
            root.AddChild("Child").Add(new Probe("b", _calls));
        });
        var template = test.Runtime.Content.Require<Template>("Pair");

        // The prototype holds probes of its own, yet the list below has one entry per hook and
        // probe, all from the instance.
        Assert.NotNull(template.Prototype.GetInChildren<Probe>());
        var instance = template.Instantiate(test.Runtime.Project);

        Assert.Equal("Pair", instance.Name);
        Assert.Equal(["a injected", "b injected", "a wake", "b wake", "a enable", "b enable"], _calls);
    }

    [Fact]
    public void ActivatingAgainEnablesButNeitherWakesNorStartsAgain()
    {
        using var test = new TestRuntime();
        var parent = test.Runtime.CreateObject("Parent");
        var probe = parent.AddChild("Child").Add(new Probe("a", _calls));
        test.Step();
        _calls.Clear();

        parent.IsActive = false;
        // Switching off the parent leaves the child's own flag and Enabled as they were; only
        // IsActiveInHierarchy turns false, and the step after this one writes nothing.
        Assert.True(probe.Object.IsActive && probe.Enabled && !probe.Object.IsActiveInHierarchy);
        test.Step();
        parent.IsActive = true;
        test.Step();

        Assert.Equal(["a disable", "a enable", "a step", "a update", "a late"], _calls);
    }

    [Fact]
    public void WhatIsDestroyedInAFrameIsMissingAtOnceAndGetsNoMoreHooks()
    {
        using var test = new TestRuntime();
        var victim = test.Runtime.CreateObject("Victim");
        test.Runtime.CreateObject("Killer").Add(new OnUpdate(victim.Destroy));
        IUpdate probe = victim.AddChild("Child").Add(new Probe("a", _calls));

        // Killer was created first, so its update runs before the probe's: in the first frame the
        // probe gets its physics step but no update. In the second, Destroy is called on an object
        // already gone and adds nothing.
        test.Step(2);

        Assert.True(probe.IsMissing());
        Assert.Equal(["a wake", "a enable", "a start", "a step", "a disable", "a destroy"], _calls);
    }

    [Fact]
    public void AComponentMayDestroyItsObjectWhileItIsDestroyedItself()
    {
        using var test = new TestRuntime();
        var holder = test.Runtime.CreateObject("Holder");
        holder.Add(new Probe("a", _calls));

        // Destroying the component calls OnDisable, which destroys the holder, which holds that
        // same component. The probe still has to get each of its last hooks just once.
        holder.Add(new OnDisabled(holder.Destroy)).Destroy();

        Assert.Equal(["a wake", "a enable", "a disable", "a destroy"], _calls);
    }

    [Fact]
    public void WhatIsAddedToADestroyedObjectIsDestroyedToo()
    {
        using var test = new TestRuntime();
        var (gone, moved) = (test.Runtime.CreateObject("Gone"), test.Runtime.CreateObject("Moved"));
        moved.Add(new Probe("moved", _calls));
        gone.Destroy();
        _calls.Clear();

        // The object and its component are still returned, but gone already: the probe never woke,
        // so it gets no hook, not even destroy. The moved one was awake and is both disabled and
        // destroyed.
        var late = gone.AddChild("Late").Add(new Probe("late", _calls));
        moved.SetParent(gone);

        Assert.True(late.IsMissing() && late.Object.IsMissing() && moved.IsMissing());
        Assert.Equal(["moved disable", "moved destroy"], _calls);
    }

    [Fact]
    public void AHookThatThrowsInEveryFrameFloodsNoFileAndAFailingLogListenerStopsNothing()
    {
        using var test = new TestRuntime();
        test.Runtime.Log.Written += _ => throw new InvalidOperationException("deaf");
        test.Runtime.CreateObject("Faulty").Add(new OnUpdate(() => throw new InvalidOperationException("broken")));
        // The frame number makes the first argument differ in each frame, so repeats have to be
        // kept out of the file even when that argument is never the same twice.
        test.Runtime.CreateObject("Painter").Add(new OnUpdate(() => test.Runtime.Log.Guard(
            ("paint", test.Runtime.Clock.Frame), static _ => throw new InvalidOperationException("no paint"))));

        test.Step(200);

        Assert.Equal(400, test.TakeExceptions().Count);
        test.Runtime.Log.Dispose();
        var lines = File.ReadAllLines(Path.Combine(test.Runtime.DataFolder, "log.txt"));
        Assert.InRange(lines.Count(line => line.Contains("Faulty: broken")), 2, 10);
        Assert.InRange(lines.Count(line => line.Contains("no paint")), 2, 20);
    }

    [Fact]
    public void AHookThatThrowsIsLoggedAndTheFrameGoesOn()
    {
        using var test = new TestRuntime();
        test.Runtime.CreateObject("Faulty").Add(new OnUpdate(() => throw new InvalidOperationException("broken")));
        test.Runtime.CreateObject("Sound").Add(new Probe("a", _calls));

        test.Step();

        Assert.Contains("a update", _calls);
        Assert.Single(test.TakeExceptions());
        Assert.Contains("Faulty", Assert.Single(test.Logged(LogKind.Exception)));
    }

    [Theory]
    [InlineData(null, true)]
    [InlineData(1, false)]
    public void ARunThatHasFailedIsNotStartedAgain(int? exitCode, bool isRestarted)
    {
        using var test = new TestRuntime();
        if (exitCode is { } code)
            test.Runtime.Quit(code);

        test.Runtime.Restart();
        test.Runtime.Restart();

        // Without an exit code the run counts as 0 and may restart; after Quit(1) both calls of
        // Restart are without effect.
        Assert.Equal((exitCode ?? 0, isRestarted), (test.Runtime.ExitCode, test.Runtime.WantsRestart));
    }

    [Fact]
    public void ASceneChangesBetweenFramesAndOnlySurvivorsStay()
    {
        using var test = new TestRuntime();
        var old = test.Load(scene =>
        {
            scene.Add("A").Add(new Probe("a", _calls));
            scene.Container.Bind<Service>().AndInterfaces().WithArguments(_calls);
        });
        var survivor = test.Runtime.CreateObject("Survivor");
        survivor.SurviveSceneChanges();
        var tween = survivor.MoveTo(Vector3.One, 10);

        var load = test.Runtime.Scenes.Load("Test", activate: false);
        // Starting a load ends the tween at once, even though its object survives and the old
        // scene runs on.
        Assert.False(tween.IsActive);
        // The load gets ready in these frames but waits for Activate, and even that only allows
        // the change, which the next step makes.
        test.Step(3);
        load.Activate();
        Assert.Same(old, test.Runtime.Scenes.Active);
        _calls.Clear();
        test.Step();

        // The old scene is taken down before the new one injects, its service ahead of its
        // objects. Made goes with it although it came from the runtime, while Survivor, created
        // the same way, was exempted. The last entry is from the new scene.
        Assert.Equal(["service disposed", "a disable", "a destroy", "made disable", "made destroy", "a injected"], _calls.Take(6));
        Assert.True(old.Token.IsCancellationRequested && load.IsDone && !survivor.IsDestroyed);
    }

    [Fact]
    public void AnUnknownSceneFailsItsLoadAndTheOldOneRunsOn()
    {
        using var test = new TestRuntime();
        var old = test.Load(_ => { });

        var load = test.Runtime.Scenes.Load("../Nowhere");
        test.Step();

        Assert.Same(load.Error, Assert.Single(test.TakeExceptions()));
        Assert.Same(old, test.Runtime.Scenes.Active);
        Assert.False(test.Runtime.Scenes.IsLoading);
    }

    [Fact]
    public void ASceneThatFailsWhileItIsBuiltLeavesNothingHalfMadeAndTheNextCanCome()
    {
        using var test = new TestRuntime();
        test.Runtime.Scenes.Add(new SlowScene(Task.CompletedTask));
        var load = test.Runtime.Scenes.Load("Slow");

        test.Step();

        Assert.Same(load.Error, Assert.Single(test.TakeExceptions()));
        Assert.Null(test.Runtime.Scenes.Active.Find("Half"));
        Assert.Equal("Test", test.Load(_ => { }).Name);
    }

    /// <summary>Waits in a repeatable run go by frames, which only the main thread can wait for.</summary>
    [Fact]
    public void ARepeatableRunReadsAheadOnItsMainThread()
    {
        using var test = new TestRuntime();
        var scene = new FarSightedScene();
        test.Runtime.Scenes.Add(scene);

        test.Runtime.Scenes.ReadAhead(scene.Name);
        test.Step(2);

        // Thread is null until ReadAhead is called, so this fails as well when the call never
        // came.
        Assert.Equal(Environment.CurrentManagedThreadId, scene.Thread);
    }

    [Fact]
    public void ALoadThatFailsAfterAnotherHasReplacedItIsNotReported()
    {
        using var test = new TestRuntime();
        var preparing = new TaskCompletionSource();
        test.Runtime.Scenes.Add(new SlowScene(preparing.Task));
        test.Runtime.Scenes.Failed += load => _calls.Add(load.Name);
        var replaced = test.Runtime.Scenes.Load("Slow");
        test.Load(_ => { });

        // The load was replaced while it still waited for this task, so its error is the
        // cancellation, and this exception reaches neither it nor the Failed event.
        preparing.SetException(new IOException());
        test.Step();

        Assert.IsType<OperationCanceledException>(replaced.Error);
        Assert.Empty(_calls);
    }

    /// <summary>
    /// A physics step covers 0.02 seconds of game time: 0.31 seconds hold 15.5 of them, and 15 are
    /// run. With a time scale of 0 or a stopped clock no game time passes.
    /// </summary>
    [Theory]
    [InlineData(1f, false, 0.02f, 1)]
    [InlineData(1f, false, 0.31f, 15)]
    [InlineData(0f, false, 0.1f, 0)]
    [InlineData(1f, true, 0.1f, 0)]
    public void PhysicsStepsFollowGameTime(float timeScale, bool isStopped, float seconds, int steps)
    {
        using var test = new TestRuntime();
        var clock = test.Runtime.Clock;
        test.Runtime.CreateObject("A").Add(new Probe("a", _calls));
        (clock.TimeScale, clock.IsStopped) = (timeScale, isStopped);

        test.Runtime.Step(seconds);

        Assert.Equal(steps, _calls.Count(call => call == "a step"));
        // Stopping the clock zeroes UnscaledDelta, a time scale of 0 does not, and RealDelta
        // follows the passed time in either case.
        Assert.Equal((isStopped ? 0 : seconds, seconds), (clock.UnscaledDelta, clock.RealDelta));
    }

    private sealed class OnUpdate(Action action) : Component, IUpdate
    {
        public void Update() => action();
    }

    private sealed class OnDisabled(Action action) : Component
    {
        protected override void OnDisable() => action();
    }

    private sealed class FarSightedScene : SceneDefinition
    {
        public override string Name => "Far-sighted";

        public int? Thread { get; private set; }

        public override void ReadAhead(Runtime runtime) => Thread = Environment.CurrentManagedThreadId;

        public override void Build(Scene scene)
        {
        }
    }

    /// <summary>
    /// Hands out the given task as its preparation, so a test decides when and how that ends.
    /// </summary>
    private sealed class SlowScene(Task preparing) : SceneDefinition
    {
        public override string Name => "Slow";

        public override Task PrepareAsync(Runtime runtime, IProgress<float> progress) => preparing;

        /// <summary>
        /// Throws after Half was added, since that has no Body, which gives a scene that breaks off
        /// half built.
        /// </summary>
        public override void Build(Scene scene) => scene.Add("Half").Require<Body>();
    }

    /// <summary>
    /// Writes one entry per hook. Construct runs only when the component is injected, so a list
    /// without that entry shows that it was not.
    /// </summary>
    private sealed class Probe(string name, List<string> calls) : Component, IFixedUpdate, IUpdate, ILateUpdate
    {
        public void FixedUpdate() => calls.Add($"{name} step");

        public void Update() => calls.Add($"{name} update");

        public void LateUpdate() => calls.Add($"{name} late");

        protected override void OnWake() => calls.Add($"{name} wake");

        protected override void OnEnable() => calls.Add($"{name} enable");

        protected override void OnStart() => calls.Add($"{name} start");

        protected override void OnDisable() => calls.Add($"{name} disable");

        protected override void OnDestroy() => calls.Add($"{name} destroy");

        [Inject]
        public void Construct() => calls.Add($"{name} injected");
    }

    private sealed class Service : IInitializable, ITickable, IDisposable
    {
        private readonly List<string> _calls;

        public Service(Runtime runtime, List<string> calls)
        {
            _calls = calls;
            calls.Add("service made");
            runtime.CreateObject("Made").Add(new Probe("made", calls));
        }

        public void Initialize() => _calls.Add("service initialised");

        public void Tick() => _calls.Add("service tick");

        public void Dispose() => _calls.Add("service disposed");
    }
}
