using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Tests.Game.Inventory;
using Gloamvale.Tests.Game.Levels;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.World;

public sealed class Level1ObjectTests
{
    [Fact]
    public void AfterAStunACatchAndARebornThePlayerIsInExactlyTheZonesThatHeStandsIn()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (player, test, zones) = (level.Walker.Player, level.Game.Test, level.Game.Runtime.Scenes.Active.GetAll<MultiTriggerZone>());
        Action[] mishaps =
        [
            () => player.Stun(StunType.Shocked, 1, silent: true),
            () => { player.Catch(); test.Run(0.3f); player.UnCatch(); },
            () => { player.StopPlayer(); player.UnStopPlayer(); },
        ];

        // On the border between the yard's two volumes, in the second one, indoors, and in the street.
        foreach (var (feet, tags) in new (Vector3, string)[]
        {
            (new(13, 0, 14), "Yard"), (new(16, 0, 12), "Yard"), (new(0, 0, 8), "FirstFloor FullHous House Yard"), (new(-23, 0, 4), "City"),
        })
        {
            level.Walker.Place(feet);
            foreach (var mishap in mishaps)
            {
                test.Run(0.2f);
                mishap();
                test.Run(2);
                Assert.Equal(
                    tags, string.Join(' ', zones.Where(zone => zone.Contains(player.Object)).Select(zone => zone.Object.Tag).Order()));
                Assert.Equal(tags != "City", level.Game.Get<TargetTriggersInteractor>().IsInTriggerLocations);
                Assert.Equal(tags.Contains("House"), level.Walker.State.HasState(PlayerState.IsInHouse));
            }
        }
    }

    [Fact]
    public void TheMapKeepsTheDoorsByWhichThePlayerHasComeIntoTheHouse()
    {
        using var folder = new TempFolder();
        using (var level = new WalkedLevel(isLocked: true, folder.Path))
        {
            // Into the middle of the hall, as after a rebirth, and over the balcony's threshold.
            foreach (var feet in new[] { new Vector3(0, 0, 8), level.Home, new(-9.4f, 3.5f, 8), level.Home, new(-9.4f, 3.5f, 8) })
            {
                level.Walker.Place(feet);
                level.Game.Test.Run(0.3f);
            }

            Assert.Equal(["Portal_Door_Balcony"], Marks(level));
        }

        using var again = new WalkedLevel(isLocked: true, folder.Path);
        Assert.Equal(["Portal_Door_Balcony"], Marks(again));

        static IEnumerable<string> Marks(WalkedLevel level) =>
            level.Game.Runtime.Scenes.Active.Find("WaysIn")!.Children.Select(mark => mark.Name);
    }

    [Theory]
    [InlineData(-17, 9.5f, 90, true)]
    [InlineData(-13, 15.5f, 180, false)]
    [InlineData(-13, 3.5f, 0, false)]
    public void ThePoolSplashesForOneWhoFallsInAndNotForOneWhoTakesTheSteps(float fromX, float fromZ, float yaw, bool splashes)
    {
        using var level = new WalkedLevel(isLocked: true);
        level.Walker.Place(new Vector3(fromX, 0, fromZ), yaw);
        level.Game.Test.Run(0.3f);

        // The splash is short, and its length is left to chance.
        var isHeard = false;
        for (var step = 0; step < 10; step++)
        {
            level.Walker.Walk(0.1f, Key.W);
            isHeard |= level.Game.Runtime.Sounds.IsPlaying("event:/General/Splash");
        }

        Assert.Equal((true, splashes), (level.Walker.Feet.Y < -0.3f, isHeard));
    }

    [Fact]
    public void WhoLeansOnTheClosedGarageDoorIsNotInTheYard()
    {
        using var level = new WalkedLevel(isLocked: true);
        level.Walker.Place(new Vector3(15.5f, -3.5f, -5), 0);

        level.Walker.Walk(2, Key.W);

        Assert.Equal((true, false), (level.Walker.Feet.Z > -3.3f, level.Game.Get<Territory>().IsPlayerInYard));
    }

    [Fact]
    public void ACameraRaisesItsAlarmAfterThreeSecondsAndOneThatIsOffForGoodNeverWakes()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (camera, test, alarms) = (level.Node<SecurityCameraController>("Vis_SecurityCamera_Front"), level.Game.Test, 0);
        level.Walker.Player.OnMakingNoise += (_, noise) => alarms += noise == NoiseLevel.Alarm ? 1 : 0;
        Stand(2);
        Assert.Equal(0, alarms);
        Stand(5.6f);
        Assert.InRange(alarms, 2, 4);

        alarms = 0;
        camera.HandleBulletHit(BulletAttribute.Shock);
        camera.DisableCamera();
        test.Run(40);
        Stand(5);
        Assert.Equal(0, alarms);

        void Stand(float seconds)
        {
            level.Walker.Place(new Vector3(-2.8f, 0, -4));
            test.Run(seconds);
            level.Walker.Place(level.Home);
            test.Run(0.5f);
        }
    }

    [Fact]
    public void ABarePaneBreaksUnderAJumpAndABoardedOneOnlyWhenHitAndABreakIsToldOnce()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (living, kitchen, breaks) = (level.Node<BrokenGlass>("Zone_Pane_LivingRoom"), level.Node<BrokenGlass>("Zone_Pane_Kitchen"), 0);
        var bath = level.Node<BrokenGlass>("Zone_Pane_Bath");
        kitchen.OnGlassBroken += () => breaks++;
        foreach (var (feet, yaw) in new (Vector3,
            float)[] { (new(-10.9f, 0, 7.75f), 90), (new(9.1f, 3.5f, 8.75f), 90), (new(6, 0, -0.9f), 0) })
        {
            level.Walker.Place(feet, yaw);
            level.Game.Test.Run(0.3f);
            level.Walker.Tap(Key.Space);
            level.Walker.Walk(1, Key.W);
        }

        kitchen.HandleBulletHit(BulletAttribute.Shock);
        Assert.Equal((true, true, false), (living.IsBroken, bath.IsBroken, kitchen.IsBroken));
        kitchen.HandleBulletHit(BulletAttribute.BreakWindows);
        kitchen.HandleBulletHit(BulletAttribute.BreakWindows);
        level.Game.Test.Run(2);
        Assert.Equal(1, breaks);
    }

    [Theory]
    [InlineData(ItemType.Apple, "MouseRight 0.8")]
    [InlineData(ItemType.StickyBullet, "MouseLeft")]
    public void AfterARestartOfTheLevelThePlayerHasWhatBrokeTheWindowAgain(ItemType kind, string press)
    {
        using var level = new WalkedLevel(isLocked: true);
        var (game, pane) = (level.Game, level.Node<BrokenGlass>("Zone_Pane_Kitchen"));
        game.Play($"give {kind} 1\ngive Gun\nwait 0.5");
        var hand = kind == ItemType.StickyBullet ? ItemType.Gun : kind;
        game.Play(game.Pilot.Hold(hand));
        level.Walker.Place(pane.Object.Position with { Y = 0 } - pane.Object.Forward * 3);
        game.Play($"face {pane.Object.Name}\npress {press}\nwait 1.5");
        Assert.Equal((true, 0), (pane.IsBroken, game.Get<IInventoryProvider>().GetInventoryItemsCount(kind)));

        game.Get<RebornHandler>().RestartLevel();
        game.Test.Until(() => game.Runtime.Scenes.Active.Name != Scenes.Level1);
        game.Test.Until(() => game.Runtime.Scenes.Active.Name == Scenes.Level1 && game.Get<ProcessController>().IsProcessed);

        Assert.Equal((false, 1), (level.Node<BrokenGlass>("Zone_Pane_Kitchen").IsBroken,
            game.Get<IInventoryProvider>().GetInventoryItemsCount(kind)));
    }

    [Fact]
    public void TwoKingsOpenTheDrainAndAreFoundSeatedAfterARestart()
    {
        using var folder = new TempFolder();
        using (var level = new WalkedLevel(isLocked: true, folder.Path))
        {
            foreach (var king in level.Game.Runtime.Scenes.Active.GetAll<KingDuck>())
                level.Use(king.Object);
            level.Use(level.Level["Pt_Washstand_01"].Object);
            Assert.False(Guards(level).IsOpen);
            level.Use(level.Level["Pt_Washstand_02"].Object);
            level.Game.Play(level.Game.Pilot.GoTo(new Vector3(-8, -7, -12)));
            Assert.True(Guards(level).IsOpen);
        }

        using var again = new WalkedLevel(isLocked: true, folder.Path);
        again.Game.Test.Run(0.5f);
        Assert.True(Guards(again).IsOpen);
        Assert.False(again.Game.Items.IsInInventory(ItemType.KingToyDuck));

        static SecurityDucksHandler Guards(WalkedLevel level) => level.Game.Runtime.Scenes.Active.GetAll<SecurityDucksHandler>().Single();
    }

    [Fact]
    public void TheRocketFromTheTrophyChestOpensTheOrrery()
    {
        using var level = new WalkedLevel(isLocked: true);
        level.Walker.Place(new Vector3(0, 3.5f, 8));
        level.Use(level.Level["Vis_Lid_TrophyChest"].Object);
        level.Use(level.Game.Get<ItemsReferencesMediator>().FindReferenceInScene(ItemType.SecretRocket)!.Object);
        level.Walker.Place(new Vector3(4, 3.5f, 12.5f));
        level.Use(level.Level["Vis_DragonFigure"].Object);
        level.Game.Test.Run(3);
        level.Use(level.Level["Vis_Globe"].Object);

        Assert.False(level.Game.Items.IsInInventory(ItemType.SecretRocket));

        // Opening the orrery doesn't count as having received its box; only taking the box does.
        level.Use(level.Level["Vis_Globe"].Object);
        level.Game.Test.Run(0.5f);
        var box = Assert.Single(level.Game.Runtime.Scenes.Active.GetAll<SkinBox>());
        Assert.False(level.Game.Get<GlobalDataHolder>().Data.solarSystemSkinboxReceived);
        box.WorldItem.Interact();
        Assert.True(level.Game.Get<GlobalDataHolder>().Data.solarSystemSkinboxReceived);
    }

    [Fact]
    public void TheStoveCooksOneCapsuleHoweverOftenItIsPressedAndThePlantCanBeTaken()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (stove, inventory) = (level.Node<Stove>("Pt_Stove"), level.Game.Inventory);
        var body = stove.Object.Require<InteractableFlow>();
        inventory.Payout(ItemType.Pot, 2);
        inventory.Payout(ItemType.CryoCapsule, 2);
        stove.StartWork();
        level.Walker.Place(new Vector3(8.2f, 0, 4));
        level.Use(stove.Object);
        body.Interact();
        Assert.Equal(Stove.Cooking, body.State);

        level.Game.Test.Until(() => body.State == Stove.Done, 12);
        level.Use(stove.Object.GetInChildren<Pot>()!.Object);
        Assert.All([ItemType.Pot, ItemType.CryoCapsule, ItemType.CryoPlant], kind =>
            Assert.Equal(1, inventory.GetInventoryItemsCount(kind)));
    }

    [Fact]
    public void TheVenusTrapGivesItsGunOnlyForAButterfly()
    {
        using var level = new WalkedLevel(isLocked: true);
        var references = level.Game.Get<ItemsReferencesMediator>();
        var (gun, mouth) = (references.FindReferenceInScene(ItemType.EggGun)!, level.Level["Vis_VenusTrap"].Object.Find("Mouth")!);
        foreach (var bait in new[] { ItemType.PaperRoll, ItemType.Butterfly })
        {
            Assert.False(gun.WorldItem.Enabled);
            var view = level.Game.Test.Await(references.FindReferenceAsync(level.Game.Inventory.CreateItem(bait)));
            (view.Object.Position, view.Object.IsActive) = (mouth.Position + Vector3.UnitY * 0.4f, true);
            level.Game.Test.Run(3);
        }

        level.Walker.Place(new Vector3(-9, 0, 19.5f));
        level.Use(gun.Object);
        Assert.True(level.Game.Items.IsInInventory(ItemType.EggGun));
    }

    [Fact]
    public void TheLiftCarriesThePlayerBothWaysStopsExactlyAndWaitsForWhoStandsBelow()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (lift, test) = (level.Node<Lift>("Vis_ServiceLift"), level.Game.Test);
        level.Walker.Place(new Vector3(9, -3.5f, 14));
        lift.Ride();
        test.Run(10);
        Assert.True(lift.IsMoving);
        Assert.Equal(-3.5f, level.Walker.Feet.Y, tolerance: 0.05);

        level.Walker.Place(new Vector3(8.3f, -3.5f, 11.8f));
        test.Until(() => !lift.IsMoving);
        level.Game.Play(level.Game.Pilot.Face(level.Level["Pt_ServiceLiftButton_02"].Object));
        test.Press(Key.E);
        level.Walker.Place(new Vector3(9, -3.3f, 14));
        test.Run(8);
        Assert.Equal(0, lift.Object.Position.Y, tolerance: 0.001);
        Assert.Equal(0, level.Walker.Feet.Y, tolerance: 0.05);
    }

    [Fact]
    public void TheWaterTurnsWithTheLastLeverAndBackWithTheReversingOne()
    {
        using var level = new WalkedLevel();
        var tunnel = level.Game.Get<TunnelLeversHandler>();
        level.Walker.Place(new Vector3(-17, -7, -18));
        foreach (var lever in tunnel.Levers)
        {
            Assert.Equal(TunnelDirection.Reversed, tunnel.Direction);
            level.Use(lever.Object);
        }

        Assert.Equal(TunnelDirection.Forward, tunnel.Direction);
        level.Node<InteractableFlow>("Pt_TunnelReverseLever").State = TunnelLeverInteractableFlow.Pulled;
        Assert.Equal(TunnelDirection.Reversed, tunnel.Direction);
        Assert.DoesNotContain(tunnel.Levers, lever => lever.IsInteracted);
    }

    [Fact]
    public void ABucketGetsUpAndWhatIsThrownOffTheMapComesBack()
    {
        using var level = new WalkedLevel();
        var bucket = level.Game.Runtime.Scenes.Active.Find("EmptyBucket")!;
        bucket.Angles = new Vector3(0, 0, 90);
        level.Game.Test.Run(5);
        Assert.Equal(0, Rotations.Between(bucket.Up, Vector3.UnitY), 5f);

        var (edge, body) = (level.Game.Runtime.Scenes.Active.GetAll<ItemsBlocker>().MaxBy(strip => strip.Object.Position.Z)!.Object,
            bucket.Require<Body>());
        bucket.Position = edge.Position with { Y = 4 } - Vector3.UnitZ * 2;
        body.Velocity = new Vector3(0, 2, 12);
        level.Game.Test.Run(0.4f);
        Assert.True(body.Velocity.Z < -4, $"It flies on at {body.Velocity}.");
    }

    [Fact]
    public void TheChestTeachesOnlyAtItsFirstUse()
    {
        using var level = new WalkedLevel();
        var (test, chest) = (level.Game.Test, level.Level["Vis_Chest"].Object);
        level.Game.Get<GlobalDataHolder>().Data.isTutorialActive = true;

        foreach (var isTaught in new[] { true, false })
        {
            level.Use(chest);
            test.Run(0.6f);
            Assert.Equal(isTaught, test.Texts("TUTOR_CHEST_SWIPE") is not []);
            test.Press(Key.Escape);
        }
    }

    [Fact]
    public void DrawersLidsNotesAndTheChestAnswerAPress()
    {
        using var level = new WalkedLevel();
        var (game, scene) = (level.Game, level.Game.Runtime.Scenes.Active);
        foreach (var (name, window) in new[] { ("Vis_Chest", WindowType.ChestView), ("Pt_Note_01", WindowType.PopupNewspaper) })
        {
            level.Use(level.Level[name].Object);
            Assert.True(game.Windows().IsOpen(window), name);
            game.Test.Press(Key.Escape);
        }

        foreach (var drawer in scene.GetAll<LocalMovementDrawer>())
        {
            level.Walker.Place(drawer.Object.Position + drawer.Object.Forward * 0.8f);
            game.Test.Run(0.6f);
            game.Play(game.Pilot.Face(drawer.Object));
            game.Test.Press(Key.E);
            Assert.True(drawer.IsOpen, drawer.Object.Name);
        }

        var lid = level.Node<InteractableFlow>("Vis_Lid_SeedChest");
        lid.Interact();
        lid.Interact();
        game.Test.Run(1);
        Assert.Equal(InteractableFlowStateNames.Opened, lid.State);
        lid.State = InteractableFlowStateNames.Closed;
        lid.Initialize();
        Assert.Equal(1, lid.Object.Up.Y, tolerance: 0.001);
    }

    [Theory]
    [InlineData(DifficultyMode.Ghost)]
    [InlineData(DifficultyMode.Hard)]
    [InlineData(DifficultyMode.Insane)]
    public void TheLootOfEveryModeComesToRestWhereItWasPut(DifficultyMode mode)
    {
        using var level = new WalkedLevel(isLocked: true, prepare: game => game.Get<DifficultyDataHolder>().SetDifficultyLevel(mode));
        var loot = level.Game.Runtime.Scenes.Active.GetAll<BackpackItem>().ConvertAll(view => (view, view.Object.Position));
        level.Game.Test.Run(4);

        Assert.Empty(loot.Where(each => !each.view.Object.IsActive || Vector3.Distance(each.view.Object.Position, each.Position) > 0.6f)
            .Select(each => $"{each.view.ItemType} at {each.Position}"));
        Assert.Equal(14, loot.Count(each => each.view.ItemType == ItemType.StickyBullet));
        Assert.Single(loot, each => each.view.ItemType == ItemType.GoldKey);
    }

    [Fact]
    public void WhatWasCollectedOrUsedUpIsNotLaidOutAgainAndWhatWasLeftIsThereOnce()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (game, references) = (level.Game, level.Game.Get<ItemsReferencesMediator>());
        var lying = game.Runtime.Scenes.Active.GetAll<StickyBullet>();
        references.AddToInventory(lying.Single(view => view.Uid == BatteriesSpawnConfig.Uids[5]), blockPush: false);
        references.AddToInventory(lying.First(view => view.additionalData.HasAttribute(BackpackItemViewAttribute.IsInLocker)), false);
        game.Get<BatteriesSpawnHolder>().RegisterDestroyed(BatteriesSpawnConfig.ImpotantUids[0]);

        game.Test.Load(Scenes.Level1);
        game.Test.Until(() => game.Get<ProcessController>().IsProcessed);
        Assert.Equal(11, game.Runtime.Scenes.Active.GetAll<StickyBullet>().Select(view => view.Object.Position).Distinct().Count());
        Assert.Single(game.Items.GetItems(item => item.UId.Contains(BatteriesSpawnConfig.Uids[0])));
    }

    [Fact]
    public void OneSpareBatteryComesBackWhenAllAreUsedUpWhateverOtherLevelsHold()
    {
        using var level = new WalkedLevel(isLocked: true);
        var game = level.Game;
        foreach (var uid in BatteriesSpawnConfig.Uids.Concat(BatteriesSpawnConfig.ImpotantUids))
        {
            game.Get<BatteriesSpawnHolder>().Add(uid, default);
            game.Get<BatteriesSpawnHolder>().RegisterDestroyed(uid);
        }

        // The lockers are empty, and a dart lies somewhere in the level.
        var lockers = game.Get<ConfiguredItemSpawnerDataHolder>();
        foreach (var dart in Enumerable.Range(0, 4))
            lockers.Collect("Level1", ItemType.StickyBullet);
        game.Inventory.CreateItem(ItemType.StickyBullet);
        game.Test.Load(Scenes.Level1);
        game.Test.Until(() => game.Get<ProcessController>().IsProcessed);

        Assert.Single(game.Runtime.Scenes.Active.GetAll<StickyBullet>());
    }

    [Fact]
    public void WhatWasTakenFromALockerStaysCountedWhenItIsLeftLying()
    {
        using var level = new WalkedLevel(isLocked: true);
        var (game, references) = (level.Game, level.Game.Get<ItemsReferencesMediator>());
        var find = InLockers(game).First(view => view.ItemType == ItemType.CryoBattery);
        references.AddToInventory(find, blockPush: true);
        references.LetGo(find);
        references.AddToInventory(find, blockPush: true);
        references.LetGo(find);

        game.Test.Load(Scenes.Level1);
        game.Test.Until(() => game.Get<ProcessController>().IsProcessed);
        Assert.Equal(7, InLockers(game).Count);
    }

    [Fact]
    public void TheStreetsShaftLiftsWhoeverHasFallenInAndSteppedAsideOnce()
    {
        using var game = new TestGame();
        game.Play("nostory\nload Level1\nuntil ready\nplace -12 0.5 -24 0 0\npress W 1.2\nwait 4");
        var walker = new Walker(game);
        Assert.Equal(-7, walker.Feet.Y, 0.1f);

        game.Play("press W 0.6\nwait 0.3\npress S 0.8\nwait 4");
        Assert.True(walker.Feet.Y > 0, $"He is still at {walker.Feet}.");
    }

    [Fact]
    public void NothingInALockerBurstsBeforeItIsThrown()
    {
        using var level = new WalkedLevel(isLocked: true);
        var game = level.Game;
        game.Test.Run(1);
        Assert.Equal(8, InLockers(game).Count);

        var apple = InLockers(game).Single(view => view.ItemType == ItemType.FrozenApple);
        apple.WorldItem.TakeItem();
        game.Play("wait 1\npress MouseRight 0.3\nwait 2");
        Assert.False(apple.Object.IsActive);
        Assert.Equal(7, InLockers(game).Count);
    }

    private static List<BackpackItem> InLockers(TestGame game) => game.Runtime.Scenes.Active.GetAll<BackpackItem>()
        .FindAll(view => view.additionalData.HasAttribute(BackpackItemViewAttribute.IsInLocker));
}
