/*
 * Declares who is spawned and where they walk. The neighbour has his own installer, while Mary,
 * the bees and the scorpions go through SpawnInstaller as items with a template key. Patrol points
 * are bound separately, and the scorpions' spawn data refers to them by index.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Levels.Level3.Films;
using Gloamvale.Game.People;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level3.SetUps;

/// <summary>Mary, the neighbour, the bumblebees with their cells, and more scorpions the harder the mode is.</summary>
internal sealed class Level3Inhabitants : ILevelSetUp
{
    private const string Mary = nameof(Mary);
    /// <summary>
    /// Level3Things lays out cells 1 to 11, so the bees carry 12, 13 and 14. Raising LaidOutCells
    /// there means raising this too, or two cells share a Uid.
    /// </summary>
    private const int FirstFlyingCell = 12;

    // Through the glass walls Mary would be drawn from everywhere.
    private const float SeenFrom = 35;

    public IEnumerable<string> Models => [Cast.Neighbor, Cast.Mary, "Models/People/ScorpionIvory", DroneCargoAI.Model];

    public void SetUp(LevelBuilder level)
    {
        var neighbor = new NpcSpawnData(nameof(Neighbor), [new(level.Nodes("Pt_NeighborPatrol_"))], level.Node("Pt_Neighbor"));
        level.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData([neighbor], [neighbor])));
        level.MarkNeighborsRound(Cast.Neighbor);

        var round = level.Nodes("Pt_DronePatrol_");
        level.Container.BindInstance(new PatrolPoints(round));
        // Bees start at points 0, 3 and 6 of the shared round, which therefore needs at least
        // seven points.
        SpawnItemData[] bees = [.. Enumerable.Range(0, 3).Select(bee => new SpawnItemData(
            DroneCargoAI.Key, round[3 * bee].Position,
            additionalData: Json.Write(new CargoDroneData { energyCellUid = EnergyCellSpawner.UidOf(FirstFlyingCell + bee) })))];

        // The position in this array is the index written into each scorpion's data.
        SceneObject[][] sets = [.. Enumerable.Range(0, 4).Select(set => level.Nodes($"Pt_Scorpion{set}_").ToArray())];
        level.Container.BindInstance(new ScorpionDronePatrolPoints(sets));
        level.Container.Install(new SpawnInstaller(
            new(SpawnType.Main, [new(Mary, parent: level.Node("Pt_Mary")), .. bees]),
            Scorpions(SpawnType.Ghost, 1), Scorpions(SpawnType.Normal, 2), Scorpions(SpawnType.Hard, 3), Scorpions(SpawnType.Insane, 4)));

        // Each mode takes the first sets: Hard gets sets 0, 1 and 2, with one scorpion at the
        // first point of each. An empty set would throw here.
        SpawnData Scorpions(SpawnType mode, int count) => new(mode,
        [
            .. sets.Take(count).Select((set, index) =>
                new SpawnItemData(ScorpionDrone.IvoryKey, set[0].Position, additionalData: $$"""{"index":{{index}}}""")),
        ]);
    }

    [Template(Mary)]
    internal static void BuildMary(SceneObject root)
    {
        new NpcCharacter(Cast.Mary, "MARS_MARY_NAME") { Height = 1.45f }.Build(root);
        // Runs after Build, which has to create the renderers first.
        root.GetAllInChildren<SkinnedRenderer>().ForEach(part => part.Reach = SeenFrom);
    }
}
