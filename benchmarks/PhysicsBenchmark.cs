/*
 * Times one frame of a crowded physics scene over many steps and passes when the median step is
 * fast enough and allocates nothing. Run makes a temporary data folder and hands it to Measure,
 * which builds the scene with Populate, drives the bodies and returns both series sorted. Run then
 * reads the median and the 99th percentile by index, so the sorting is part of what Measure
 * promises.
 */
using System.Diagnostics;

namespace Gloamvale.Benchmarks;

/// <summary>A frame with one physics step: 5,000 fixed props, 100 bodies that never rest, 20 walking capsules and 20 rays.</summary>
public sealed class PhysicsBenchmark : IBenchmark
{
    private const int Steps = 2000;
    private const float Reach = 70;
    private const double MostMilliseconds = 0.7;

    public string Name => "physics";

    public bool Run(string[] arguments)
    {
        var folder = Directory.CreateTempSubdirectory();
        var (milliseconds, bytes) = Measure(folder.FullName);
        // Measure has disposed its runtime by now, so the folder is no longer in use.
        folder.Delete(recursive: true);
        // With 2000 sorted samples these are indexes 1000 and 1980. The 99th percentile is only
        // printed and doesn't decide the result.
        var (median, p99) = (milliseconds[Steps / 2], milliseconds[Steps * 99 / 100]);
        Console.WriteLine($"physics step: median {median:F3} ms, p99 {p99:F3} ms, {bytes[Steps / 2]} bytes");
        return median <= MostMilliseconds && bytes[Steps / 2] == 0;
    }

    private static (double[] Milliseconds, long[] Bytes) Measure(string dataFolder)
    {
        using var runtime = new Runtime(new RuntimeOptions { DataFolder = dataFolder });
        // The fixed seed gives the same scene in each run, as long as the order of the Scatter
        // calls stays the same.
        var random = new Random(1);
        var bodies = Populate(runtime, random);
        var (milliseconds, bytes) = (new double[Steps], new long[Steps]);
        // The 4000 steps below zero warm up. They all write to index 0, which step 0 then
        // overwrites, so only 2000 samples remain.
        for (var step = -2 * Steps; step < Steps; step++)
        {
            var (began, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            for (var index = 0; index < bodies.Count; index++)
            {
                var (sin, cos) = MathF.SinCos(index + step * Clock.FixedStep);
                // The horizontal speed is always 3 and its direction turns with time, which keeps
                // bodies from coming to rest. The vertical part is kept, so that falling goes on.
                bodies[index].Velocity = new Vector3(3 * sin, bodies[index].Velocity.Y, 3 * cos);
                if (index < 20)
                    runtime.Physics.Raycast(new Ray(bodies[index].Position, new Vector3(sin, 0, cos)), 30, LayerMask.All, out _);
            }

            runtime.Step(Clock.FixedStep);
            milliseconds[Math.Max(step, 0)] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            bytes[Math.Max(step, 0)] = GC.GetAllocatedBytesForCurrentThread() - allocated;
        }

        Array.Sort(milliseconds);
        Array.Sort(bytes);
        return (milliseconds, bytes);
    }

    private static List<Body> Populate(Runtime runtime, Random random)
    {
        // The box is 2 high around a centre at -1, so its top is at height 0 and the props of 0.8
        // at height 0.4 stand on it.
        runtime.CreateObject("Ground", -Vector3.UnitY).Add(new BoxCollider { Size = new Vector3(4 * Reach, 2, 4 * Reach) });
        for (var prop = 0; prop < 5000; prop++)
            Scatter(0.4f).Add(new BoxCollider { Size = new Vector3(0.8f) });

        List<Body> bodies = [];
        for (var index = 0; index < 120; index++)
        {
            var mover = Scatter(2);
            // The first 20 are the capsules, and Measure relies on that order when it casts rays
            // for indexes below 20.
            mover.Add<Collider>(index < 20 ? new CapsuleCollider { Radius = 0.3f } : new BoxCollider { Size = new Vector3(0.6f) });
            bodies.Add(mover.Add(new Body { Frozen = index < 20 ? FrozenAxes.Rotation : FrozenAxes.None }));
        }

        return bodies;

        SceneObject Scatter(float height) =>
            runtime.CreateObject("Thing", new Vector3(random.Between(-Reach, Reach), height, random.Between(-Reach, Reach)));
    }
}
