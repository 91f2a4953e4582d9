/*
 * Turns modelled furniture and machines into things the player can use: drawers, lids, notes, the
 * stove, the plant, the lift and the secret room. SetUp finds them by node name and adds aim
 * boxes, colliders and behaviours, leaving the larger ones to methods of their own. Some pieces
 * are not modelled in their starting pose; for these the model's "slide" number says how far to
 * move them first. Parts that work together are joined here, by passing one to the other's
 * constructor or through events.
 */
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>The furniture and machines that can be used.</summary>
internal sealed class Level1Props : ILevelSetUp
{
    private const float DrawerTravel = 0.3f;
    private const float SeenFrom = 25;
    private const float AppleSeconds = 40;

    private static readonly (string Place, string Term)[] Notes =
        [("Pt_Note_01", "NOTE_MARY_LATE"), ("Pt_Note_02", "NOTE_MARY_CODE"), ("Pt_Note_SideRoom", "NOTE_SHOPPING")];

    public void SetUp(LevelBuilder level)
    {
        foreach (var (drawer, extras) in level.Model.All("Vis_Drawer_"))
        {
            // The assignment both moves the drawer and keeps the result as its shut place. With a
            // slide of 0.1, the drawer shuts 0.1 behind its modelled place and opens 0.2 in front
            // of it.
            var shut = drawer.LocalPosition -= drawer.Forward * extras.Number("slide");
            var looks = drawer.Require<MeshRenderer>();
            looks.Reach = SeenFrom;

            // Not solid: an open one would shut the player into a corner.
            var box = looks.Mesh.Bounds;
            // The aim box is 0.05 larger than the mesh on each side in X and Y. Its depth is fixed
            // at 0.3 around the drawer's origin, however deep the mesh is.
            drawer.AimedAt((box.Size + new Vector3(0.1f)) with { Z = 0.3f }, box.Center with { Z = 0 })
                .Add(new LocalMovementDrawer { ClosePosition = shut, OpenPosition = shut + drawer.Forward * DrawerTravel });
        }

        // Only X is replaced, so a lid keeps its modelled Y and Z and may be modelled at any
        // opening.
        foreach (var lid in level.Nodes("Vis_Lid_"))
            lid.Boxed().AddTurningFlow(lid.LocalAngles with { X = 0 }, lid.LocalAngles with { X = -85 });
        foreach (var (place, term) in Notes)
            level.With(place, note => note.Wearing("Note").Boxed(margin: 0.03f).Add(new TheNote(term)));

        level.With("Vis_Binocular", binocular =>
        {
            // Not solid: as broad as its tubes, it would be an invisible wall above the rail behind it.
            var box = binocular.Require<MeshRenderer>().Mesh.Bounds;
            binocular.AimedAt(box.Size, box.Center).Add<Binocular>();
        });

        // The level's own chest is of one piece.
        level.With("Vis_Chest", chest => level.AddChest(chest.Boxed()).Require<MeshRenderer>().Enabled = false);
        level.With("Pt_Stove", AddStove);
        level.With("Vis_VenusTrap", AddVenusTrap);
        level.With("Pt_MindReader", seat => seat.AimedAt(new Vector3(1.3f, 2, 1.4f), Vector3.UnitY)
            .Add(new MindReader(seat.AddParticles(WorldEffects.Thoughts, Vector3.UnitY * 1.7f, plays: false), effectDuration: 3)));
        level.With("Pt_AppleTree", tree => tree.Add(new AppleAutoSpawner(AppleSeconds, level.Nodes("Pt_AppleDrop_"))));
        AddLift(level);
        AddSecretRoom(level);
    }

    private static void AddStove(SceneObject top)
    {
        List<StoveHandle> handles = [];
        foreach (var x in new[] { -0.55f, -0.15f })
        {
            var (burner, knob) = (top.AddChild("Burner", Vector3.UnitX * x), top.AddFitting("Knob", new Vector3(x, -0.09f, 0.48f)));
            var flame = burner.AddParticles(WorldEffects.Flame, Vector3.Zero).Object;
            // The flame is off to match the knob, whose flow starts as Closed.
            flame.IsActive = false;
            knob.Boxed(margin: 0.04f).Add(new InteractableFlow(InteractableFlowStateNames.Closed));
            handles.Add(knob.Add(new StoveHandle(flame, burner)));
        }

        var door = top.AddFitting("OvenDoor", new Vector3(0.4f, -0.68f, 0.43f)).Boxed();
        door.Add(new InteractableFlow(InteractableFlowStateNames.Closed));
        // At 0.06 high this box covers just the surface, so that the knobs, 0.09 below, and the
        // oven door can be aimed at themselves.
        top.AimedAt(new Vector3(1.8f, 0.06f, 0.9f));
        top.Add(new Stove(handles, door.Add(new StoveInteractablePart(new Vector3(80, 0, 0))), top.Add(new InteractableFlow())));
    }

