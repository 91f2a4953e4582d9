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

    public static readonly IReadOnlyList<Vector3> Collectables =
    [
        new(-15, 4.5f, -29), new(0.5f, 0, -37), new(16, 0, -29), new(8, 0, -45),
        new(40, 0, -31), new(46, 0, -30), new(30, 0, -34), new(45, 0, -7),
        new(33, 0, 9), new(51, 0, 20), new(34, 0, 46), new(-7, 3.5f, 32),
        new(10, 3.5f, 56), new(-19, 3.5f, 45), new(-45, 0, 31), new(-40, 0, 26),
        new(-38, 0, 4), new(-50, 1, 2), new(-38, 1, -22), new(-48, 0, -42),
        new(0, 0, -48),

        // For the brave, in his yard.
        new(-18.75f, 2, 6), new(5, 0, -12), new(-12, 0, 19),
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
        new CollectablePlaces(Collectables),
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
