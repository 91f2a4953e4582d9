using System.Collections.Concurrent;

namespace Gloamvale.Tests.Game.Levels;

/// <summary>The level's models as the player's legs find them.</summary>
public sealed class Level1WalkTests
{
    private const float BelowEverything = -12;

    private static readonly Lazy<WalkMap> Map = new(() =>
    {
        using var level = new WalkedLevel();
        return level.Survey();
    });

    /// <summary>The hills close the map a little beyond this.</summary>
    private static readonly Bounds Valley = new(new Vector3(-58, BelowEverything, -56), new Vector3(58, 30, 66));

    [Fact]
    public void NoPlaceLeadsOutOfTheWorldAndNoneIsATrap()
    {
        var map = Map.Value;
        var waysHome = WalkMap.Ways(map.Start, backwards: true);

        AssertNone("holes", map.Holes);
        AssertNone("places beyond the hills", map.Places.Select(place => place.Feet).Where(feet => !Valley.Contains(feet)));
        AssertNone("traps", map.Places.Where(place => !waysHome.ContainsKey(place)).Select(place => place.Feet));
    }

    [Fact]
    public void ThePlayerWalksFromHisDoorToEveryViewpointAndSpawnPoint()
    {
        using var level = new WalkedLevel();
        Assert.Empty(level.Game.Test.Logged(LogKind.Error));
        var ways = WalkMap.Ways(Map.Value.Start);
        HashSet<WalkMap.Place> reached = [Map.Value.Start];
        List<string> faults = [];
        var spawnPoints = new[] { "Pt_BasementDoor", "Pt_MarySecretBasement", "Pt_SpaceArcade" }.Select(name => level.Level[name]);
        foreach (var (goal, _) in level.Level.All("Pt_View_").Where(view => view.Name != "Pt_View_Menu").Concat(spawnPoints))
        {
            // He sets out from the last place of the way that he has been to before.
            var end = Map.Value.Nearest(goal.Position);
            var way = WayTo(end, ways, reached);
            level.Walker.Place(way is [var first, ..] ? first.From.Feet : end.Feet);
            if (Vector3.Distance(end.Feet, goal.Position) > 0.8f)
                faults.Add($"{goal.Name} at {goal.Position:F2}: no way leads nearer than {end.Feet:F2}");
            else if (level.Follow(way) is { } fault)
                faults.Add($"{goal.Name}: {fault}");
            else
                reached.UnionWith(way.Where(move => move.Gait == Gait.Walk).Select(move => move.To));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void EveryShortWayOfThePlanCanBeGone()
    {
        (string Name, Vector3 From, Vector3 To)[] plan =
        [
            ("through the gate to the hall", new(-6, 0, -20), new(0, 0, 3)),
            ("over cart and crates onto the west bank", new(-23, 0, 18), new(-18.75f, 2, 15)),
            ("out of the pool", new(-14, -1, 9), new(-14, 0, 15.5f)),
            ("up the props to the balcony", new(-12, 0, -1), new(-11.5f, 3.5f, 8)),
            ("down the street shaft", new(-12, 0, -23), new(-15, -7, -18)),
            ("from the ducks through the drain", new(-13, -7, -13), new(-7, -3.5f, 2)),
            ("down the drive into the garage", new(15.5f, 0, -18), new(11.5f, -3.5f, 4)),
            ("from the pit gallery up into the garage", new(15, -7, -8), new(11.5f, -3.5f, 4)),
            ("over Agatha's bridge to the gallery", new(0, 3.5f, 32), new(0, 3.5f, 12)),
            ("up the scaffold to the roof walk", new(12, 0, -1), new(8, 7, 1)),
            ("through the living room's window", new(-11, 0, 7.5f), new(-9, 0, 7.5f)),
            ("from the sluice hall through the culvert", new(-24, -7, 36), new(-9, 0, 28)),
            ("from Mary's basement into her garden", new(-40, -4, 37), new(-45, 0, 31)),
        ];
        using var level = new WalkedLevel();
        List<string> faults = [];
        foreach (var (name, from, to) in plan)
        {
            var (start, end) = (Map.Value.Nearest(from), Map.Value.Nearest(to));
            var way = WayTo(end, WalkMap.Ways(start, comfort: 0.2f), [start]);
            var length = way.Sum(move => move.Length);
            level.Walker.Place(start.Feet);
            if (Vector3.Distance(end.Feet, to) > 1.5f || length > 10 + 2 * Vector3.Distance(from, to))
                faults.Add($"{name}: it takes {length:F0} m to get to {end.Feet:F1}");
            else if (level.Follow(way) is { } fault)
                faults.Add($"{name}: {fault}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void WhoPressesRandomKeysForThreeMinutesStaysInTheWorldAndGetsBackToTheStreet()
    {
        const int Games = 4;
        const int Walkers = 20;
        var waysHome = WalkMap.Ways(Map.Value.Start, backwards: true);
        ConcurrentQueue<string> faults = [];
        Parallel.For(0, Games, game =>
        {
            using var level = new WalkedLevel();
            var starts = level.Level.All("Pt_View_").Where(view => view.Name != "Pt_View_Menu").ToList();
            for (var seed = game; seed < Walkers; seed += Games)
            {
                var start = starts[seed * starts.Count / Walkers];
                level.Walker.Place(start.Object.Position);
                if ((Stray(level, new Random(seed)) ?? level.Follow(WayFrom(Map.Value.Nearest(level.Walker.Feet), waysHome))) is { } fault)
                    faults.Enqueue($"From {start.Name}: {fault}");
            }
        });

        Assert.True(faults.IsEmpty, string.Join('\n', faults));
    }

    private static string? Stray(WalkedLevel level, Random random)
    {
        var walker = level.Walker;
        Key[] keys = [Key.W, Key.W, Key.W, Key.A, Key.D, Key.S];
        for (var end = level.Game.Runtime.Clock.Time + 180; level.Game.Runtime.Clock.Time < end;)
        {
            var before = walker.Feet;
            walker.Turn(random.Between(-70, 70));
            if (random.Next(2) == 0)
                walker.Tap(random.Next(5) == 0 ? Key.C : Key.Space);
            walker.Walk(random.Between(0.1f, 1.5f), random.GetItems(keys, 2));
            if (!Valley.Contains(walker.Feet))
                return $"left the world between {before:F2} and {walker.Feet:F2}";
        }

        level.Game.Test.Run(2);
        return null;
    }

    private static List<WalkMap.Move> WayTo(WalkMap.Place end, Dictionary<WalkMap.Place, WalkMap.Move?> ways, HashSet<WalkMap.Place> starts)
    {
        List<WalkMap.Move> way = [];
        for (var place = end; !starts.Contains(place) && ways.GetValueOrDefault(place) is { } move; place = move.From)
            way.Insert(0, move);
        return way;
    }

    private static IEnumerable<WalkMap.Move> WayFrom(WalkMap.Place start, Dictionary<WalkMap.Place, WalkMap.Move?> waysHome)
    {
        for (var move = waysHome[start]; move is not null; move = waysHome[move.To])
            yield return move;
    }

    /// <summary>Names one point for every few metres.</summary>
    private static void AssertNone(string what, IEnumerable<Vector3> points)
    {
        var spots = points.GroupBy(point => Vector3.Round(point / 4)).Select(spot => $"{spot.First():F1} ({spot.Count()})").ToList();
        Assert.True(spots.Count == 0, $"There are {what} near {string.Join(", ", spots.Take(40))}");
    }
}
