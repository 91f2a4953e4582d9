/*
 * Checks which colliders are told of a meeting and of its end, by running a physics world step by
 * step. Each test builds a TestRuntime of its own with the helpers of PhysicsBench, hangs a
 * Witness on the objects whose news it wants, changes something and lets time pass with Step or
 * Run. A witness keeps its news in order as "+name" and "-name" until Take empties it, so a second
 * Take returns only what came in between. Moving or switching an object isn't enough by itself:
 * the news is read after a later step.
 */
using static Gloamvale.Tests.Engine.Physics.PhysicsBench;

namespace Gloamvale.Tests.Engine.Physics;

public sealed class ContactTests
{
    private static readonly Vector3 Far = new(50, 0, 0);

    /// <summary>
    /// The first four columns say which side is a trigger and which has a body. A solid kinematic
    /// body and a solid collider without one still tell each other, as row five shows; in the last
    /// row neither has a body, and both sides hear nothing.
    /// </summary>
    [Theory]
    [InlineData(true, false, false, true, true)]
    [InlineData(true, true, false, true, true)]
    [InlineData(true, false, true, true, true)]
    [InlineData(false, false, true, true, true)]
    [InlineData(false, false, true, false, true)]
    [InlineData(true, false, false, false, false)]
    public void APairWithABodyEntersStaysAndLeavesOnBothSides(bool aTrigger, bool bTrigger, bool aBody, bool bBody, bool isTold)
    {
        using var test = new TestRuntime();
        var a = test.Box("a", Vector3.Zero, trigger: aTrigger);
        var b = test.Ball("b", Far, trigger: bTrigger);
        // The tuple is thrown away; it is there because a conditional expression can't stand alone
        // as a statement. The bodies are in place before the first step, which sees the pair 50
        // apart.
        _ = (aBody ? a.Kinematic() : null, bBody ? b.Kinematic() : null);
        var (seenByA, seenByB) = (a.Watched(), b.Watched());
        test.Step();

        // Half the box and the ball's radius reach 0.5 + 0.5 = 1.0 together, so at 0.8 they
        // overlap by 0.2. Staying like that for 200 steps must add no second "+".
        b.Object.Position = new Vector3(0.8f, 0, 0);
        test.Step(200);
        b.Object.Position = Far;
        test.Step(2);

        var expected = isTold ? ("+b -b", "+a -a") : ("", "");
        Assert.Equal(expected, (seenByA.Take(), seenByB.Take()));
    }

    [Fact]
    public void EachColliderIsAPairOfItsOwnAndItsBodyHearsOfAll()
    {
        using var test = new TestRuntime();
        var zone = test.Box("zone", Vector3.Zero, new Vector3(9), trigger: true).Watched();
        var body = test.Runtime.CreateObject("body").Add(new Body { IsKinematic = true }).Object;
        var whole = body.Add<Witness>();
        // This witness sits on one limb and hears of that limb's pair alone, while the one on the
        // body's object hears of both limbs' pairs.
        var head = body.AddChild("limb").Add<SphereCollider>().Watched();
        body.AddChild("limb").Add<BoxCollider>();

        test.Step(3);

        Assert.Equal(("+limb +limb", "+zone +zone", "+zone"), (zone.Take(), whole.Take(), head.Take()));
    }

