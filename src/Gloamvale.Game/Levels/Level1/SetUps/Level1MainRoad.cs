/*
 * Builds the spawn groups, named places, trigger zones and interactive props of the tutorial and
 * the quests after it. SetUp installs the groups first, then adds the places, then the crates,
 * light switch, garage door and other props. The tin and the haunted tap are added only while the
 * tutorial is active. Places are empty nodes with fixed names and coordinates, most of them marked
 * with CrossSceneSceneObject. Nodes of the level are looked up by name and must exist before SetUp
 * runs.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Engine.Sound;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;
using static Gloamvale.Game.Story.Town.NeighborBasementLightingController;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>What the tutorial and the two quests that lead to the iron door use, find and walk into.</summary>
internal sealed class Level1MainRoad : ILevelSetUp
{
    private static readonly Vector3 CarWash = new(46.5f, 0, -43.5f);

    /// <summary>
    /// The gun and the sticky bullet are listed because AddTin asks the content for their models
    /// under these same keys.
    /// </summary>
    public IEnumerable<string> Models =>
    [
        MainRoadProps.ModelKey, "Models/People/Mary", "Models/People/Sleuth", ItemTemplates.ModelOf(ItemType.Gun),
        ItemTemplates.ModelOf(ItemType.StickyBullet),
    ];

    public void SetUp(LevelBuilder level)
    {
        level.Container.Install(new SpawnInstaller(Groups(level)));
        AddPlaces(level);

        AddCrates(level);
        AddLightSwitch(level);
        AddGarageDoor(level);
        // The flag is read once, at set-up, so a tutorial that ends later does not take these
        // props away again here.
        if (level.Container.Resolve<GlobalDataHolder>().Data.isTutorialActive)
        {
            AddTin(level);
            level.Node("Vis_GardenTap").Add<HauntedTap>();
        }

        level.AddMachine("Vis_WashingMachine");
        level.Node("Vis_DetectiveBoard").Boxed(margin: 0.05f).Add<InteractiveBoardView>();
    }

    /// <summary>
    /// Positions are read from the nodes now, so moving a node afterwards does not move its item.
    /// The two apples are of one kind and therefore carry uids of their own.
    /// </summary>
    private static SpawnData[] Groups(LevelBuilder level)
    {
        return
        [
            new(SpawnType.TutorialAppleQuest,
            [
                // On the way from the den to the tree house.
                ItemSpawns.Lying(ItemType.Apple, At("Zone_TaskDoor_Den") + new Vector3(-1.2f, -1.5f, 1.6f), "tutorial-garden"),
                ItemSpawns.Lying(ItemType.Apple, At("Zone_TaskDoor_Den") + new Vector3(-5, -1.5f, 2.6f), "tutorial-ramp"),
            ]),
            Group(SpawnType.TutorialKeyQuest, ItemType.TractorsKey, At("Pt_TutorialKeyQuest_01")),
            Group(SpawnType.TutorialProps, ItemType.ZombieTransmitter, At("Pt_TutorialProps_02")),
            Group(SpawnType.VenusTrapQuest, ItemType.Butterfly, At("Pt_VenusTrapQuest_01")),
            Group(SpawnType.AppleGunWashingCar, ItemType.AppleGun, CarWash),
            new(SpawnType.MaryQuest, [new(MainRoadProps.GreenCrystal, At("Pt_MaryQuest_02") + Vector3.UnitY * 0.25f)]),
        ];

        Vector3 At(string name) => level.Node(name).Position;

        // The uid comes from the kind alone, as in "level1-TractorsKey". A second group with the
        // same kind would share it.
        static SpawnData Group(SpawnType group, ItemType kind, Vector3 ground) =>
            new(group, [ItemSpawns.Lying(kind, ground, $"level1-{kind}")]);
    }

    private static void AddPlaces(LevelBuilder level)
    {
        foreach (var room in new[] { "PumpHall", "DuckHall", "SluiceHall", "MaryBasement" })
        {
            // Clear of the walls and the ceiling, through which the player's body would else reach in.
            var cell = level.Node($"Cell_{room}");
            // The cell's scale counts as half its size. A scale of (4, 1.5, 4) gives a zone of
            // (6.6, 2, 6.6), 0.7 clear of each wall. Lowering the middle by 0.5 while taking 1 off
            // the height keeps the bottom at the floor and trims only the top.
            AddZone(room, cell.Position - Vector3.UnitY * 0.5f, 2 * cell.LocalScale - new Vector3(1.4f, 1, 1.4f));
        }

        // With the lift, from which one sees the lever first.
        var serverRoom = level.Node("Cell_ServerRoom");
        // The extra 2 along X reaches 1 beyond the cell on both sides; height and depth stay those
        // of the cell.
        AddZone("ServerRoom", serverRoom.Position, 2 * serverRoom.LocalScale + new Vector3(2, 0, 0));
        AddZone("IronDoor", level.Node("Pt_Door_Iron").Position + new Vector3(1.2f, 1, 0), new Vector3(2, 2, 3));
        AddZone("Den", level.Node("Pt_Note_01").Position + new Vector3(1.9f, 0, -0.3f), new Vector3(4, 1.5f, 5.4f));
        // The offset is in the shopkeeper's own space and turns with that node, but the size is
        // not: the zone node gets a position and no rotation. If the shopkeeper is turned, the
        // size must be changed by hand.
        AddZone("Counter", level.Node("Pt_ShopKeeper").ToWorld(new Vector3(0, 1, 2.6f)), new Vector3(4.4f, 2, 8.4f));
        AddZone("Scrapyard", new Vector3(43.5f, 1, -30), new Vector3(14, 4, 12));
        var cart = Add("Pt_Cart", new Vector3(-20.7f, 1.6f, 17.4f));
        AddZone("Cart", cart.Position, new Vector3(8, 5, 12));

        // Behind the low wall above the yard, from whose end the player sees the neighbour pass below.
        Add("Pt_HidingPlace", new Vector3(-18.5f, 2, 14.3f));
        AddZone("HidingPlace", new Vector3(-18.6f, 2.6f, 16.7f), new Vector3(2.4f, 1.6f, 7));
        Add("Pt_BehindGreenhouse", new Vector3(-7, 2.4f, 19));

        // From here the neighbour's way avoids the apples under his tree, which would knock him out.
        Add("Pt_BeforeHisHouse", new Vector3(8, 0, -2.5f));
        Add("Pt_WayOut", new Vector3(-14, 0.4f, -13));
        // This node is already in the scene, so it is found rather than added, and gets the
        // component that Add gives to the new ones.
        level.Scene.Find("Pt_OverTheWall")!.Add(new CrossSceneSceneObject());
        Add("Pt_StairsHead", new Vector3(-3.5f, 0, 5.2f));
        Add("Pt_StairsFoot", new Vector3(-3.5f, -3.5f, 5.2f));
        Add("Pt_PumpHall", new Vector3(-1.2f, -3.5f, 5.2f));
        Add("Pt_MarysDoor", new Vector3(-39, 1, 32.7f));
        // Zone_Den exists only since the AddZone call for "Den" above, so this line must stay
        // below it.
        MarkAt("Zone_Den", new Vector3(0, 0.8f, 0));

        MarkAt("Pt_Note_01", new Vector3(0, 0.4f, 0));
        MarkAt("Vis_Chest", new Vector3(0, 1.3f, 0));
        MarkAt("Vis_HomeDoor", new Vector3(0, 2.65f, 1.25f));

        // At its usual height the marker would be in a ceiling or a wall.
        void MarkAt(string name, Vector3 place) =>
            level.Scene.Find(name)!.AddChild(Hint.Anchor, place - Vector3.UnitY * Hint.DistanceFromTargetToSide);

        // Callers give the bare name, and the node becomes Zone_ plus that name. As a trigger the
        // box reports who enters and does not block the way.
        void AddZone(string name, Vector3 middle, Vector3 size) =>
            Add($"Zone_{name}", middle).Add(new BoxCollider { Size = size, IsTrigger = true });

        // Adding a component returns the component, so Object leads back to the node for the
        // caller to build on.
        SceneObject Add(string name, Vector3 position) => level.Scene.Add(name, position).Add(new CrossSceneSceneObject()).Object;
    }

    // At the end of the row on the cart. They stop a player who slides along the neighbour's wall, and are steps to its top.
    private static void AddCrates(LevelBuilder level)
    {
        // Each crate stands 0.75 above the last. The lowest juts out 0.32 further along Z than the
        // two above it, which leaves a ledge to step on.
        foreach (var (height, z) in new[] { (0, 19.69f), (0.75f, 19.37f), (1.5f, 19.37f) })
            level.Scene.Add("CartCrate", new Vector3(-20.43f, height, z)).AsProp("Crate").Boxed(margin: 0);
    }

    private static void AddTin(LevelBuilder level)
    {
        var tin = level.Node("Pt_TutorialProps_01").AsProp("Tin").Boxed(margin: 0.04f);
        var lid = tin.AddChild("TinLid", new Vector3(0, 0.28f, -0.2f)).AsProp("TinLid");
        // Boxed ran before the lid was added, so the box is made taller to take in the lid and the
        // contents, which lie at 0.33.
        tin.Require<BoxCollider>().Size += Vector3.UnitY * 0.3f;
        tin.Angles = Vector3.UnitY * 75;
        // The key that fits is the one the TutorialKeyQuest group spawns, and opening the tin uses
        // it up.
        tin.Add(new LockKey
        {
            KeyType = ItemType.TractorsKey,
            ConsumeKey = true,
            HidesOpenedLock = false,
            MinOpenAngle = 0,
            LockedMessageKey = "TUTORIAL_TIN_LOCKED",
            IncludeChildren = true,
        });
        lid.Add(new CrossSceneSceneObject());

        var contents = tin.AddChild("TinContents", new Vector3(0, 0.33f, 0));
        contents.Add(new CrossSceneSceneObject());
        Lay(ItemType.Gun, new Vector3(-0.05f, 0, 0.05f), new Vector3(0, 90, 90));
        // The five darts lie side by side, at X 0.1 to 0.22 in steps of 0.03.
        for (var dart = 0; dart < 5; dart++)
            Lay(ItemType.StickyBullet, new Vector3(0.1f + dart * 0.03f, 0, -0.08f), default);

        // Puts down a bare model for show. No spawn data is made for it, so these are not items
        // that the spawn groups know of.
        void Lay(ItemType kind, Vector3 place, Vector3 angles)
        {
            var thing = contents.AddChild($"{kind}", place);
            thing.LocalAngles = angles;
            level.Scene.Runtime.Content.Require<Model>(ItemTemplates.ModelOf(kind)).Instantiate(thing);
        }
    }

    private static void AddLightSwitch(LevelBuilder level)
    {
        var button = level.Node("Pt_LightSwitch").AimedAt(new Vector3(0.34f, 0.4f, 0.3f));
        button.AddGlow(Color.Hex(0xFFB347, 0.7f), 0.7f);
        var flow = button.AddButtonFlow();
        // A state other than On becomes On, so the switch does not depend on the flow starting out
        // as Off.
        flow.OnInteracted += () => flow.State = flow.State == On ? Off : On;

        // The lamps share these two material arrays and one bulb mesh, and start dark. Changing a
        // material here changes the whole row.
        Material[] dark = [new(Color.Hex(0x3A3450), Shading.Unlit)], lit = [new(Color.Hex(0xFFE9A8), Shading.Unlit)];
        var bulb = Shapes.Sphere(0.11f);
        var lamps = level.Nodes("Pt_MindReaderLamp_").ConvertAll(lamp =>
            new LightingData(lamp.Add(new MeshRenderer(bulb, dark) { Reach = 15, CastsShadow = false }), dark, lit));
        var seat = level.Node("Pt_MindReader");

        // Above the metal hat.
        seat.AddChild(Hint.Anchor, Vector3.UnitY * 0.7f);
        // The hum starts inactive, so it has to be activated before it can be heard.
        var hum = seat.AddChild("CellarHum");
        hum.IsActive = false;
        hum.Add(new SoundScatterer { Path = "event:/MainRoad/HumBelow", Pause = (4.5f, 6), Spread = 1 });
        hum.Add(new CrossSceneSceneObject());
        // The lighting controller sits on the button but is also handed to the audio player on the
        // seat, so both follow the same switch.
        seat.Add(new MindReaderAudioPlayer(button.Add(new NeighborBasementLightingController(flow, lamps))));
    }

    // It is modelled open.
    private static void AddGarageDoor(LevelBuilder level)
    {
        var door = level.Node("Vis_GarageDoor");
        // Clearing the rotation shuts the door.
        door.Rotation = Quaternion.Identity;
        // The doorway is a node under the root and not a child of the door, so its trigger and its
        // navigation obstacle stay in place when the door turns.
        var doorway = level.Scene.Root.AddTrigger("GarageDoorway", door.Position - Vector3.UnitY * 1.3f, new Vector3(4, 2, 5));
        doorway.Add(new NavObstacle { Size = new Vector3(4, 2.7f, 0.3f) });
        var lever = level.Node("Vis_GarageLeverHandle").Boxed(margin: 0.06f).Add(new InteractableFlow());
        door.Add(new NeighborGarageDoorController(lever, doorway.Add<CollisionProvider>()));
    }
}
