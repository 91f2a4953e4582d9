/*
 * Works out a player's next inventory from the present one. PvPInventory is a struct passed by
 * value, so Start, WithCount, AfterReload and AfterShot return a changed copy that the caller has
 * to store, while TryAdd and TryTake write through their ref. AmmoOf splits the weapons: battery
 * guns fire from shots of their own, which CanReload and AfterReload refill, while the apple gun
 * and the sticky gun fire straight from the counted apples and darts. Pocket space is worked out
 * from the counts each time and is not stored.
 */
using static Gloamvale.Game.Battle.Rules.PvPWeaponId;

namespace Gloamvale.Game.Battle.Rules;

/// <summary>What a player starts with, can carry and hold, and what a shot or a reload takes.</summary>
public static class PvPInventoryRules
{
    private const int CellCount = 10;
    private const int StackSize = 5;

    public static readonly IReadOnlyList<PvPItemId> Throwables = [PvPItemId.Apple, PvPItemId.Battery];

    /// <summary>
    /// Only these can be added or taken one by one. Their order is also the order of the stacks in
    /// Cells.
    /// </summary>
    public static readonly IReadOnlyList<PvPItemId> Pickups = [PvPItemId.Apple, PvPItemId.Battery, PvPItemId.StickyDart];

    public static PvPItemId ItemOf(PvPWeaponId weapon) => weapon switch
    {
        CryoBlaster => PvPItemId.CryoBlaster,
        ChakraGun => PvPItemId.ChakraGun,
        Shocker => PvPItemId.Shocker,
        EggGun => PvPItemId.EggGun,
        FlowerGun => PvPItemId.FlowerGun,
        BubbleGun => PvPItemId.BubbleGun,
        StickyGun => PvPItemId.StickyGun,
        Lightsaber => PvPItemId.Lightsaber,
        _ => PvPItemId.AppleGun,
    };

    /// <summary>The weapon that the item is, if it is one.</summary>
    public static bool TryWeapon(PvPItemId item, out PvPWeaponId weapon)
    {
        // Counts up from the apple gun to the first undefined value, so a gap in the weapon ids
        // would hide the weapons behind it.
        for (weapon = AppleGun; PvPWeapons.IsDefined(weapon); weapon++)
        {
            if (ItemOf(weapon) == item)
                return true;
        }
        // The loop ends one past the last weapon, so the result is set back to a defined one for
        // callers that go on after false.
        weapon = AppleGun;
        return false;
    }

    public static bool IsWeapon(PvPItemId item) => TryWeapon(item, out _);

    public static bool IsThrowable(PvPItemId item) => Throwables.Contains(item);

    public static bool IsPickup(PvPItemId item) => Pickups.Contains(item);

    /// <summary>
    /// A weapon without an arm here takes batteries. A new gun then needs arms in LoadedShots and
    /// WithShots too, or its load would be read from the apples and stored nowhere.
    /// </summary>
    public static PvPItemId AmmoOf(PvPWeaponId weapon) => weapon switch
    {
        AppleGun => PvPItemId.Apple,
        StickyGun => PvPItemId.StickyDart,
        Lightsaber => PvPItemId.None,
        _ => PvPItemId.Battery,
    };

    public static bool UsesBattery(PvPWeaponId weapon) => AmmoOf(weapon) == PvPItemId.Battery;

    public static bool Has(ushort mask, PvPWeaponId weapon) => weapon == Lightsaber || (mask & PvPWeapons.Bit(weapon)) != 0;

    /// <summary>
    /// A weapon counts as 1 when owned, which lets CanHold ask the same question of weapons and
    /// throwables. Anything unknown counts as 0.
    /// </summary>
    public static int CountOf(PvPInventory inventory, PvPItemId item) => item switch
    {
        PvPItemId.Apple => inventory.Apples,
        PvPItemId.Battery => inventory.Batteries,
        PvPItemId.StickyDart => inventory.StickyDarts,
        _ => TryWeapon(item, out var weapon) && Has(inventory.Weapons, weapon) ? 1 : 0,
    };

