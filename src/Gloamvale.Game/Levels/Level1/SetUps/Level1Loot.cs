/*
 * Gathers the level's pickups into spawn groups and installs them: a Main group for items that do
 * not depend on the mode, then a group for each of the four modes. The batteries go to their own
 * eagerly bound handler. Places come from named nodes of the level, so node names decide what lies
 * where. LockDataHolder must be resolvable before SetUp runs, since the keys to lay out depend on
 * which locks are open.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Levels.Level1.SetUps;

/// <summary>What lies about to be found: keys and arms by mode, the secrets of all modes, and batteries.</summary>
internal sealed class Level1Loot : ILevelSetUp
{
    private static readonly Vector3 OntoTheCounter = new(2.85f, 1.25f, 0.9f);

    /// <summary>
    /// ByMode looks up each item that a mode's point names here; one without an entry throws
    /// KeyNotFoundException.
    /// </summary>
    private static readonly Dictionary<ItemType, string> LockOfKey = new()
    {
        [ItemType.GateKey] = "Gate",
        [ItemType.SilverKey] = "Front",
        [ItemType.CardBlue] = "ServerRoom",
        [ItemType.ElectronicCard] = "Garage",
        [ItemType.GoldKey] = "Iron",
        [ItemType.CardGold] = "Vault",
    };

    public void SetUp(LevelBuilder level)
    {
        SpawnType[] modes = [SpawnType.Ghost, SpawnType.Normal, SpawnType.Hard, SpawnType.Insane];
        // The spreads run ByMode to its end at once, so the lock states are those at set-up.
        level.Container.Install(new SpawnInstaller(
            [new SpawnData(SpawnType.Main, Common(level)), .. modes.Select(mode => new SpawnData(mode, [.. ByMode(level, mode)]))]));
        level.Container.Bind<BatteriesSpawnHandler>().WithArguments(Batteries(level)).Eager();
    }

    private static SpawnItemData[] Common(LevelBuilder level)
    {
        var (toyDuck, lid, plant) = (level.Node("Vis_ToyDuck"), level.Node("Vis_Lid_TrophyChest"), level.Node("Vis_VenusTrap"));
        // The modelled duck only lends its pose to the item spawned below; left active, it would
        // show as a second duck.
        toyDuck.IsActive = false;
        return
        [
            Lying(ItemType.ElectroTrap, level.Node("Pt_Main_03")),
            Lying(ItemType.SoundTrap, level.Node("Pt_Main_04")),
            Lying(ItemType.IceTrap, level.Node("Pt_Main_05")),
            ItemSpawns.Loose(ItemType.KingToyDuck, level.Node("Pt_KingDuckCafe").Position + OntoTheCounter, default, "level1-cafe-king"),
            Lying(ItemType.KingToyDuck, level.Node("Pt_KingDuckScrapyard")),
            ItemSpawns.Fixed(ItemType.ToyDuck, toyDuck.Position + Vector3.UnitY * 0.08f, toyDuck.Angles, "level1-duck"),
            ItemSpawns.Fixed(ItemType.SecretRocket, lid.Position + new Vector3(0, 0.08f, 0.33f), new Vector3(0, 0, 90), "level1-rocket"),
            ItemSpawns.Fixed(ItemType.EggGun, plant.ToWorld(new Vector3(0, 1.12f, 0.4f)), plant.Angles + Vector3.UnitY * 70,
                VenusTrap.GunUid, BackpackItemViewAttribute.UnavailableToTake),
        ];
    }

    private static IEnumerable<SpawnItemData> ByMode(LevelBuilder level, SpawnType mode)
    {
        var locks = level.Container.Resolve<LockDataHolder>();
        // A point whose item text does not parse is skipped. The uid holds the key's type and not
        // the mode or point, so a key keeps its identity across modes. The pitch compares enum
        // order: reordering ItemType changes which keys lie at 90.
        foreach (var (place, extras) in level.Model.All($"Pt_{mode}_"))
        {
            // A key whose lock is open has been used up, or is of no use any more.
            if (Enum.TryParse(extras.Text("item"), out ItemType key) && !locks.IsUnlocked(Level1Doors.UidOf(level, LockOfKey[key])))
                yield return Lying(key, place, uid: $"level1-{key}", pitch: key is >= ItemType.CardSilver ? 90 : 0);
        }

        yield return Lying(ItemType.Shocker, level.Node($"Pt_{mode}_07"), uid: "level1-Shocker");
        yield return Lying(mode is SpawnType.Hard or SpawnType.Insane ? ItemType.IceTrap : ItemType.Pan, level.Node($"Pt_{mode}_08"));
    }

    /// <summary>
    /// Without a uid the point's name serves: Pt_Main_03 gives "level1-Pt_Main_03".
    /// </summary>
    private static SpawnItemData Lying(ItemType kind, SceneObject place, string? uid = null, float pitch = 0) =>
        ItemSpawns.Lying(kind, place.Position, uid ?? $"level1-{place.Name}", pitch);

    /// <summary>The points are named "Pt_Battery_FLOOR_ROOM_NN".</summary>
    private static BatteriesSpawnData Batteries(LevelBuilder level)
    {
        // Pt_Battery_Cellar_Pump_01 would split into five parts, with the floor at index 2 and the
        // room at 3. Pt_Battery_Important_01 has four and is dropped here.
        var floors =
            from point in level.Model.All("Pt_Battery_")
            let name = point.Name.Split('_')
            where name.Length == 5
            group (Room: name[3], IsImportant: point.Extras.Flag("important"), point.Object.Position) by name[2] into floor
            select new BatteriesSpawnData.Floor(
            [
                .. floor.GroupBy(point => point.Room).Select(room => new BatteriesSpawnData.Room(
                    [.. room.Where(point => point.IsImportant).Select(point => point.Position)],
                    [.. room.Where(point => !point.IsImportant).Select(point => point.Position)])),
            ]);
        // These points belong to no floor or room and are handed over as a separate list.
        return new([.. floors], level.Nodes("Pt_Battery_Important_").ConvertAll(point => point.Position));
    }
}
