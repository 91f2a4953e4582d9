/*
 * Describes the real town to its base class TownScene: which models to load, which light to use,
 * which set-ups to run and which installer to bind. The models go to the base constructor; the
 * rest is given through overrides. Dusk supplies the atmosphere and Level1Installer the services.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Levels.Level1.SetUps;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>The town, the neighbour's house and the sewers.</summary>
public sealed class Level1Scene() : TownScene(Models)
{
    /// <summary>
    /// Static because an argument to the base constructor can't come from the instance. The sewers
    /// are loaded as a piece of the house, not of the town.
    /// </summary>
    public static readonly IReadOnlyList<string> Models =
    [
        .. InPieces("Models/Level1/Town", "Country", "Streets", "North", "NorthEast", "SouthEast", "South", "West"),
        .. InPieces("Models/Level1/House", "Grounds", "Building", "Sewers", "Cellar", "FirstFloor", "SecondFloor", "Attic"),
    ];

    /// <summary>
    /// Positions in the level, handed as they are to CollectablePlaces below; a place that moves in
    /// the models must be moved here by hand.
    /// </summary>
    public static readonly IReadOnlyList<Vector3> Collectables =
    [
        new(-15, 4.5f, -29), new(0.5f, 0, -37), new(16, 0, -29), new(8, 0, -45),
        new(40, 0, -31), new(46, 0, -30), new(30, 0, -34), new(45, 0, -7),
        new(33, 0, 9), new(51, 0, 20), new(34, 0, 46), new(-7, 3.5f, 32),
        new(10, 3.5f, 56), new(-19, 3.5f, 45), new(-45, 0, 31), new(-40, 0, 26),
        new(-38, 0, 4), new(-50, 1, 2), new(-38, 1, -22), new(-48, 0, -42),
        new(0, 0, -48),

        // In the neighbour's yard, where they are hard to get.
        new(-18.75f, 2, 6), new(5, 0, -12), new(-12, 0, 19),
    ];

    public override string Name => Scenes.Level1;

    protected override Atmosphere Atmosphere => Dusk.Atmosphere;

    /// <summary>
    /// The base town's set-ups come first, then the level's own. Each read of the property builds
    /// new set-up objects.
    /// </summary>
    protected override IEnumerable<ILevelSetUp> SetUps =>
    [
        .. base.SetUps,
        new TakenFromMary(ItemType.CompactDisc),
        new Level1Catapult(),
        new Level1Sewers(),
        new Level1Puzzles(),
        new Level1Waterways(),
        new Level1NamePlates(),
        new Level1Inventions(),
        new Level1Errands(),
        new Level1Shooters(),
        new Level1Sentries(),
        new Level1PoliceCameras(),
        new CollectablePlaces(Collectables),
    ];

    protected override IInstaller CreateInstaller(PlayerControllerNew player, PlayerSpawnPoints spawnPoints) =>
        new Level1Installer(player, spawnPoints, new TutorialData([]));
}
