using System.Diagnostics;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Levels;
using Gloamvale.Scripting.Commands;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// What a whole frame costs the main thread, which is what counts on a graphics card: at every viewpoint of every level,
/// in the yard and in a crowd, with a driver that draws nothing. Arguments choose scenes by name.
/// </summary>
public sealed class FrameBenchmark : IBenchmark
{
    private const string IdleDriverSwitch = "GALLIUM_NOOP";
    private const double MostMilliseconds = 3;
    private const float FrameTime = 1f / 60;
    private const int Frames = 100;

    // Among a crowd's bodies a contact now and then needs a new record in the solver; such a frame is not a steady one.
    private const int MostUnsteadyFrames = 3;

    public string Name => "frames";

    public bool Run(string[] arguments)
    {
        if (Environment.GetEnvironmentVariable(IdleDriverSwitch) is null)
            return RunWithIdleDriver(arguments);

        var levels = typeof(LevelScene).Assembly.ExportedTypes
            .Where(type => type.IsSubclassOf(typeof(LevelScene)) && !type.IsAbstract)
            .Select(type => ((LevelScene)Activator.CreateInstance(type)!).Name);
        return (arguments.Length > 0 ? arguments : [.. levels, "Yard", "Crowd"]).Count(scene => !Measure(scene)) == 0;
    }

    // The driver reads its switch when it is first loaded, which another benchmark of this process may have done.
    private bool RunWithIdleDriver(string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(FrameBenchmark).Assembly.Location, Name, .. arguments]);
        start.Environment[IdleDriverSwitch] = "1";
        using var program = Process.Start(start)!;
        program.WaitForExit();
        return program.ExitCode == 0;
    }

    private static bool Measure(string name)
    {
        using var bench = new Bench();
        var runtime = bench.Runtime;
        NoStoryCommand.LeaveOutStory(runtime);
        if (!bench.Window.GraphicsDevice.Contains("NOOP", StringComparison.OrdinalIgnoreCase))
            throw new NotSupportedException($"{bench.Window.GraphicsDevice} ignores {IdleDriverSwitch}: this needs one of Mesa's drivers.");
        runtime.Scenes.Add(new CrowdScene());
        using var screen = new Screen(bench.Window, runtime);
        var scene = bench.Load(name, Frame);

        // Until every sound has been heard once, every list has found its size and the code is compiled for speed.
        for (var i = 0; i < 60 / FrameTime; i++)
            runtime.Step(FrameTime);
        for (var i = 0; i < 10; i++)
            Sample();

        var viewpoints = scene.Container.TryResolve<LevelModel>()?.All(ViewpointBenchmark.Prefix).ToList() ?? [];
        var samples = viewpoints.Count == 0 ? [(Sample(), "its start")] : viewpoints.ConvertAll(view =>
        {
            ViewpointBenchmark.Place(scene.GetAll<IPlaceable>()[0], view.Object);
            return (Cost: Sample(), Place: view.Name[ViewpointBenchmark.Prefix.Length..]);
        });

        var (times, slowest) = (samples.ConvertAll(sample => sample.Cost.Milliseconds), samples.Max());
        var allocating = samples.Count(sample => sample.Cost.UnsteadyFrames > MostUnsteadyFrames);
        Console.WriteLine($"{name}, main thread: {Bench.Median(times):F2} ms a frame, most at {slowest.Place} with {times.Max():F2}; "
            + $"{allocating} of {samples.Count} places allocating");
        return times.Max() <= MostMilliseconds && allocating == 0;

        void Frame()
        {
            runtime.Step(FrameTime);
            screen.Draw();
            bench.Window.Present();
        }

        (double Milliseconds, int UnsteadyFrames) Sample()
        {
            Action frame = Frame;
            for (var i = 0; i < Frames / 5; i++)
                frame();

            var (milliseconds, unsteady) = (new double[Frames], 0);
            for (var i = 0; i < Frames; i++)
            {
                var before = GC.GetAllocatedBytesForCurrentThread();
                milliseconds[i] = Bench.Milliseconds(frame);
                unsteady += GC.GetAllocatedBytesForCurrentThread() > before ? 1 : 0;
            }

            return runtime.Drawing.LastFrame.Triangles > 0
                ? (Bench.Median(milliseconds), unsteady)
                : throw new InvalidOperationException($"Nothing of {name} is drawn.");
        }
    }
}
