/*
 * Loads each chosen level, draws until its picture appears, then lets Tour stop at the viewpoints
 * and takes a median frame time at each. A level passes only if it loads in time, every visited
 * viewpoint holds 30 frames a second and none is over its budget. Viewpoints are measured one by
 * one as the loop asks for them.
 */
using Silk.NET.OpenGL;

namespace Gloamvale.Benchmarks.Frames;

/// <summary><c>level [LEVEL...] [VIEW...]</c>: a level's loading, and its frames at every viewpoint as this machine draws them.</summary>
public sealed class ViewpointBenchmark : OwnProcessBenchmark
{
    private const double MostLoading = 1700;
    private const double FrameOf30 = 1000 / 30.0;
    /// <summary>
    /// Drawn at each viewpoint but left out of the result: of 19 frames the last 15 count.
    /// </summary>
    private const int FramesToArrive = 4;
    private const int Frames = 15;

    public override string Name => "level";

    /// <summary>
    /// Counting the failures measures every chosen level, even after one has failed.
    /// </summary>
    protected override bool Measure(string[] arguments) =>
        Tour.Chosen(Tour.Levels, arguments).Count(level => !Measure(level, arguments)) == 0;

    private static bool Measure(string level, string[] arguments)
    {
        using var bench = new Bench();
        var tour = new Tour(bench);
        var loading = tour.Load(level) + Bench.Milliseconds(() =>
        {
            // The loading time includes these frames and the checks between them. After 300 blank
            // ones it gives up.
            for (var frame = 0; !ShowsSomething(bench); frame++)
            {
                if (frame == 300)
                    throw new TimeoutException("The picture stays blank.");
                bench.Loop.Frame();
            }
        });
        Console.WriteLine($"{level} on {bench.Window.GraphicsDevice}: loaded and drawn in {loading:F0} ms");

        List<double> times = [];
        var overBudget = 0;
        foreach (var (view, frames) in tour.Visit(arguments, _ => bench.Measure(FramesToArrive + Frames)[FramesToArrive..]))
        {
            times.Add(Bench.Median(frames.ConvertAll(frame => frame.Milliseconds)));
            overBudget += CountsBenchmark.Judge(view, frames, $"{times[^1],7:F1} ms") ? 0 : 1;
        }

        var fast = times.Count(time => time <= FrameOf30);
        Console.WriteLine($"{level} with {tour.Company}: {fast} of {times.Count} viewpoints hold 30 frames a second; "
            + $"median {Bench.Median(times):F1} ms, slowest {times.Max():F1} ms; {overBudget} over budget");
        return loading <= MostLoading && overBudget == 0 && fast == times.Count;
    }

    /// <summary>Whether a level is on the screen: its middle row has many colours, while that of a cover has few.</summary>
    private static bool ShowsSomething(Bench bench)
    {
        // Each pixel's four bytes fill one uint, so equal numbers are equal colours.
        var row = new uint[Bench.Width];
        bench.Loop.Screen.Draw();
        bench.Window.Gl.ReadPixels(0, Bench.Height / 2, Bench.Width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, row.AsSpan());
        return row.Distinct().Count() > 100;
    }
}
