/*
 * Describes the second level to the walking tests inherited from LevelWalkTests and adds two tests
 * of where agents go. Open does the main work: it prepares a save, opens the remaining locks, lets
 * the level settle and then switches off hazards, traps and routines, so that walkers meet only
 * the level's geometry and doors. The agent tests plan paths on the same prepared level and judge
 * them by their corners, without walking them.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Weapons.Traps;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Tests.Game.Levels;

public sealed class Level2WalkTests : LevelWalkTests
{
    protected override Bounds World { get; } = new(new Vector3(-30, -4, -26), new Vector3(26, 8, 26));

    protected override string[] Goals => ["Pt_Portal", "Pt_SpaceArcadeLvl2", "Pt_ThroneStand", "Pt_PortalStand"];

    protected override string[] Aloft => ["Pt_View_Shelf"];

    protected override (string Name, Vector3 From, Vector3 To)[] ShortWays =>
    [
        ("over the mattresses and through the hole", new(12.5f, 0, -19.5f), new(12.5f, 0, -12.5f)),
        ("from the pulpit over the railing to the dragon", new(3, 3.5f, -11.5f), new(7, 0, 0)),
        ("down beside the float into the grotto", new(-15, 0, 3), new(-20, -3.5f, -8)),
        ("through the hide-out into the hall", new(0.5f, 0, 18), new(11, 0, 12.5f)),
    ];

    [Fact]
    public void AgentsReachEveryPatrolPointAndTheFrogButNoSafeRoom()
    {
        using var level = Open();
        var agent = level.Game.Runtime.CreateObject("Agent").Add(new NavAgent());
        string[] prefixes = ["Pt_NeighborPatrol", "Pt_Probe", "Pt_StarKey", "Pt_View_Laundry", "Pt_PortalStand"];

        Assert.Empty(prefixes.SelectMany(level.Level.All).Where(place => !Reaches(place.Object.Position)).Select(place => place.Name));
        // These two must stay out of reach. A mesh that leaked into them would make the planned
        // path end at the goal.
        Assert.False(Reaches(level.Home));
        Assert.False(Reaches(level.Level["Pt_View_Chalk"].Object.Position));

        // Nothing walks here: the last corner of the planned path is compared with the goal, so a
        // path that ends 0.8 m or more short of it counts as not reaching it.
        bool Reaches(Vector3 goal) =>
            agent.Warp(level.Level["Pt_Neighbor"].Object.Position) && agent.GoTo(goal)
            && Vector3.Distance(agent.Path.Corners[^1].Position, goal) < 0.8f;
    }

    // Traps reach 1.4 m, and the neighbour doesn't avoid them.
    [Fact]
    public void TheNeighboursRoundsKeepTwoMetresFromTheTraps()
    {
        using var level = Open();
        var agent = level.Game.Runtime.CreateObject("Agent").Add(new NavAgent());
        foreach (var round in new[] { "Pt_NeighborPatrol1_", "Pt_NeighborPatrol2_" })
        {
            var stops = level.Level.All(round).Select(stop => stop.Object.Position)
                .Prepend(level.Level["Pt_Neighbor"].Object.Position).ToList();
            // With the stops N, A, B and C the legs are N-A, A-B, B-C and C-A: he leaves his
            // starting point once and then circles among the patrol points. A round without patrol
            // points throws at stops[1] and so can't pass unnoticed.
            foreach (var (from, to) in stops.Zip([.. stops.Skip(1), stops[1]]))
            {
                Assert.True(agent.Warp(from) && agent.GoTo(to));
                var corners = agent.Path.Corners.Select(corner => corner.Position).ToList();
                // Pairs each trap with each straight piece between two neighbouring corners of the
                // path.
                foreach (var (trap, (start, end)) in level.Level.All("Pt_Trap_")
                    .SelectMany(trap => corners.Zip(corners.Skip(1)), ValueTuple.Create))
                    Assert.True(Distance(trap.Object.Position, start, end) > 2, $"{trap.Name} lies on his way from {from} to {to}.");
            }
        }

        static float Distance(Vector3 point, Vector3 start, Vector3 end)
        {
            // The share of the piece at which the point lies nearest. From (0,0,0) to (4,0,0), the
            // point (6,0,1) gives 24 / 16 = 1.5, which is clamped to 1, so the distance is taken
            // from the end: about 2.24. The lower limit of 0.01 prevents a division by zero when
            // both corners coincide.
            var share = Vector3.Dot(point - start, end - start) / MathF.Max(Vector3.DistanceSquared(start, end), 0.01f);
            return Vector3.Distance(point, Vector3.Lerp(start, end, Math.Clamp(share, 0, 1)));
        }
    }

    [Fact]
    public void WhoPressesRandomKeysForThreeMinutesStaysInTheWorldAndGetsHome() => AssertThatStrayersStayInTheWorldAndGetHome(walkers: 20);

    // Opens the level as it is when both valves were turned in an earlier visit.
    private protected override WalkedLevel Open()
    {
        var level = new WalkedLevel(scene: Scenes.Level2, prepare: static game =>
        {
            game.Get<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode.Ghost);
            // Five containers with the indexes 0 to 4 go into the save of Ghost, the mode that was
            // set just before. The two modes must stay the same for the level to find them.
            SaveComponentLockContainer[] flags =
                [.. Enumerable.Range(0, 5).Select(index => new SaveComponentLockContainer { index = index })];
            game.Get<SaveComponentDataHolder>().Save(new SaveComponentData { locks = [.. flags] }, DifficultyMode.Ghost);
        });
        var scene = level.Game.Runtime.Scenes.Active;
        // Locks with an empty Uid are left as they are.
        scene.GetAll<LockBase>().FindAll(guard => guard is { IsLocked: true, Uid: not "" }).ForEach(guard => guard.Open());
        level.Game.Test.Until(() => !level.Node<DoorVertical>("Vis_FloatPanel").Opened, seconds: 15);
        level.Game.Play(new Solver(level.Game.Runtime).Settle());
        scene.GetAll<DoorAutomaticHorizontal>().ForEach(door => door.SetLocked());
        // A hazard that is no longer found under its name makes Open fail here, instead of staying
        // active unnoticed.
        foreach (var hazard in new[] { "Zone_Gas1", "Zone_Gas2", "Zone_Gas3", "Zone_Rail", "Probe" })
            scene.Find(hazard)!.IsActive = false;
        // The test of the neighbour's rounds measures from the Pt_Trap_ anchors, not from these
        // components.
        scene.GetAll<Trap>().ForEach(trap => trap.Object.IsActive = false);

        // One of the scene's routines would call the neighbour.
        scene.Routines.StopAll();
        return level;
    }
}
