/*
 * Checks the inventory and burst rules of a battle as plain calculations, without a game or a
 * server. Inventories are values: AfterReload and AfterShot return a changed copy, while TryAdd
 * and TryTake change the caller's variable by ref. So a test can start from one inventory and
 * compare what each step makes of it.
 */
using Gloamvale.Game.Battle.Rules;
using static Gloamvale.Game.Battle.Rules.PvPInventoryRules;
using static Gloamvale.Game.Battle.Rules.PvPWeaponId;

namespace Gloamvale.Tests.Game.Battle;

public sealed class InventoryRulesTests
{
    [Theory]
    [InlineData(0, 256, 0, 0)]
    [InlineData(511, 263, 6, 0)] // Apple gun, cryo blaster, chakra gun and the saber.
    [InlineData(128 + 64, 448, 3, 4)] // Bubble gun and sticky gun.
    public void APlayerStartsWithTheSaberAndThreeGuns(ushort mask, ushort owned, int batteries, int darts)
    {
        // Mask 192 gives 448, the two chosen bits plus 256, which is owned even with mask 0. Mask
        // 511 gives 263, or 256 + 7: only the three lowest gun bits count. Its 6 batteries are 3
        // for each of two guns, and without the sticky gun there are no darts.
        var start = Start(mask, startApples: 10, batteriesPerUnlock: 3, startDarts: 4);

        Assert.Equal(new PvPInventory { Weapons = owned, Apples = 10, Batteries = batteries, StickyDarts = darts }, start);
    }

    [Fact]
    public void PocketsHoldStacksOfFiveAndCanBeFull()
    {
        var inventory = new PvPInventory { Weapons = PvPWeapons.Bit(AppleGun), Apples = 12, Batteries = 1 };
        Assert.Equal(
            "Lightsaberx1 AppleGunx1 Applex5 Applex5 Applex2 Batteryx1 - - - -", string.Join(' ', Cells(inventory)));

        // Two weapons, seven stacks for 34 apples and one battery fill the ten cells. Apple 35
        // still fits the last stack, but apple 36 would need an eleventh cell.
        inventory = inventory with { Apples = 34, Batteries = 1 };
        Assert.Equal(10, UsedCells(inventory));
        Assert.True(TryAdd(ref inventory, PvPItemId.Apple));
        Assert.False(TryAdd(ref inventory, PvPItemId.Apple)
            || CanAdd(inventory, PvPItemId.StickyDart) || CanAdd(inventory, PvPItemId.AppleGun));
        // A full inventory still takes what fits a stack already begun, here a second battery.
        Assert.True(CanAdd(inventory, PvPItemId.Battery));
        Assert.True(TryTake(ref inventory, PvPItemId.Battery));
        Assert.False(TryTake(ref inventory, PvPItemId.Battery));
        Assert.Equal((35, 0), (inventory.Apples, inventory.Batteries));
    }

    [Fact]
    public void EveryWeaponUsesItsOwnAmmunition()
    {
        foreach (var weapon in PvPWeapons.All)
        {
            var full = new PvPInventory { Weapons = PvPWeapons.AllMask, Apples = 2, Batteries = 2, StickyDarts = 2 };
            Assert.Equal(UsesBattery(weapon), CanReload(full, weapon));
            var loaded = AfterReload(full, weapon, shotsPerBattery: 2);
            var shot = AfterShot(loaded, weapon);

            Assert.Equal(weapon == Lightsaber ? 1 : 2, LoadedShots(loaded, weapon));
            Assert.Equal(1, LoadedShots(shot, weapon));
            Assert.Equal(UsesBattery(weapon) ? 1 : 2, shot.Batteries);
            // At most one of the two counts can have dropped, so the smaller one shows whether
            // either was used.
            Assert.Equal(AmmoOf(weapon) is PvPItemId.Apple or PvPItemId.StickyDart ? 1 : 2, Math.Min(shot.Apples, shot.StickyDarts));
            Assert.True(TryWeapon(ItemOf(weapon), out var found) && found == weapon && CanHold(full, ItemOf(weapon)));
        }

        Assert.Equal(default, AfterShot(default, AppleGun));
        Assert.False(CanHold(new PvPInventory { StickyDarts = 1 }, PvPItemId.StickyDart) || IsWeapon(PvPItemId.None));
    }

    [Fact]
    public void ABurstFansOutEvenly() =>
        Assert.Equal([-3, 0, 3, 0],
            [.. Enumerable.Range(0, 3).Select(index => BurstRules.SpreadOf(index, 3, 3)), BurstRules.SpreadOf(0, 1, 3)]);
}
