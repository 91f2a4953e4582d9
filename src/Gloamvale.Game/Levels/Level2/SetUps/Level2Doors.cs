using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Data.Migrations;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Levels.Level2.SetUps;

/// <summary>The numbers by which saves know the basement's locks.</summary>
public enum BasementLock
{
    Levers = 0,
    Ward = 2,
    Den = 3,
    Field = 4,
    Padlock = 6,
    Dragon = 9,
    GrottoLatch = 10,
    HideoutLatch = 11,
    WardExit = 12,
    DenExit = 13,
    DynamoExit = 14,
}

/// <summary>A door sits on its "Pt_" node, which faces the side of its lock. That is the node "Vis_NAMELock".</summary>
internal sealed class Level2Doors : ILevelSetUp
{
    private static readonly Vector3 Doorway = new(2.2f, 2.5f, 0.3f);

    public IEnumerable<string> Models => [Fittings.ModelKey];

    public static string UidOf(BasementLock number) => StoryUids.Lock(Scenes.Level2, (int)number);

    public void SetUp(LevelBuilder level)
    {
        AddGate(level);
        AddIronDoor(level);
        AddLevers(level);
        level.Node("Vis_WardDoorLock").Boxed().Add(new LockKey
        {
            Uid = UidOf(BasementLock.Ward),
            LockTarget = AddAutomatic(level, "WardDoor"),
            KeyType = ItemType.MedKey,
            ConsumeKey = true,
            MinOpenAngle = 0,
            LockedMessageKey = "LOCK_NEEDS_PLASTER_KEY",
        });
        AddKeypad(level);
        AddField(level);
        AddPadlock(level);
        AddDragon(level);
        AddLatch(level, "GrottoDoor", BasementLock.GrottoLatch);
        AddLatch(level, "HideoutDoor", BasementLock.HideoutLatch);
        foreach (var exit in new[] { BasementLock.WardExit, BasementLock.DenExit, BasementLock.DynamoExit })
            AddOneWay(level, exit);
    }

    private static SlidingLeaf Leaf(LevelBuilder level, string door, string part, float x, float y)
    {
        var leaf = level.Node($"Vis_{door}{part}");
        leaf.SetParent(level.Node($"Pt_{door}"));
        return new SlidingLeaf(leaf, new Vector3(x, y, 0));
    }

    /// <summary>Gives the door's node its trigger, and lets the door show and hide the room beyond.</summary>
    private static T Hang<T>(LevelBuilder level, string name, T door, float depth = 4.6f)
        where T : DoorBase
    {
        var threshold = level.Node($"Pt_{name}");
        threshold.Add(new BoxCollider { Center = Vector3.UnitY * 1.3f, Size = new Vector3(2.8f, 2.4f, depth), IsTrigger = true });
        if (level.Scene.Runtime.Drawing.Rooms.FindPortal(name) is { } portal)
        {
            portal.IsOpen = false;
            door.OnCulled += isVisible => portal.IsOpen = isVisible;
        }

        return threshold.Add(door);
    }

    private static NavObstacle Obstacle(LevelBuilder level, string name) =>
        level.Node($"Pt_{name}").Add(new NavObstacle { Center = Vector3.UnitY, Size = Doorway, Enabled = false });

    /// <summary>The collider by which the player uses the leaves.</summary>
    private static Collider Face(LevelBuilder level, string name)
    {
        var threshold = level.Node($"Pt_{name}");
        var face = threshold.AddChild("Face").AimedAt(Doorway, new Vector3(0, Doorway.Y / 2, 0));
        face.Add(new InteractionBridge(threshold));
        return face.Require<Collider>();
    }

    private static Drawable[] Lamp(LevelBuilder level, string name) => [level.Node($"Vis_{name}Lamp").Require<MeshRenderer>()];

    // It is the curtain of the first picture, so it has no trigger and waits until the loading window has gone.
    private static void AddGate(LevelBuilder level)
    {
        SlidingLeaf[] leaves = [Leaf(level, "Gate", "Upper", 0, 2.45f), Leaf(level, "Gate", "Lower", 0, -1.55f)];
        var gate = level.Node("Pt_Gate").Add(new DoorGateVertical { Leaves = leaves });
        level.Scene.Routines.Start(Raise(level.Player.Require<PlayerControllerNew>()));

        IEnumerator<Wait> Raise(PlayerControllerNew player)
        {
            do
                yield return Wait.Seconds(0.7f);
            while (!player.MainCamera.IsLive);
            gate.Open();
            player.AudioSystem.PlaySound3DAtPosition(WorldSounds.HeavyDoor, gate.Object.Position);
        }
    }

