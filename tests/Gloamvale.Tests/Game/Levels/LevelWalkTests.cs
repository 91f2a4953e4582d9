/*
 * Tests by simulation that a level can be walked and has no way out. Derived classes describe
 * their level and open it; each test opens its own. Some tests judge the places found by Survey
 * and the moves of the pilot's map, others let the pilot or random keys drive the walker. Where
 * they use the map or the places, Survey comes first. Faults are mostly gathered as text and
 * asserted at the end, so one run names many of them.
 */
using System.Collections.Concurrent;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Tests.Game.Levels;

/// <summary>Where the player can go in a level.</summary>
public abstract class LevelWalkTests
{
    /// <summary>The player can't get out of these bounds.</summary>
    protected abstract Bounds World { get; }

    /// <summary>Anchors that the player must reach besides the viewpoints.</summary>
    protected abstract string[] Goals { get; }

    protected abstract (string Name, Vector3 From, Vector3 To)[] ShortWays { get; }

    /// <summary>Viewpoints to which no way leads on foot.</summary>
    protected abstract string[] Aloft { get; }

    /// <summary>The level without locks and enemies.</summary>
    private protected abstract WalkedLevel Open();

    [Fact]
    public void NoPlaceLeadsOutOfTheWorldAndNoneIsATrap()
    {
        using var level = Open();
        var (places, map) = (level.Survey(), level.Game.Pilot.Map);
        // Turns the moves round: for each place, the places from which one comes to it. One search
        // backwards from the first place then finds all that lead home, instead of one search per
        // place.
        var comers = places.SelectMany(map.Departures).ToLookup(move => move.To, move => move.From);
        HashSet<Place> leadHome = [places[0]];
        for (Queue<Place> open = new(leadHome); open.TryDequeue(out var place);)
        {
            // Add is false for a place already known, so each is queued once and circles come to
            // an end.
            foreach (var comer in comers[place].Where(leadHome.Add))
                open.Enqueue(comer);
        }

        AssertNone("holes", map.Holes);
        AssertNone("places beyond the world", places.Select(place => place.Feet).Where(feet => !World.Contains(feet)));
        // He can get to these places, but no chain of moves leads from them back to the first one.
        AssertNone("traps", places.Except(leadHome).Select(place => place.Feet));
    }

