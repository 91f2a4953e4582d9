/*
 * Decides which characters are spawned in the level, and gives them their patrol points and
 * starting places. SetUp collects the neighbour's rounds from the model and installs two sets of
 * spawn data, one for normal play and one for the tutorial, whose rounds TutorialRounds builds
 * from three of the same points. The policeman's data is shared by both sets. The police van, the
 * cat, the shopkeeper and the window links are then set up independently of these.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>Who walks the level, and where.</summary>
internal sealed class Level1Enemies : ILevelSetUp
{
    private const string NeighborModel = "Models/People/Neighbor";

    public IEnumerable<string> Models =>
        [NeighborModel, "Models/People/Policeman", AlienCatView.ModelKey, MrCao.ModelKey];

    public void SetUp(LevelBuilder level)
    {
        // The sets stand in the order of the enum's values. A round called X reads the nodes
        // "Pt_NeighborPatrolX_", while Everywhere reads those with no name before the last
        // underscore.
        NpcPatrolPointSet[] rounds = [.. Enum.GetValues<NeighborRound>().Select(round =>
            new NpcPatrolPointSet(level.Nodes(round == NeighborRound.Everywhere ? "Pt_NeighborPatrol_" : $"Pt_NeighborPatrol{round}_")))];
        // These are the fourth, fifth and sixth points of the first round. Take gives fewer
        // without complaint if the round is shorter, but TutorialRounds needs all three. The last
        // of them is also where the neighbour starts in the tutorial.
        SceneObject[] yard = [.. rounds[0].PatrolPoints.Take(3..6)];
        var policeman = new NpcSpawnData(nameof(Policeman), [new(level.Nodes("Pt_PolicePatrol_"))], level.Model["Pt_Policeman"].Object);
        level.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData(
            NormalNpcData: [new(nameof(Neighbor), rounds, level.Model["Pt_Neighbor"].Object), policeman],
            TutorialNpcData: [new(nameof(Neighbor), TutorialRounds(level, yard), yard[^1]), policeman])));

        level.MarkNeighborsRound(NeighborModel);
        SetUpPolice(level);
        SetUpCat(level);
        level.With("Pt_ShopKeeper", counter =>
            level.Container.Install(new SpawnInstaller(new SpawnData(SpawnType.Main, [new(nameof(MrCao), parent: counter)]))));
        foreach (var window in level.Nodes("Link_Window_"))
            window.Add(new OffMeshController(window.Require<NavLink>()));
    }

    // In the order of TutorialRound. The third leads the neighbour along the pool, in full view of the hiding place, and then below it. The
    // last begins at the far end, so that the way is free for a player who waits for him to go.
    private static NpcPatrolPointSet[] TutorialRounds(LevelBuilder level, SceneObject[] yard)
    {
        var (farEnd, greenhouse, pool) = (yard[0], yard[1], yard[2]);
        return
        [
            new(yard),
            new([greenhouse, level.Scene.Add("Pt_TutorialPoolside", pool.Position)]),
            new(Way("Pool", new(-10.8f, 0, 7), new(-10.8f, 0, 15.2f), new(-16.7f, 0, 15.2f), new(-16.7f, 0, 8))),
            new([pool, farEnd, greenhouse]),
        ];

        // Makes new points in the scene for a path the model does not have, named in order from
        // "Pt_TutorialPool_01".
        SceneObject[] Way(string name, params Vector3[] places)
        {
            SceneObject[] points = [.. places.Select((place, index) => level.Scene.Add($"Pt_Tutorial{name}_{index + 1:00}", place))];
            // The range copies the array but not the points, so the component lands on the real
            // ones. Of four points the second and third get it, and the neighbour may idle only at
            // the two ends.
            Array.ForEach(points[1..^1], static point => point.Add<SuppressIdle>());
            return points;
        }
    }

    private static void SetUpPolice(LevelBuilder level)
    {
        level.Scene.Add(nameof(PoliceVan)).Add(new PoliceVan(Relay("Zone_PoliceVan_Danger"), Relay("Zone_PoliceVan_Safe")));

        ColliderHandler Relay(string zone) => level.Model[zone].Object.Add<ColliderHandler>();
    }

    private static void SetUpCat(LevelBuilder level)
    {
        level.Container.BindInstance(level.Model["Pt_AlienCat"].Object.Add(new AlienCatView(level.Model["Pt_AlienCatNoise"].Object)));
        level.Container.Bind<AlienCat>().Eager();
    }
}