    private static void AddIronDoor(LevelBuilder level)
    {
        var leaf = level.Node("Vis_IronDoor").Boxed();
        var shut = leaf.LocalAngles;
        var swing = new Clip("Open", 1.2f) { Show = (_, share) => leaf.LocalAngles = shut - Vector3.UnitY * (25 * share * share) };
        var states = new AnimatorController().With(ParameterKind.Trigger, "Open");
        states.Base.State("Shut", new Clip("Shut", 1))
            .To(states.Base.State("Open", swing.WithSureEvent(DoorWithAnimation.EndEvent, swing.Length))).On("Open");
        var door = leaf.Add(new DoorWithAnimation(leaf.Add(new Animator { Controller = states })));
        leaf.Add(new DoorNextLevel(door, Scenes.Level1, PlayerSpawnPointType.BasementDoor));
    }

    private static void AddLevers(LevelBuilder level)
    {
        const string Name = "LostDoor";
        var door = Hang(level, Name, new DoorAutomaticVertical
        {
            Leaves = [Leaf(level, Name, "Upper", 0, 1.42f), Leaf(level, Name, "Lower", 0, -1.12f)],
            Lamps = Lamp(level, Name),
            NavMeshObstacle = Obstacle(level, Name),
            ColliderInteractable = Face(level, Name),
            LockedMessageKey = "LOCK_NEEDS_ALL_LEVERS",
        }, depth: 7);
        var levers = Enumerable.Range(1, 3).Select(number => level.Node($"Vis_Lever{number}").Boxed(margin: 0.05f)).Select(handle =>
            handle.Add(new LockRandomLeversLever(handle.LocalAngles with { X = -45 }, handle.LocalAngles with { X = 45 })));
        var monitor = level.Node("Vis_LeverMonitor");
        monitor.Add(new LockRandomLevers([.. levers])
        {
            Uid = UidOf(BasementLock.Levers),
            LockTarget = door,
            LockedMessageKey = door.LockedMessageKey,
            Monitor = [monitor.Require<MeshRenderer>()],
        });
    }

    private static DoorAutomatic AddAutomatic(LevelBuilder level, string name) => Hang(level, name, new DoorAutomatic
    {
        Leaves = [Leaf(level, name, "Left", -1.02f, 0), Leaf(level, name, "Right", 1.02f, 0)],
        UpperAndLower = [Leaf(level, name, "Upper", 0, 0.57f), Leaf(level, name, "Lower", 0, -0.47f)],
        NavMeshObstacle = Obstacle(level, name),
        ColliderInteractable = Face(level, name),
        Lamps = Lamp(level, name),
    });

    private static void AddKeypad(LevelBuilder level)
    {
        var pad = level.Node("Vis_DenDoorLock").Boxed();
        var display = pad.AddChild("Display", new Vector3(0, 0.18f, 0.07f));
        pad.Add(new LockCode
        {
            Uid = UidOf(BasementLock.Den),
            LockTarget = AddAutomatic(level, "DenDoor"),
            CodeText = Writing(display, 0.065f, SignalLamp.Green),
            CodeHintText = Writing(level.Node("Pt_DenCode"), 0.25f, Color.Hex(0xCFEAF2), ChalkDigits.Draw),
        });

        static WorldText Writing(SceneObject wall, float size, Color color, Func<string, Picture>? lettering = null)
        {
            wall.Rotation *= Rotations.FromAngles(0, 180);
            return wall.Add(new WorldText { FontSize = size, FacesViewer = false, Tint = color, Reach = 14, Lettering = lettering });
        }
    }

    private static void AddField(LevelBuilder level)
    {
        var field = level.Node("Vis_Field");
        field.Add(new BoxCollider { Center = Vector3.UnitY * Doorway.Y / 2, Size = Doorway with { Z = 0.1f } });

        // The neighbour avoids the field, and keeps at arm's length.
        field.Add(new NavObstacle { Center = Vector3.UnitY, Size = Doorway with { Z = 1.6f } });
        field.Add(new ObjectSineMover { Speed = 37, MoveScale = new Vector3(0, 0.015f, 0) });
        field.AddParticles(WorldEffects.Sparks with { Area = new Vector3(1.8f, 2, 0) }, Vector3.UnitY * 1.2f);
        field.Add<ShockOnTouch>();
        field.AddLock(level.Node("Vis_FieldLock").Boxed(), level.Node("Vis_FieldButton").Boxed(), UidOf(BasementLock.Field));
    }

