using System.Collections.Concurrent;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Tests.Game.Levels;

/// <summary>The level's models as the player's legs find them.</summary>
public sealed class Level1WalkTests
{
    private const float BelowEverything = -12;

    /// <summary>The hills close the map a little beyond this.</summary>
    private static readonly Bounds Valley = new(new Vector3(-58, BelowEverything, -56), new Vector3(58, 30, 66));

    [Fact]
    public void NoPlaceLeadsOutOfTheWorldAndNoneIsATrap()
    {
        using var level = new WalkedLevel();
        var (places, map) = (level.Survey(), level.Game.Pilot.Map);
        var comers = places.SelectMany(map.Departures).ToLookup(move => move.To, move => move.From);
        HashSet<Place> leadHome = [places[0]];
        for (Queue<Place> open = new(leadHome); open.TryDequeue(out var place);)
        {
            foreach (var comer in comers[place].Where(leadHome.Add))
                open.Enqueue(comer);
        }

        AssertNone("holes", map.Holes);
        AssertNone("places beyond the hills", places.Select(place => place.Feet).Where(feet => !Valley.Contains(feet)));
        AssertNone("traps", places.Except(leadHome).Select(place => place.Feet));
    }

    [Fact]
    public void ThePlayerWalksFromHisDoorToEveryViewpointAndSpawnPoint()
    {
        using var level = new WalkedLevel();
        var spawnPoints = new[] { "Pt_BasementDoor", "Pt_MarySecretBasement", "Pt_SpaceArcade" }.Select(name => level.Level[name]);
        var goals = level.Level.All("Pt_View_").Where(view => view.Name != "Pt_View_Menu").Concat(spawnPoints).ToList();
        List<string> faults = [];
        while (goals.MinBy(goal => Vector3.Distance(goal.Object.Position, level.Walker.Feet)) is { } next && goals.Remove(next))
        {
            if (level.Try(level.Game.Pilot.GoTo(next.Object.Position)) is { } fault)
                faults.Add($"{next.Name}: {fault}");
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
        var (places, pilot) = (level.Survey(), level.Game.Pilot);
        List<string> faults = [];
        foreach (var (name, from, to) in plan)
        {
            var (start, end) = (Nearest(places, from), Nearest(places, to));
            var goal = Goal.At(end.Feet, level.Game.Runtime.Physics);
            var length = pilot.Map.WayTo(goal, start, comfort: 0.2f)!.Sum(move => move.Length);
            level.Walker.Place(start.Feet);
            if (Vector3.Distance(end.Feet, to) > 1.5f || length > 10 + 2 * Vector3.Distance(from, to))
                faults.Add($"{name}: it takes {length:F0} m to get to {end.Feet:F1}");
            else if (level.Try(pilot.GoTo(() => goal, comfort: 0.2f)) is { } fault)
                faults.Add($"{name}: {fault}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void WhoPressesRandomKeysForThreeMinutesStaysInTheWorldAndGetsBackToTheStreet()
    {
        const int Games = 4;
        const int Walkers = 20;
        ConcurrentQueue<string> faults = [];
        Parallel.For(0, Games, game =>
        {
            using var level = new WalkedLevel();
            var starts = level.Level.All("Pt_View_").Where(view => view.Name != "Pt_View_Menu").ToList();
            for (var seed = game; seed < Walkers; seed += Games)
            {
                var start = starts[seed * starts.Count / Walkers];
                level.Walker.Place(start.Object.Position);
                if ((Stray(level, new Random(seed)) ?? level.Try(level.Game.Pilot.GoTo(level.Home))) is { } fault)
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

    private static Place Nearest(List<Place> places, Vector3 feet) =>
        places.MinBy(place => ((place.Feet - feet) * new Vector3(1, 2, 1)).LengthSquared())!;

    /// <summary>Names one point for every few metres.</summary>
    private static void AssertNone(string what, IEnumerable<Vector3> points)
    {
        var spots = points.GroupBy(point => Vector3.Round(point / 4)).Select(spot => $"{spot.First():F1} ({spot.Count()})").ToList();
        Assert.True(spots.Count == 0, $"There are {what} near {string.Join(", ", spots.Take(40))}");
    }
}
