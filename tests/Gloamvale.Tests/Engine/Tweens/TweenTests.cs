/*
 * Checks the easing curves and the life of a tween: delay, completion, early stop, loops, pauses
 * and paths. Most tests start a tween on a scene object, move the runtime's clock on by a known
 * time and compare the object with a value worked out by hand. Ended is the handle that waiters
 * use; Await gives true for a tween that completed and false for one cut short.
 */
using static Gloamvale.Tests.Engine.Core.SpaceTests;

namespace Gloamvale.Tests.Engine.Tweens;

public sealed class TweenTests
{
    [Fact]
    public void EveryEaseGoesFromNothingToAllWithoutAJump()
    {
        // Finds the curves by reflection, so a new one is tested without being listed.
        // CreateDelegate throws if a public static method of Ease does not take and return one
        // float.
        var methods = typeof(Ease).GetMethods().Where(method => method.IsStatic);
        foreach (var ease in methods.Select(method => method.CreateDelegate<Func<float, float>>()))
        {
            var values = Enumerable.Range(0, 1001).Select(step => ease(step / 1000f)).ToArray();
            Assert.True(Math.Abs(values[0]) < 1e-4 && Math.Abs(values[^1] - 1) < 1e-4, ease.Method.Name);
            // Neighbouring samples lie a thousandth apart, so a difference of 0.05 would mean a
            // jump and not just a steep curve.
            Assert.True(values.Zip(values[1..], (a, b) => Math.Abs(a - b)).Max() < 0.05, ease.Method.Name);
        }
    }

    [Fact]
    public void ATweenEasesOutAndTellsItsWaiterThatItCompleted()
    {
        using var test = new TestRuntime();
        var mover = test.Runtime.CreateObject("Mover");
        // Half a second of delay and one second of movement, so the tween ends after 1.5 s.
        var ended = mover.MoveTo(new Vector3(4, 0, 0), 1).Delayed(0.5f).Ended;

        test.Run(1);
        // After 1 s the movement is half over. Easing out quadratically gives 1 - 0.5 * 0.5 =
        // 0.75, and so 3 of 4 units; an even pace would give 2.
        AssertNear(new Vector3(3, 0, 0), mover.Position);

        Assert.True(test.Await(ended, 0.5f));
        Assert.Equal(4, mover.Position.X);
    }

    [Theory]
    [InlineData("handle")]
    [InlineData("target")]
    [InlineData("all")]
    [InlineData("destroyed")]
    public void ATweenThatIsCutShortLetsItsWaiterGoAndNeverCompletes(string how)
    {
        using var test = new TestRuntime();
        var (tweens, mover) = (test.Runtime.Tweens, test.Runtime.CreateObject("Mover"));
        var tween = mover.MoveTo(Vector3.One, 1).OnComplete(() => Assert.Fail("completed"));
        var ended = tween.Ended;
        test.Run(0.2f);
        var reached = mover.Position;

        // The four ways to end a tween early: by its handle, by its target, all at once, or by
        // destroying the object it moves.
        Action stop = how switch
        {
            "handle" => tween.Stop,
            "target" => () => tweens.StopFor(mover),
            "all" => tweens.StopAll,
            _ => mover.Destroy,
        };
        stop();
        test.Run(1);

        // The waiter is let go with false, and a full second of further frames has neither moved
        // the object nor called OnComplete.
        Assert.False(test.Await(ended));
        Assert.Equal(reached, mover.Position);
    }

    [Fact]
    public void ATweenWhoseLengthIsNoNumberGoesStraightToItsEnd()
    {
        using var test = new TestRuntime();
        var opacity = 0f;
        // No target is given, and the length is NaN. One step must set the end value and finish
        // the tween, as progress divided by NaN would never reach 1.
        var tween = test.Runtime.Tweens.Number(null, 0, 1, float.NaN, value => opacity = value);

        test.Step();

        Assert.Equal((1, false), (opacity, tween.IsActive));
    }

    [Fact]
    public void StepsFollowOnEachOtherAndNoLoopLosesItsCallbackInALongFrame()
    {
        using var test = new TestRuntime();
        var mover = test.Runtime.CreateObject("Mover");
        List<Vector3> seen = [];
        // A round takes 0.04 s for the move with its scaling, 0.02 s of pause and 0.02 s for the
        // second move, so three rounds need 0.24 s and fit into the single step of 0.3 s. Each
        // must still call back at (1, 1, 0) times 2. If a round began where the last one ended,
        // the second would give (4, 4, 0).
        test.Runtime.Tweens.Sequence()
            .Then(mover.MoveLocalBy(Vector3.UnitX, 0.02f)).With(mover.ScaleTo(2, 0.04f))
            .Pause(0.02f)
            .Then(mover.MoveLocalBy(Vector3.UnitY, 0.02f))
            .Call(() => seen.Add(mover.Position * mover.LocalScale))
            .Looped(3);

        test.Runtime.Step(0.3f);
        test.Step();

        Assert.Equal(Enumerable.Repeat(new Vector3(2, 2, 0), 3), seen);
    }

    [Fact]
    public void OnlyUnscaledTweensRunInAPauseAndBackAndForthComesHome()
    {
        using var test = new TestRuntime();
        var (held, swinging) = (test.Runtime.CreateObject("Held"), test.Runtime.CreateObject("Swinging"));
        held.MoveTo(Vector3.One, 1);
        // Turns 540 degrees in one second and back in the next. After 1.5 s it is halfway back at
        // 270 degrees, which faces -X; after 2 s it is home and faces +Z.
        swinging.RotateBy(new Vector3(0, 540, 0), 1).Eased(Ease.Linear).Looped(2, LoopKind.BackAndForth).Unscaled();
        test.Runtime.Clock.TimeScale = 0;

        test.Run(1.5f);
        AssertNear(-Vector3.UnitX, swinging.Forward);
        test.Run(1);

        AssertNear(Vector3.UnitZ, swinging.Forward);
        Assert.Equal(Vector3.Zero, held.Position);
    }

    [Fact]
    public void APathPassesItsPointsAndAPunchAndAShakeEndAsTheyBegan()
    {
        using var test = new TestRuntime();
        var (stone, jelly) = (test.Runtime.CreateObject("Stone"), test.Runtime.CreateObject("Jelly"));
        // Both legs from the origin are equally long, so at an even pace the middle point is
        // reached at exactly half the time.
        stone.MoveThrough([new(5, 4, 0), new(10, 0, 0)], 1).Eased(Ease.Linear);
        jelly.PunchScale(Vector3.One, 0.9f);
        // Punch and shake last 0.9 s, so they are over at the check after one second, which asks
        // for the exact starting values and not for near ones.
        jelly.Shake(1, 0.9f);

        test.Run(0.5f);
        AssertNear(new Vector3(5, 4, 0), stone.Position);
        Assert.True(jelly.Position != Vector3.Zero && jelly.LocalScale != Vector3.One);
        test.Run(0.5f);

        AssertNear(new Vector3(10, 0, 0), stone.Position);
        Assert.Equal((Vector3.Zero, Vector3.One), (jelly.Position, jelly.LocalScale));
    }
}
