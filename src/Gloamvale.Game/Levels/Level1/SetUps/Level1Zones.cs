/*
 * Registers the level's areas for lookup by name, adds behaviour to some special zones, and tags
 * the nodes that other scenes may refer to. SetUp does it in one pass over the level's nodes,
 * going by their names and prefixes. It keeps no state apart from what it binds and attaches.
 */
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Player;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The level's areas, and the names under which quests find its things.</summary>
internal sealed class Level1Zones : ILevelSetUp
{
    /// <summary>
    /// Each name both finds the zone and serves as its binding's id, so it must be spelled exactly
    /// as it is here wherever the area is asked for.
    /// </summary>
    private static readonly string[] Areas =
        ["Yard", "MissionsZone", "House", "FullHous", "City", "Roof", "FirstFloor", "SecondFloor", "ThirdFloor"];

    public void SetUp(LevelBuilder level)
    {
        foreach (var area in Areas)
            level.Container.BindInstance(level.AddZone(area)).WithId(area);
        // Needs the player's controller to be there already, as it is required on the spot.
        level.Container.BindInstance(level.Player.Add(new TargetTriggersInteractor(level.Player.Require<PlayerControllerNew>())));

        level.Nodes("Zone_MapLimitsTips").ForEach(strip => strip.Add<MapLimitsTips>().Object.Add<ItemsBlocker>());
        level.With("Zone_Pool", pool => pool.Add<WadingZone>());
        level.With("Zone_OrrerySound", tower => tower.Add<SolarAudioController>());

        // Visible nodes are tagged just when they carry the "moving" flag, whereas zones and
        // points are tagged without any condition.
        var things = level.Model.All("Vis_").Where(node => node.Extras.Flag("moving"));
        foreach (var (named, _) in things.Concat(level.Model.All("Zone_")).Concat(level.Model.All("Pt_")))
            named.Add(new CrossSceneSceneObject());
    }
}
