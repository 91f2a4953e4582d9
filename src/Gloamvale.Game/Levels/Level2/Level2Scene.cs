using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level2.SetUps;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;

namespace Gloamvale.Game.Levels.Level2;

/// <summary>The neighbour's secret basement: the oldest cistern of the waterworks, and the ring in it.</summary>
public sealed class Level2Scene() : LevelScene(Models)
{
    public static readonly IReadOnlyList<string> Models =
        [.. InPieces("Models/Level2/Basement", "Nave", "Ring", "North", "East", "South", "West")];

    public static readonly IReadOnlyList<Vector3> Collectables =
    [
        new(16, 3.5f, 3), new(12.5f, 3.5f, 12.5f), new(-12.5f, 3.5f, 12.5f), new(12.5f, 3.5f, -12.5f),
        new(-12.5f, 3.5f, -12.5f), new(12, 0, 12), new(-12, 0, 12),
        new(12, 0, -12), new(0, 0, -9), new(-17, 0, 4.5f), new(20, 0, 11),
    ];

    public override string Name => Scenes.Level2;

    /// <summary>No sun gets here. The sky is only what puddles and metal mirror.</summary>
    public static Atmosphere Underground { get; } = new()
    {
        SunHeight = 80,
        Sunlight = Color.Black,
        IndoorLight = new Color(0.5f, 0.5f, 0.68f),
        BakedLight = 1.3f,
        Zenith = Color.Hex(0x4A3C9A),
        Horizon = Color.Hex(0xB88CFF),
        SunGlow = Color.Hex(0x3A3480),
        Clouds = 0,
        Fog = Color.Hex(0x1A2050),
        FogDistance = 48,
        ShadowDistance = 0,
    };

    protected override Atmosphere Atmosphere => Underground;

    protected override IEnumerable<PlayerSpawnPointType> SpawnPoints =>
        [PlayerSpawnPointType.Default, PlayerSpawnPointType.Portal, PlayerSpawnPointType.SpaceArcadeLvl2];

    protected override IEnumerable<ILevelSetUp> SetUps =>
    [
        new Level2Ambience(),
        new MinimapSetUp(showsRoofs: false, 0, -Level2Machines.Storey),
        new Level2Doors(),
        new Level2Machines(),
        new Level2Portal(),
        new Level2Props(),
        new Level2Loot(),
        new Level2Enemies(),
        new CollectablePlaces(Collectables),
    ];

    protected override IInstaller CreateInstaller(PlayerControllerNew player, PlayerSpawnPoints spawnPoints) =>
        new Level2Installer(player, spawnPoints);
}
