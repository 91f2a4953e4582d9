/*
 * Lays out the town's people and the things their quests need. Peters, Agathas and Brancys each
 * return groups of spawn data, one group to a SpawnType, and SetUp installs them together with the
 * people in a single SpawnInstaller. The groups only describe items, through small helpers that
 * differ in key, height and uid. The runner, the band's instruments and the keepsakes are
 * different: they are made in the scene at once, and the keepsakes stay inactive until a quest
 * shows them.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.Story.Town.Errands;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>Peter, Agatha and Brancy, the band, and what their quests lay out.</summary>
internal sealed class Level1Errands : ILevelSetUp
{
    private const float RunningSpeed = 48;

    private static readonly Vector3 RunningRing = new(-38, 0, 3);
    /// <summary>
    /// The tub and the scarecrow's body are both placed from this point, so they move together if
    /// it changes.
    /// </summary>
    private static readonly Vector3 Bath = new(46.5f, 0, -42.6f);
    /// <summary>
    /// The box and the memory chip 0.72 above it share this point.
    /// </summary>
    private static readonly Vector3 BankBox = new(40.4f, 0, 22.2f);

    public IEnumerable<string> Models => [ErrandProps.ModelKey, .. Townsfolk.All.Values.Select(person => person.Model)];

    public void SetUp(LevelBuilder level)
    {
        // A person's name is both the spawn key and the end of the node's name, so each entry in
        // Townsfolk needs a "Pt_" node here.
        var people = new SpawnData(
            SpawnType.Main, [.. Townsfolk.All.Keys.Select(name => new SpawnItemData(name, parent: level.Node($"Pt_{name}")))]);
        level.Container.Install(new SpawnInstaller([people, .. Peters(level), .. Agathas(level), .. Brancys(level)]));

        Band.AddBoomBox(level.Node(Band.BoomBox));
        foreach (var instrument in Band.Instruments)
            Band.AddInstrument(level.Node(instrument.Place), instrument);

        // From the zone's middle a marker would reach into the ceiling.
        level.Nodes("Zone_Delivery_").ForEach(static zone => zone.AddChild(Hint.Anchor, -Vector3.UnitY));

        AddKeepsake(level, "Scarecrow", "Scarecrow", new Vector3(-28.75f, 0, -30), yaw: 70);
        AddKeepsake(level, "KittenAtHome", "Kitten", new Vector3(-0.9f, 3.5f, 37.1f), yaw: 100);
        AddKeepsake(level, "Invitation", "Invitation", new Vector3(0.35f, 0.03f, -0.45f), yaw: 180);
    }

    /// <summary>It is there once a quest has shown it.</summary>
    private static void AddKeepsake(LevelBuilder level, string name, string prop, Vector3 place, float yaw)
    {
        // The object exists from the start, under a fixed name, so that it can be found and
        // switched on later. Renaming it would break whoever looks it up.
        var thing = ErrandProps.Dress(level.Scene.Add(name, place), prop);
        (thing.Angles, thing.IsActive) = (Vector3.UnitY * yaw, false);
    }

    /// <summary>
    /// Where one thing rests on another, both places are worked out from one point: the body lies
    /// at Bath + 0.42, and the crab gun 0.25 above the foot of its crate. The legs have a zero
    /// place because they are carried by the runner, which becomes their parent.
    /// </summary>
    private static SpawnData[] Peters(LevelBuilder level)
    {
        // Both points are read before the list is built; the crate's is used twice, for the crate
        // and for what lies on it.
        var (crate, porch) = (At(level, "PeterChain1Quest3_01"), At(level, "PeterChain1QuestKey_01"));
        return
        [
            new(SpawnType.PeterChain1Quest1,
            [
                Fixed(ItemType.LegsScarecrow, Vector3.Zero, yaw: 0) with { parent = AddRunner(level) },
                Prop("Tub", Bath),
                Fixed(ItemType.BodyScarecrow, Bath + Vector3.UnitY * 0.42f, yaw: 0),
                Fixed(ItemType.HeadScarecrow, At(level, "AppleTree") + new Vector3(1.1f, 0.14f, -0.9f), yaw: 110),
                Stray(QuestObjectType.HayBale, At(level, "PeterChain1Quest1_01"), yaw: 20),
            ]),
            new(SpawnType.PeterChain1Quest2,
            [
                Prop("Steam", new Vector3(-29.5f, 0, -31.5f)),
                Lying(ItemType.CryoCapsule, At(level, "PeterChain1Quest2_01")),
                Lying(ItemType.Pot, new Vector3(4.6f, 0, 13.4f)),
            ]),
            new(SpawnType.PeterChain1Quest3,
            [
                Prop("Crate", crate, yaw: 90),
                Fixed(ItemType.CrabGunQuest, crate + Vector3.UnitY * 0.25f, yaw: 20),
                Lying(ItemType.FlaskOfOil, new Vector3(38.7f, 0.9f, -42.2f)),
            ]),
            new(SpawnType.PeterChain1Quest3Permanent, [Prop("FuseBox", At(level, "PeterChain1Quest3Permanent_01"), yaw: 70)]),
            new(SpawnType.PeterChain1QuestKey, [Lying(ItemType.CrabKey, porch)]),
        ];
    }

    /// <summary>
    /// Places come either from the model's points, by way of At, or from fixed coordinates where
    /// the model has no point for the item.
    /// </summary>
    private static SpawnData[] Agathas(LevelBuilder level) =>
    [
        new(SpawnType.AgathaQuest1, [Lying(ItemType.AgathaBlueprint, At(level, "AgathaQuest1_01"), pitch: 90)]),
        new(SpawnType.AgathaQuest1Key, [Lying(ItemType.CardPurple, At(level, "AgathaQuest1Key_01"), pitch: 90)]),
        new(SpawnType.AgathaQuest1WorldItem, [Stray(QuestObjectType.AgathaCat, At(level, "AgathaQuest1WorldItem_01"), yaw: 90)]),
        new(SpawnType.AgathaQuest2,
        [
            Lying(ItemType.AgathaFuelCan, new Vector3(31.9f, 0.1f, -28.9f)),
            Prop("BankBox", BankBox, yaw: 180),
            Fixed(ItemType.AgathaMemoryChip, BankBox + Vector3.UnitY * 0.72f, yaw: 180),
        ]),
    ];

    /// <summary>
    /// The first three photos appear twice, pegged up outdoors and then shown beside the device
    /// they belong to. The fourth is pegged up too, but is shown only with the party of the third
    /// quest.
    /// </summary>
    private static SpawnData[] Brancys(LevelBuilder level)
    {
        // The party and its photo are both measured from here, so moving the boom box takes them
        // along.
        var bandstand = At(level, "BoomBox") - Vector3.UnitZ * 0.6f;
        return
        [
            new(SpawnType.BrancyQuest1, [Prop("TapeRecorder", At(level, "BrancyQuest1_01"), yaw: 300)]),
            new(SpawnType.BrancyQuest2,
            [
                .. Pegged(ItemType.BrancyPhoto1, At(level, "BrancyQuest2_01"), yaw: 30),
                .. Pegged(ItemType.BrancyPhoto2, At(level, "BrancyQuest2_02"), yaw: 20),
                .. Pegged(ItemType.BrancyPhoto3, At(level, "BrancyQuest2_03"), yaw: 180),
                .. Pegged(ItemType.BrancyPhoto4, At(level, "BrancyQuest2_04"), yaw: 160),
                Stray(QuestObjectType.BrancyConsole, new Vector3(-14, 4.5f, -28.2f), yaw: 220),
                Stray(QuestObjectType.BrancyVrHeadSet, new Vector3(32.2f, 3.5f, 3.4f), yaw: 180),
                Stray(QuestObjectType.BrancyTv, new Vector3(-7.4f, 0, 8.5f), yaw: 0),
            ]),
            OnTheTable(level, SpawnType.BrancyQuest2Console, "Console", ItemType.BrancyPhoto1),
            OnTheTable(level, SpawnType.BrancyQuest2VrHeadSet, "Headset", ItemType.BrancyPhoto2),
            OnTheTable(level, SpawnType.BrancyQuest2Tv, "Television", ItemType.BrancyPhoto3),
            new(SpawnType.BrancyQuest3,
                [Prop("Party", bandstand), OnShow(ItemType.BrancyPhoto4, bandstand + new Vector3(2.33f, 0.5f, 3.22f), yaw: -20)]),
            new(SpawnType.GiftBox,
                [.. level.Nodes("Pt_GiftBox_").Select(place => Lying(ItemType.GiftBox, place.Position, uid: $"level1-{place.Name}"))]),
        ];
    }

    /// <summary>What carries the scarecrow's legs round the ring on the lawn.</summary>
    private static SceneObject AddRunner(LevelBuilder level)
    {
        // The ring and its runner are made during set-up and not with the quest's items, because
        // the spawn data needs a living parent for the legs. The runner stands 1.85 from the
        // ring's middle, and the sine mover adds a small bob and sway of its own.
        var ring = level.Scene.Add("RunningRing", RunningRing);
        var runner = ring.AddChild("Runner", new Vector3(-1.85f, 0.27f, 0));
        runner.Add(new ObjectSineMover { Speed = 13, MoveScale = Vector3.UnitY * 0.03f, RotScale = new Vector3(0, 22, 9) });
        ring.Add(new RingRunner(runner, RunningSpeed));
        return runner;
    }

    private static Vector3 At(LevelBuilder level, string point) => level.Node($"Pt_{point}").Position;

    private static SpawnData OnTheTable(LevelBuilder level, SpawnType group, string prop, ItemType photo)
    {
        // The group's name is also the point's name: BrancyQuest2Tv looks for
        // "Pt_BrancyQuest2Tv_01". Renaming the enum's value without the node would break the
        // lookup.
        var place = At(level, $"{group}_01");
        return new(
            group, [Prop(prop, place + Vector3.UnitX * 0.1f, yaw: 270), OnShow(photo, place + new Vector3(-0.3f, 0, -0.2f), yaw: 270)]);
    }

    /// <summary>
    /// All photos on show share one view key. Which picture it is travels in the additional data,
    /// as the name of the mesh, for example "BrancyPhoto1".
    /// </summary>
    private static SpawnItemData OnShow(ItemType photo, Vector3 place, float yaw) => new(
        BrancyQuest2PhotoView.Key, place, Vector3.UnitY * yaw,
        additionalData: Json.Write(new BrancyQuest2PhotoAdditionData { meshName = $"{photo}" }));

    // Flat in the grass nobody would find it.
    private static SpawnItemData[] Pegged(ItemType photo, Vector3 place, float yaw) =>
        [Prop("Stake", place, yaw), Fixed(photo, place + Vector3.UnitY * 1.04f, yaw)];

    /// <summary>
    /// The prefix is part of the spawn key, so "Tub" is asked for as "ErrandsTub".
    /// </summary>
    private static SpawnItemData Prop(string prop, Vector3 place, float yaw = 0) => new($"Errands{prop}", place, Vector3.UnitY * yaw);

    /// <summary>
    /// The key is the enum's name alone, and the place is given at ground level: a television at y
    /// = 0 is spawned at y = 0.36.
    /// </summary>
    private static SpawnItemData Stray(QuestObjectType thing, Vector3 place, float yaw) =>
        new($"{thing}", place + Vector3.UnitY * 0.36f, Vector3.UnitY * yaw);

    /// <summary>
    /// The default uid holds only the kind, for example "level1-Pot", which is enough while a kind
    /// lies in the level once. Gift boxes lie in several places, so they pass a uid made from the
    /// node's name; without it they would all share one.
    /// </summary>
    private static SpawnItemData Lying(ItemType kind, Vector3 place, float pitch = 0, string? uid = null) =>
        ItemSpawns.Lying(kind, place, uid ?? $"level1-{kind}", pitch);

    /// <summary>
    /// There is no uid to pass here, so a kind may be fixed in the level only once.
    /// </summary>
    private static SpawnItemData Fixed(ItemType kind, Vector3 place, float yaw) =>
        ItemSpawns.Fixed(kind, place, Vector3.UnitY * yaw, $"level1-{kind}");
}
