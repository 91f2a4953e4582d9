using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1.MainRoad;
using Gloamvale.Game.Levels.Level1.SetUps;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Quests;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>The town, the neighbour's house and the sewers.</summary>
public sealed class Level1Scene() : LevelScene(Models)
{
    public static readonly IReadOnlyList<string> Models =
    [
        .. InPieces("Models/Level1/Town", "Country", "Streets", "North", "NorthEast", "SouthEast", "South", "West"),
        .. InPieces("Models/Level1/House", "Grounds", "Building", "Sewers", "Cellar", "FirstFloor", "SecondFloor", "Attic"),
    ];

    public override string Name => Scenes.Level1;

    protected override Atmosphere Atmosphere => Dusk.Atmosphere;

    protected override IEnumerable<PlayerSpawnPointType> SpawnPoints =>
    [
        PlayerSpawnPointType.Default, PlayerSpawnPointType.BasementDoor,
        PlayerSpawnPointType.MarySecretBasement, PlayerSpawnPointType.SpaceArcade,
    ];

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
        new Level1Catapult(),
        new Level1Props(),
        new Level1Sewers(),
        new Level1Puzzles(),
        new Level1Waterways(),
        new Level1MainRoad(),
        new Level1Refusals(),
        new Level1Inventions(),
        new Level1Errands(),
        new Level1Loot(),
        new Level1Shooters(),
        new Level1Enemies(),
        new Level1PoliceCameras(),
    ];

    public override void Build(Scene scene)
    {
        // Who quit in the tutorial's last film has played it. Loaded once more, it would only lead to a second loading screen.
        var project = scene.Runtime.Project;
        if (TheNightMaryWent.IsPlayed(project.Resolve<QuestTaskStatusHolder>()))
            project.Resolve<GlobalDataHolder>().Data.isTutorialActive = false;
        base.Build(scene);
    }

    protected override IInstaller CreateInstaller(PlayerControllerNew player, PlayerSpawnPoints spawnPoints) =>
        new Level1Installer(player, spawnPoints, new TutorialData([]));
}
