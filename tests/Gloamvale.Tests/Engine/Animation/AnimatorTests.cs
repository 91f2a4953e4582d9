using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Timelines;
using static Gloamvale.Tests.Engine.Core.SpaceTests;

namespace Gloamvale.Tests.Engine.Animation;

public sealed class AnimatorTests
{
    private static readonly Clip Idle = Lift("idle", 0, 0).Looping();
    private static readonly Clip Throw = Lift("throw", 2, 2).WithEvent("start", 0).WithEvent("release", 0.5f).WithEvent("end", 1);

    private readonly List<string> _events = [];

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.33f)]
    public void AStateFiresAllItsEventsBeforeItEndsHoweverLongTheFrames(float frame)
    {
        using var test = new TestRuntime();
        var animator = Thrower(test);
        animator.Speed = 4;
        animator.SetTrigger("Throw");

        for (var time = 0f; time < 2; time += frame)
            test.Runtime.Step(frame);

        Assert.Equal(["start", "release", "end"], _events);
        Assert.Equal("Idle", animator.Current().Name);
    }

    [Fact]
    public void ATriggerFromARoutineHasBegunItsBlendByTheNextFrame()
    {
        using var test = new TestRuntime();
        var animator = Thrower(test);
        test.Runtime.Routines.Start(Steps());

        test.Step(2);
        Assert.Equal(["Idle to Throw of 1 s, True"], _events.Take(1));
        test.Step(4);

        Assert.Equal(1, animator.Object.Find("Arm")!.LocalPosition.Y, 0.01);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.NextFrame;
            animator.SetTrigger("Throw");
            yield return Wait.NextFrame;
            _events.Add($"{animator.Current().Name} to {animator.Next().Name} of {animator.Next().Length} s, {animator.IsIn("Busy")}");
        }
    }

    [Theory]
    [InlineData("play")]
    [InlineData("restart")]
    [InlineData("destroy")]
    public void AClipThatIsCutShortFiresNoMoreEvenWithinTheFrame(string how)
    {
        using var test = new TestRuntime();
        var animator = Thrower(test);
        Action cut = how switch
        {
            "play" => () => animator.Play("Idle", blend: 1),
            "restart" => animator.Restart,
            _ => animator.Object.Destroy,
        };
        animator.EventPassed += _ => cut();
        animator.Play("Throw");

        animator.Advance(5);
        test.Run(2);

        Assert.Equal(["start"], _events);
    }

    [Theory]
    [InlineData("transition", 0.3f)]
    [InlineData("play", 0.3f)]
    [InlineData("play", 0.5f)]
    [InlineData("stop", 0.7f)]
    [InlineData("restart", 0.3f)]
    [InlineData("listener", 5)]
    public void SureEventsFireOnceAndInOrderHoweverTheClipIsCutShort(string how, float after)
    {
        using var test = new TestRuntime();
        var animator = Thrower(test);
        var sure = Lift("throw", 2, 2)
            .WithEvent("start", 0).WithSureEvent("release", 0.5f).WithEvent("grunt", 0.9f).WithSureEvent("end", 1);
        animator.Replace("throw", sure);
        animator.Controller.Base.AnyTo(animator.Controller.Base.States[0]).On("Throw");
        Action cut = how switch
        {
            "transition" => () => animator.SetTrigger("Throw"),
            "play" => () => animator.Play("Idle"),
            "stop" => () => animator.Stop(),
            _ => animator.Restart,
        };
        List<string> heardLater = [];
        if (how == "listener")
            animator.EventPassed += _ => cut();
        animator.EventPassed += passed => heardLater.Add(passed.Name);

        animator.Play("Throw");
        animator.Advance(after);
        cut();
        animator.Advance(0);

        Assert.Equal(["start", "release", "end"], heardLater);
        test.Run(2);
        Assert.Equal(heardLater, _events);
        Assert.Equal(3, _events.Count);
    }

    [Fact]
    public void AStoppedAnimatorStillTakesATriggerFromAnyState()
    {
        using var test = new TestRuntime();
        var animator = Thrower(test);
        animator.Controller.Base.AnyTo(animator.Controller.Base.States[1]).On("Throw");
        animator.Stop();
        test.Step();

        animator.SetTrigger("Throw");
        test.Run(2);

        Assert.Equal(["start", "release", "end"], _events);
    }

    [Fact]
    public void AnEventReachesAllReceiversThoughSomeRemoveThemselvesMeanwhile()
    {
        using var test = new TestRuntime();
        var animator = Thrower(test);
        animator.Object.Add(new OneTimeReceiver(_events));
        animator.Object.Add(new OneTimeReceiver(_events));
        animator.Play("Throw");

        test.Step();

        Assert.Equal(["start", "heard start", "heard start"], _events);
    }

    [Fact]
    public void StoppingBlendsTheBonesBackToRest()
    {
        using var test = new TestRuntime();
        var animator = Thrower(test);
        var arm = animator.Object.Find("Arm")!;
        animator.Play("Throw");
        test.Step();

        animator.Stop(blend: 0.4f);
        test.Run(0.2f);
        Assert.Equal(1, arm.LocalPosition.Y, 0.01);
        test.Run(0.3f);

        Assert.Equal((0, false), (arm.LocalPosition.Y, animator.IsInTransition()));
    }

    [Fact]
    public void ALoopingClipFiresOnceALoopAndCanBeReplaced()
    {
        using var test = new TestRuntime();
        var animator = Thrower(test);
        animator.Replace("idle", Idle.WithEvent("left", 0).WithEvent("right", 0.5f));

        animator.Advance(1);
        animator.Advance(1.6f);

        Assert.Equal(["left", "right", "left", "right", "left", "right"], _events);
    }

    [Fact]
    public void AnUpperLayerMovesOnlyItsOwnBonesAndUnscaledAnimatorsIgnoreAPause()
    {
        using var test = new TestRuntime();
        var animator = Thrower(test);
        animator.Controller.AddLayer("Arm").State("Wave", Lift("wave", 0, 8));
        animator.Restart();
        animator.Play("Throw");
        (animator.Time, test.Runtime.Clock.TimeScale) = (TimeKind.Unscaled, 0);

        test.Run(0.5f);

        Assert.Equal(4, animator.Object.Find("Arm")!.LocalPosition.Y, 0.01);
        Assert.Equal(2, animator.Object.Find("Leg")!.LocalPosition.Y, 0.01);
    }

    [Theory]
    [InlineData("Arm", 4)]
    [InlineData("Tail", 0)]
    public void AReplacedClipLeavesAloneWhatItsLayerDoesNotCover(string layerBone, float armHeight)
    {
        using var test = new TestRuntime();
        var (controller, body) = (new AnimatorController(), test.Runtime.CreateObject("Body"));
        controller.AddLayer(layerBone).State("Wave", new Clip("wave", 1));
        var (arm, leg) = (body.AddChild("Arm"), body.AddChild("Leg", Vector3.UnitX));
        var animator = body.Add(new Animator { Controller = controller });
        test.Step();

        animator.Replace("wave", Lift("wave", 4, 4));
        test.Step();

        Assert.Equal((Vector3.UnitX, Vector3.One, armHeight), (leg.LocalPosition, leg.LocalScale, arm.LocalPosition.Y));
    }

    [Theory]
    [InlineData(0.5f, 1, 0.7f, 0.5f, 1, 0.7f)]
    [InlineData(5, 0, 0, 2, 0, 0)]
    public void AHandReachesItsTargetOrStretchesTowardsIt(float x, float y, float z, float handX, float handY, float handZ)
    {
        using var test = new TestRuntime();
        var hand = test.Runtime.CreateObject("Shoulder").AddChild("Elbow", Vector3.UnitZ).AddChild("Hand", Vector3.UnitZ);
        hand.Add(new Reach { Target = test.Runtime.CreateObject("Cup", new Vector3(x, y, z)) });

        test.Step();

        AssertNear(new Vector3(handX, handY, handZ), hand.Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATimelineCutsBlendsAndSaysOnceThatItStopped(bool isStoppedEarly)
    {
        using var test = new TestRuntime();
        var runtime = test.Runtime;
        var (camera, ghost) = (runtime.CreateObject("Camera"), runtime.CreateObject("Ghost"));
        var timeline = runtime.CreateObject("Film").Add(new Timeline(3) { Camera = camera })
            .Shot(0, runtime.CreateObject("Near", new Vector3(2, 0, 0)))
            .Shot(1, runtime.CreateObject("Far", new Vector3(6, 0, 0)), blend: 1)
            .Show(1, 2, ghost)
            .Call(3, () => _events.Add("last cue"));
        timeline.Stopped += () => _events.Add("stopped");

        timeline.Play();
        Assert.Equal((2, false), (camera.Position.X, ghost.IsActive));
        test.Run(1.5f);
        AssertNear(new Vector3(4, 0, 0), camera.Position);
        Assert.True(ghost.IsActive);
        if (isStoppedEarly)
            timeline.Stop();
        test.Run(3);

        Assert.False(ghost.IsActive);
        Assert.Equal(isStoppedEarly ? ["stopped"] : ["last cue", "stopped"], _events);
    }

    [Fact]
    public void ATimelineBlendsFromWhereTheCameraStoodAndLetsGoOfItWhenACueStopsIt()
    {
        using var test = new TestRuntime();
        var camera = test.Runtime.CreateObject("Camera");
        var timeline = test.Runtime.CreateObject("Film").Add(new Timeline(3) { Camera = camera })
            .Shot(0, test.Runtime.CreateObject("Far", new Vector3(6, 0, 0)), blend: 1);
        timeline.Call(2, timeline.Stop).Stopped += () => camera.Position = Vector3.One;

        timeline.Play();
        test.Run(0.5f);
        AssertNear(new Vector3(3, 0, 0), camera.Position);
        test.Run(2);

        Assert.Equal(Vector3.One, camera.Position);
    }

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.33f)]
    public void OfTwoTracksOfATimelineTheOneThatEndsLastHasTheLastWordHoweverLongTheFrames(float frame)
    {
        using var test = new TestRuntime();
        var height = 0f;
        var timeline = test.Runtime.CreateObject("Film").Add(new Timeline(1))
            .During(0.2f, 0.3f, share => height = 2 * share)
            .During(0, 0.1f, share => height = share);

        timeline.Play();
        for (var time = 0f; time < 1.2f; time += frame)
            test.Runtime.Step(frame);

        Assert.Equal(2, height);
    }

    [Theory]
    [InlineData(true, 9, 0)]
    [InlineData(true, -30, 3)]
    [InlineData(false, -30, 0)]
    public void OnlyAFigureOutOfSightIsAFewFramesBehindAndItMissesNoEvent(bool isFigure, float ahead, int mostBehind)
    {
        using var test = new TestRuntime();
        test.Runtime.CreateObject("Eye").Add(new Camera());
        var animator = Thrower(test);
        animator.Object.Position = Vector3.UnitZ * ahead;
        if (isFigure)
        {
            var mesh = Shapes.Box(Vector3.One);
            var weights = Array.ConvertAll(mesh.Vertices, _ => new BoneWeights(0, 0, 0, 0, Vector4.UnitX));
            animator.Object.Add(new SkinnedRenderer(mesh,
                new MeshSkin(mesh, [0], [Matrix4x4.Identity], weights), [animator.Object], new Material()));
        }

        animator.Restart();
        animator.Play(Lift("climb", 0, 1).WithEvent("half", 0.51f));
        List<int> behind = [];
        for (var frame = 1; frame < 40; frame++)
        {
            test.Step();
            behind.Add(frame - (int)MathF.Round(animator.Object.Find("Arm")!.LocalPosition.Y / TestRuntime.FrameTime));
            Assert.Equal(frame * TestRuntime.FrameTime > 0.51f, _events.Contains("half"));
        }

        Assert.Equal(mostBehind, behind.Max());
    }

    private static Clip Lift(string name, float from, float to)
    {
        var keys = new Keyframes<Vector3>([0, 1], [new(0, from, 0), new(0, to, 0)]);
        return new Clip(name, 1) { Tracks = [new("Arm", keys), new("Leg", keys)] };
    }

    private Animator Thrower(TestRuntime test)
    {
        var controller = new AnimatorController().With(ParameterKind.Trigger, "Throw");
        var idle = controller.Base.State("Idle", Idle);
        var throwing = controller.Base.State("Throw", Throw, tag: "Busy");
        idle.To(throwing, blend: 0.2f).On("Throw");
        throwing.To(idle).AtEnd();

        var body = test.Runtime.CreateObject("Body");
        body.AddChild("Arm");
        body.AddChild("Leg");
        var animator = body.Add(new Animator { Controller = controller });
        animator.EventPassed += passed => _events.Add(passed.Name);
        return animator;
    }

    private sealed class OneTimeReceiver(List<string> events) : Component, IClipEventReceiver
    {
        public void OnClipEvent(ClipEvent clipEvent)
        {
            events.Add($"heard {clipEvent.Name}");
            Destroy();
        }
    }
}
