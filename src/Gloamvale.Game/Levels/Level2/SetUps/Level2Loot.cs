using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level2.SetUps;

/// <summary>The six keys, arms by mode, the traps in the hall, and things to throw.</summary>
internal sealed class Level2Loot : ILevelSetUp
{
    private const string Toaster = "Models/Level2/Toaster";
    /// <summary>The first two lie on the star key, the upper one first.</summary>
    private static readonly Vector3[] Saucepans = [new(0, 0.62f, 0), new(0, 0.3f, 0), new(0.55f, 0.25f, -0.2f), new(-0.15f, 0.25f, 0.55f)];

    private static readonly Mode[] Modes =
    [
        new(SpawnType.Ghost, Cupboard: 1, Batteries: 6, CryoBatteries: 4, [ItemType.Pan, ItemType.Blaster, ItemType.Shocker]),
        new(SpawnType.Normal, Cupboard: 3, Batteries: 6, CryoBatteries: 4, [ItemType.Pan, ItemType.Blaster, ItemType.Shocker]),
        new(SpawnType.Hard, Cupboard: 4, Batteries: 4, CryoBatteries: 2, [ItemType.Pan, ItemType.Blaster, ItemType.Shocker]),
        new(SpawnType.Insane, Cupboard: 5, Batteries: 2, CryoBatteries: 1, [ItemType.Blaster]),
    ];

    private static readonly Dictionary<ItemType, BasementLock> UsedUpBy = new()
    {
        [ItemType.MedKey] = BasementLock.Ward,
        [ItemType.PrisonKey] = BasementLock.Padlock,
        [ItemType.CardGreen] = BasementLock.Dragon,
    };

    public IEnumerable<string> Models => [Toaster, ItemTemplates.ModelOf(ItemType.Pot)];

    public void SetUp(LevelBuilder level)
    {
        var mode = Modes[(int)level.Container.Resolve<DifficultyDataHolder>().GetCurrentDifficultyMode];
        Dictionary<ItemType, SceneObject> keys = new()
        {
            [ItemType.MedKey] = level.Node($"Pt_Cupboard{mode.Cupboard}"),
            [ItemType.WaterValve] = level.Node("Pt_WaterValve"),
            [ItemType.AlienKey] = level.Node("Pt_StarKey"),
            [ItemType.PrisonKey] = level.Node("Pt_PrisonKey"),
            [ItemType.CardGreen] = level.Node("Pt_MarysCard"),
            [ItemType.CardRed] = level.Node("Pt_Bookmark"),
        };
        level.Container.Bind<BasementKeys>().AndInterfaces().WithArguments(keys);

        var (locks, throwables) = (level.Container.Resolve<LockDataHolder>(), level.Nodes("Pt_Throwable_"));
        SpawnItemData[] common =
        [
            .. keys.Where(key => !(UsedUpBy.TryGetValue(key.Key, out var door) && locks.IsUnlocked(Level2Doors.UidOf(door))))
                .Select(key => ItemSpawns.Fixed(
                    key.Key, key.Value.Position + Vector3.UnitY * 0.04f, Flat(key.Key), $"level2-{key.Key}")),
            .. level.Nodes("Pt_Trap_").Select(place => Laid(ItemType.ElectroTrap, place, 0.05f)),
            .. throwables.Where((_, index) => index % 2 == 0).Select(place => Laid(ItemType.Apple, place)),
        ];
        SpawnItemData[] arms =
        [
            .. mode.Arms.Select(kind => Laid(kind, level.Node($"Pt_{kind}"), angles: FlatArm(kind))),
            .. level.Nodes("Pt_Battery_").Take(mode.Batteries).Select(place => Laid(ItemType.Battery, place)),
            .. level.Nodes("Pt_CryoBattery_").Take(mode.CryoBatteries).Select(place => Laid(ItemType.CryoBattery, place)),
        ];
        level.Container.Install(new SpawnInstaller(new SpawnData(SpawnType.Main, common), new SpawnData(mode.Group, arms)));

        foreach (var (index, place) in throwables.Where((_, index) => index % 2 == 1).Index())
            AddProp(level, "Toaster", Toaster, place.Position + Vector3.UnitY * 0.02f, new Vector3(0, index * 70, 0));
        foreach (var (index, offset) in Saucepans.Index())
        {
            var place = keys[ItemType.AlienKey].Position + offset;
            AddProp(level, $"Saucepan{index + 1}", ItemTemplates.ModelOf(ItemType.Pot), place, new Vector3(180, index * 50, 0));
        }
    }

    // A key is modelled on its edge and pointing ahead, the others facing ahead.
    private static Vector3 Flat(ItemType kind) =>
        kind is ItemType.MedKey or ItemType.PrisonKey or ItemType.AlienKey ? new Vector3(0, 35, 90) : new Vector3(90, 35, 0);

    // A pan lies on its bottom, and all else that one fights with on its side.
    private static Vector3 FlatArm(ItemType kind) => kind == ItemType.Pan ? new Vector3(90, 80, 0) : new Vector3(0, 80, 90);

    private static void AddProp(LevelBuilder level, string name, string model, Vector3 place, Vector3 angles)
    {
        var prop = level.Scene.Add(name, place);
        prop.Angles = angles;
        prop.AddTakeable(prop.Runtime.Content.Require<Model>(model));
        prop.Add<NoiseGenerator>();
    }

    private static SpawnItemData Laid(ItemType kind, SceneObject place, float lift = 0.2f, Vector3 angles = default) =>
        ItemSpawns.Loose(kind, place.Position + Vector3.UnitY * lift, angles, $"level2-{place.Name}");

    private sealed record Mode(SpawnType Group, int Cupboard, int Batteries, int CryoBatteries, ItemType[] Arms);
}