    [Fact]
    public void ThePlayerWalksFromHisDoorToEveryViewpointAndSpawnPoint()
    {
        using var level = Open();
        var spawnPoints = Goals.Select(name => level.Level[name]);
        var goals = level.Level.All("Pt_View_").Where(view => !Aloft.Contains(view.Name)).Concat(spawnPoints).ToList();
        List<string> faults = [];
        // Goes to the goal nearest to where he stands now. It is removed before the walk, so a
        // failed goal isn't tried again, and MinBy gives null for the empty list, which ends the
        // loop.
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
        using var level = Open();
        var (places, pilot) = (level.Survey(), level.Game.Pilot);
        List<string> faults = [];
        foreach (var (name, from, to) in ShortWays)
        {
            var (start, end) = (Nearest(places, from), Nearest(places, to));
            var goal = Goal.At(end.Feet, level.Game.Runtime.Physics);
            // The comfort must be the same as in GoTo below, so that the way measured is the way
            // walked.
            var length = pilot.Map.WayTo(goal, start, comfort: 0.2f)!.Sum(move => move.Length);
            level.Walker.Place(start.Feet);
            // For points 7 m apart a way of up to 24 m passes; a longer one means that the short
            // way isn't open.
            if (Vector3.Distance(end.Feet, to) > 1.5f || length > 10 + 2 * Vector3.Distance(from, to))
                faults.Add($"{name}: it takes {length:F0} m to get to {end.Feet:F1}");
            else if (level.Try(pilot.GoTo(() => goal, comfort: 0.2f)) is { } fault)
                faults.Add($"{name}: {fault}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The player must be able to step up to each of them, and to see it from further off.</summary>
    [Fact]
    public void EveryCollectableStandsFreeWithinReachAndInSightOfAWay()
    {
        using var level = Open();
        var (places, physics) = (level.Survey(), level.Game.Runtime.Physics);
        List<string> faults = [];
        foreach (var point in level.Game.Runtime.Scenes.Active.Root.Find("CollectablePlaces")!.Children)
        {
            var (foot, thing) = (point.Position, point.Position + Vector3.UnitY);
            var step = places.MinBy(place => Vector3.Distance(place.Feet, foot))!;
            // The ray starts 1 m above the point, so ground exactly at its height lies at a
            // distance of 1, and 0.12 m either way is allowed.
            physics.Raycast(new Ray(thing, -Vector3.UnitY), 2, Sightlines.Solid, out var ground);
            if (MathF.Abs(ground.Distance - 1) > 0.12f)
                faults.Add($"{foot}: the ground lies {ground.Distance - 1:F2} m below it");
            if (Vector3.Distance(step.Feet, foot) > 1.2f)
                faults.Add($"{foot}: nobody gets nearer than {step.Feet:F1}");
            // Only places between 4 and 12 m away count, and at least 20 of them must have a free
            // line to it.
            var watchers = places.Count(place => Vector3.Distance(place.Feet, foot) is > 4 and < 12 && Sees(place.Feet, thing));
            if (watchers < 20)
                faults.Add($"{foot}: is seen from {watchers} places");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));

        bool Sees(Vector3 feet, Vector3 target)
        {
            var eye = feet + new Vector3(0, 1.6f, 0);
            // The walker stands somewhere in the level himself and must not block the view.
            var mask = Sightlines.Opaque & ~LayerMask.Of(Layers.Player);
            return !physics.Raycast(new Ray(eye, (target - eye).Normalized()), Vector3.Distance(eye, target), mask, out _);
        }
    }

    /// <summary>Lets so many players press random keys for three minutes each.</summary>
    protected void AssertThatStrayersStayInTheWorldAndGetHome(int walkers)
    {
        var games = Math.Min(4, walkers);
        ConcurrentQueue<string> faults = [];
        // Each parallel run has its own level; of what they write, only the concurrent queue is
        // shared.
        Parallel.For(0, games, game =>
        {
            using var level = Open();
            var starts = level.Level.All("Pt_View_").Where(view => !Aloft.Contains(view.Name)).ToList();
            // With 20 walkers and 4 games, game 1 takes the seeds 1, 5, 9, 13 and 17, so each seed
            // is used once.
            for (var seed = game; seed < walkers; seed += games)
            {
                // Spreads the walkers over the viewpoints: with 20 walkers and 10 viewpoints, seed
                // 7 starts at 7 * 10 / 20 = 3.
                var start = starts[seed * starts.Count / walkers];
                level.Walker.Place(start.Object.Position);
                // Null means no fault, so he is sent home only if the straying went well.
                if ((Stray(level, new Random(seed)) ?? GoHome(level)) is { } fault)
                    faults.Enqueue($"From {start.Name}: {fault}");
            }
        });

        Assert.True(faults.IsEmpty, string.Join('\n', faults));
    }

    /// <summary>
    /// The limit on steps ends a walk that leads nowhere, and the distance then reports it.
    /// </summary>
    private static string? GoHome(WalkedLevel level) =>
        level.Try(level.Game.Pilot.GoTo(level.Home).Cast<object>().Take(20_000))
        ?? (Vector3.Distance(level.Walker.Feet, level.Home) > 1 ? $"he is still at {level.Walker.Feet:F2}" : null);

    private string? Stray(WalkedLevel level, Random random)
    {
        var walker = level.Walker;
        // W fills half of the list, so he mostly gets ahead. GetItems may draw the same key twice,
        // or two opposite ones.
        Key[] keys = [Key.W, Key.W, Key.W, Key.A, Key.D, Key.S];
        for (var end = level.Game.Runtime.Clock.Time + 180; level.Game.Runtime.Clock.Time < end;)
        {
            var before = walker.Feet;
            walker.Turn(random.Between(-70, 70));
            if (random.Next(2) == 0)
                walker.Tap(random.Next(5) == 0 ? Key.C : Key.Space);
            walker.Walk(random.Between(0.1f, 1.5f), random.GetItems(keys, 2));
            // If the game's clock stood still, the loop would never reach its end.
            if (level.Game.Runtime.Clock.TimeScale == 0)
                return $"the game stands still at {walker.Feet:F2}";
            if (!World.Contains(walker.Feet))
                return $"left the world between {before:F2} and {walker.Feet:F2}";
        }

        // Two seconds without keys let a jump or fall end before the way home is planned.
        level.Game.Test.Run(2);
        return null;
    }

    /// <summary>
    /// Height counts double, so that a place on another floor loses: 1 m above gives 4, while 1.5 m
    /// to the side gives 2.25.
    /// </summary>
    private static Place Nearest(List<Place> places, Vector3 feet) =>
        places.MinBy(place => ((place.Feet - feet) * new Vector3(1, 2, 1)).LengthSquared())!;

    /// <summary>Names one point for every few metres.</summary>
    private static void AssertNone(string what, IEnumerable<Vector3> points)
    {
        // Points that round to the same cell of 4 m become one entry with its first point and
        // their number. Up to 40 entries are printed, but a single one is enough to fail.
        var spots = points.GroupBy(point => Vector3.Round(point / 4)).Select(spot => $"{spot.First():F1} ({spot.Count()})").ToList();
        Assert.True(spots.Count == 0, $"There are {what} near {string.Join(", ", spots.Take(40))}");
    }
}