    private static void AddVenusTrap(SceneObject plant)
    {
        var mouth = plant.AddTrigger("Mouth", new Vector3(0, 1.3f, 0.5f), new Vector3(1.1f));
        // The remark starts disabled and is handed to the trap as its Jaw, so the trap can switch
        // it. It sits close to where Level1Loot puts the egg gun.
        var jaw = plant.AddChild("Jaw", new Vector3(0, 1.2f, 0.5f))
            .AimedAt(new Vector3(0.9f)).Add(new Remark("TRAP_HOLDS_GUN") { Enabled = false });
        plant.Add(new VenusTrap(plant, mouth.Add<TriggerEnter>()) { Jaw = jaw });
    }

    private static void AddLift(LevelBuilder level)
    {
        var (platform, extras) = level.Model["Vis_ServiceLift"];
        // Kinematic, so that the lift alone moves the platform and neither gravity nor a push
        // does.
        platform.Add(new Body { IsKinematic = true });

        // It stops a little short, so that its boards don't flicker in the cellar's floor.
        var lift = platform.Add(new Lift(-extras.Number("travel") - 0.02f) { IsUp = true });
        // The buttons share one lift, so each acts on the same platform.
        foreach (var button in level.Nodes("Pt_ServiceLiftButton_"))
        {
            button.AimedAt(new Vector3(0.34f, 0.4f, 0.34f)).Add(new Elevetor(lift));

            // From the platform a post hides the button, but not its shine.
            var shine = button.AddGlow(Color.Hex(0xFFB347, 0.7f), 0.4f);
            (shine.Reach, shine.Lead) = (6, 0.35f);
        }
    }

    private static void AddSecretRoom(LevelBuilder level)
    {
        var (bookcase, extras) = level.Model["Vis_SecretBookcase"];
        var (dragon, arms) = (level.Node("Vis_DragonFigure"), level.Node("Vis_OrreryArms"));
        // The dragon joins the bookcase before the bookcase is moved, so that it travels along on
        // its shelf.
        dragon.SetParent(bookcase);
        // The bookcase is modelled slid aside; this puts it back. SecretQuest gets the same
        // distance for its own move.
        bookcase.Position -= Vector3.UnitX * extras.Number("slide");

        // It stands on a shelf, inside the bookcase's collision.
        dragon.Add(new BoxCollider { Center = new Vector3(0, 0.18f, 0.1f), Size = new Vector3(0.5f, 0.4f, 0.4f) });
        var secret = dragon.Add(new SecretQuest(bookcase, extras.Number("slide"), dragon.AddChild("Claws", new Vector3(0.3f, 0.2f, 0.1f))));

        var sun = arms.AddBeside("Sun", Vector3.UnitY * 3.1f);
        // Seven moons, from 0.7 out and 1.3 up to 2.2 out and 0.7 up. The list is needed because
        // the moons are gone through twice: a lazy query would add seven new ones each time.
        var moons = Enumerable.Range(0, 7).Select(orbit => sun.AddBeside("Moon", new Vector3(0.7f + orbit * 0.25f, 1.3f - orbit * 0.1f, 0)))
            .ToList();
        foreach (var (orbit, moon) in moons.Index())
        {
            // The angles run 0, 137, 274, then 411, which is 51, so the moons spread around the
            // sun instead of standing in a row.
            moon.RotateAround(sun.Position, Vector3.UnitY, orbit * 137);
            moon.AddBulb(Vector3.Zero, 0.05f, Color.Hex(0xFFE9B0));
        }

        var box = level.Node("Pt_FreeBox").Add<FreeSkinboxController>();
        // The globe and the box need each other: the globe is given the box's spawn method, and
        // then the box's event is tied to the globe. The box must therefore be made first.
        var globe = level.Node("Vis_Globe").Boxed()
            .Add(new SolarSystem(secret, sun, [.. moons, arms]) { SpawnFreeSkinBox = box.SpawnFreeSkinBox });
        box.OnSkinBoxOpened += globe.NoteSkinBoxOpened;
    }
}