    private static DoorRegular AddHinged(LevelBuilder level, string name)
    {
        var (threshold, leaf) = (level.Node($"Pt_{name}"), level.ShutLeaf($"Vis_{name}"));
        var door = leaf.Add(new DoorRegular { NavMeshObstacle = Obstacle(level, name), OpenLeafObstacle = leaf.AddLeafObstacle() });
        var portal = threshold.Runtime.Drawing.Rooms.FindPortal(name)!;
        door.Object.Require<MeshRenderer>().Rooms = [portal.A, portal.B];
        threshold.AddTrigger("Holder", Vector3.UnitY, new Vector3(1.25f, 2, 2.5f)).Add(new DoorHolder(door, portal));
        return door;
    }

    private static void AddPadlock(LevelBuilder level)
    {
        var padlock = level.Node("Vis_PadlockDoorLock").Boxed();
        padlock.Add(new LockKeyWithPhysics
        {
            Uid = UidOf(BasementLock.Padlock),
            LockTarget = AddHinged(level, "PadlockDoor"),
            KeyType = ItemType.PrisonKey,
            ConsumeKey = true,
            MinOpenAngle = 0,
            LockedMessageKey = "LOCK_NEEDS_PADLOCK_KEY",
            PhysicsParts = [padlock.Add(new Body { IsKinematic = true })],
        });
    }

    private static void AddLatch(LevelBuilder level, string name, BasementLock number)
    {
        var bolt = level.Node($"Vis_{name}Lock").Boxed(margin: 0.05f);
        bolt.Add(new LockLatch(bolt.LocalPosition + bolt.Right * 0.5f)
        {
            Uid = UidOf(number),
            LockTarget = AddHinged(level, name),
            LockedMessageKey = "LOCK_LATCHED",
            OpenSound = WorldSounds.Latch,
        });
    }

    private static void AddDragon(LevelBuilder level)
    {
        const string Name = "Dragon";
        var breath = level.Node("Pt_Dragon").AddParticles(WorldEffects.Sparks, new Vector3(0, 2.72f, 0.8f)).Object;
        breath.IsActive = false;
        var door = Hang(level, Name, new DoorSecretBasement
        {
            Leaves = [Leaf(level, Name, "Upper", 0, 0.72f), Leaf(level, Name, "Lower", 0, -1.6f)],
            Particle = breath,
            NavMeshObstacle = Obstacle(level, Name),
            ColliderInteractable = Face(level, Name),
        }, depth: 5.4f);
        level.Node("Vis_DragonLock").Boxed().Add(new LockKey
        {
            Uid = UidOf(BasementLock.Dragon),
            LockTarget = door,
            KeyType = ItemType.CardGreen,
            ConsumeKey = true,
            MinOpenAngle = 0,
            LockedMessageKey = "LOCK_NEEDS_GREEN_CARD",
            OpenSound = WorldSounds.CodeCorrect,
        });
    }

    // Once it has been opened from its own side, it opens from both.
    private static void AddOneWay(LevelBuilder level, BasementLock exit)
    {
        var name = $"{exit}";
        var door = Hang(level, name, new DoorAutomaticHorizontal
        {
            Leaves = [Leaf(level, name, "Leaf", -1.52f, 0)],
            Lamps = Lamp(level, name),
            NavMeshObstacle = Obstacle(level, name),
            ColliderInteractable = Face(level, name),
        });
        var button = level.Node($"Vis_{name}Lock");
        button.AddChild("Face").AimedAt(new Vector3(0.35f, 0.5f, 0.2f)).Add(new InteractionBridge(door.Object));
        var (green, red) = (Bulb(SignalLamp.Green), Bulb(SignalLamp.Red));
        button.Add(new LockElectronic(green, red)
        {
            Uid = UidOf(exit),
            LockTarget = door,
            MinOpenAngle = 120,
            HidesOpenedLock = false,
        });

        SceneObject Bulb(Color color) => button.AddBulb(new Vector3(0, 0.13f, 0.05f), 0.035f, color).Object;
    }
}
