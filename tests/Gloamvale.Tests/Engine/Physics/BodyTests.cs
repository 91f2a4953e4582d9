using static Gloamvale.Tests.Engine.Physics.PhysicsBench;

namespace Gloamvale.Tests.Engine.Physics;

public sealed class BodyTests
{
    [Fact]
    public void AForceActsForOneStepAndAnImpulseAtOnceOnOneKilogramWhateverTheSize()
    {
        using var test = new TestRuntime();
        var forced = test.Box("huge", Vector3.Zero, new Vector3(5)).Floating();
        var kicked = test.Ball("tiny", new Vector3(0, 20, 0), 0.05f).Floating();
        kicked.Mass = 4;

        forced.AddForce(new Vector3(2000, 0, 0));
        kicked.AddImpulse(new Vector3(0.4f, 0, 0));
        Assert.Equal((0, 0.1f), (forced.Velocity.X, kicked.Velocity.X));
        test.Step();
        AssertNear(new Vector3(0.8f, 0, 0), forced.Position, 0.001f);
        test.Run(3);

        AssertNear(new Vector3(40, 0, 0), forced.Velocity, 0.001f);
        AssertNear(new Vector3(0.1f, 0, 0), kicked.Velocity, 0.001f);
    }

    [Fact]
    public void DragTakesItsShareInEachStepAndFrozenAxesStayPut()
    {
        using var test = new TestRuntime();
        var body = test.Box("box", Vector3.Zero).Falling();
        (body.Drag, body.Frozen) = (5, FrozenAxes.PositionY | FrozenAxes.RotationX);
        body.Velocity = new Vector3(10, 3, 0);
        body.AddTorque(new Vector3(1, 1, 0));

        test.Step(2);

        AssertNear(new Vector3(8.1f, 0, 0), body.Velocity, 0.001f);
        Assert.Equal(0, body.Position.Y);
        AssertNear(new Vector3(0, float.RadiansToDegrees(6 * 0.02f), 0), body.AngularVelocity);
    }

    [Fact]
    public void AStackComesToRestSleepsAndFallsWhenItsFloorIsSwitchedOff()
    {
        using var test = new TestRuntime();
        var floor = test.Floor();
        var crates = Enumerable.Range(0, 3).Select(index => test.Box("crate", new Vector3(0, 0.6f + index * 1.1f, 0)).Falling()).ToList();

        test.Run(5);
        AssertNear(new Vector3(0, 2.5f, 0), crates[2].Position, 0.05f);
        Assert.All(crates, crate => Assert.True(crate.IsAsleep && crate.Velocity == Vector3.Zero));

        floor.Enabled = false;
        test.Run(1);
        Assert.All(crates, crate => Assert.True(crate.Position.Y < -1));
    }

    [Fact]
    public void CollidersOfChildrenMakeOneBodyThatTurnsAboutItsCentreOfMass()
    {
        using var test = new TestRuntime();
        var body = test.Runtime.CreateObject("dumbbell").Add(new Body { HasGravity = false });
        body.Object.AddChild("near", new Vector3(1, 0, 0)).Add<BoxCollider>();
        body.Object.AddChild("far", new Vector3(3, 0, 0)).Add<BoxCollider>();
        body.AngularVelocity = new Vector3(0, 180, 0);

        test.Run(1);

        AssertNear(new Vector3(4, 0, 0), body.Position);
    }

    [Theory]
    [InlineData(0, 4)]
    [InlineData(0.6f, 0)]
    public void OneFrictionlessColliderIsEnoughToSlide(float friction, float speedAfterASecond)
    {
        using var test = new TestRuntime();
        test.Floor();
        var crate = test.Box("crate", new Vector3(0, 0.5f, 0));
        var body = crate.Falling();
        test.Step(5);

        (crate.Friction, body.Velocity) = (friction, new Vector3(4, 0, 0));
        test.Run(1);

        Assert.Equal(speedAfterASecond, body.Velocity.X, 0.05f);
    }

