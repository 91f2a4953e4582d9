namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// <c>frames [SCENE...] [VIEW...]</c>: what a whole frame costs the main thread at every viewpoint of every level, in the yard and in a
/// crowd. The driver draws nothing, as a graphics card would do that beside the main thread.
/// </summary>
public sealed class FrameBenchmark : OwnProcessBenchmark
{
    private const string IdleDriverSwitch = "GALLIUM_NOOP";
    private const double MostMilliseconds = 1.5;
    private const int Frames = 100;

    // A frame may allocate when something begins: a door opens, or a man turns to something else. So every place must reach half a second
    // without a byte, and may not allocate in more than a few frames in a row.
    private const int CleanFrames = 30;
    private const int MostSamples = 30;
    private const int MostUnsteadyInARow = 5;

    public override string Name => "frames";

    // With a thread of its own, this driver writes beyond the end of an array (Mesa 22.3). So it runs, and is measured, on the main thread.
    protected override IEnumerable<(string, string)> Switches => [(IdleDriverSwitch, "1"), ("GALLIUM_THREAD", "0"), CarefulCompiler];

    protected override bool Measure(string[] arguments) =>
        Tour.Chosen([.. Tour.Levels, "Yard", "Crowd"], arguments).Count(scene => !Measure(scene, arguments)) == 0;

    private static bool Measure(string name, string[] arguments)
    {
        using var bench = new Bench();
        if (!bench.Window.GraphicsDevice.Contains("NOOP", StringComparison.OrdinalIgnoreCase))
            throw new NotSupportedException($"{bench.Window.GraphicsDevice} ignores {IdleDriverSwitch}: this needs one of Mesa's drivers.");
        bench.Runtime.Scenes.Add(new CrowdScene());
        var tour = new Tour(bench);
        tour.Load(name);

        // By then all lists have grown to their size, and the code is compiled for speed.
        bench.Measure(10 * Frames);
        var places = Tour.Levels.Contains(name)
            ? tour.Visit(arguments, _ => Sample(bench)).Select(stop => (Name: Tour.NameOf(stop.View), Frames: stop.Result)).ToList()
            : [("its start", Sample(bench))];

        var times = places.ConvertAll(place => Bench.Median(place.Frames.ConvertAll(frame => frame.ThreadMilliseconds)));
        var unsteady = places.FindAll(place => !IsSteady(place.Frames)).ConvertAll(place => place.Name);
        var all = places.SelectMany(place => place.Frames).ToList();
        Console.WriteLine($"{name} with {tour.Company}: {Bench.Median(times):F2} ms of the main thread, "
            + $"most at {places[times.IndexOf(times.Max())].Name} with {times.Max():F2}");
        Console.WriteLine($"  0 bytes in steady frames at {places.Count - unsteady.Count} of {places.Count} places"
            + (unsteady.Count > 0 ? $", not at {string.Join(", ", unsteady)}" : "")
            + $"; something begins in {all.Count(frame => frame.Bytes > 0) / (double)all.Count:P1} of the frames");
        return times.Max() <= MostMilliseconds && unsteady.Count == 0;
    }

    private static List<FrameCost> Sample(Bench bench)
    {
        bench.Measure(Frames / 5);
        var frames = bench.Measure(Frames);
        while (LongestRun(frames, allocating: false) < CleanFrames && frames.Count < MostSamples * Frames)
            frames.AddRange(bench.Measure(Frames));
        return frames;
    }

    private static bool IsSteady(List<FrameCost> frames) =>
        LongestRun(frames, allocating: false) >= CleanFrames && LongestRun(frames, allocating: true) <= MostUnsteadyInARow;

    private static int LongestRun(List<FrameCost> frames, bool allocating)
    {
        var (longest, run) = (0, 0);
        foreach (var frame in frames)
            longest = Math.Max(longest, run = frame.Bytes > 0 == allocating ? run + 1 : 0);
        return longest;
    }
}