    /// <summary>
    /// An item that is not counted leaves the inventory as it was. AfterShot relies on this for the
    /// saber, whose ammunition is None.
    /// </summary>
    public static PvPInventory WithCount(PvPInventory inventory, PvPItemId item, int count) => item switch
    {
        PvPItemId.Apple => inventory with { Apples = count },
        PvPItemId.Battery => inventory with { Batteries = count },
        PvPItemId.StickyDart => inventory with { StickyDarts = count },
        _ => inventory,
    };

    /// <summary>Loads one of the guns that take batteries.</summary>
    public static PvPInventory WithShots(PvPInventory inventory, PvPWeaponId weapon, int shots) => weapon switch
    {
        CryoBlaster => inventory with { CryoShots = shots },
        ChakraGun => inventory with { ChakraShots = shots },
        Shocker => inventory with { ShockerShots = shots },
        EggGun => inventory with { EggShots = shots },
        FlowerGun => inventory with { FlowerShots = shots },
        BubbleGun => inventory with { BubbleShots = shots },
        _ => inventory,
    };

    /// <summary>What a player begins a match with. The guns are still empty.</summary>
    public static PvPInventory Start(ushort weapons, int startApples, int batteriesPerUnlock, int startDarts)
    {
        // The mask is limited first, so that batteries and darts are given only for weapons that
        // the player keeps. With 3 batteries per unlock, a cryo blaster and a shocker bring 6, and
        // the apple gun adds none.
        var owned = PvPWeapons.LimitToLoadout(weapons);
        return new PvPInventory
        {
            Weapons = owned,
            Apples = Math.Max(0, startApples),
            Batteries = Math.Max(0, batteriesPerUnlock) * PvPWeapons.All.Count(weapon => Has(owned, weapon) && UsesBattery(weapon)),
            StickyDarts = Has(owned, StickyGun) ? Math.Max(0, startDarts) : 0,
        };
    }

    /// <summary>The ten pockets of the weapon panel: the weapons, then what is counted, in stacks.</summary>
    public static PvPCell[] Cells(PvPInventory inventory)
    {
        var weapons = PvPWeapons.BeltOrder.Where(weapon => Has(inventory.Weapons, weapon)).Select(weapon => new PvPCell(ItemOf(weapon), 1));
        // Seven apples make two stacks, of 5 and of 2. A count of 0 makes none.
        var stacks = from item in Pickups
                     let count = CountOf(inventory, item)
                     from stack in Enumerable.Range(0, StacksOf(count))
                     select new PvPCell(item, Math.Min(StackSize, count - stack * StackSize));
        // Ten empty pockets are added before the cut, so the panel gets exactly ten cells however
        // little the player has. Stacks past the tenth are left out of the panel but stay in the
        // counts.
        return [.. weapons.Concat(stacks).Concat(Enumerable.Repeat(default(PvPCell), CellCount)).Take(CellCount)];
    }

    /// <summary>
    /// Counts the pockets without building them. The saber's bit is added because it is owned in
    /// any case, and AllMask drops bits outside the known weapons. Saber, apple gun, 7 apples and 5
    /// batteries use 2 + 2 + 1 = 5.
    /// </summary>
    public static int UsedCells(PvPInventory inventory) =>
        BitOperations.PopCount((uint)((inventory.Weapons | PvPWeapons.Bit(Lightsaber)) & PvPWeapons.AllMask))
        + StacksOf(inventory.Apples) + StacksOf(inventory.Batteries) + StacksOf(inventory.StickyDarts);

    /// <summary>
    /// A stack that is partly full takes one more even when every pocket is in use: 7 % 5 leaves 2.
    /// At 0, 5 or 10 the next piece opens a new stack and needs a free pocket.
    /// </summary>
    public static bool CanAdd(PvPInventory inventory, PvPItemId item) =>
        IsPickup(item) && (CountOf(inventory, item) % StackSize != 0 || UsedCells(inventory) < CellCount);

