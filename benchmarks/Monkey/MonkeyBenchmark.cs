/*
 * Plays one story per seed, each in a temporary folder of its own, until the shared Reach has
 * counted enough hours. The hours are only checked between stories, so the last one may go beyond
 * them. Folders of stories with faults are kept for their logs, and a single such seed makes Run
 * return false.
 */
namespace Gloamvale.Benchmarks.Monkey;

/// <summary><c>monkey [HOURS [FIRST SEED]]</c>: plays stories until the monkey's own part of them has lasted so many hours.</summary>
public sealed class MonkeyBenchmark : IBenchmark
{
    public string Name => "monkey";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var hours = arguments is [var length, ..] ? double.Parse(length, System.Globalization.CultureInfo.InvariantCulture) : 10;
        var (reach, failed) = (new Reach(), 0);
        for (var seed = arguments is [_, var first] ? int.Parse(first) : 0; reach.Hours < hours; seed++)
        {
            var folder = Directory.CreateTempSubdirectory($"gloamvale-monkey-{seed}-");
            var faults = MonkeyStory.Faults(folder.FullName, seed, reach);
            Console.WriteLine($"Seed {seed}: {faults.Count} faults, {reach.Hours:F2} hours so far");
            faults.ForEach(fault => Console.WriteLine($"    {fault}"));
            if (faults.Count == 0)
                folder.Delete(recursive: true);
            else
                Console.WriteLine($"    kept in {folder}");
            // Counts the seed once, however many faults it had: 7 faults add 1.
            failed += Math.Sign(faults.Count);
        }

        Console.WriteLine($"{reach}\n{failed} seeds found something");
        return failed == 0;
    }
}
