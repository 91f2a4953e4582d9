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
    public static readonly IReadOnlyList<string> Models = ["Models/Level3/Garden", "Models/Level3/Land"];

    public override string Name => Scenes.Level3;

    protected override Atmosphere Atmosphere => MarsSkies.BlueDawn;

    protected override IEnumerable<PlayerSpawnPointType> SpawnPoints =>
    [
        PlayerSpawnPointType.Default, PlayerSpawnPointType.Portal,
        PlayerSpawnPointType.ShipActivationPanel, PlayerSpawnPointType.SpaceArcadeLvl3,
    ];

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
    ];

    protected override IInstaller CreateInstaller(PlayerControllerNew player, PlayerSpawnPoints spawnPoints) =>
        new Level3Installer(player, spawnPoints);
}
