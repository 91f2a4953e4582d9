using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1.MainRoad;
using Gloamvale.Game.Levels.Level1.SetUps;
using Gloamvale.Game.Quests;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>The town and the neighbour's house, whatever they are built of.</summary>
public abstract class TownScene(IReadOnlyList<string> models) : LevelScene(models)
{
    protected override IEnumerable<PlayerSpawnPointType> SpawnPoints =>
    [
        PlayerSpawnPointType.Default, PlayerSpawnPointType.BasementDoor,
        PlayerSpawnPointType.MarySecretBasement, PlayerSpawnPointType.SpaceArcade,
    ];

    // In the street, before the crates that lead over the neighbour's wall.
    protected override IEnumerable<(PlayerSpawnPointType Type, Vector3 Place, float Yaw)> FurtherSpawnPoints =>
        [(PlayerSpawnPointType.OverTheWall, new Vector3(-21.6f, 0, 10.8f), 12)];

    protected override IEnumerable<ILevelSetUp> SetUps =>
    [
        new Level1Ambience(),
        new Level1Occlusion(),
        new MinimapSetUp(showsRoofs: true, -3.5f, -7),
        new Level1Windfalls(),
        new Level1Zones(),
        new Level1Doors(),
        new Level1WaysIn(),
        new Level1Alarms(),
        new Level1Props(),
        new Level1MainRoad(),
        new Level1Refusals(),
        new Level1Loot(),
        new Level1Enemies(),
    ];

    public override void Build(Scene scene)
    {
        // A player may switch the tutorial on again and continue a game in which it is done. It would only lead to a second loading screen.
        var project = scene.Runtime.Project;
        if (TheNightMaryWent.IsPlayed(project.Resolve<QuestTaskStatusHolder>()))
            project.Resolve<GlobalDataHolder>().Data.isTutorialActive = false;
        base.Build(scene);
    }
}