    /// <summary>
    /// The second column holds the signs expected one step after the change, the third those one
    /// step after it is undone. "-+" is an exit and a new enter within the same step: a pair that
    /// turns from trigger to solid ends as the one and begins as the other.
    /// </summary>
    [Theory]
    [InlineData("the zone is off", "-", "+")]
    [InlineData("the guest is off", "-", "+")]
    [InlineData("the guest has no body", "-", "+")]
    [InlineData("their layers don't meet", "-", "+")]
    [InlineData("the zone is solid", "-+", "-+")]
    [InlineData("the guest was off for a moment", "-+", "")]
    [InlineData("the guest is kinematic", "", "")]
    [InlineData("the guest is gone", "-", "")]
    public void EveryContactThatWasReportedAlsoReportsItsEnd(string change, string then, string afterwards)
    {
        using var test = new TestRuntime();
        test.Physics.Layers.SetMeet(3, LayerMask.Of(0), meet: false);
        var zone = test.Box("zone", Vector3.Zero, trigger: true);
        var guest = test.Runtime.CreateObject("guest").Add(new Body { HasGravity = false });
        guest.Object.AddChild("limb").Add<SphereCollider>();
        var (host, visitor) = (zone.Watched(), guest.Object.Add<Witness>());
        test.Run(3);
        Assert.Equal(("+limb", "+zone"), (host.Take(), visitor.Take()));

        Set(true);
        // Off and on again with no step in between, as the tuple assigns from left to right.
        // Though the guest is back when the step runs, both sides must hear the old contact end
        // and a new one begin.
        if (change == "the guest was off for a moment")
            (guest.Object.IsActive, guest.Object.IsActive) = (false, true);
        if (change == "the guest is gone")
            guest.Object.Destroy();
        Expect(then);
        // A destroyed guest can't be set back. The second Expect then checks that its exit isn't
        // told again.
        if (!guest.IsDestroyed)
            Set(false);
        Expect(afterwards);

        // Writes all the switches on each call, so at most one deviates while isSo is true, and
        // Set(false) brings them back together.
        void Set(bool isSo)
        {
            zone.Enabled = !(isSo && change == "the zone is off");
            zone.IsTrigger = !(isSo && change == "the zone is solid");
            zone.Object.Layer = isSo && change == "their layers don't meet" ? 3 : 0;
            guest.Object.IsActive = !(isSo && change == "the guest is off");
            guest.Enabled = !(isSo && change == "the guest has no body");
            guest.IsKinematic = isSo && change == "the guest is kinematic";
        }

        // Takes one step and turns each sign into a word per side: "-+" becomes "-limb +limb" for
        // the zone's witness and "-zone +zone" for the guest's. A destroyed guest must have heard
        // nothing.
        void Expect(string news)
        {
            test.Step();
            Assert.Equal(string.Join(' ', news.Select(sign => $"{sign}limb")), host.Take());
            Assert.Equal(guest.IsDestroyed ? "" : string.Join(' ', news.Select(sign => $"{sign}zone")), visitor.Take());
        }
    }

    [Fact]
    public void AnObjectThatItsFirstContactSwitchesOffHasNoSecondOne()
    {
        using var test = new TestRuntime();
        // Each wall's near face is 0.9 - 0.5 = 0.4 from the middle and the ball reaches 0.5, so
        // both contacts are due in the same step.
        var walls = new[] { test.Box("a", Vector3.UnitX * 0.9f).Watched(), test.Box("b", Vector3.UnitX * -0.9f).Watched() };
        var shot = test.Ball("shot", Vector3.Zero).Floating().Object.Add<Witness>();
        shot.Began = _ => shot.Object.IsActive = false;

        test.Step(3);

        // Which wall comes first is left open, hence the sorting, which puts the empty string in
        // front.
        Assert.Equal(["", "+shot -shot"], walls.Select(wall => wall.Take()).Order());
    }

