using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1.SetUps;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>
/// The town as Mary built it from Mr Cao's parcels. One walks in it as in the real one, whose anchors and collision it has.
/// </summary>
public sealed class Level1MinecraftScene() : TownScene(Models)
{
    private static readonly IReadOnlyList<string> Models =
    [
        "Models/Level1/Town", "Models/Level1/House",
        .. InPieces("Models/CardTown", "Country", "Streets", "North", "NorthEast", "SouthEast", "South", "West", "Taped",
            "Grounds", "Building", "Cellar", "FirstFloor", "SecondFloor", "Attic"),
    ];

    public override string Name => Scenes.Level1Minecraft;

    protected override Atmosphere Atmosphere => Blanket.Atmosphere;

    protected override IEnumerable<string> ModelFolders => [PlaceModels.CardTown];

    // Mary's room exists only in the real town, so a player who was last there begins elsewhere.
    protected override IEnumerable<PlayerSpawnPointType> SpawnPoints => base.SpawnPoints.Except([PlayerSpawnPointType.MarySecretBasement]);

    protected override IEnumerable<ILevelSetUp> SetUps =>
    [
        new CardParts(),
        .. base.SetUps,
        new TakenFromMary(ItemType.MinecraftPick),
        new CardboardScenery(),
    ];

    protected override IInstaller CreateInstaller(PlayerControllerNew player, PlayerSpawnPoints spawnPoints) =>
        new Level1MinecraftInstaller(player, spawnPoints, new TutorialData([]));
}
