/*
 * Fits the level with breakable glass, security cameras and props that make a noise. SetUp makes
 * the panes first, in AddPanes, which then bars two of them with boards and a grate. The cameras
 * follow, by node name, and last the noisy props, which are held kinematic until something moves
 * them. KnockedOver sits on each of those props and ends that state when a contact is hard enough.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>What calls the neighbour: panes, cameras, and things that clatter.</summary>
internal sealed class Level1Alarms : ILevelSetUp
{
    public void SetUp(LevelBuilder level)
    {
        AddPanes(level);
        level.With("Vis_SecurityCamera_Front", camera =>
            camera.AddSecurityCamera(new Vector3(0, -1.4f, 3.6f), new Vector3(4.5f, 2.6f, 4.5f)));
        level.With("Vis_SecurityCamera_Drive", camera => camera.AddSecurityCamera(new Vector3(1.3f, -1.9f, 4), new Vector3(4, 3, 5)));
        // Only names that end in a digit are cameras: "Vis_AgathaCamera1" passes, while
        // "Vis_AgathaCameraControl" ends in a letter and is left out.
        level.Nodes("Vis_AgathaCamera").FindAll(camera => char.IsDigit(camera.Name[^1]))
            .ForEach(camera => camera.AddSecurityCamera(new Vector3(0, -4.3f, 2.4f), new Vector3(4, 3, 3)));

        foreach (var prop in level.Nodes("Vis_Noisy_"))
        {
            // It stands still, and costs nothing, until it is first taken or hit.
            prop.MakeTakeable(prop.Require<MeshRenderer>().Mesh.Bounds);
            prop.SetKinematic(true);
            prop.Add<NoiseGenerator>();
            prop.Add<KnockedOver>();
        }
    }

    private static void AddPanes(LevelBuilder level)
    {
        // Boards and bars hold a player who jumps; a bare pane gives way.
        var glazing = new Glazing();
        // "Zone_Pane_Kitchen" gives the key "Kitchen". Two zones of one name would throw here, and
        // a missing "Kitchen" or "SideRoom" throws at the lookups below.
        var panes = level.Nodes("Zone_Pane_").Select(zone => zone.Name["Zone_Pane_".Length..])
            .ToDictionary(name => name, name => level.AddPane(name, glazing, breaksFromJump: name is not ("Kitchen" or "SideRoom")));

        var boards = panes["Kitchen"].Object.AddBeside("Boards", Vector3.UnitZ * -0.27f).Wearing("Boards");
        boards.Rotation *= Rotations.FromAngles(0, 180);
        panes["Kitchen"].Object.Add(new WindowWoods([boards]));

        var grate = panes["SideRoom"].Object.AddBeside("Grate", Vector3.UnitZ * -0.08f);
        grate.Layer = Layers.Glass;
        grate.Add(new BoxCollider { Size = panes["SideRoom"].Object.Scale * 2, Surface = "Metal" });
        grate.Add(new WindowGrate(panes["SideRoom"]));
    }

    private sealed class KnockedOver : Component, IContactListener
    {
        public void OnContactBegan(Contact contact)
        {
            // The other object must have a body that physics moves, so walls and floors do not
            // count, and a speed of exactly 1 is too slow. Once the prop is loose the last test
            // fails, and later contacts change nothing.
            if (contact.Other.Body is { IsKinematic: false } && contact.Speed > 1 && Object.Require<Body>().IsKinematic)
                Object.SetKinematic(false);
        }
    }
}
