/*
 * Pairs names with builders, each of which fills an empty bay with a working door and whatever
 * opens it. The list is the entry point: its reader makes a bay, then passes it to the builder.
 * Builders lean on shared helpers: AddDoor for a hinged door with its sensor, Sideways and
 * UpAndDown for sliding leaves, Guard for a sliding door behind a key reader. A lock is tied to
 * its door through LockTarget, so the door is usually made inside the lock's initializer. Nothing
 * is kept between calls, and a second call to a helper adds a second set of objects.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Gallery.World;

internal static class DoorBays
{
    public static IEnumerable<(string Name, Action<SceneObject> Build)> All =>
    [
        ("DoorRegular", bay => AddDoor(bay)),
        ("LockKey", AddKeyLock),
        ("LockKeyWithPhysics", AddFallingLock),
        ("LockElectronic", AddReader),
        ("LockCode", AddKeypad),
        ("LockLatch", AddLatch),
        ("LockRandomLevers", AddLevers),
        ("LockElectricField", AddField),
        ("MetalDoor", AddMetalDoor),
        ("DoorWithVent", bay => bay.AddLeaf(BayParts.Steel).Add<DoorWithVent>()),
        ("DoorRefrigerator", bay => bay.AddLeaf(0x9FE0C8).Add<DoorRefrigerator>()),
        ("DoorDummyLocked", bay => bay.AddLeaf().Add<DoorDummyLocked>()),
        ("HomeDoor", bay => bay.AddLeaf(0x4C9160).Add<HomeDoor>()),
        ("DoorWithAnimation", AddAnimatedDoor),
        ("DoorAutomatic", bay => Sensor(bay).Add(new DoorAutomatic { Leaves = Sideways(bay), UpperAndLower = UpAndDown(bay) })),
        ("DoorAutomaticVertical", bay => Sensor(bay).Add(new DoorAutomaticVertical { Leaves = UpAndDown(bay), Lamps = Lamp(bay) })),
        ("DoorAutomaticHorizontal", bay => Guard(bay, new DoorAutomaticHorizontal { Leaves = Sideways(bay), Lamps = Lamp(bay) })),
        ("DoorSecretBasement", bay => Guard(bay, new DoorSecretBasement { Leaves = Sideways(bay) })),
        ("DoorGateVertical", bay => Sensor(bay).Add(new DoorGateVertical { Leaves = UpAndDown(bay) })),
        ("DoorGate", bay => Sensor(bay).Add(new DoorGate { Wings = [(bay.AddLeaf(BayParts.Steel).Add<DoorHelper>(), 95)] })),
        ("SpawnableLock", AddSpawnedLock),
        ("SetDoorLockedStateNode", AddStoryLock),
        ("DoorNextLevel", bay => bay.Add(new DoorNextLevel(AddDoor(bay), "Level1", PlayerSpawnPointType.Default))),
    ];

    /// <summary>
    /// Returns the door component so that a caller can use it as a lock's target. Call it once per
    /// bay, because a second call would put another leaf and sensor in the same place.
    /// </summary>
    private static DoorRegular AddDoor(SceneObject bay)
    {
        var door = bay.AddLeaf().Add<DoorRegular>();
        Sensor(bay).Add(new DoorHolder(door));
        return door;
    }

    private static SceneObject Sensor(SceneObject bay) => bay.AddTrigger("Door", Vector3.UnitY, new Vector3(2, 2, 4));

    private static Drawable[] Lamp(SceneObject bay) => [bay.AddBulb(Vector3.UnitY * 2.5f, 0.1f, Color.White)];

    /// <summary>
    /// The leaves meet at x = 0. For side -1 the centre is -0.4 and the width 0.8, so it covers
    /// -0.8 to 0, and its vector points one full leaf width outwards.
    /// </summary>
    private static SlidingLeaf[] Sideways(SceneObject bay) => [.. new[] { -1, 1 }.Select(side => new SlidingLeaf(
        bay.AddSlab("Leaf", new Vector3(side * 0.4f, 1.1f, 0), new Vector3(0.8f, 2.2f, 0.1f), BayParts.Steel),
            Vector3.UnitX * side * 0.8f))];

    /// <summary>
    /// The halves meet at a height of 1.1: the lower covers 0 to 1.1 and the upper 1.1 to 2.2. They
    /// sit at z = -0.12, behind the sideways leaves, so that DoorAutomatic can hold both pairs
    /// without overlap.
    /// </summary>
    private static SlidingLeaf[] UpAndDown(SceneObject bay) => [.. new[] { -1, 1 }.Select(side => new SlidingLeaf(
        bay.AddSlab("Leaf", new Vector3(0, 1.1f + side * 0.55f, -0.12f), new Vector3(1.6f, 1.1f, 0.1f), 0x5566B8),
            Vector3.UnitY * side * 1.1f))];

    /// <summary>
    /// The post stands at 1.9 rather than the usual 1.1 because a right leaf shifted by its own
    /// width reaches x = 1.6, and the post begins at 1.7.
    /// </summary>
    private static void Guard(SceneObject bay, DoorBase door) =>
        bay.AddPost("ReaderSilver", 1.9f).Add(new LockKey { LockTarget = Sensor(bay).Add(door), HidesOpenedLock = false });

    private static void AddKeyLock(SceneObject bay)
    {
        bay.AddPost("PadlockSilver").Add(new LockKey { LockTarget = AddDoor(bay), KeyType = ItemType.SilverKey, ConsumeKey = true });
        bay.Lay(ItemType.SilverKey);
    }

    private static void AddSpawnedLock(SceneObject bay)
    {
        // This string has to equal the one given to SpawnableLock below. The LockKey gets no
        // LockTarget here, so the shared name is the only link this builder makes between padlock
        // and door.
        AddDoor(bay).Object.Add(new CrossSceneSceneObject("SpawnedLocksDoor"));
        var padlock = bay.AddPost("PadlockSilver");
        var spawned = padlock.Add(new SpawnableLock("SpawnedLocksDoor", padlock.Add(new LockKey { KeyType = ItemType.SilverKey })));
        bay.AddPost("Knob", -1.3f).AddButtonFlow().OnInteracted += spawned.OnPop;
        bay.Lay(ItemType.SilverKey);
    }

    private static void AddStoryLock(SceneObject bay)
    {
        var door = AddDoor(bay).Object;
        // The left knob locks the door and the right one unlocks it. The loop variables are new on
        // each pass, so each graph captures its own isLocked.
        foreach (var (x, isLocked) in new[] { (-1.3f, true), (1.3f, false) })
        {
            var knob = bay.AddPost("Knob", x);
            knob.Add(new InteractableFlow());
            knob.Add(new GraphOwner(new FlowGraph("Story lock", graph =>
                graph.Add(new InteractableFlowNode()).OnInteract.Then(new SetDoorLockedStateNode { Target = door, IsLocked = isLocked }))));
        }
    }

    private static void AddFallingLock(SceneObject bay)
    {
        // The chain is passed on as its Body, which is kinematic and so hangs still until
        // something releases it. The hasp is passed as a plain object with the angles it turns by.
        var chain = bay.AddFitting("Bolt", new Vector3(0.7f, 1.5f, 0.3f)).Boxed().Add(new Body { IsKinematic = true });
        var hasp = bay.AddFitting("Bolt", new Vector3(1.1f, 0.8f, 0.1f));
        bay.AddPost("PadlockGate").Add(new LockKeyWithPhysics
        {
            LockTarget = AddDoor(bay),
            KeyType = ItemType.GateKey,
            PhysicsParts = [chain],
            RotatingParts = [(hasp, new Vector3(0, 0, 90))],
        });
        bay.Lay(ItemType.GateKey);
    }

    private static void AddReader(SceneObject bay)
    {
        var reader = bay.AddPost("ReaderBlue");
        var lamps = new[] { SignalLamp.Green, SignalLamp.Red }.Select(color => reader.AddBulb(new Vector3(0, 0.13f, 0.08f), 0.03f, color));
        // The constructor takes the green lamp first and the red second, so the order of the
        // colours above matters.
        reader.Add(new LockElectronic(lamps.ElementAt(0).Object, lamps.ElementAt(1).Object)
        {
            LockTarget = AddDoor(bay),
            KeyType = ItemType.CardBlue,
            HidesOpenedLock = false,
        });
        bay.Lay(ItemType.CardBlue);
    }

    private static void AddKeypad(SceneObject bay) => bay.AddPost("Keypad").Add(new LockCode
    {
        LockTarget = AddDoor(bay),
        CodeHintText = bay.AddChild("Hint", Vector3.UnitY * 2.55f).Add<WorldText>(),
    });

    private static void AddLatch(SceneObject bay)
    {
        var bolt = bay.AddPost("LatchBolt");
        // The target is worked out from where AddPost put the bolt: x goes from 1.1 to 1.3, with
        // height and depth kept.
        bolt.Add(new LockLatch(bolt.LocalPosition + Vector3.UnitX * 0.2f) { LockTarget = AddDoor(bay), OpenSound = WorldSounds.Latch });
    }

    private static void AddLevers(SceneObject bay)
    {
        // The first angle, -45, is the one AddHandle already gives the lever, so it starts at one
        // end of its travel. The query is run once, by the spread below.
        var levers = new[] { -1f, -1.5f, -2 }.Select(x => bay.AddHandle(x).Add(new LockRandomLeversLever(new(-45, 0, 0), new(45, 0, 0))));
        bay.AddPost("LeverPanel").Add(new LockRandomLevers([.. levers]) { LockTarget = AddDoor(bay), Lamps = Lamp(bay) });
    }

    private static void AddField(SceneObject bay)
    {
        // One object carries both the shock and the DoorVanishing that the lock targets, so the
        // thing that hurts is also the thing that opens.
        var field = bay.Wearing("FieldPosts").AddFitting("FieldArcs").Boxed();
        field.Add<ShockOnTouch>();
        bay.AddPost("ReaderElectronic", 1.3f).Add(new LockElectricField(bay.AddPost("Knob", -1.3f).AddButtonFlow())
        {
            LockTarget = field.Add<DoorVanishing>(),
            KeyType = ItemType.ElectronicCard,
            OpenWithShocker = true,
        });
        bay.Lay(ItemType.ElectronicCard);
    }

    private static void AddMetalDoor(SceneObject bay)
    {
        var leaf = bay.AddLeaf(BayParts.Steel);
        // These places are in the leaf's space, whose origin is its left edge: 0.6 is the middle
        // and 1.1 lies near the free edge at 1.2. As children of the leaf, the fittings swing with
        // it. The bolt's second position is 0.2 back towards the hinge, at 0.9.
        var (wheel, bolt) =
            (leaf.AddFitting("Bolt", new Vector3(0.6f, 1.3f, 0.04f)), leaf.AddFitting("Bolt", new Vector3(1.1f, 0.7f, 0.04f)));
        leaf.Add(new MetalDoor { Wheels = [(wheel, 270, 1)], Bolts = [(bolt, bolt.LocalPosition - Vector3.UnitX * 0.2f, 0.6f)] });
    }

    private static void AddAnimatedDoor(SceneObject bay)
    {
        var controller = new AnimatorController().With(ParameterKind.Trigger, "Open");
        // The clip writes its own time into the leaf's height, so the leaf climbs one unit a
        // second and stands at 2 when the clip ends. The end event sits at that same moment;
        // change the length and the event time together.
        var rising = new Clip("Open", 2) { Show = (leaf, time) => leaf.LocalPosition = leaf.LocalPosition with { Y = time } };
        controller.Base.State("Shut", new Clip("Shut", 1).Looping())
            .To(controller.Base.State("Open", rising.WithSureEvent(DoorWithAnimation.EndEvent, 2))).On("Open");
        var door = bay.AddLeaf(BayParts.Steel);
        // The animator is added first because the door component takes it in its constructor.
        door.Add(new DoorWithAnimation(door.Add(new Animator { Controller = controller })));
    }
}
