using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Skins;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>Who walks the level, and where.</summary>
internal sealed class Level1Enemies : ILevelSetUp
{
    private const string NeighborModel = "Models/People/Neighbor";
    private const float SpecialChance = 0.7f;

    // The patrol point, what he does there, and what he looks at meanwhile.
    private static readonly (string Point, AnimState Animation, string Sight)[] PoliceSpecials =
    [
        ("Pt_PolicePatrol_01", AnimState.NearVan, "Pt_PolicePatrol_02"),
        ("Pt_PolicePatrol_03", AnimState.Binoculars, "Pt_PolicePatrolTarget_03"),
        ("Pt_PolicePatrol_04", AnimState.NearCao, "Pt_PolicePatrol_05"),
        ("Pt_PolicePatrol_06", AnimState.NearGarage, "Pt_PolicePatrolTarget_06"),
        ("Pt_PolicePatrol_08", AnimState.NearFence, "Pt_PolicePatrolTarget_08"),
    ];

    public IEnumerable<string> Models =>
        [NeighborModel, "Models/People/Policeman", "Models/People/Scorpion", AlienCatView.ModelKey, MrCao.ModelKey];

    public void SetUp(LevelBuilder level)
    {
        NpcPatrolPointSet[] rounds = [.. Enum.GetValues<NeighborRound>().Select(round =>
            new NpcPatrolPointSet(level.Nodes(round == NeighborRound.Everywhere ? "Pt_NeighborPatrol_" : $"Pt_NeighborPatrol{round}_")))];
        SceneObject[] yard = [.. rounds[0].PatrolPoints.Take(3..6)];
        var policeman = new NpcSpawnData(nameof(Policeman), [new(level.Nodes("Pt_PolicePatrol_"))], level.Model["Pt_Policeman"].Object);
        level.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData(
            NormalNpcData: [new(nameof(Neighbor), rounds, level.Model["Pt_Neighbor"].Object), policeman],
            TutorialNpcData: [new(nameof(Neighbor), [new(yard), new(yard[1..])], yard[0]), policeman])));

        level.MarkNeighborsRound(NeighborModel);
        SetUpPolice(level);
        SetUpScorpions(level);
        SetUpCat(level);
        level.With("Pt_ShopKeeper", counter =>
            level.Container.Install(new SpawnInstaller(new SpawnData(SpawnType.Main, [new(nameof(MrCao), parent: counter)]))));
        foreach (var window in level.Nodes("Link_Window_"))
            window.Add(new OffMeshController(window.Require<NavLink>()));
    }

    private static void SetUpPolice(LevelBuilder level)
    {
        List<PolicemanSpecialAnimation> specials = [];
        foreach (var (name, animation, sight) in PoliceSpecials)
        {
            var point = level.Model[name].Object;
            point.Rotation = Rotations.Looking((level.Model[sight].Object.Position - point.Position).Flat());
            specials.Add(new(point, point, animation));
        }

        level.Container.BindInstance(new PolicemanSpecialAnimationData(specials, SpecialChance));
        level.Scene.Add(nameof(PoliceVan)).Add(new PoliceVan(Relay("Zone_PoliceVan_Danger"), Relay("Zone_PoliceVan_Safe")));

        ColliderHandler Relay(string zone) => level.Model[zone].Object.Add<ColliderHandler>();
    }

    private static void SetUpCat(LevelBuilder level)
    {
        level.Container.BindInstance(level.Model["Pt_AlienCat"].Object.Add(new AlienCatView(level.Model["Pt_AlienCatNoise"].Object)));
        level.Container.Bind<AlienCat>().Eager();
    }

    // One guards the scrapyard in the gentle modes, two in the hard ones.
    private static void SetUpScorpions(LevelBuilder level)
    {
        SceneObject[][] sets = [[.. level.Nodes("Pt_ScorpionPatrolA_")], [.. level.Nodes("Pt_ScorpionPatrolB_")]];
        level.Container.BindInstance(new ScorpionDronePatrolPoints(sets));
        level.Container.Install(new SpawnInstaller(Drone(SpawnType.Main, 1), Drone(SpawnType.Hard, 0), Drone(SpawnType.Insane, 0)));

        SpawnData Drone(SpawnType group, int set) =>
            new(group, [new SpawnItemData(ScorpionDrone.Key, sets[set][0].Position, additionalData: $$"""{"index":{{set}}}""")]);
    }
}
