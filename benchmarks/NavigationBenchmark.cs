/*
 * Builds Level 1's navigation mesh in a bare runtime and times path searches on it. Measure
 * searches with the doors open, then puts an obstacle at each portal and searches again. Both sets
 * are judged together, split by whether the path was complete or partial. Run returns true only if
 * the median of each kind keeps to its limit.
 */
using Gloamvale.Benchmarks.Frames;
using Gloamvale.Engine.Navigation;

namespace Gloamvale.Benchmarks;

/// <summary>Searches between random viewpoints of Level 1, with all doors open and all closed, and what a door costs.</summary>
public sealed class NavigationBenchmark : IBenchmark
{
    private const int Searches = 1000;

    public string Name => "navigation";

    public bool Run(string[] arguments)
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            // Declared inside the try, so the runtime is disposed before the finally block deletes
            // its folder.
            using var runtime = new Runtime(new RuntimeOptions { DataFolder = folder.FullName, ContentFolder = ContentFolder.Find() });
            return Measure(runtime);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static bool Measure(Runtime runtime)
    {
        var models = Game.Levels.Level1.Level1Scene.Models.Select(key => runtime.Content.Require<Model>(key));
        var level = new LevelModel(runtime.CreateObject("Level"), models);
        var baking = Bench.Milliseconds(() => level.AddNavigation());
        Console.WriteLine($"Level 1's mesh: {runtime.Navigation.Mesh!.Patches.Count():N0} patches in {baking:F0} ms");

        Vector3[] places = [.. level.All("Pt_View_").Select(place => place.Object.Position)];
        var path = new NavPath();
        // A round for warming up, whose times are dropped.
        Search();
        var searches = Search();
        var doors = level.All("Portal_").Select(portal => portal.Object.Add(new NavObstacle { Size = new Vector3(2) })).ToList();
        // Adds the 1000 searches with closed doors to the 1000 with open ones.
        searches.AddRange(Search());

        // Opens one door after another, and the doors before it stay open. The search from a place
        // to itself is there to make the mesh take in the change, so that its cost falls into the
        // measured time.
        var switches = doors.ConvertAll(door => Bench.Milliseconds(() =>
        {
            door.Enabled = false;
            runtime.Navigation.FindPath(places[0], places[0], path);
        }));
        Console.WriteLine($"  a door and the first search after it: median {Bench.Median(switches):F2} ms");
        // A single & runs both reports, so the second is printed even if the first fails.
        return Report(PathStatus.Complete, mostMilliseconds: 0.11) & Report(PathStatus.Partial, mostMilliseconds: 0.17);

        List<(PathStatus Status, double Milliseconds, float Length)> Search()
        {
            // Searches only begin where the street can be reached, as enemies are there. One that begins in a closed room ends at once.
            var street = level["Pt_Default"].Object.Position;
            // Worked out anew in each round, because closed doors cut some places off from the
            // street.
            var starts = Array.FindAll(places, place => runtime.Navigation.FindPath(street, place, path) == PathStatus.Complete);
            // The fixed seed gives the same pairs in each round as long as the starts are the
            // same.
            var random = new Random(1);
            return [.. Enumerable.Range(0, Searches).Select(_ =>
            {
                var (from, to) = (starts[random.Next(starts.Length)], places[random.Next(places.Length)]);
                var milliseconds = Bench.Milliseconds(() => runtime.Navigation.FindPath(from, to, path));
                // All searches write into the same path, so its status and length must be read
                // before the next one.
                return (path.Status, milliseconds, path.Length);
            })];
        }

        bool Report(PathStatus status, double mostMilliseconds)
        {
            var found = searches.FindAll(search => search.Status == status);
            // Sorted, because the 95th percentile is read by index: of 200 times it is the one at
            // index 190.
            var times = found.Select(search => search.Milliseconds).Order().ToList();
            Console.WriteLine($"  {found.Count} {status} paths of {found.Average(search => search.Length):F2} m: "
                + $"median {Bench.Median(times):F2} ms, p95 {times[times.Count * 95 / 100]:F2} ms");
            return Bench.Median(times) <= mostMilliseconds;
        }
    }
}