    public static bool TryAdd(ref PvPInventory inventory, PvPItemId item)
    {
        if (!CanAdd(inventory, item))
            return false;

        inventory = WithCount(inventory, item, CountOf(inventory, item) + 1);
        return true;
    }

    /// <summary>
    /// On false the inventory is unchanged, so a count never goes below zero here.
    /// </summary>
    public static bool TryTake(ref PvPInventory inventory, PvPItemId item)
    {
        if (!IsPickup(item) || CountOf(inventory, item) <= 0)
            return false;

        inventory = WithCount(inventory, item, CountOf(inventory, item) - 1);
        return true;
    }

    /// <summary>Whether the player can take the thing into his hand.</summary>
    public static bool CanHold(PvPInventory inventory, PvPItemId item) =>
        (IsWeapon(item) || IsThrowable(item)) && CountOf(inventory, item) > 0;

    /// <summary>How often the weapon can fire before it needs something.</summary>
    public static int LoadedShots(PvPInventory inventory, PvPWeaponId weapon) => weapon switch
    {
        CryoBlaster => inventory.CryoShots,
        ChakraGun => inventory.ChakraShots,
        Shocker => inventory.ShockerShots,
        EggGun => inventory.EggShots,
        FlowerGun => inventory.FlowerShots,
        BubbleGun => inventory.BubbleShots,
        StickyGun => inventory.StickyDarts,
        Lightsaber => 1,
        _ => inventory.Apples,
    };

    /// <summary>
    /// Only an empty gun reloads. AfterReload overwrites the load, so shots still in the gun would
    /// be lost.
    /// </summary>
    public static bool CanReload(PvPInventory inventory, PvPWeaponId weapon) =>
        UsesBattery(weapon) && LoadedShots(inventory, weapon) < 1 && inventory.Batteries > 0;

    /// <summary>Takes a battery, which the caller has made sure of, and fills the gun.</summary>
    public static PvPInventory AfterReload(PvPInventory inventory, PvPWeaponId weapon, int shotsPerBattery) => UsesBattery(weapon)
        ? WithShots(inventory with { Batteries = inventory.Batteries - 1 }, weapon, Math.Max(1, shotsPerBattery))
        : inventory;

    public static PvPInventory AfterShot(PvPInventory inventory, PvPWeaponId weapon)
    {
        // For the saber this is 1 - 1 = 0, and the 0 is then dropped by WithCount, so a stroke
        // costs nothing. An empty gun stays at 0.
        var left = Math.Max(0, LoadedShots(inventory, weapon) - 1);
        return UsesBattery(weapon) ? WithShots(inventory, weapon, left) : WithCount(inventory, AmmoOf(weapon), left);
    }

    /// <summary>
    /// Rounds up: 0 gives 0, 5 gives 1, and 6 gives (6 + 4) / 5 = 2.
    /// </summary>
    private static int StacksOf(int count) => (count + StackSize - 1) / StackSize;
}

public static class AmmoRules
{
    public static bool CanShoot(int ammunition) => ammunition > 0;
}

/// <summary>A burst's projectiles fan out evenly.</summary>
public static class BurstRules
{
    /// <summary>
    /// A burst of 0 still fires one projectile. For three projectiles and a spread of 3, SpreadOf
    /// gives -3, 0 and 3 degrees for the indexes 0, 1 and 2.
    /// </summary>
    public static int CountOf(WeaponStats stats) => Math.Max(1, stats.Burst);

    /// <summary>The projectile's angle to the aim, in degrees.</summary>
    public static float SpreadOf(int index, int count, float spread) =>
        count < 2 || spread <= 0 ? 0 : 2 * spread * index / (count - 1) - spread;
}
