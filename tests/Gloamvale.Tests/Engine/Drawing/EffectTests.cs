/*
 * Checks the life and shape of particle emitters, trails and lines: when an effect reports its
 * end, how particles change from one space to another, and how large the meshes made each frame
 * become. The tests step the game and read the effect's state, its bounds or the gathered batches.
 */
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Tests.Engine.Drawing;

public sealed class EffectTests
{
    [Theory]
    [InlineData(10, 0, float.PositiveInfinity, 1)]
    [InlineData(0, 50, 0.5f, 1.5f)]
    public void AnEffectSaysOnceThatItHasStoppedWhenItsLastParticleHasDied(int burst, float rate, float duration, float end)
    {
        using var test = new TestRuntime();
        var style = new ParticleStyle { Burst = burst, Rate = rate, Duration = duration };
        var emitter = test.Runtime.CreateObject("Puff").Add(new ParticleEmitter(style, new Material()));
        var stops = 0;
        emitter.Stopped += () => stops++;

        // Both rows fit a particle life of 1 s: the burst is gone after 1 s, and the steady flow
        // after 0.5 s of emitting plus 1 s.
        test.Run(end - 0.1f);
        Assert.Equal((true, 0), (emitter.IsAlive, stops));
        test.Run(0.3f);
        Assert.Equal((false, 1), (emitter.IsAlive, stops));

        // Switching the object off and on starts the effect afresh, so it may report its end a
        // second time.
        emitter.Object.IsActive = false;
        emitter.Object.IsActive = true;
        test.Run(end + 0.2f);
        Assert.Equal(2, stops);
    }

    [Fact]
    public void ParticlesStayWhereTheyAreWhenTheyChangeFromTheObjectsSpaceToTheWorlds()
    {
        using var test = new TestRuntime();
        var torch = test.Runtime.CreateObject("Torch");
        var emitter = torch.Add(new ParticleEmitter(new ParticleStyle { Burst = 1, Speed = (0, 0) }, new Material()) { IsLocal = true });
        test.Step();
        // While local, the particle goes along to x 5. Changing the space must fix it there, so
        // the later move to 9 leaves it behind.
        torch.Position = new Vector3(5, 0, 0);
        emitter.IsLocal = false;
        torch.Position = new Vector3(9, 0, 0);

        Assert.Equal(5, emitter.Bounds.Center.X, 0.001);
    }

    [Fact]
    public void ATrailIsAsLongAsItsLifetimeAndALineGrowsBeyondItsFirstMesh()
    {
        using var stage = new Stage();
        // A reach of 0 keeps the trail out of the drawn batches, so that the line is the only one
        // below.
        var trail = stage.Test.Runtime.CreateObject("Comet").Add(new TrailRenderer { Lifetime = 1, Reach = 0 });
        for (var frame = 0; frame < 200; frame++)
        {
            trail.Object.Position += Vector3.UnitX * 10 * TestRuntime.FrameTime;
            stage.Test.Step();
        }
        var line = stage.Test.Runtime.CreateObject("Line").Add(new LineRenderer());
        line.Points.AddRange(Enumerable.Range(0, 100).Select(i => new Vector3(i, 0, 5)));

        // At 10 m per second, a lifetime of 1 s leaves 10 m of trail. The tolerance allows for its
        // width and the spacing of its points.
        Assert.Equal(10, trail.Bounds.Size.X, 0.6);
        // 100 points make 99 stretches, each of two triangles with 6 indices.
        Assert.Equal(99 * 6, Assert.Single(stage.Gather().Batches.ToArray()).Part.IndexCount);
    }
}
