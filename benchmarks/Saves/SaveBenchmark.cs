/*
 * Times four ways of saving in a temporary folder and passes only if every median stays below a
 * millisecond. A timed round saves a record and then ends the frame, so a save that waits for the
 * frame's end is counted too.
 */
using System.Diagnostics;

namespace Gloamvale.Benchmarks.Saves;

/// <summary>What one save costs the main thread: serialising, encrypting, writing and renaming, with registry and journal.</summary>
public sealed class SaveBenchmark : IBenchmark
{
    private const int Rounds = 500;
    private const double TargetMs = 1;

    public string Name => "saves";

    public bool Run(string[] arguments)
    {
        var folder = Directory.CreateTempSubdirectory("gloamvale-");
        try
        {
            using var saves = new SaveFolder(folder.FullName);
            // The single & goes on after a failure, so all four results are printed.
            return Measure(saves, "the apples", number => number, saves.SaveApples)
                & Measure(saves, "4 kB in slots", number => Ledger.Of(number), saves.SaveInSlots)
                & Measure(saves, "40 kB in slots", number => Ledger.Of(number, lines: 1000), saves.SaveInSlots)
                & Measure(saves, "4 kB in a store", number => Ledger.Of(number), saves.SaveInStore);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static bool Measure<T>(SaveFolder saves, string what, Func<int, T> make, Action<T> save)
    {
        var times = new List<double>();
        // Select is lazy: a record is made before its round's clock starts.
        foreach (var record in Enumerable.Range(1, Rounds).Select(make))
        {
            var start = Stopwatch.GetTimestamp();
            save(record);
            saves.EndFrame();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        // Once sorted, index 250 of the 500 gives the median, and index 495 leaves four slower
        // rounds above it.
        times.Sort();
        Console.WriteLine($"Saving {what}: median {times[Rounds / 2]:F2} ms, 99% within {times[Rounds * 99 / 100]:F2} ms");
        return times[Rounds / 2] < TargetMs;
    }
}
