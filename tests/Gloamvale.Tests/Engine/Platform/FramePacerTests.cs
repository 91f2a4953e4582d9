/*
 * Checks the frame pacer against a simulated clock, with no screen and no real waiting. A test
 * gives Aim the target and the screen's rate, then asks WaitBeforeFrame how long to sleep and adds
 * that to the clock itself.
 */
namespace Gloamvale.Tests.Engine.Platform;

public sealed class FramePacerTests
{
    /// <summary>
    /// At 165 Hz a frame gets 2 refreshes, which is 82.5 a second, since 3 would give 55 and fall
    /// short of 60.
    /// </summary>
    [Theory]
    [InlineData(50, 1)]
    [InlineData(59.94, 1)]
    [InlineData(75, 1)]
    [InlineData(119.88, 2)]
    [InlineData(144, 2)]
    [InlineData(165, 2)]
    [InlineData(240, 4)]
    public void EveryFrameIsShownForTheSameNumberOfRefreshes(double screenRate, int refreshes)
    {
        var (pacer, random) = (new FramePacer(), new Random(1));
        pacer.Aim(targetRate: 60, screenRate);
        var shownAt = 1000;

        for (var frame = 0; frame < 1000; frame++)
        {
            var now = shownAt / screenRate + random.Between(0, 0.002f);
            now += pacer.WaitBeforeFrame(now) + random.Between(0.001f, 0.009f);
            // A frame appears at the first refresh after it is ready, but no sooner than Refreshes
            // after the last.
            var next = Math.Max((int)Math.Ceiling(now * screenRate), shownAt + pacer.Refreshes);
            Assert.Equal(refreshes, next - shownAt);
            shownAt = next;
        }
    }

    [Theory]
    [InlineData(0, 60)]
    [InlineData(144, 72)]
    public void WhereTheDriverNeverWaitsTheRateHoldsDespiteOversleepingAndIsNotCaughtUpAfterAStall(double screenRate, int rate)
    {
        var pacer = new FramePacer();
        pacer.Aim(targetRate: 60, screenRate);
        pacer.WaitBeforeFrame(now: 10);
        var frames = 0;

        // Each wait overshoots by 3 ms. Catching up on the 5 s stall would mean no waits and some
        // 333 frames in this second.
        for (var now = 15.0; now < 16; frames++)
            now += pacer.WaitBeforeFrame(now) + 0.003;

        Assert.InRange(frames, rate, rate + 3);
    }
}