    [Fact]
    public void LayersThatDoNotMeetPassThroughEachOther()
    {
        using var test = new TestRuntime();
        test.Physics.Layers.SetMeet(3, LayerMask.Of(0), false);
        var floor = test.Floor().Watched();
        var crate = test.Box("crate", new Vector3(0, 0.5f, 0)).Falling();
        test.Run(3);

        crate.Object.Layer = 3;
        test.Run(1);

        // One second of free fall is about 4.9, which takes the crate from 0.5 to about -4.4. One
        // that the floor still carried would be at 0.5.
        Assert.True(crate.Position.Y < -3);
        Assert.Equal("+crate -crate", floor.Take());
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void AContactTellsTheSpeedFromBeforeItWasSolved(bool isRound, bool isContinuous)
    {
        using var test = new TestRuntime();
        test.Floor();
        Collider dropped = isRound ? test.Ball("ball", new Vector3(0, 2.5f, 0)) : test.Box("box", new Vector3(0, 2.5f, 0));
        var body = dropped.Falling();
        body.IsContinuous = isContinuous;
        List<(Contact Contact, float OwnSpeed)> told = [];
        // The body's velocity is read during the call and must equal the contact's speed exactly,
        // so a listener still sees the body as it was before the floor stopped it.
        dropped.Watched().Began = contact => told.Add((contact, body.Velocity.Length()));

        test.Run(2);

        var (first, ownSpeed) = Assert.Single(told);
        // The centre drops from 2.5 to 0.5, and sqrt(2 * 9.81 * 2) = 6.26.
        Assert.Equal(6.3f, first.Speed, 0.3f);
        Assert.Equal(first.Speed, ownSpeed);
        // The normal points towards the side that is told, here upwards from the floor.
        AssertNear(Vector3.UnitY, first.Normal);
        Assert.Equal(0, first.Point.Y, 0.01f);
    }

    [Fact]
    public void TheSecondSideIsToldAlthoughTheFirstHasLeftOrThrown()
    {
        using var test = new TestRuntime();
        var (a, b) = (test.Ball("a", Vector3.Zero), test.Ball("b", Vector3.UnitX * 0.9f));
        var witnesses = new[] { a, b }.Select(ball => ball.Floating().Object.Add<Witness>()).ToList();
        foreach (var witness in witnesses)
        {
            // The witness notes its "+" before it calls Began, so the throw loses no news. Each
            // side also switches itself off, which must bring both of them an exit, and neither
            // exception may keep the other side from being told.
            witness.Began = contact =>
            {
                contact.Own.Object.IsActive = false;
                throw new InvalidOperationException();
            };
        }

        test.Step(2);

        Assert.Equal(["+b -b", "+a -a"], witnesses.Select(witness => witness.Take()));
        Assert.Equal(2, test.TakeExceptions().Count);
    }

    [Fact]
    public void ASideThatTheFirstHasDestroyedIsToldNothing()
    {
        using var test = new TestRuntime();
        var (a, b) = (test.Ball("a", Vector3.Zero), test.Ball("b", Vector3.UnitX * 0.9f));
        var witnesses = new[] { a, b }.Select(ball => ball.Floating().Object.Add<Witness>()).ToList();
        // This counts on a being told before b. By b's turn it is destroyed, so its witness stays
        // empty, while a still hears the exit.
        witnesses[0].Began = contact => contact.Other.Object.Destroy();

        test.Step(2);

        Assert.Equal(["+b -b", ""], witnesses.Select(witness => witness.Take()));
    }

    [Fact]
    public void AColliderThatMovesWithinItsBodyMeetsWhatIsThere()
    {
        using var test = new TestRuntime();
        var zone = test.Box("zone", Vector3.UnitX * 5, trigger: true).Watched();
        var hand = test.Ball("body", Vector3.Zero).Kinematic().Object.AddChild("hand").Add<SphereCollider>().Object;
        test.Step();

        // Just the child's local position changes; the body itself stays at the origin.
        hand.LocalPosition = Vector3.UnitX * 5;
        test.Step();
        hand.LocalPosition = Vector3.Zero;
        test.Step();

        Assert.Equal("+hand -hand", zone.Take());
    }

    [Fact]
    public void WhatSleepsFallsThroughALayerThatItMeetsNoLonger()
    {
        using var test = new TestRuntime();
        test.Floor().Object.Layer = 3;
        var crate = test.Box("crate", Vector3.UnitY * 0.5f).Falling();
        test.Run(3);

        // No object is touched here, only the table of layers, so a crate at rest has to start
        // falling without any other push.
        test.Physics.Layers.SetMeet(0, LayerMask.Of(3), meet: false);
        test.Run(1);

        Assert.True(crate.Position.Y < -2);
    }

    [Fact]
    [MayLog("is no number")]
    public void APoseThatIsNoNumberIsRefusedAndHarmsNoOtherBody()
    {
        using var test = new TestRuntime();
        test.Floor();
        var (broken, sound) = (test.Box("broken", Vector3.UnitY * 2).Falling(), test.Box("sound", new Vector3(3, 2, 0)).Falling());
        test.Step();

        // Normalizing a zero vector divides by zero and gives NaN, and a default quaternion is all
        // zeros, which is no rotation. Setting such a pose doesn't throw but is logged with the
        // object's name, whereas MoveTo throws at once.
        broken.Object.Position = Vector3.Normalize(Vector3.Zero);
        broken.Object.Rotation = default;
        Assert.Throws<ArgumentException>(() => sound.MoveTo(Vector3.NaN));
        test.Run(2);

        // The refused pose must leave no trace: the body lands straight below its start, with its
        // centre half a box above the floor.
        AssertNear(new Vector3(0, 0.5f, 0), broken.Position, 0.05f);
        AssertNear(new Vector3(3, 0.5f, 0), sound.Position, 0.05f);
        Assert.Contains("broken", test.Logged(LogKind.Error).First());
    }

    [Theory]
    [InlineData(true, 36)]
    [InlineData(false, 36)]
    [InlineData(false, 200)]
    public void AContinuousBodyStopsAtAThinWallAndMeetsOnlyWhatLiesBeforeIt(bool isRound, float speed)
    {
        using var test = new TestRuntime();
        test.Box("curtain", new Vector3(4.8f, 0, 0), new Vector3(0.01f, 9, 9), trigger: true);
        test.Box("wall", new Vector3(5.2f, 0, 0), new Vector3(0.02f, 9, 9));
        test.Box("behind", new Vector3(5.4f, 0, 0), new Vector3(0.1f, 9, 9), trigger: true);
        Collider shot = isRound ? test.Ball("shot", Vector3.Zero, 0.05f) : test.Box("shot", Vector3.Zero, new Vector3(0.1f));
        // Tilted, so that the box comes in with a corner first.
        shot.Object.Angles = new Vector3(20, 30, 0);
        var (body, witness) = (shot.Floating(), shot.Watched());
        (body.IsContinuous, body.Velocity) = (true, new Vector3(speed, 0, 0));

        // Unhindered, even the slower shot would fly 36 * 0.3 = 10.8, past all three boxes.
        test.Run(0.3f);

        Assert.True(body.Position.X < 5.2f, $"It is at {body.Position}.");
        // Exits are dropped, and repeated enters, as from a bounce, are merged. The first two
        // names left must be the curtain, which lets the shot through, and the wall, in the order
        // of the flight.
        Assert.Equal(["+curtain", "+wall"], witness.Take().Split(' ').Where(told => told[0] == '+').Distinct().Take(2));
    }

    /// <summary>
    /// MoveTo takes the stone through the space in between, and so does setting the position of a
    /// continuous body; otherwise a set position skips the shield. A single step follows the move,
    /// so no exit from the shield is told yet.
    /// </summary>
    [Theory]
    [InlineData(true, false, "+shield +target")]
    [InlineData(false, true, "+shield +target")]
    [InlineData(false, false, "+target")]
    public void ABodyThatCodeMovesHitsWithinTheStepButATeleportPassesBy(bool travels, bool isContinuous, string expected)
    {
        using var test = new TestRuntime();
        test.Box("target", new Vector3(10.5f, 0, 0));
        test.Box("shield", new Vector3(5, 0, 0), new Vector3(0.02f, 2, 2));
        var stone = test.Ball("stone", Vector3.Zero, 0.1f);
        var (body, witness) = (stone.Kinematic(), stone.Watched());
        body.IsContinuous = isContinuous;
        test.Step();

        // The target's face lies at 10.5 - 0.5 = 10, which the stone with its radius of 0.1 just
        // touches from here.
        var onTheSurface = new Vector3(9.9f, 0, 0);
        if (travels)
            body.MoveTo(onTheSurface);
        else
            body.Object.Position = onTheSurface;
        test.Step();

        Assert.Equal(expected, witness.Take());
        AssertNear(onTheSurface, body.Position);
    }
}
