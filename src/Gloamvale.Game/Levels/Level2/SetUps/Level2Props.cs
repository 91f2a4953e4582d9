/*
 * Brings the level's props to life by looking up their nodes and adding behaviour to them. SetUp
 * handles the single pieces, and AddCupboard makes a view for each shelf, which one controller
 * then shares. The level's quest waits on some of the same nodes, such as Vis_Easel and
 * Zone_WardWatchers.
 */
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Levels.Level2.SetUps;

/// <summary>What can be read and opened, and what turns by itself.</summary>
internal sealed class Level2Props : ILevelSetUp
{
    private static readonly string[] Planets = ["Mercury", "Venus", "Earth", "Mars", "Jupiter", "Saturn", "Uranus", "Neptune"];

    private static readonly (string Name, string Term)[] Notes =
        [("Landing", "NOTE_BASEMENT_TO_DO"), ("Mary", "NOTE_BASEMENT_MARY"), ("Den", "NOTE_BASEMENT_DEN")];

    public void SetUp(LevelBuilder level)
    {
        // Half of 0.76 is 0.38, so the box stands on the chest's origin and reaches up from there.
        level.AddChest(level.Node("Pt_Chest")).Add(new BoxCollider { Center = Vector3.UnitY * 0.38f, Size = new(1.2f, 0.76f, 0.8f) });
        level.Node("Vis_Easel").Boxed().Add(new SchemaActivationPortalCaller { Strength = 0.15f });
        level.Node("Vis_NeighborDoor").Boxed().Add<DoorDummyLocked>();
        foreach (var (name, term) in Notes)
            level.Node($"Vis_Note{name}").Boxed(margin: 0.03f).Add(new TheNote(term));

        level.Scene.Add("Cupboards")
            .Add(new CupboardController([.. level.Nodes("Pt_Cupboard").Select(shelf => AddCupboard(level, shelf))]));
        // The order of Planets sets the numbers: Mercury gets 36, Venus 18 and Neptune 4.5.
        level.Node("Vis_Sun")
            .Add(new BasementSolarSystem(4, [.. Planets.Select((name, place) => (level.Node($"Vis_{name}"), 36f / (place + 1)))]));
        foreach (var room in new[] { "Ward", "Gallery" })
        {
            var zone = level.Node($"Zone_{room}Watchers");
            zone.Add(new PlayerLookAtZone(zone.Add(new PlayerLookAt(level.Nodes($"Vis_{room}Watcher")))));
        }
    }

    private static CupboardView AddCupboard(LevelBuilder level, SceneObject shelf)
    {
        // Cuts "Pt_" off the shelf's name, so Pt_Cupboard1 leads to Vis_Cupboard1Left and
        // Vis_Cupboard1Right.
        DoorHelper Door(string side) => level.Node($"Vis_{shelf.Name["Pt_".Length..]}{side}").Boxed(margin: 0).Add<DoorHelper>();
        return shelf.Add(new CupboardView([(Door("Left"), -125), (Door("Right"), 125)]));
    }
}
