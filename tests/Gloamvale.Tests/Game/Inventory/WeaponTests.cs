/*
 * Plays weapons, traps and their ammunition in a small arena, through the pilot and single key
 * presses, then reads the neighbour's stun, the magazine and the inventory. xUnit builds a new
 * instance for each test case, so each starts with an arena of its own, which Dispose ends. Give
 * stocks the backpack and Lay puts a trap on the ground. A gun has to be in the player's hands
 * before HeldGun can be read, and game time has to be run between an action and any effect that
 * takes a while.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Weapons.Bullets;
using Gloamvale.Game.Weapons.Guns;
using Gloamvale.Game.Weapons.Traps;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Tests.Game.Ai;

namespace Gloamvale.Tests.Game.Inventory;

/// <summary>In Ghost mode, where the neighbour lets himself be hit.</summary>
public sealed class WeaponTests : IDisposable
{
    /// <summary>
    /// Not readonly, since the wall test swaps in another arena; Game and HeldGun read through this
    /// field and so follow the swap.
    /// </summary>
    private Arena _arena = new(DifficultyMode.Ghost);

    private TestGame Game => _arena.Game;

    /// <summary>
    /// Looked up anew at each use, so it is the gun now in hand even after one was put away and
    /// taken up again. It needs a recharged gun in the hands.
    /// </summary>
    private RechargedGun HeldGun => Game.Get<PlayerInteractSystem>().ItemInHands!.Require<RechargedGun>();

    public void Dispose() => _arena.Dispose();

    /// <summary>
    /// Guns are tried from 6 away and hand weapons from 1.8. The last row repeats the pan from 3.5
    /// and expects no stun, which pins its reach between those two distances.
    /// </summary>
    [Theory]
    [InlineData(ItemType.Blaster, 6, StunType.Freeze)]
    [InlineData(ItemType.Shocker, 6, StunType.Shocked)]
    [InlineData(ItemType.DragonGun, 6, StunType.Exploded)]
    [InlineData(ItemType.FlowerGun, 6, StunType.Shocked)]
    [InlineData(ItemType.EggGun, 6, StunType.Exploded)]
    [InlineData(ItemType.ChakraGun, 6, StunType.Freeze)]
    [InlineData(ItemType.Gun, 6, StunType.Hit)]
    [InlineData(ItemType.AppleGun, 6, StunType.Freeze)]
    [InlineData(ItemType.Pan, 1.8f, StunType.BrokenNeck)]
    [InlineData(ItemType.DuckBat, 1.8f, StunType.DuckHit)]
    [InlineData(ItemType.ChickenBat, 1.8f, StunType.ChickenHit)]
    [InlineData(ItemType.UnicornBat, 1.8f, StunType.UnicornHit)]
    [InlineData(ItemType.Katana, 1.8f, StunType.Hit)]
    [InlineData(ItemType.MinecraftPick, 1.8f, StunType.Minecraft)]
    [InlineData(ItemType.Pan, 3.5f, StunType.None)]
    public void AWeaponStunsTheNeighbourInItsOwnWayAndLeavesThePlayerFree(ItemType weapon, float distance, StunType stun)
    {
        Give(weapon, ItemType.StickyBullet, ItemType.FrozenApple);
        _arena.Place(0, -distance);

        Game.Play(Game.Pilot.Attack(weapon, _arena.Neighbor.Object));

        Assert.Equal(stun, _arena.Neighbor.StunType);
        // The attack gets a second to finish; a weapon that left the player busy after it would
        // block his next interaction.
        Game.Test.Run(1);
        Assert.False(_arena.Walker.Player.IsInteractionBusy);
    }

    [Theory]
    [InlineData(ItemType.Blaster)]
    [InlineData(ItemType.Gun)]
    [InlineData(ItemType.Pan)]
    public void NothingHitsThroughAWall(ItemType weapon)
    {
        // The arena made with the instance has no wall, so it is ended here before its successor
        // takes the field; Dispose then ends only the walled one.
        _arena.Dispose();
        _arena = new Arena(DifficultyMode.Ghost, walls: Arena.Box(new(0, 1.5f, -1), new(6, 3, 0.1f)));
        Give(weapon, ItemType.StickyBullet);
        // This is nearer than the 1.8 at which the pan hits in the open, so a miss is owed to the
        // wall at z -1 and not to the distance.
        _arena.Place(0, -1.5f);

        Game.Play(Game.Pilot.Attack(weapon, _arena.Neighbor.Object));

        Assert.False(_arena.Neighbor.IsKnockedOut);
    }

    [Fact]
    public void QuickPressesFireOnceAndAReloadThatIsCutShortCostsOneBatteryAndFillsTheGun()
    {
        Give(ItemType.Shocker, ItemType.Battery, ItemType.Battery);
        Game.Play(Game.Pilot.Hold(ItemType.Shocker));

        // No time passes between the two calls, so only the first may count, and one shot is left.
        HeldGun.Fire();
        HeldGun.Fire();
        Assert.Equal(1, HeldGun.ShotsLeft);
        // With 0.6 s before each, these presses do count: one shot is still there to fire, and
        // after the second press the empty gun must be reloading.
        for (var press = 0; press < 2; press++)
        {
            Game.Test.Run(0.6f);
            Game.Test.Press(Key.MouseLeft);
        }
        Assert.True(HeldGun.IsReloading);
        // Putting the gun away cuts the reload short. Taken up again, it must hold both shots and
        // be ready, with one of the two batteries gone: neither a free reload nor a double charge.
        _arena.Walker.Player.HideItemInHand();
        Game.Play(Game.Pilot.Hold(ItemType.Shocker));

        Assert.Equal((2, true, 1), (HeldGun.ShotsLeft, HeldGun.ReadyToShoot, Game.Inventory.GetInventoryItemsCount(ItemType.Battery)));
    }

    /// <summary>
    /// In the slots b is the belt, p the backpack and c the chest. Row one spends b2 although p0 is
    /// listed first, row two falls back to p0, row three leaves the chest's battery alone for a
    /// gun, and row four lets a trap take it.
    /// </summary>
    [Theory]
    [InlineData("p0 Battery, b2 Battery, c0 Battery", false, "p0 Battery, c0 Battery")]
    [InlineData("p0 Battery, c0 Battery", false, "c0 Battery")]
    [InlineData("c0 Battery", false, "c0 Battery")]
    [InlineData("c0 Battery", true, "")]
    public void AmmunitionComesFromTheBeltThenTheBackpackAndForATrapAlsoFromTheChest(string batteries, bool isTrap, string left)
    {
        var weapon = isTrap ? ItemType.ElectroTrap : ItemType.Shocker;
        Game.Fill($"b0 {weapon}, {batteries}");
        // The weapon starts spent, or R would have nothing to fill. Traps and guns keep that state
        // in different data types.
        if (isTrap)
            ((TrapItem)Game.At("b0")).AdditionalData = new TrapAdditionalData { isDischarged = true };
        else
            ((GunItem)Game.At("b0")).AdditionalData = new GunAdditionalData { shotsLeft = 0 };
        Game.Play(Game.Pilot.Hold(weapon));
        Game.Test.Run(0.5f);

        Game.Test.Press(Key.R);

        // The separator goes when nothing is left, so the last row expects just "b0 ElectroTrap".
        Assert.Equal($"b0 {weapon}{(left == "" ? "" : ", ")}{left}", Game.Contents());
    }

    [Fact]
    public void AGrenadeSpendsTheMagazineAndFreezesWhoStandsNearIt()
    {
        Give(ItemType.Blaster);
        _arena.Place(0, -8);
        Game.Play(Game.Pilot.Hold(ItemType.Blaster));

        Game.Test.Press(Key.Q);
        // The aim is a low point 2 to the side, so the freeze has to come from the grenade's
        // surroundings and not from a direct hit.
        Game.Play(Game.Pilot.Face(new Vector3(2, 0.3f, 0)));
        Game.Test.Press(Key.MouseLeft);
        Game.Test.Run(1);
        // No battery was handed out, so this reload must fail: the magazine stays at 0 and the
        // player is told why.
        Game.Test.Press(Key.R);
        Game.Test.Run(0.3f);

        Assert.Equal((StunType.Freeze, 0), (_arena.Neighbor.StunType, HeldGun.ShotsLeft));
        Assert.Contains(Game.Test.Text("NO_CRYOBATTERIES"), Game.Test.Texts());
    }

    [Fact]
    public void AFiredDartLeavesThePocketsAndCanBePickedUpAgain()
    {
        Give(ItemType.Gun, ItemType.StickyBullet);
        Game.Play(Game.Pilot.Hold(ItemType.Gun));
        Game.Play(Game.Pilot.Face(_arena.Walker.Position + Vector3.UnitZ));

        Game.Test.Press(Key.MouseLeft);
        Game.Test.Run(4);
        Assert.Equal(0, Game.Inventory.GetInventoryItemsCount(ItemType.StickyBullet));
        // The dart that left the inventory must now be the one StickyBullet in the scene; Single
        // fails if it vanished or was doubled.
        Game.Play(Game.Pilot.Use(Assert.Single(Game.Runtime.Scenes.Active.GetAll<StickyBullet>()).Object));
        Game.Test.Run(1);

        Assert.Equal(1, Game.Inventory.GetInventoryItemsCount(ItemType.StickyBullet));
    }

    [Fact]
    public void DartsThatComeWhileTheirGunIsHeldAreCountedAtOnce()
    {
        var shots = 0;
        // Subscribed before the gun is taken up, so that no count is missed; shots keeps the
        // latest one.
        Game.Get<InputSystem>().OnSpecialButtonCountChange += count => shots = count;
        Give(ItemType.Gun);
        Game.Play(Game.Pilot.Hold(ItemType.Gun));
        Game.Test.Run(1);

        Game.Inventory.Payout(ItemType.StickyBullet, 5);
        // Two steps are all the time allowed: the new darts must be announced without taking the
        // gun up again.
        Game.Test.Step(2);

        Assert.Equal(5, shots);
    }

    /// <summary>
    /// After Q, Shots counts presses and not what they use up: the Blaster's grenade takes the
    /// whole magazine and shows as 1, while the BubbleGun has enough for 4.
    /// </summary>
    [Theory]
    [InlineData(ItemType.Blaster, 1)]
    [InlineData(ItemType.BubbleGun, 4)]
    public void WhatOnePressSpendsCountsAsOneShot(ItemType gun, int shots)
    {
        Give(gun);
        Game.Play(Game.Pilot.Hold(gun));
        Game.Test.Press(Key.Q);

        Assert.Equal(shots, HeldGun.Shots);
    }

    /// <summary>A burst of three blobs takes 0.3 s, and the gun then rests for 0.8.</summary>
    [Fact]
    public void ABurstRestsFromItsLastBlobOn()
    {
        Give(ItemType.BubbleGun, ItemType.BubbleTank);
        Game.Play(Game.Pilot.Hold(ItemType.BubbleGun));
        Game.Test.Press(Key.R);
        Game.Test.Run(2);
        // With this burst at 0 s, the last blob comes at 0.3 and the rest ends at 1.1. The call at
        // 0.95 must therefore be refused, though a rest counted from the first blob would be over
        // at 0.8, and the count is still 9 at 1.05. The call at 1.35 is accepted and leaves 8.
        HeldGun.Fire();
        Game.Test.Run(0.95f);
        HeldGun.Fire();
        Game.Test.Run(0.1f);
        Assert.Equal(9, HeldGun.ShotsLeft);

        Game.Test.Run(0.3f);
        HeldGun.Fire();
        Assert.Equal(8, HeldGun.ShotsLeft);
    }

    [Fact]
    public void BlobsAreLimitedSlowWhoIsInThemAndLetGoWhenTheyPop()
    {
        Give(ItemType.BubbleGun);
        _arena.Place(0, -3);

        // Three bursts of three blobs make nine, more than the six that may exist at once.
        for (var burst = 0; burst < 3; burst++)
        {
            Game.Play(Game.Pilot.Attack(ItemType.BubbleGun, _arena.Neighbor.Object));
            Game.Test.Run(0.6f);
        }

        // Each of the six blobs adds 1 to the neighbour's debuff. After they pop, the sum must be
        // back at exactly 0, so each has to take away what it added.
        Assert.Equal((6, 6f), (Game.Runtime.Scenes.Active.GetAll<BubbleGunBullet>().Count, _arena.Neighbor.DebuffCount));
        Game.Test.Run(9);
        Assert.Equal((0, 0f), (Game.Runtime.Scenes.Active.GetAll<BubbleGunBullet>().Count, _arena.Neighbor.DebuffCount));
    }

    [Theory]
    [InlineData(ItemType.IceTrap, StunType.Freeze, true)]
    [InlineData(ItemType.ElectroTrap, StunType.Shocked, true)]
    [InlineData(ItemType.FirecrackerTrap, StunType.Hit, false)]
    [InlineData(ItemType.PaintBalloonTrap, StunType.Hit, false)]
    [InlineData(ItemType.EggTrap, StunType.Hit, false)]
    [InlineData(ItemType.FlowerTrap, StunType.Shocked, false)]
    public void ATrapTakesAnEnemyAtOnceAndStaysOnlyIfItCanBeRecharged(ItemType kind, StunType stun, bool stays)
    {
        var trap = Lay(kind, new Vector3(1, 0.05f, 0));

        Game.Test.Run(0.1f);
        Assert.Equal(stun, _arena.Neighbor.StunType);
        Game.Test.Run(2);

        // A trap that can be recharged keeps both its object in the scene and its item; the others
        // must lose both, or a used trap would linger in one of them.
        Assert.Equal((stays, stays), (trap.Object.IsActive, Game.Items.GetItem(kind) is not null));
    }

    [Fact]
    public void ATrapWarnsWhoeverHasThrownItTooAndOnceSpentLiesApartUntilItHasABattery()
    {
        Give(ItemType.ElectroTrap, ItemType.Battery);
        var trap = (BatteryRechargedTrap)Lay(ItemType.ElectroTrap, _arena.Walker.Position + new Vector3(0, 0.05f, 1));
        // Lay only puts the trap down; this call makes the player its thrower, who must get no
        // exemption.
        trap.OnItemThrown();
        // The first look comes 0.2 s before the detection time ends, when the trap warns but has
        // caught nobody. The next comes 0.2 s after it, when the player is frozen.
        Game.Test.Run(Trap.DetectionMaxTimer - 0.2f);
        Assert.True(trap.IsWarning && _arena.IsFree);
        Game.Test.Run(0.4f);
        Assert.True(_arena.Walker.State.HasState(PlayerState.IsFrozen));
        // Long enough for the player to thaw, since he has to pick the trap up himself.
        Game.Test.Run(20);
        Game.Play(Game.Pilot.Use(trap.Object));
        Game.Test.Run(1);
        // Picked up spent, the trap counts as two items of its kind.
        Assert.Equal(2, Game.Items.GetItemsInInventory(ItemType.ElectroTrap).Count);

        _arena.Walker.Place(_arena.Walker.Position);
        Game.Test.Run(0.3f);
        Game.Test.Press(Key.R);
        Game.Test.Press(Key.R);

        Assert.Equal((true, 0), (trap.IsCharged, Game.Inventory.GetInventoryItemsCount(ItemType.Battery)));
    }

    [Fact]
    public void TheSoundTrapMakesItsNoiseWhereItLiesAndOnlyNowAndThen()
    {
        List<Vector3> noises = [];
        var trap = Lay(ItemType.SoundTrap, _arena.Walker.Position + new Vector3(0, 0.05f, 0.6f));
        Game.Test.Until(() => trap.IsActive);
        // The player moves off before the listening starts, so a noise made at his own place would
        // fail the distance check below.
        _arena.Place(10, 10);
        // The trap's noise is reported through the player's event, and only level 3 is gathered,
        // which leaves out noises of other levels.
        _arena.Walker.Player.OnMakingNoise += (place, level) => noises.AddRange(level == 3 ? [place] : []);

        Game.Test.Run(10);

        // In 10 s this allows one to two noises a second: neither silence nor one at each step.
        Assert.InRange(noises.Count, 10, 20);
        Assert.All(noises, place => Assert.True(Vector3.Distance(place, trap.Object.Position) < 0.1f));
        Assert.True(_arena.IsFree);
    }

    /// <summary>
    /// Makes one new item for each entry, so naming a kind twice gives two of it, as the reload
    /// test does with its batteries.
    /// </summary>
    private void Give(params ItemType[] kinds)
    {
        foreach (var kind in kinds)
            Game.Inventory.PlaceInInventory(Game.Inventory.CreateItem(kind), InventoryType.Backpack);
    }

    /// <summary>
    /// Takes the trap's view from the pool by the name of its kind. The view is only handed back
    /// once its item has been initialised too, since the tests look for that item and let the
    /// player pick it up.
    /// </summary>
    private Trap Lay(ItemType kind, Vector3 place)
    {
        var trap = Game.Test.Await(Game.Get<ViewPool>().PopAsync<Trap>(kind.ToString(), place, Quaternion.Identity))!;
        Game.Test.Await(Game.Get<BackpackItemUtils>().InitializeBackpackItem(trap));
        return trap;
    }
}
