/*
 * Tries the devices of the third level one by one, from the customs and the charging station to
 * the pool, the lifts and the tablet. Each test opens a garden of its own, mostly one where the
 * player is already past the customs; some use the constructor to set up luggage, services or
 * saved data before the level loads. They work the devices by direct calls or by script commands,
 * and let game time pass before they look where an effect needs it.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Weapons.Traps;
using Gloamvale.Game.World;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Tests.Game.Mars;

public sealed class MechanismTests
{
    [Fact]
    public void TheCustomsPutACardAndThenAllLuggageButWhatIsRentedIntoTheLockedChest()
    {
        // The luggage is packed before the level loads, so the customs find it there. The
        // inventory has to be initialised before anything is placed in it.
        using var garden = new Garden(DifficultyMode.Normal, prepare: game =>
        {
            game.StartServices();
            var inventory = game.Get<IInventoryProvider>();
            inventory.Init();
            inventory.PlaceInInventory(inventory.CreateItem(ItemType.Cheese), InventoryType.Chest);
            inventory.PlaceInInventory(inventory.CreateItem(ItemType.Gear), InventoryType.Backpack);
            inventory.PlaceInInventory(inventory.CreateItem(ItemType.Apple), InventoryType.Belt);
            game.Get<InventoryItemRentManager>().Rent(ItemType.Blaster, duration: 600);
        });

        var stored = garden.Game.Get<ItemsHolder>().GetItems(item => item.ContainsInInventory(InventoryType.Chest));
        // By column, the card comes first, then what was on the belt and in the backpack. The
        // cheese comes last, though it lay in the chest before the others.
        Assert.Equal(
            [ItemType.ElectronicCard, ItemType.Apple, ItemType.Gear, ItemType.Cheese],
            stored.OrderBy(item => item.Coord.x).Select(item => item.Type));
        Assert.True(garden.Game.Get<ItemsHolder>().GetItem(ItemType.Blaster, ItemAttribute.Rent)!.ContainsInInventory(InventoryType.Belt));

        garden.Play(garden.Player.Settle());
        garden.Named<InteractableObject>("Vis_ChestLid").Interact();
        // The wait gives a window that opens late the time to show up and fail the test.
        garden.Game.Play("wait 1.5\nexpect not window ChestView");
    }

    [Fact]
    public void WhoFloatsAtTheTopOfALiftHearsItOnce()
    {
        using var garden = Garden.Entered();
        var heard = 0;
        // Listening starts before the player is put into the lift, or the first sound would be
        // missed.
        garden.Game.Runtime.Sounds.Started += sound => heard += sound.Path == "event:/Level3/LiftUp" ? 1 : 0;

        garden.Game.Play("place 12 7 24 0 0\nwait 5");

        // The height shows that he still floats after five seconds. Without it, one sound could
        // also mean that he had fallen out.
        Assert.Equal((true, 1), (garden.Feet.Y > 7.5f, heard));
    }

    [Fact]
    public void AStackAndADoublePressChargeEachCellOnceEvenBeyondTheMaximum()
    {
        using var garden = Garden.Entered();
        var stack = garden.Game.Get<IItemFactory>().Create(ItemType.EnergyCell);
        Array.ForEach(["a", "b", "c"], uid => stack.AddUid(uid));
        garden.Game.Get<IInventoryProvider>().PlaceInInventory(stack, InventoryType.Backpack);
        // The station already holds "a" and four others. The stack adds only "b" and "c", which
        // makes seven, one more than the six that Ghost asks for.
        Array.ForEach(["a", "w", "x", "y", "z"], garden.Station.AddCharge);

        var station = garden.Named<ShipChargingStationView>("Vis_Station");
        station.Interact();
        // No frame runs between the two presses, so the second comes before the game can react to
        // the first.
        station.Interact();
        garden.Game.Test.Run(0.5f);

        Assert.Equal("7/6", station.Counter);
        Assert.Equal(0, garden.Game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.EnergyCell));
        Assert.Equal(7, garden.Game.Get<EnergyCellDataHolder>().Load(DifficultyMode.Ghost).EnergyCellsDto.Count);
        // Cells are stored by difficulty, so a delivery in Ghost must leave Hard empty.
        Assert.Empty(garden.Game.Get<EnergyCellDataHolder>().Load(DifficultyMode.Hard).EnergyCellsDto);
    }

    [Fact]
    public void TheStationOffersAnAdOnlyAfterAnInterstitialHasClosedInTheLevel()
    {
        // Declared before the garden and therefore disposed after it, when the game no longer uses
        // the folder.
        using var folder = new TempFolder();
        using var garden = new Garden(
            DifficultyMode.Insane, folder.Path, game => game.StartServices(),
            runtime => runtime.SetRemoteRecords(
                """{ "AdsConfig": { "correctParseMarker": true, "showInterstitial": true, "preAdDelay": 3 } }"""));
        garden.Play(garden.Player.Settle());

        // The first delivery shows that no offer comes without an interstitial. The second does
        // the same after one has opened and closed, so only that can make the difference.
        Deliver();
        garden.Game.Play("expect not window PreAdTimer");
        garden.Game.Get<IAdvertisementHandler>().ShowInterstitial(AdPlacement.main_menu);
        garden.Game.Play("until window CommercialScreen 5\nuntil not window CommercialScreen 20");
        Deliver();
        garden.Game.Play("expect window PreAdTimer");

        void Deliver()
        {
            // Insane asks for twelve cells, so two deliveries of three don't fill the station.
            garden.Game.Get<IInventoryProvider>().Payout(ItemType.EnergyCell, 3);
            garden.Named<ShipChargingStationView>("Vis_Station").Interact();
            garden.Game.Test.Run(0.3f);
        }
    }

    [Fact]
    public void AChaseThroughTheDomesKeepsItsMusicAndThenTheLastDomesThemePlays()
    {
        using var garden = new Garden();
        garden.Play(garden.Player.Settle());
        var (chase, audio) = (garden.Game.Get<ChaseSoundController>(), garden.Game.Get<IAudioSystem>());

        string? ThemeAt(string place)
        {
            garden.Game.Play($"place {place} 0 0\nwait 0.5");
            return audio.CurrentThemeClip;
        }

        Assert.Equal(Level3AudioManager.CorridorTheme, ThemeAt("0 3.3 21"));
        chase.StartChase(this);
        // The player enters another dome during the chase, and the pursuit music must go on.
        Assert.Equal(ChaseSoundController.PursuitTheme, ThemeAt("-34 2.3 20"));
        chase.StopChase(this);
        // No frame runs after the chase stops. The theme of the dome entered meanwhile must have
        // been remembered and must start at once.
        Assert.Equal(Level3AudioManager.GreenhouseTheme, audio.CurrentThemeClip);
    }

    [Fact]
    public void ACellThatIsThrownAwayOrCarriedOverARestartIsStillOne()
    {
        using var folder = new TempFolder();
        // The block closes the first game before the second opens the same folder.
        using (var garden = Garden.Entered(dataFolder: folder.Path))
        {
            garden.Play(garden.Hunt.Secure(2), garden.Game.Pilot.Hold(ItemType.EnergyCell), garden.Player.PutDown());
            garden.AssertNoCellIsLostOrDoubled();
            garden.Play(garden.Hunt.Secure(12));
            // Only cell 12 is carried, as cell 2 was put down. The restart thus has to keep one
            // cell that lies about and one in the inventory.
            Assert.Equal(1, garden.Hunt.Carried);
        }

        using var again = new Garden(dataFolder: folder.Path);
        again.Game.Test.Run(1);
        again.AssertNoCellIsLostOrDoubled();
        Assert.Equal(2, again.Game.Runtime.Scenes.Active.GetAll<DroneCargoAI>().Count(bee => bee.Cargo is not null));
    }

    [Fact]
    public void ABumblebeeGivesUpItsCellOnlyWhileItIsDown()
    {
        using var garden = Garden.Entered();
        var bee = garden.Game.Runtime.Scenes.Active.GetAll<DroneCargoAI>()[0];
        var cell = bee.Cargo!;
        // While the bee flies, neither a hit on the cell nor a press may stun it or hand over the
        // cell.
        bee.HandleWorldItemHit(cell.WorldItem);
        cell.Interact();
        Assert.Equal((false, 0), (bee.IsStunned, garden.Hunt.Carried));

        // Away from doors, as only the bee itself may stop the player here.
        bee.Object.Position = new Vector3(0, bee.Object.Position.Y, 30);
        bee.Stun(StunType.Hit);
        garden.Game.Test.Run(1.5f);
        Assert.True(cell.IsAvailable);
        Assert.InRange(cell.Object.Position.Y, 0.9f, 1.4f);
        var (x, z) = (bee.Object.Position.X, bee.Object.Position.Z);
        // He starts 1.5 m in front of the bee and walks straight at it. Getting half a metre past
        // its middle proves that a stunned bee is no obstacle. The invariant format keeps a
        // decimal comma out of the script.
        garden.Game.Play(FormattableString.Invariant($"place {x} 0 {z - 1.5f} 0 0\npress W 1"));
        Assert.True(garden.Feet.Z > z + 0.5f, "It bars the way.");
        garden.Game.Test.Until(() => !bee.IsStunned, 15);
        // Once the bee recovers, it lifts the cell again and locks it.
        Assert.InRange(cell.Object.Position.Y, 1.2f, 1.6f);
        Assert.False(cell.IsAvailable);
    }

    [Fact]
    public void AFrozenWaterfallRefusesItsLeversAndAFallenCellStaysFree()
    {
        using var garden = Garden.Entered();
        List<WaterfallStatus> heard = [];
        garden.Game.Get<WaterfallActivationPanel>().OnWaterfallStatusChanged += heard.Add;

        // High pressure frees cell 4 at once, while cell 5 stays out of reach until later.
        Pull("High");
        Assert.Equal((true, false), (garden.Hunt.Cell(4)!.IsAvailable, garden.Hunt.Cell(5)!.IsAvailable));
        garden.Game.Test.Run(3);
        Assert.True(garden.Hunt.Cell(4)!.Object.Position.X < 8.7f, "The flowerpot hides it.");
        garden.Named<FontainPressure>("Jet").HandleBulletHit(BulletAttribute.Freeze);
        // This pull is refused because the water is frozen, so it adds nothing to the list of
        // statuses.
        Pull("Off");
        // Long enough for the ice to thaw. The waterfall then returns to high pressure by itself,
        // which is the third status expected.
        garden.Game.Test.Run(20);
        Pull("Off");
        Pull("Low");

        WaterfallStatus[] expected =
        [
            WaterfallStatus.HighPressure, WaterfallStatus.FrozenPressure, WaterfallStatus.HighPressure,
            WaterfallStatus.DisabledPressure, WaterfallStatus.LowPressure,
        ];
        // The whole order is compared, so a status that came twice or from the refused pull would
        // show.
        Assert.Equal(expected, heard);
        Assert.True(garden.Hunt.Cell(5)!.IsAvailable);

        void Pull(string lever) => garden.Named<FountainLever>($"Vis_Lever{lever}").Interact();
    }

    [Theory]
    [InlineData(-34, 29, -90, 30)]
    [InlineData(-34, 29, -90, 45)]
    [InlineData(-34, 23.7f, -90, 40)]
    public void AShotIntoTheWaterFreezesThePoolHoweverSteepItIs(float x, float z, float yaw, float pitch)
    {
        using var garden = Garden.Entered();
        // The steeper the look, the nearer to the player the shot meets the water. The waits let
        // the blaster come to hand and the shot arrive.
        garden.Game.Play(FormattableString.Invariant(
            $"give Blaster\nplace {x} 0 {z} {yaw} {pitch}\npress 1\nwait 0.8\npress MouseLeft\nwait 0.5"));
        Assert.True(garden.Named<EnteredWater>("Zone_Pool").IsFrozen);
    }

    [Theory]
    [InlineData(ItemType.IceTrap, true)]
    [InlineData(ItemType.ElectroTrap, false)]
    public void AnIceTrapThrownIntoThePoolFreezesItAndNoOtherTrapMindsWater(ItemType kind, bool freezes)
    {
        using var garden = Garden.Entered();
        var (pool, pilot) = (garden.Named<EnteredWater>("Zone_Pool"), garden.Game.Pilot);
        garden.Game.Play($"give {kind}\nplace -32.5 0 29 -90 0");
        // Checked before the throw, or a pool that was frozen from the start would pass for the
        // ice trap's work.
        Assert.False(pool.IsFrozen, "The level's own trap lies beside it.");

        garden.Game.Play(pilot.Hold(kind));
        garden.Game.Play(pilot.ThrowAt(new Vector3(-36, 0, 29)));
        garden.Game.Test.Run(1.5f);

        var isAnyWarning = garden.Game.Runtime.Scenes.Active.GetAll<Trap>().Exists(trap => trap.IsWarning);
        // The second value must be false for both kinds: no trap in the level may be left warning,
        // not even the electric one, which doesn't freeze the pool.
        Assert.Equal((freezes, false), (pool.IsFrozen, isAnyWarning));
    }

    [Theory]
    [InlineData(-44, -2, 30)]
    [InlineData(-37, -0.57f, 24.8f)]
    public void APlayerWhoIsInThePoolWhenItFreezesGetsOut(float x, float y, float z)
    {
        using var garden = Garden.Entered();
        garden.Game.Play(FormattableString.Invariant($"place {x} {y} {z} 0 0\nwait 0.5"));
        garden.Named<EnteredWater>("Zone_Pool").Stun(StunType.Freeze, 1, silent: false);
        // The walk to the rim is the real check, as a player held by the ice wouldn't arrive.
        garden.Game.Play("wait 0.5\ngoto -33.5 0 24");
        // The pool is still frozen, so he got out in spite of the ice and not because it had
        // thawed.
        Assert.True(garden.Named<EnteredWater>("Zone_Pool").IsFrozen);
    }

    [Fact]
    public void VinesCutInQuickSuccessionBothGoAndOnlyThenTheFerryLeaves()
    {
        using var garden = Garden.Entered();
        var ferry = garden.Named<Ferry>("Vis_Ferry");
        // Without nippers the vine must still be there two seconds later.
        garden.Named<InteractableObject>("Zone_Vine3").Interact();
        garden.Game.Play("wait 2\nexpect object Vis_Vine3\ngive Nippers");

        garden.Named<InteractableObject>("Zone_Vine3").Interact();
        // Short enough that the second vine is begun soon after the first, and the ferry must
        // still be moored then.
        garden.Game.Test.Run(1.3f);
        Assert.True(ferry.IsMoored);
        garden.Named<InteractableObject>("Zone_Vine2").Interact();
        garden.Game.Play("wait 3\nexpect not object Vis_Vine2\nexpect not object Vis_Vine3");
        Assert.False(ferry.IsMoored);
        Assert.True(garden.Game.Get<Level3ProgressDataHolder>() is { IsLianHintUsed: true, IsTabletTaken: true });
    }

    [Fact]
    public void TheTallFlowerTellsWhatWouldHelpAndOnlyAThrowLoosensIt()
    {
        using var garden = Garden.Entered();
        garden.Named<InteractableObject>("Col_TallBud").Interact();
        garden.Game.Play("until text MARS_NEEDS_THROW 1\nwait 5");
        // A kinematic body doesn't fall, so this tells that the flower still holds the cell five
        // seconds after the hint.
        Assert.True(garden.Hunt.Cell(3)!.Rigidbody.IsKinematic);

        // The hit is reported to the plant directly; the next test throws a real pod.
        garden.Named<ClingingPlant>("Cup").HandleBulletHit(BulletAttribute.None);
        garden.Game.Play("wait 0.2\nexpect not text MARS_NEEDS_THROW");
        Assert.False(garden.Hunt.Cell(3)!.Rigidbody.IsKinematic);
    }

    [Fact]
    public void APodKnocksTheFlowersCellDownAndNotAway()
    {
        using var garden = Garden.Entered();
        var cell = garden.Hunt.Cell(3)!;
        // Kept before the throw, since the cell moves afterwards and both the aim and the final
        // check need its old place.
        var held = cell.Object.Position;
        garden.Play(
            garden.Player.Take("SeedPod"), garden.Player.GoTo(new Vector3(-7.5f, 0, 14.5f)),
            garden.Player.Move(pilot => pilot.ThrowAt(held, 0.4f)));
        garden.Game.Test.Run(3);
        // It must lie on the ground, within two metres of the point right below where it hung.
        Assert.True(cell.Object.Position.Y < 0.5f && Vector3.Distance(cell.Object.Position, held with { Y = 0 }) < 2);
    }

    [Fact]
    public void LiftsCarryGentlyAndLetGoOfAPlayerWhoIsTakenOutOfThem()
    {
        using var garden = Garden.Entered();
        var player = garden.Game.Get<PlayerControllerNew>();
        garden.Game.Play("place 24 7 24 0 0\nwait 1.5");
        // The lift at X 24 lowers the player and the one at X 12 raises him, both at about 2 m/s.
        Assert.InRange(player.RigidBody.Velocity.Y, -2.4f, -1.5f);
        garden.Game.Play("place 12 0 24 0 0\nwait 1.5");
        Assert.InRange(player.RigidBody.Velocity.Y, 1.5f, 2.4f);

        // He is moved out while stopped, so the lift must let go of him even then. Otherwise its
        // drag would stay on him.
        player.StopPlayer();
        garden.Game.Play("place 0 0 0 0 0\nwait 0.1");
        player.UnStopPlayer();
        garden.Game.Test.Run(1);
        Assert.Equal((0, 0), (player.RigidBody.Drag, MathF.Round(garden.Feet.Y)));
    }

    [Fact]
    public void TheTabletPausesTheGameAndItsButtonOutlivesAHastyCloseAndARefusal()
    {
        using var garden = Garden.Entered();
        var (game, state) = (garden.Game, garden.Game.Get<PlayerStateHolder>());
        // Escape comes as soon as the window is there, without waiting for it to settle. Time must
        // run again afterwards.
        game.Play("press T\nuntil window AlienTablet 3\npress Escape\nwait 3");
        Assert.Equal(1, game.Runtime.Clock.TimeScale);

        // While this state is off, the key must be refused without spoiling the next press.
        state.SetState(PlayerState.CanTakeOtherItem, false);
        game.Play("press T\nwait 0.5\nexpect not window AlienTablet");
        state.SetState(PlayerState.CanTakeOtherItem, true);

        game.Play("press T\nuntil window AlienTablet 3\nwait 1.5\nexpect text \"0/6\"");
        Assert.Equal(0, game.Runtime.Clock.TimeScale);
        game.Play("click \"Find\"\nuntil not window AlienTablet 20\nwait 1.5");
        Assert.True(garden.Hunt.Cell(1)!.IsHighlighted);

        game.Play("press T\nuntil window AlienTablet 3\nwait 1.5\npress Escape\nwait 1.5");
        game.Play("press T\nuntil window AlienTablet 4\npress Escape\nwait 3");
        // After one calm and one hasty close, the HUD with the tablet's button must be back.
        Assert.True(game.Get<HudHandler>().IsHudActive);
    }
}
