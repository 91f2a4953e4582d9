using System.Diagnostics;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// What a whole frame costs the main thread, which is what counts on a graphics card: at every viewpoint of every level,
/// in the yard and in a crowd, with a driver that draws nothing. Arguments choose scenes by name.
/// </summary>
public sealed class FrameBenchmark : IBenchmark
{
    private const string IdleDriverSwitch = "GALLIUM_NOOP";
    private const double MostMilliseconds = 3;
    private const int Frames = 100;

    // Among a crowd's bodies a contact now and then needs a new record in the solver; such a frame is not a steady one.
    private const int MostUnsteadyFrames = 3;

    public string Name => "frames";

    public bool Run(string[] arguments)
    {
        if (Environment.GetEnvironmentVariable(IdleDriverSwitch) is null)
            return RunWithIdleDriver(arguments);

        return Tour.Chosen([.. Tour.Levels, "Yard", "Crowd"], arguments).Count(scene => !Measure(scene, arguments)) == 0;
    }

    // The driver reads its switch when it is first loaded, which another benchmark of this process may have done.
    private bool RunWithIdleDriver(string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(FrameBenchmark).Assembly.Location, Name, .. arguments]);
        start.Environment[IdleDriverSwitch] = "1";

        // With a thread of its own, that driver writes past its records of a buffer's upload (Mesa 22.3). So its work counts as ours.
        start.Environment["GALLIUM_THREAD"] = "0";
        using var program = Process.Start(start)!;
        program.WaitForExit();
        return program.ExitCode == 0;
    }

    private static bool Measure(string name, string[] arguments)
    {
        using var bench = new Bench();
        if (!bench.Window.GraphicsDevice.Contains("NOOP", StringComparison.OrdinalIgnoreCase))
            throw new NotSupportedException($"{bench.Window.GraphicsDevice} ignores {IdleDriverSwitch}: this needs one of Mesa's drivers.");
        bench.Runtime.Scenes.Add(new CrowdScene());
        var tour = new Tour(bench);
        tour.Load(name);
        var samples = Tour.Levels.Contains(name)
            ? tour.Viewpoints(arguments).Select(view => (Cost: Sample(), Place: Tour.NameOf(view))).ToList()
            : [(Sample(), "its start")];

        var (times, slowest) = (samples.ConvertAll(sample => sample.Cost.Milliseconds), samples.MaxBy(sample => sample.Cost.Milliseconds));
        var allocating = samples.Count(sample => sample.Cost.UnsteadyFrames > MostUnsteadyFrames);
        Console.WriteLine($"{name}, main thread: {Bench.Median(times):F2} ms a frame, most at {slowest.Place} with {times.Max():F2}; "
            + $"{allocating} of {samples.Count} places allocating");
        return times.Max() <= MostMilliseconds && allocating == 0;

        FrameSample Sample()
        {
            bench.Measure(Frames / 5);
            return bench.Measure(Frames);
        }
    }
}
