/*
 * Describes level 3 to the base scene: its models, sky, spawn points, set-ups and installer. The
 * set-ups turn named nodes of the two models into working objects, so a node renamed in a model
 * must be renamed there too.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level3.SetUps;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Story.Mars;

namespace Gloamvale.Game.Levels.Level3;

/// <summary>The nursery under glass, on the rim of a canyon on Mars.</summary>
public sealed class Level3Scene() : LevelScene(Models)
{
    /// <summary>
    /// Static because it is handed to the base constructor, where no instance member can be used
    /// yet.
    /// </summary>
    public static readonly IReadOnlyList<string> Models = ["Models/Level3/Garden", "Models/Level3/Land"];

    /// <summary>
    /// Twelve places in level coordinates. The last one lies 3.5 up, the others at height 0.
    /// </summary>
    public static readonly IReadOnlyList<Vector3> Collectables =
    [
        new(-18, 0, 20), new(18, 0, 24), new(0, 0, 38), new(-10, 0, 30),
        new(12, 0, 12), new(-30, 0, 14), new(-44, 0, 9), new(-34, 0, 22),
        new(32, 0, 18), new(40, 0, 12), new(-9, 0, 46), new(5.2f, 3.5f, 58.8f),
    ];

    public override string Name => Scenes.Level3;

    protected override Atmosphere Atmosphere => MarsSkies.BlueDawn;

    protected override IEnumerable<PlayerSpawnPointType> SpawnPoints =>
    [
        PlayerSpawnPointType.Default, PlayerSpawnPointType.Portal,
        PlayerSpawnPointType.ShipActivationPanel, PlayerSpawnPointType.SpaceArcadeLvl3,
    ];

    /// <summary>
    /// Each read creates new set-ups, so none should be expected to keep state between reads.
    /// </summary>
    protected override IEnumerable<ILevelSetUp> SetUps =>
    [
        new Level3Scenery(),
        new MinimapSetUp(showsRoofs: false),
        new Level3Doors(),
        new Level3Hub(),
        new Level3Waters(),
        new Level3Vines(),
        new Level3Dock(),
        new Level3Things(),
        new Level3Inhabitants(),
        new CollectablePlaces(Collectables),
    ];

    protected override IInstaller CreateInstaller(PlayerControllerNew player, PlayerSpawnPoints spawnPoints) =>
        new Level3Installer(player, spawnPoints);
}
