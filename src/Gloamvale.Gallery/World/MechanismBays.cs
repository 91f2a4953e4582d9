/*
 * Fills bays with small working set-ups of props, flows, hazards and puzzles, each started by a
 * knob, a trigger, an item laid in front or simply by being there. All takes the scene's container
 * because the chest and the valve panels bind objects into it, which happens when their builder
 * runs and not when the list is made. Most builders follow one pattern: make the objects, add the
 * parts that others refer to, then hand those references to the component that runs the whole.
 * Several share one object on purpose, such as a lift, a lamp or a material, so that a change made
 * through one holder shows in the other.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Levels;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Gallery.World;

internal static class MechanismBays
{
    /// <summary>
    /// Also the size of the globe in the secret room and the size the duck seats are aimed at, so
    /// changing it affects more than the crates.
    /// </summary>
    private static readonly Vector3 Crate = new(0.6f, 0.4f, 0.6f);

    public static IEnumerable<(string Name, Action<SceneObject> Build)> All(Container container) =>
    [
        ("InteractableFlow", AddFlows),
        ("FlowNodes", AddRelay),
        ("LocalMovers", AddMovers),
        ("Chest", bay => container.BindInstance<IChest>(AddChest(bay))),
        ("SmallProps", AddSmallProps),
        ("Elevetor", AddLift),
        ("BrokenGlass", AddPanes),
        ("SecurityCamera", AddCamera),
        ("ToxicSmoke", AddSmoke),
        ("Zones", AddZones),
        ("Effects", AddEffects),
        ("SecretQuest", AddSecret),
        ("Stove", AddStove),
        ("VenusTrap", AddVenusTrap),
        ("DoorVertical", bay => AddValves(bay, container)),
        ("Washstands", AddDucks),
        ("TunnelLevers", AddLevers),
        ("WaterFlow", AddWaterFlow),
        ("AppleAutoSpawner", bay => bay.Add(new AppleAutoSpawner(10, [bay.AddChild("Bough", Vector3.UnitY * 2.5f)]))),
    ];

    /// <summary>
    /// The box is centred on the given point, so at the default height of 1 it covers 0.8 to 1.2.
    /// </summary>
    private static SceneObject AddCrate(this SceneObject bay, float x, float y = 1) =>
        bay.AddSlab("Crate", new(x, y, 0), Crate, BayParts.Wood);

    private static void AddFlows(SceneObject bay)
    {
        bay.AddCrate(-1).AddTurningFlow(Vector3.Zero, new Vector3(-60, 0, 0));
        // The first vector, (0, 1, 0), is where the crate already stands, and the second is half a
        // unit nearer the street. Both are in the bay's space, so they must follow if the crate is
        // moved.
        bay.AddCrate(0).AddSlidingFlow(Vector3.UnitY, new Vector3(0, 1, 0.5f));
        // The hint below spells out this code, so change the two together.
        bay.AddCrate(1).AddTurningFlow(Vector3.Zero, new Vector3(-60, 0, 0), code: "123");
        bay.AddChild("Hint", new Vector3(1, 1.6f, 0)).Add(new WorldText { Text = "123" });
    }

    // The knob works the first lid from afar, and the second follows whatever the first does.
    private static void AddRelay(SceneObject bay)
    {
        var first = bay.AddCrate(-1).AddTurningFlow(Vector3.Zero, new Vector3(-60, 0, 0));
        var second = bay.AddCrate(0).AddTurningFlow(Vector3.Zero, new Vector3(-60, 0, 0));
        var knob = bay.AddPost("Knob");
        knob.Add(new InteractableFlow());
        knob.Add(new GraphOwner(new FlowGraph("Relay", graph =>
        {
            graph.Add(new InteractableFlowNode()).OnInteract.Then(new InteractableFlowInteractNode { Target = first });
            var changed = graph.Add(new InteractableFlowOnStateChange { Target = first });
            // The first lid's new state is handed over before the second is initialized, as the
            // Initialize node is given a target but no state.
            changed.Out.Then(new InteractableFlowSetStateNode { Target = second, State = changed.State })
                .Then(new InteractableFlowInitializeNode { Target = second });
        })));
    }

    private static void AddMovers(SceneObject bay)
    {
        // The closed position repeats the place AddCrate(-1) gives. If they differed, the drawer
        // would not start where it closes.
        bay.AddCrate(-1).Add(new LocalMovementDrawer { ClosePosition = new Vector3(-1, 1, 0), OpenPosition = new Vector3(-1, 1, 0.5f) });
        bay.AddCrate(1).Add<LocalRotationDoor>();
    }

    private static Chest AddChest(SceneObject bay)
    {
        // The bay itself wears the chest's body, and the lid hangs from a turned child at the
        // upper back edge, so the lid can swing there without moving the body.
        var back = bay.Wearing("ChestBody").Boxed().AddChild("Back", new Vector3(0, 0.5f, -0.39f));
        back.LocalAngles = new Vector3(0, 180, 0);
        return bay.Add(new Chest(back.AddFitting("ChestLid")));
    }

    private static void AddSmallProps(SceneObject bay)
    {
        bay.AddFitting("Note", new Vector3(-1.5f, 0.8f, 0)).Boxed().Add(new TheNote("NOTE_SHOPPING"));
        // The particles are made silent and passed to MindReader, so nothing shows until they are
        // told to play.
        var thoughts = bay.AddParticles(WorldEffects.Thoughts, new Vector3(0.5f, 1.3f, 0), plays: false);
        bay.AddCrate(0.5f).Add(new MindReader(thoughts, 3));

        var ladle = bay.AddFitting("Bolt", new Vector3(-0.5f, 1.5f, 0)).Add(new NeighbourInteractableObject(true, disableAtFinish: true));
        // The ladle links two other props: using the binocular starts it, and a collision of the
        // bucket stops it. It is made first so that both handlers can refer to it.
        bay.AddCrate(-0.5f).Add<Binocular>().OnInteracted += ladle.StartInteract;
        var bucket = bay.AddChild("Bucket", new Vector3(1.5f, 0.4f, 1));
        bucket.AddTakeable(bay.Runtime.Content.Require<Model>(ItemTemplates.ModelOf(ItemType.EmptyBucket)));
        bucket.Add<NoiseGenerator>();
        bucket.Add<CollisionDetectorHelper>().OnCollisionTriggered += ladle.StopInteract;
    }

    private static void AddLift(SceneObject bay)
    {
        // The top face lies at -0.04 + 0.05 = 0.01, just above the ground, so it can be stepped
        // onto.
        var platform = bay.AddSlab("Platform", Vector3.UnitY * -0.04f, new Vector3(2, 0.1f, 2), BayParts.Steel);
        platform.Add(new Body { IsKinematic = true });
        var lift = platform.Add(new Lift(2));
        // Both knobs drive the same Lift. This one is a child of the platform and rides along,
        // while the other stays on its post and can be reached when the platform is away.
        platform.AddFitting("Knob", new Vector3(0, 1.3f, -0.9f)).Boxed(0.1f).Add(new Elevetor(lift));
        bay.AddPost("Knob", 1.5f).Add(new Elevetor(lift));
    }

    private static void AddPanes(SceneObject bay)
    {
        var panes = new[] { -1, 1 }.Select(x =>
        {
            var pane = bay.AddChild("Pane", new Vector3(x, 1.5f, 0));
            pane.Add(new MeshRenderer(Shapes.Box(new Vector3(1.25f, 2, 0.05f)),
                new Material(Color.Hex(0xA8D4F0, 0.4f)) { Blend = Blend.Alpha }));
            return pane.Boxed().Add(new BrokenGlass(bay) { IsCanCrashFromJump = x < 0 });
        }).ToList();
        // ToList has already built both panes, so an index picks an existing one. The left pane,
        // at x = -1, may be broken by a jump and gets the boards; the right one may not and gets
        // the grate.
        panes[0].Object.Add(new WindowWoods([bay.AddFitting("Boards", new Vector3(-1, 1.5f, 0.1f))]));
        bay.AddSlab("Grate", new Vector3(1, 1.5f, 0.1f), new Vector3(1.3f, 0.4f, 0.05f), BayParts.Steel).Add(new WindowGrate(panes[1]));
        bay.Lay(ItemType.PaperRoll);
    }

    private static void AddCamera(SceneObject bay)
    {
        var camera = bay.AddChild("Camera", Vector3.UnitY * 2.4f);
        camera.Add(new MeshRenderer(Shapes.Box(new Vector3(0.22f, 0.2f, 0.5f)), new Material(Color.Hex(0xE8E0D0))));
        camera.AddSecurityCamera(new Vector3(0, -1.4f, 1.5f), new Vector3(3, 2, 3));
    }

    private static void AddSmoke(SceneObject bay)
    {
        // The with expression makes a changed copy and leaves the shared Thoughts preset alone.
        // Its area equals the trigger's size below, so the fumes are seen where the trigger acts;
        // resize them together.
        var fumes = WorldEffects.Thoughts with { Area = new Vector3(3, 2, 3), Size = (0.5f, 0.9f), StartColor = Color.Hex(0x86C232, 0.5f) };
        bay.AddTrigger("Smoke", Vector3.UnitY, new Vector3(3, 2, 3)).Add<ToxicSmokeController>().Object.AddParticles(fumes, Vector3.Zero);
    }

    private static void AddZones(SceneObject bay)
    {
        var (size, lamp) = (new Vector3(1.5f, 2, 2), bay.AddBulb(Vector3.UnitY * 2.4f, 0.2f, Color.White));
        // The two zones meet at x = 0: this one covers 0 to 1.5 and the first -1.5 to 0. It is
        // made before the first because the MultiTriggerZone there takes its handler.
        var relay = bay.AddTrigger("Second", new Vector3(0.75f, 1, 0), size).Add<ColliderHandler>();
        var first = bay.AddTrigger("First", new Vector3(-0.75f, 1, 0), size);
        first.Tag = "House";
        first.Add(new MultiTriggerZone { AdditionalColliders = [relay] });
        first.Add<WadingZone>();
        relay.Object.Add<MapLimitsTips>();
        var sensor = bay.AddTrigger("Sensor", Vector3.UnitY * 1.2f, new Vector3(3, 2, 2)).Add<CollisionProvider>();
        // This handler and the next tint the same lamp, and the later event wins. After an exit
        // turns it red, it stays red until the sensor's list of colliders changes again.
        sensor.OnActiveCollidersListChanged += () => lamp.Tint = sensor.ActiveColliders.Count > 0 ? SignalLamp.Green : Color.White;
        bay.AddTrigger("WayOut", new Vector3(0, 1, 2), size).Add<TriggerExit>().TriggerExitEvent += _ => lamp.Tint = SignalLamp.Red;
    }

    // The knob drops a crate that doesn't last.
    private static void AddEffects(SceneObject bay)
    {
        var (controller, cup) = (new AnimatorController(), bay.AddBulb(Vector3.UnitY * 1.6f, 0.2f, Color.White).Object);
        // The name is set before the clip's events are made, since they carry it as text. Renamed
        // later, the cup would no longer match them.
        cup.Name = "Cup";
        var drinking = new Clip("drink", 2) { Loops = true };
        controller.Base.State("Drink", drinking.WithEvent("ToggleProp", 0.5f, cup.Name, 1).WithEvent("ToggleProp", 1.5f, cup.Name));
        bay.Add(new AnimationPropToggler(bay.Add(new Animator { Controller = controller }), cup));
        bay.AddPost("Knob").AddButtonFlow().OnInteracted += () =>
            bay.AddCrate(-1, 2).Add(new Body()).Object.Add(new DestroyInTime(3));
    }

    private static void AddSecret(SceneObject bay)
    {
        var shelves = bay.AddSlab("Bookcase", Vector3.UnitY * 1.2f, new Vector3(1.6f, 2.4f, 0.4f), BayParts.Wood);
        // The dragon is a child of the bookcase and goes wherever the bookcase goes. The 1.6 given
        // to SecretQuest below equals the bookcase's width.
        var dragon = shelves.AddSlab("Dragon", Vector3.UnitZ * 0.35f, new Vector3(0.3f), 0xFFB53F);
        var secret = dragon.Add(new SecretQuest(shelves, 1.6f, dragon.AddChild("Claws", Vector3.UnitY * 0.3f)));
        var sun = bay.AddBulb(new Vector3(0, 1.6f, -3), 0.25f, SignalLamp.Yellow).Object;
        // Range(2, 8) yields 2 to 9, so eight planets stand in a row from x = 0.4 to 1.8. They lie
        // behind the bookcase, at z = -3.
        var planets = Enumerable.Range(2, 8).Select(orbit => bay.AddBulb(new Vector3(orbit * 0.2f, 1.6f, -3), 0.06f, Color.White).Object);
        bay.AddSlab("Globe", new Vector3(0, 0.8f, -3), Crate, 0x5566B8).Add(new SolarSystem(secret, sun, [.. planets]));
        bay.AddTrigger("Sound", new Vector3(0, 1.2f, -3), new Vector3(4, 2, 4)).Add<SolarAudioController>();
        bay.Lay(ItemType.SecretRocket);
    }

    private static void AddStove(SceneObject bay)
    {
        var range = bay.AddSlab("Range", Vector3.UnitY * 0.45f, new Vector3(1.4f, 0.9f, 0.8f), 0x303040);
        var (burner, knob) = (bay.AddChild("Burner", Vector3.UnitY * 0.9f), bay.AddFitting("Knob", new Vector3(0.5f, 0.75f, 0.4f)).Boxed());
        var (flame, door) = (burner.AddParticles(WorldEffects.Flame, Vector3.Zero).Object, bay.AddFitting("OvenDoor", new(0, 0.1f, 0.4f)));
        // The burner starts unlit; the handle receives the flame object so that it can switch it.
        flame.IsActive = false;
        knob.Add(new InteractableFlow(InteractableFlowStateNames.Closed));
        door.Boxed().Add(new InteractableFlow(InteractableFlowStateNames.Closed));
        // The knob and the door already have their InteractableFlow by now, and the range gets its
        // own here. StartWork is called by hand once the parts are in place.
        bay.Add(new Stove([knob.Add(new StoveHandle(flame, burner))], door.Add(new StoveInteractablePart(new(80, 0, 0))),
            range.Add(new InteractableFlow()))).StartWork();
        bay.Lay(ItemType.Pot, -0.5f);
        bay.Lay(ItemType.CryoCapsule, 0.5f);
    }

    private static void AddVenusTrap(SceneObject bay)
    {
        var plant = bay.AddSlab("Plant", Vector3.Zero, new Vector3(0.5f, 1.4f, 0.5f), 0x4C9160, Vector3.UnitY * 0.7f);
        // This gun carries the uid that VenusTrap itself names, so it can be told apart from
        // another item of the same kind.
        bay.Lay(ItemType.EggGun, uid: VenusTrap.GunUid);
        bay.Lay(ItemType.Butterfly, 1);
        plant.Add(new VenusTrap(plant, plant.AddTrigger("Mouth", new Vector3(0, 1.3f, 0.4f), Vector3.One).Add<TriggerEnter>()));
    }

    private static void AddValves(SceneObject bay, Container container)
    {
        // Index 0 gives x = -1 and a panel with water, already opened; index 1 gives x = 1 with
        // neither. ToList runs the builder here and once, so both save components are bound before
        // SaveComponentModel is, and the indexes below pick the same two panels.
        var panels = new[] { 0, 1 }.Select(index =>
        {
            var gate = bay.AddSlab("Gate", new Vector3(index * 2 - 1, 1, -1), new Vector3(1.5f, 2, 0.1f), BayParts.Steel);
            var (panel, saved) = (bay.AddCrate(index * 2 - 1), gate.Add(new WaterBasementSaveComponent(index)));
            container.BindInstance<SaveComponentBase>(saved);
            return panel.Add(
                new DoorVertical(panel.AddChild("Socket", Vector3.UnitZ * 0.4f), saved) { Water = index == 0, Opened = index == 0 });
        }).ToList();
        container.Bind<SaveComponentModel>();
        container.BindInstance(new WaterValveRefs(panels[0], panels[1]));
        bay.Lay(ItemType.WaterValve);
    }

    private static void AddDucks(SceneObject bay)
    {
        var guard = bay.AddSlab("Guard", new Vector3(2, 0, -2), new Vector3(0.8f, 1.6f, 0.8f), 0xFFD84A, Vector3.UnitY * 0.8f);
        var wall = bay.AddChild("Wall", new Vector3(0, 1, -2.6f)).Add(new BoxCollider { Size = new Vector3(2, 2, 0.2f) });
        // The point is turned into world space, where the bay's shift and half turn count: in a
        // bay at x = 5, (0, 0, -2) becomes (5, 0, 2). The bay must already be placed and turned.
        var duck = guard.Add(new SecurityDuck(bay.ToWorld(new Vector3(0, 0, -2))));
        var guards = bay.Add(new SecurityDucksHandler(bay.AddChild("Flow").Add(new InteractableFlow()), [duck], wall));
        // The seats are built when the spread below runs the query, after the guards exist. Their
        // x of -1 and 1 matches the two king ducks laid in front.
        var seats = new[] { -1, 1 }.Select(x => bay.AddFitting("DuckSeat", new Vector3(x, 1, 0)).AimedAt(Crate).Add<WashstandPlacement>());
        var sign = bay.AddBulb(Vector3.UnitY * 2.4f, 0.2f, Color.White);
        bay.Add(new CrownSign(bay.Add(new WashstandHandler([.. seats], guards)), sign, sign.Object.Add(new InteractableFlow())));
        bay.Lay(ItemType.ToyDuck);
        bay.Lay(ItemType.KingToyDuck, -1);
        bay.Lay(ItemType.KingToyDuck, 1);
    }

    private static void AddLevers(SceneObject bay)
    {
        var levers = new[] { -1.5f, -0.8f }.Select(x => bay.AddHandle(x).Add(new TunnelLever(LeverType.SmallLever)));
        var water = new Material(Color.Hex(0x3C8C9C), Shading.Water);
        bay.AddChild("Water", new Vector3(0, 0.05f, -3)).Add(new MeshRenderer(Shapes.Plane(3, 5), water));
        // The handler gets the very material the plane is drawn with, so whatever it changes there
        // shows on the water.
        bay.Add(new TunnelLeversHandler([.. levers], bay.AddHandle(1).Add(new TunnelLever(LeverType.BigLever))) { Water = water });
    }

    private static void AddWaterFlow(SceneObject bay)
    {
        var water = new Material(Color.Hex(0x6FB4FF), Shading.Water);
        var fall = bay.AddChild("Fall", Vector3.UnitY * 1.3f).Add(new MeshRenderer(Shapes.Cylinder(0.3f, 2), water));
        var ripple = bay.AddChild("Ripple", Vector3.UnitY * 0.3f).Add(new MeshRenderer(Shapes.Plane(2, 2), water));
        var spray = bay.AddParticles(WorldEffects.Sparks, Vector3.UnitY * 0.4f).Object;
        var flow = bay.Add(new WaterFlowRendererController([fall], ripple, spray, bay.AddChild("Body")));
        Action[] presets = [flow.SetHighFlow, flow.SetLowFlow, flow.FreezeAction, flow.UnFreezeAction, flow.SetOffFlow];
        var presses = 0;
        // The captured counter steps through the five presets and wraps round: the first press
        // sets high flow, the fifth turns it off, and the sixth sets high flow again.
        bay.AddPost("Knob", 1.6f).AddButtonFlow().OnInteracted += () => presets[presses++ % presets.Length]();

        var shield = new Material(Color.Hex(0x7CF0C8, 0.6f), Shading.Glow);
        var sphere = bay.AddChild("Shield", new Vector3(-1.6f, 1.5f, 0));
        // The sphere is drawn with the fall's water and its own glow. Only the glow goes to the
        // view, which is popped at once, without waiting for a knob.
        sphere.Add(new MeshRenderer(Shapes.Sphere(0.4f), water, shield));
        sphere.Add(new ShipShieldSphereView(shield)).OnPop();
    }
}
