/*
 * Builds the level's doors and gate and fastens a lock to those that need one. SetUp makes the
 * regular doors first and keeps them by name, since the locks made afterwards take their door from
 * that dictionary. Most locks start from a "Pt_Lock_" node, which OnLeaf and Mount move onto the
 * door's leaf, and carry a uid from UidOf. The bath latch, the electric field, the iron door and
 * the gate have methods of their own, because they need parts or positions that the common path
 * does not give.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Data.Migrations;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>Doors, the gate, and the locks, each of which sits on its "Pt_Lock_" node.</summary>
internal sealed class Level1Doors : ILevelSetUp
{
    /// <summary>
    /// How far a fitting stands out from the leaf's position, measured along the fitting's own
    /// forward direction in Mount.
    /// </summary>
    private const float LeafSurface = 0.06f;
    private const float AboveTheKnob = 0.24f;

    /// <summary>The number in saves. "check_level.py" keeps it from other locks.</summary>
    private const int BathLatch = 14;

    /// <summary>
    /// Each name must have a "Zone_Door_" node, or the lookup in SetUp throws.
    /// </summary>
    private static readonly string[] LockedInTutorial = ["Front", "SculleryOuter", "Wicket", "Back", "Balcony", "Pergola"];

    public IEnumerable<string> Models => [Fittings.ModelKey];

    /// <summary>
    /// The uid joins the level with the "number" stored on the lock's node. Two nodes with one
    /// number would share a uid, and a changed number gives the lock a new identity.
    /// </summary>
    public static string UidOf(LevelBuilder level, string lockName) =>
        StoryUids.Lock(Scenes.Level1, (int)level.Model[$"Pt_Lock_{lockName}"].Extras.Number("number"));

    public void SetUp(LevelBuilder level)
    {
        // "Zone_Door_Back" gives the key "Back". The vault is the one door that is not fitted to
        // its frame.
        var doors = level.Nodes("Zone_Door_").Select(zone => zone.Name["Zone_Door_".Length..])
            .ToDictionary(name => name, name => level.AddDoor(name, fitsToFrame: name != "Vault"));
        level.Container.Resolve<TutorialData>().DoorsToLock.AddRange(LockedInTutorial.Select(name => doors[name]));

        var padlock = OnLeaf(level, "Front", doors["Front"]).Wearing("PadlockSilver");
        AddPadlock(level, "Front", padlock, doors["Front"], ItemType.SilverKey, "LOCK_NEEDS_SILVER_KEY");
        // The result is not kept, because AddReader finds the same node again by its name. The
        // readers of the server room and the vault are not hung on a leaf at all.
        OnLeaf(level, "SculleryOuter", doors["SculleryOuter"]);
        AddReader(level, "SculleryOuter", "ReaderSilver", doors, ItemType.CardSilver, "LOCK_NEEDS_SILVER_CARD");
        AddReader(level, "ServerRoom", "ReaderBlue", doors, ItemType.CardBlue, "LOCK_NEEDS_BLUE_CARD");
        AddReader(level, "Vault", "ReaderGold", doors, ItemType.CardGold, "LOCK_NEEDS_GOLD_CARD");
        foreach (var name in new[] { "Back", "Wicket", "ScaffoldBoards", "Culvert" })
            AddLatch(OnLeaf(level, name, doors[name]), doors[name], UidOf(level, name));

        // The neighbour's round leads through this door, so that he opens it without a card.
        doors["SculleryOuter"].EnemiesHaveKey = true;
        AddBathLatch(level, doors["Bath"]);
        AddKeypad(level, doors["Study"]);
        AddLevers(level, doors["PassageToIronRoom"]);
        AddElectricField(level);
        AddIronDoor(level);
        AddGate(level);
        level.ShutLeaf("Vis_RefrigeratorDoor").Boxed().Add(new DoorRefrigerator { OpenDoorClip = WorldSounds.Lid });

        // It reaches out as far as the other houses' doors.
        level.With("Vis_HomeDoor", door =>
            door.AimedAt(new Vector3(1.8f, 2.6f, 0.8f), Vector3.UnitY * 1.3f).Add<HomeDoor>().Object.Tag = "HomeDoor");
    }

    private static SceneObject OnLeaf(LevelBuilder level, string name, DoorBase door) => Mount(level.Node($"Pt_Lock_{name}"), door.Object);

    private static SceneObject Mount(SceneObject place, SceneObject leaf)
    {
        // The dot product is how far the leaf lies ahead of the lock along the lock's forward
        // direction. With forward at +Z, a lock at z = 1 and a leaf at z = 1.2, it is 0.2, so the
        // lock moves by 0.26 to z = 1.26, just in front of the leaf. Its place across the door is
        // unchanged.
        place.Position += place.Forward * (LeafSurface + Vector3.Dot(leaf.Position - place.Position, place.Forward));
        place.Position += Vector3.UnitY * AboveTheKnob;
        // From here on the lock swings with the door. The moves above are made in world space, so
        // they come before it.
        place.SetParent(leaf);
        return place;
    }

    // A key opens from either side, so that a player who came in by the balcony can leave by the front.
    private static LockKey AddPadlock(
        LevelBuilder level, string name, SceneObject padlock, ILockTarget target, ItemType key, string refusal) =>
        padlock.Boxed().Add(new LockKey
        {
            Uid = UidOf(level, name),
            LockTarget = target,
            KeyType = key,
            ConsumeKey = true,
            MinOpenAngle = 0,
            LockedMessageKey = refusal,
        });

    private static void AddReader(
        LevelBuilder level, string name, string looks, Dictionary<string, DoorRegular> doors, ItemType card, string refusal)
    {
        var reader = level.Node($"Pt_Lock_{name}").Wearing(looks).Boxed();
        var green = reader.AddBulb(new Vector3(0.06f, 0.13f, 0.08f), 0.028f, SignalLamp.Green);
        var red = reader.AddBulb(new Vector3(-0.06f, 0.13f, 0.08f), 0.028f, SignalLamp.Red);
        reader.Add(new LockElectronic(green.Object, red.Object)
        {
            Uid = UidOf(level, name),
            LockTarget = doors[name],
            KeyType = card,
            ConsumeKey = true,
            MinOpenAngle = 0,
            HidesOpenedLock = false,
            LockedMessageKey = refusal,
            OpenSound = WorldSounds.CodeCorrect,
        });
    }

    /// <summary>
    /// Turns the bolt so that its -X side faces the hinge, then gives it a plate and a lock that
    /// slides it. The door's position is taken as the hinge: if it lies on the bolt's right, the
    /// dot product is positive and half a turn about Z swaps the sides.
    /// </summary>
    private static void AddLatch(SceneObject bolt, DoorBase door, string uid)
    {
        // The parts are drawn with the hinge towards -X.
        if (Vector3.Dot(door.Object.Position - bolt.Position, bolt.Right) > 0)
            bolt.Rotation *= Rotations.FromAngles(0, 0, 180);
        bolt.AddBeside("LatchPlate").Wearing("LatchPlate");
        // The drawn position is 0.14 towards the hinge, which holds only after the turn above. It
        // is kept in the door's own space, so that it stays right however far the door has swung.
        var drawn = door.Object.ToLocal(bolt.Position - bolt.Right * 0.14f);
        bolt.Wearing("LatchBolt").Boxed(margin: 0.03f)
            .Add(new LockLatch(drawn) { Uid = uid, LockTarget = door, LockedMessageKey = "LOCK_LATCHED", OpenSound = WorldSounds.Latch });
    }

    // Without this latch, a way through the bedroom would avoid the study's code lock.
    private static void AddBathLatch(LevelBuilder level, DoorBase door)
    {
        // The bolt is made in code beside the door's node, and so has no "number" for UidOf to
        // read. That is why its uid comes from the BathLatch constant.
        var bolt = level.Node("Pt_Door_Bath").AddBeside("Pt_Lock_Bath", new Vector3(0.5f, 1.1f, 0));
        // This has to come before Mount, which measures along the bolt's forward direction and
        // would otherwise put it on the other face of the leaf.
        bolt.Rotation *= Rotations.FromAngles(0, 180);
        bolt.Add(new CrossSceneSceneObject());
        AddLatch(Mount(bolt, door.Object), door, StoryUids.Lock(Scenes.Level1, BathLatch));
    }

    private static void AddKeypad(LevelBuilder level, DoorBase door)
    {
        var (pad, hint) = (level.Node("Pt_Lock_Study").Wearing("Keypad").Boxed(), level.Model["Pt_StudyCode"].Extras);

        // Covers the lit plate that is modelled into the wall.
        (pad.Position, pad.LocalScale) = (pad.ToWorld(new Vector3(-0.15f, 0.1f, 0.02f)), new Vector3(1.2f, 1.05f, 1));
        var display = pad.AddChild("Display", new Vector3(0, 0.15f, 0.12f)).Add(new WorldText { FontSize = 0.06f, Text = "CODE" });
        display.Tint = SignalLamp.Green;
        display.Reach = 8;
        display.FacesViewer = false;
        display.Object.LocalAngles = Vector3.UnitY * 180;
        // The code is taken as text where the model has it so, and otherwise as a number. Text
        // keeps leading zeros: "0420" stays as it is, where the number would come out as "420".
        pad.Add(new LockCode(hint.Text("code") ?? $"{hint.Number("code")}")
        {
            Uid = UidOf(level, "Study"),
            LockTarget = door,
            CodeText = display,
        });
    }

    private static void AddLevers(LevelBuilder level, DoorBase door)
    {
        var panel = OnLeaf(level, "PassageToIronRoom", door).Wearing("LeverPanel").Boxed();
        // Each lever gets its two end poses, which differ only in X: a handle with Y at 90 tilts
        // between -45 and 45 and keeps its 90. Both are taken from the pose in the model, before
        // anything has moved the handle.
        var levers = level.Nodes("Vis_IronRoomLever_").ConvertAll(handle =>
            handle.Boxed(margin: 0.05f)
                .Add(new LockRandomLeversLever(handle.LocalAngles with { X = -45 }, handle.LocalAngles with { X = 45 })));
        panel.Add(new LockRandomLevers(levers)
        {
            Uid = UidOf(level, "PassageToIronRoom"),
            LockTarget = door,
            LockedMessageKey = "LOCK_NEEDS_LEVERS",
            Monitor = [panel.AddBulb(new Vector3(0, 0.13f, 0.06f), 0.04f, SignalLamp.Red)],
            Lamps =
                level.Nodes("Pt_IronRoomLever_").ConvertAll(lever => lever.AddBulb(new Vector3(0, 0.45f, 0.05f), 0.06f, SignalLamp.Red)),
        });
    }

    private static void AddElectricField(LevelBuilder level)
    {
        var posts = level.Node("Pt_Door_Garage").AddBeside("ElectricField", Vector3.UnitZ * 0.3f).Wearing("FieldPosts");
        // The collider, the obstacle, the arcs and the sparks all hang on this one child, apart
        // from the posts, so that they can be dealt with as one.
        var (field, reader) = (posts.AddChild("Field"), level.Node("Pt_Lock_Garage").Wearing("ReaderElectronic").Boxed());
        // The collider stops bodies, while the obstacle below keeps walkers from planning a path
        // through. A centre at 1.15, half of the height of 2.3, sets the collider's foot at the
        // field's origin.
        field.Add(new BoxCollider { Center = Vector3.UnitY * 1.15f, Size = new Vector3(1.6f, 2.3f, 0.1f) });
        field.Add(new NavObstacle { Center = Vector3.UnitY, Size = new Vector3(1.6f, 2.3f, 0.3f) });
        field.AddFitting("FieldArcs");
        field.AddParticles(WorldEffects.Sparks with { Area = new Vector3(1.5f, 2, 0) }, Vector3.UnitY * 1.15f);

        // The reader hangs in the garage; from the pump hall one gets at the wires through the field itself.
        field.Add(new InteractionBridge(reader));
        var button = level.Node("Pt_ElectricFieldButton").AimedAt(new Vector3(0.28f, 0.36f, 0.2f));
        field.AddLock(reader, button, UidOf(level, "Garage"));
    }

    private static void AddIronDoor(LevelBuilder level)
    {
        var leaf = level.ShutLeaf("Vis_Door_Iron");
        // The query is lazy: the two fittings are made when the list for Bolts is filled below.
        // Going through it a second time would add two more bolts.
        var bolts = new[] { 0.9f, 1.8f }.Select(height => leaf.AddFitting("Bolt", new Vector3(2, height, 0.16f)));
        // Each bolt is listed with the place it slides to, 0.25 towards -X, so from x = 2 to x =
        // 1.75 in the leaf's space.
        var door = leaf.Add(new MetalDoor
        {
            OpenAxis = DoorOpenAxis.Back,
            OpenDoorClip = WorldSounds.HeavyDoor,
            Bolts = [.. bolts.Select(bolt => (bolt, bolt.LocalPosition - Vector3.UnitX * 0.25f, 0.7f))],
        });
        leaf.Add(new DoorNextLevel(door, Scenes.Level2, PlayerSpawnPointType.Default));
        var padlock = level.Node("Pt_Lock_Iron").Wearing("PadlockGold");
        // This padlock is placed by the leaf's own measures and not by Mount. Its node still
        // matters, since UidOf reads the number from it.
        padlock.Position = leaf.ToWorld(new Vector3(1.85f, 1.3f, 0.17f));
        padlock.SetParent(leaf);
        AddPadlock(level, "Iron", padlock, door, ItemType.GoldKey, "LOCK_NEEDS_GOLD_KEY");
        // The light belongs to the doorway and not to the leaf, so that it stays in place while
        // the door swings.
        AddLightBehind(door, level.Node("Pt_Door_Iron").AddChild("Beyond", new Vector3(0, 1.35f, 0.3f)));
    }

    /// <summary>It pours out as the door swings away into it.</summary>
    private static void AddLightBehind(DoorBase door, SceneObject opening)
    {
        opening.AddGlow(Color.Hex(0xF2FFD8), 4.5f);
        var motes = WorldEffects.Thoughts with { Rate = 30, MostParticles = 48, Area = new Vector3(2, 2, 0.4f), StartColor = Color.White };
        opening.AddParticles(motes, Vector3.Zero);
        // It starts dark, and only the door's event changes that, on true and off again on false.
        opening.IsActive = false;
        door.OnCulled += isAjar => opening.IsActive = isAjar;
    }

    private static void AddGate(LevelBuilder level)
    {
        // The spread runs ShutLeaf once for each wing and stores the result. The swing is the
        // stored "shut" angle with its sign reversed, so 70 becomes -70. At least one wing must
        // exist, as the padlock hangs on the first.
        List<(DoorHelper Wing, float Swing)> wings =
            [.. level.Model.All("Vis_Gate_").Select(wing => (level.ShutLeaf(wing.Name).Add<DoorHelper>(), -wing.Extras.Number("shut")))];
        wings.ForEach(each => each.Wing.Object.AddLeafObstacle());
        var opening = level.Node("Zone_GateObstacle");
        var obstacle = opening.Add(new NavObstacle { Size = new Vector3(2) });
        // The trigger is a sibling of the opening, at the same local position, so the opening's
        // node must have a parent.
        var trigger = opening.Parent!.AddTrigger("Gate", opening.LocalPosition, new Vector3(4, 2.25f, 5));
        // The same obstacle goes to the gate and to the DifficultySceneManipulator below, so both
        // act on one object.
        var gate = trigger.Add(new DoorGate { Wings = wings, NavMeshObstacle = obstacle, SaveZone = level.Node("Zone_StopChasing_Gate") });
        trigger.Add(new CrossSceneSceneObject());

        // The lock drawn in the model gives way to the padlock that is built next.
        level.Node("Vis_GateLock").IsActive = false;
        var padlock = Mount(level.Node("Pt_Lock_Gate"), wings[0].Wing.Object).Wearing("PadlockGate");
        padlock.Add(new CrossSceneSceneObject("GateLock"));
        // Comes last because the padlock needs the gate as its target, and the manipulator needs
        // the finished lock. In TownPatrol the ring's points come before those of the common
        // patrol.
        trigger.Add(new DifficultySceneManipulator
        {
            GatesLock = AddPadlock(level, "Gate", padlock, gate, ItemType.GateKey, "LOCK_NEEDS_GATE_KEY"),
            GatesObstacle = obstacle,
            DangerousZone = level.Node("Zone_Dangerous_Pavement"),
            BufferZone = level.Node("Zone_GateBuffer"),
            TownPatrol = [.. level.Nodes("Pt_NeighborRingPatrol_"), .. level.Nodes("Pt_NeighborPatrol_")],
        });
    }
}
