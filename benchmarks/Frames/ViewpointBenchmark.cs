using Gloamvale.Engine.Play;
using Gloamvale.Scripting.Commands;
using Silk.NET.OpenGL;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>Every viewpoint of Level 1 in the real main loop, against the budgets. Arguments choose viewpoints by name.</summary>
public sealed class ViewpointBenchmark : IBenchmark
{
    public const string Prefix = "Pt_View_";

    private const double MostLoading = 3000;
    private const double FrameOf20 = 50;

    public string Name => "level";

    public bool Run(string[] arguments)
    {
        using var bench = new Bench();
        using var loop = new MainLoop(bench.Window, bench.Runtime);
        var loading = Bench.Milliseconds(() =>
        {
            NoStoryCommand.LeaveOutStory(bench.Runtime);
            bench.Load("Level1", () => loop.Frame());
            for (var frame = 0; !ShowsSomething(bench, loop); frame++)
            {
                if (frame == 300)
                    throw new TimeoutException("The picture stays blank.");
                loop.Frame();
            }
        });
        Console.WriteLine($"Level1 on {bench.Window.GraphicsDevice}: loaded and drawn in {loading:F0} ms");
        var scene = bench.Runtime.Scenes.Active;
        var player = scene.GetAll<IPlaceable>()[0];
        RunFrames(loop, 120);

        List<double> times = [];
        var (overBudget, allocating) = (0, 0);
        foreach (var (view, _) in scene.Container.Resolve<LevelModel>().All(Prefix))
        {
            var name = view.Name[Prefix.Length..];
            if (arguments.Length > 0 && !arguments.Contains(name))
                continue;
            Place(player, view);
            RunFrames(loop, 10);
            var busy = Environment.CpuUsage.TotalTime;
            var stats = RunFrames(loop, 20);
            var allCores = (Environment.CpuUsage.TotalTime - busy).TotalMilliseconds / stats.Frames;

            // A first use or a hint that fades away allocates once; a steady frame that allocates does it again.
            if (stats.AllocatedBytesPerFrame > 0)
                stats = RunFrames(loop, 20);

            var (place, triangles, calls) = BudgetAt(view.Position, bench.Runtime.Drawing);
            var isWithin = stats.Triangles <= triangles && stats.DrawCalls <= calls;
            Console.WriteLine($"  {name,-18}{place,-13}{stats.Triangles,7:N0} triangles{stats.DrawCalls,5} calls{stats.MedianMs,7:F1} ms"
                + $" ({allCores,3:F0} on all cores){stats.AllocatedBytesPerFrame,6:F0} bytes"
                + (isWithin ? "" : $"   over {triangles:N0} / {calls}"));
            times.Add(stats.MedianMs);
            overBudget += isWithin ? 0 : 1;
            allocating += stats.AllocatedBytesPerFrame > 0 ? 1 : 0;
        }

        var fast = times.Count(time => time <= Bench.FrameOf30);
        Console.WriteLine($"{fast} of {times.Count} viewpoints hold 30 frames a second; median {Bench.Median(times):F1} ms, "
            + $"slowest {times.Max():F1} ms; {overBudget} over budget, {allocating} allocating");
        return loading <= MostLoading && overBudget + allocating == 0 && fast >= 0.9 * times.Count && times.Max() <= FrameOf20;
    }

    public static void Place(IPlaceable player, SceneObject view) =>
        player.Place(view.Position, view.Angles.Y, Rotations.Signed(view.Angles.X));

    /// <summary>A row across a level has many colours, and one across a cover has few.</summary>
    private static bool ShowsSomething(Bench bench, MainLoop loop)
    {
        var row = new uint[Bench.Width];
        loop.Screen.Draw();
        bench.Window.Gl.ReadPixels(0, Bench.Height / 2, Bench.Width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, row.AsSpan());
        return row.Distinct().Count() > 100;
    }

    private static FrameStats RunFrames(MainLoop loop, int count)
    {
        for (var i = 0; i < count; i++)
            loop.Frame();
        return loop.Meter.Take();
    }

    private static (string Place, int Triangles, int Calls) BudgetAt(Vector3 feet, DrawingWorld drawing) =>
        drawing.Rooms.RoomAt(feet + Vector3.UnitY) == drawing.Rooms.Outside ? ("outdoors", 60_000, 180)
        : feet.Y < -3.75f ? ("under ground", 35_000, 70)
        : ("indoors", 50_000, 100);
}
