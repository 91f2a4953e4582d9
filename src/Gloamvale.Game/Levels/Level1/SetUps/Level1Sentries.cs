/*
 * Turns named points of the level into spawn and patrol data for the scorpion drones, special
 * stops for the policeman and an item spawner for the lockers. SetUp runs these steps one after
 * another, and each leaves its result in the level's container for other code to take. The steps
 * share no state, so their order is free. What ties the code together is the point names, which
 * must match the nodes of the level.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Skins;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>What there is in the town besides the story: the scrapyard's scorpions, the policeman's habits, and full lockers.</summary>
internal sealed class Level1Sentries : ILevelSetUp
{
    /// <summary>
    /// Handed over once with the whole list, so the stops have one chance in common.
    /// </summary>
    private const float SpecialChance = 0.7f;

    // The patrol point, the policeman's animation there, and what he looks at meanwhile.
    private static readonly (string Point, AnimState Animation, string Sight)[] PoliceSpecials =
    [
        ("Pt_PolicePatrol_01", AnimState.NearVan, "Pt_PolicePatrol_02"),
        ("Pt_PolicePatrol_03", AnimState.Binoculars, "Pt_PolicePatrolTarget_03"),
        ("Pt_PolicePatrol_04", AnimState.NearCao, "Pt_PolicePatrol_05"),
        ("Pt_PolicePatrol_06", AnimState.NearGarage, "Pt_PolicePatrolTarget_06"),
        ("Pt_PolicePatrol_08", AnimState.NearFence, "Pt_PolicePatrolTarget_08"),
    ];

    public IEnumerable<string> Models => ["Models/People/Scorpion"];

    public void SetUp(LevelBuilder level)
    {
        SetUpScorpions(level);
        SetUpPoliceman(level);
        IReadOnlyList<ConfiguredItemSpawnerData> lockers = [new(Scenes.Level1, level.Nodes("Pt_Locker_"))];
        level.Container.Bind<ConfiguredItemSpawner>().WithArguments(lockers).Eager();
    }

    // One guards the scrapyard in the gentle modes, two in the hard ones.
    private static void SetUpScorpions(LevelBuilder level)
    {
        // The order matters: the index given to a drone picks its set here, 0 for the A points and
        // 1 for the B points.
        SceneObject[][] sets = [[.. level.Nodes("Pt_ScorpionPatrolA_")], [.. level.Nodes("Pt_ScorpionPatrolB_")]];
        level.Container.BindInstance(new ScorpionDronePatrolPoints(sets));
        level.Container.Install(new SpawnInstaller(Drone(SpawnType.Main, 1), Drone(SpawnType.Hard, 0), Drone(SpawnType.Insane, 0)));

        // A drone starts on the first point of its set, so each set needs at least one point. The
        // set's number goes along as JSON: set 1 gives {"index":1}, the doubled braces being the
        // ones that are filled in.
        SpawnData Drone(SpawnType group, int set) =>
            new(group, [new SpawnItemData(ScorpionDrone.Key, sets[set][0].Position, additionalData: $$"""{"index":{{set}}}""")]);
    }

    private static void SetUpPoliceman(LevelBuilder level)
    {
        List<PolicemanSpecialAnimation> specials = [];
        foreach (var (name, animation, sight) in PoliceSpecials)
        {
            var point = level.Model[name].Object;
            // The point itself is turned, since it is passed on below as both places of the stop.
            // The direction is flattened first, so a sight that is higher or lower doesn't tilt
            // him.
            point.Rotation = Rotations.Looking((level.Model[sight].Object.Position - point.Position).Flat());
            specials.Add(new(point, point, animation));
        }

        level.Container.BindInstance(new PolicemanSpecialAnimationData(specials, SpecialChance));
    }
}