    [Fact]
    public void SizeTriggerAndKindChangeWhileRunning()
    {
        using var test = new TestRuntime();
        var floor = test.Floor();
        var ball = test.Ball("ball", new Vector3(0, 0.5f, 0));
        var body = ball.Falling();
        test.Run(2);

        ball.Radius = 0.2f;
        test.Run(2);
        Assert.Equal(0.2f, body.Position.Y, 0.011f);

        (body.IsKinematic, floor.IsTrigger) = (true, true);
        test.Run(1);
        Assert.Equal(0.2f, body.Position.Y, 0.011f);

        body.IsKinematic = false;
        test.Run(1);
        Assert.True(body.Position.Y < -4);
    }

    [Fact]
    public void ACapsuleGlidesOverSeamsWithoutABump()
    {
        using var test = new TestRuntime();
        for (var tile = 0; tile < 30; tile++)
            test.Box("tile", new Vector3(tile * 0.77f, -0.5f, 0), new Vector3(0.77f, 1, 2));

        var walker = test.Runtime.CreateObject("walker", new Vector3(0.2f, 1.1f, 0))
            .Add(new CapsuleCollider { Radius = 0.3f, Friction = 0 }).Falling();
        walker.Frozen = FrozenAxes.Rotation;
        test.Run(0.5f);
        for (var step = 0; step < 250; step++)
        {
            walker.Velocity = new Vector3(4, walker.Velocity.Y - 0.2f, 0);
            test.Step();
            AssertNear(new Vector3(4, 0, 0), walker.Velocity, 0.05f);
        }
    }

    /// <summary>In a match, the network may put another player into the same place.</summary>
    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.1f)]
    [InlineData(0.25f)]
    [InlineData(0.5f)]
    public void ABodyInsideAnotherStillStandsOnTheFloor(float apart)
    {
        using var test = new TestRuntime();
        test.Floor();
        var walker = test.Runtime.CreateObject("walker", new Vector3(0, 1.01f, 0)).Add(new CapsuleCollider { Radius = 0.3f }).Falling();
        walker.Frozen = FrozenAxes.Rotation;
        var other = test.Runtime.CreateObject("other", walker.Position).Add(new CapsuleCollider { Radius = 0.3f }).Kinematic();

        for (var step = 0; step < 200; step++)
        {
            other.Object.Position = walker.Object.Position + new Vector3(apart, 0, 0);
            test.Step();
            Assert.Equal(1, walker.Object.Position.Y, 0.05f);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    [InlineData(900)]
    public void AThingSpinsAsEasilyHoweverFarItIsFromItsBodysOrigin(float metres)
    {
        using var test = new TestRuntime();
        var body = test.Runtime.CreateObject("body").Add(new Body { HasGravity = false, Mass = 2 });
        body.Object.Add(new BoxCollider { Center = new Vector3(metres, 0, 0), Size = new Vector3(0.02f) });
        test.Step();

        body.AddTorque(new Vector3(0, 1e-4f, 0));
        test.Step();

        Assert.Equal(0.859f, body.AngularVelocity.Y, 0.01f);
    }

    [Fact]
    public void ThingsThatTumbleOntoTheGroundComeToLieOnItAndWakeWhenItRises()
    {
        using var test = new TestRuntime();
        var ground = test.Floor().Object;
        var box = test.Box("box", new Vector3(0, 1, 0), new Vector3(0.4f)).Falling();
        var log = test.Runtime.CreateObject("log", new Vector3(2, 1, 0)).Add(new CapsuleCollider { Radius = 0.2f, Height = 1 }).Falling();
        (box.Object.Angles, log.Object.Angles, log.AngularDrag) = (new Vector3(20, 10, 30), new Vector3(70, 0, 0), 2);

        test.Run(8);
        Assert.True(box.IsAsleep && log.IsAsleep);
        ground.Position += Vector3.UnitY * 0.1f;
        test.Run(2);

        Assert.All([box, log], body => Assert.Equal(0.3f, body.Position.Y, 0.015f));
    }

    [Fact]
    public void AKinematicPlatformCarriesWhatSleepsOnIt()
    {
        using var test = new TestRuntime();
        var platform = test.Box("platform", Vector3.Zero, new Vector3(4, 1, 4)).Kinematic();
        var crate = test.Box("crate", Vector3.UnitY).Falling();
        test.Run(3);

        for (var step = 1; step <= 100; step++)
        {
            platform.MoveTo(new Vector3(0.01f, 0.02f, 0) * step);
            test.Step();
        }

        AssertNear(new Vector3(1, 3, 0), crate.Position, 0.06f);
    }

    [Fact]
    public void ABodyIsShownBetweenItsStepsAndTurningItDoesNotSlowItDown()
    {
        using var test = new TestRuntime();
        var body = test.Ball("ball", Vector3.Zero).Floating();
        body.Velocity = new Vector3(1, 0, 0);
        test.Step();

        for (var frame = 1; frame <= 20; frame++)
        {
            test.Runtime.Step(0.007f);
            AssertNear(new Vector3(frame * 0.007f, 0, 0), body.Object.Position, 0.0001f);
            body.Object.Angles = new Vector3(0, frame, 0);
        }

        body.Object.Position = new Vector3(0, 9, 0);
        test.Runtime.Step(0.001f);
        AssertNear(new Vector3(0, 9, 0), body.Object.Position, 0.002f);
        Assert.Equal(20, body.Object.Angles.Y, 0.01f);
    }

    [Fact]
    public void AParentTakesTheBodiesBelowItAlong()
    {
        using var test = new TestRuntime();
        var body = test.Ball("rider", Vector3.Zero).Floating();
        var lift = test.Runtime.CreateObject("lift");
        body.Object.SetParent(lift);
        body.Velocity = Vector3.UnitX;

        for (var step = 0; step < 50; step++)
        {
            test.Step();
            lift.Position += new Vector3(0, 0.1f, 0);
        }

        AssertNear(new Vector3(1, 5, 0), body.Position, 0.001f);
    }

    [Fact]
    public void TwoWorldsAreIndependentAndOneThatIsSwitchedOffStillAnswersQueries()
    {
        using var test = new TestRuntime();
        using var other = new TestRuntime();
        other.Floor();
        var falling = test.Ball("ball", Vector3.UnitY).Falling();
        var held = other.Ball("ball", Vector3.UnitY * 3).Falling();
        other.Physics.IsSimulating = false;

        test.Run(1);
        other.Run(1);

        Assert.True(falling.Position.Y < -3);
        Assert.True(other.Physics.Raycast(new Ray(Vector3.UnitY * 9, -Vector3.UnitY), 20, LayerMask.All, out var hit));
        Assert.Equal((held, 5.5f), (hit.Collider.Body, hit.Distance));
    }

    [Fact]
    public void SteadyStepsAndQueriesAllocateNothing()
    {
        using var test = new TestRuntime();
        test.Floor();
        test.Box("zone", Vector3.Zero, new Vector3(3), trigger: true);
        var door = test.Box("door", new Vector3(0, 1, 5));
        var crate = test.Box("crate", new Vector3(-9, 0.5f, 0)).Falling();
        var ball = test.Ball("ball", new Vector3(0, 0.5f, 0)).Falling();
        List<Hit> hits = [];

        Play();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Play()
        {
            for (var step = 0; step < 200; step++)
            {
                ball.Velocity = crate.Velocity = new Vector3(step < 100 ? 2 : -2, 0, 0);
                door.Object.Angles = new Vector3(0, step, 0);
                test.Step();
                test.Physics.RaycastAll(new Ray(Vector3.UnitY * 5, -Vector3.UnitY), 9, LayerMask.All, hits, triggers: true, sorted: true);
                test.Physics.Sweep(Volume.Sphere(Vector3.UnitY * 5, 1), -Vector3.UnitY, 9, LayerMask.All, out _);
            }
        }
    }
}
