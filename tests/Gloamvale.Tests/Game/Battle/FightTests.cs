/*
 * Plays whole fights between a host, player 0, and a guest, player 1, and checks apples, hits,
 * shots, sounds and things to pick up. Begin opens a battle that is already being played, then
 * Place or WalkTo brings the players into position, and the controls of one player fire or throw.
 * Results are often read on the other player's side, which proves that they went over the network
 * and not only that the acting side believes them. Time passes only when the net is stepped, so an
 * action needs a Run, Step or Until before its effect can be checked.
 */
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Pickups;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Tests.Engine.Sound;

namespace Gloamvale.Tests.Game.Battle;

public sealed class FightTests
{
    // In front of player 1 as he enters the arena.
    private static readonly Vector3 BeforeGreen = new(28, 0, -14.65f);

    [Fact]
    public void AnAppleIsStolenCarriedHomeAndCounts()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        List<string> news = [];
        battle.Match(1).EventRaised += happened => news.Add($"{happened.Type} {happened.Subject}");

        // The apple of base B lies here, so standing on the spot for the half second that Place
        // runs is enough to take it.
        Place(battle, 0, new Vector3(25, 0, 0.5f));
        Assert.True(battle.Player(0, seenBy: 1).HasApple);
        Assert.Equal(0ul, AppleNet.OfBase(battle.Network(1), PvPBase.B)!.Carrier);
        // The carried apple moves along above its thief, hence a height of over 2 m.
        Assert.InRange(AppleNet.OfBase(battle.Network(1), PvPBase.B)!.Object.Position.Y, 2, 2.5f);

        Place(battle, 0, new Vector3(-24, 0, 1.8f));
        Assert.Equal((1, 0), (battle.Match(1).ScoreRed, battle.Match(1).ScoreGreen));
        Assert.Equal(AppleState.AtBase, AppleNet.OfBase(battle.Network(1), PvPBase.B)!.State);
        // The subject is the base whose apple was taken in the first event and the base that
        // scored in the second. Comparing the whole list also catches an event that is raised
        // twice.
        Assert.Equal(["AppleTaken B", "Captured A"], news);
    }

    [Fact]
    public void WhoIsTakenOutLeavesTheAppleWhereHeWas()
    {
        using var battle = Begin(PvPModeId.Siege);
        // In this mode base B has no apple, so only player 1 can be a thief. As he is a guest, the
        // host has to move him.
        Assert.Null(AppleNet.OfBase(battle.Network(0), PvPBase.B));
        var thief = battle.Player(1, seenBy: 0);
        WalkTo(battle, 1, new Vector3(-25, 0, 0.5f));
        Assert.True(thief.HasApple);

        thief.TryHitOnHost(0, PvPWeaponId.AppleGun);
        battle.Net.Run(0.5f);
        var apple = AppleNet.OfBase(battle.Network(1), PvPBase.A)!;
        // The apple is read on the guest's side and the thief on the host's, so both must agree
        // that he lost it.
        Assert.Equal((AppleState.Dropped, false), (apple.State, thief.HasApple));
        Assert.InRange(Vector3.Distance(apple.Object.Position, new Vector3(-25, 0, 0.5f)), 0, 0.5f);

        // An apple returns home when its own team touches it.
        Place(battle, 0, apple.Object.Position);
        Assert.Equal(AppleState.AtBase, apple.State);
    }

    [Fact]
    public void WhoIsTakenOutStandsInIceAtHome()
    {
        using var battle = Begin(PvPModeId.TeamFight);
        Place(battle, 0, BeforeGreen);
        var (player, figure) = (battle.Player(0, seenBy: 0), battle.Player(0, seenBy: 1).Object.Find("Figure")!);
        player.TryHitOnHost(1, PvPWeaponId.Lightsaber);
        battle.Net.Run(0.4f);
        Assert.True(IsFrozen());
        // The spot is read from the host and the figure from the guest's screen, so this also
        // shows that the guest sees him go home.
        Assert.InRange(Vector3.Distance(battle.Get<PvPSceneRefs>(0).SpawnPoint(PvPBase.A, 0).Position, figure.Position), 0, 0.1f);

        battle.Net.Until(() => player.State == PlayerNetState.Normal);
        battle.Net.Run(0.2f);
        Assert.False(IsFrozen());

        // The ice is recognised by the shading of the figure's materials. One frozen material on
        // any part is enough, and none may be left when the player is back to normal.
        bool IsFrozen() => figure.GetInChildren<ModelInstance>()!.Renderers.SelectMany(part => part.Materials)
            .Any(paint => paint.Shading == Shading.Frozen);
    }

    [Fact]
    public void AThiefWhoGoesHomeUnderTheBridgeLeavesTheAppleBelowIt()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        WalkTo(battle, 1, new Vector3(-25, 0, 0.5f));
        WalkTo(battle, 1, new Vector3(-1, 0, 0));
        // The thief leaves the game while he carries the apple, so the host alone must decide
        // where it goes.
        battle.Network(1).ShutDown();
        battle.Net.Run(0.5f);

        var apple = AppleNet.OfBase(battle.Network(0), PvPBase.A)!;
        Assert.Equal(AppleState.Dropped, apple.State);
        // The distance includes the height, so an apple laid on the bridge above the thief would
        // fail.
        Assert.InRange(Vector3.Distance(apple.Object.Position, new Vector3(-1, 0, 0)), 0, 0.5f);
    }

    [Fact]
    public void WhoComesBackWhileHisAppleIsAwayStillKnowsItsPlace()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        // Kept from before the theft, because the guest who joins again finds the apple carried
        // and can't read its home from where it is.
        var home = AppleNet.OfBase(battle.Network(1), PvPBase.B)!.Object.Position;
        Place(battle, 0, home);
        Place(battle, 0, Vector3.Zero);
        battle.Network(1).ShutDown();
        // The host must have noticed that the guest is gone before he joins again. The one client
        // left is the host himself.
        battle.Net.Until(() => battle.Network(0).Clients.Count == 1);
        Assert.True(battle.Net.Test(1).Await(battle.Session(1).JoinAsync("ABC123")));
        battle.Net.Until(() => battle.Network(1).IsConnected);

        // Has to be looked up anew after joining, as the network of the guest was shut down in
        // between.
        var apple = AppleNet.OfBase(battle.Network(1), PvPBase.B)!;
        Assert.Equal(AppleState.Carried, apple.State);
        Place(battle, 0, new Vector3(-24, 0, 1.8f));
        // The home must match exactly, though this guest has not seen the apple there since he
        // came back.
        Assert.Equal((AppleState.AtBase, home), (apple.State, apple.Object.Position));
    }

    [Theory]
    [InlineData(PvPItemId.AppleGun, PlayerNetState.Frozen)]
    [InlineData(PvPItemId.ChakraGun, PlayerNetState.Shocked)]
    public void AShotHitsWhomTheShooterAimsAt(PvPItemId gun, PlayerNetState effect)
    {
        using var battle = Begin(PvPModeId.CaptureConsole, delay: 0.075f, loss: 0.05f);
        Place(battle, 0, BeforeGreen);
        var controls = battle.Get<PvPControls>(1);
        controls.Choose(gun);
        battle.Net.Run(1);
        List<PvPWeaponId> seen = [];
        battle.Player(1, seenBy: 1).Object.Require<IceGun>().Shown += seen.Add;

        controls.Fire();
        // One frame of 0.02 s is shorter than the delay of 0.075 s, so the shooter must be shown
        // his shot without waiting for the host.
        battle.Net.Step();
        Assert.Single(seen);
        battle.Net.Until(() => battle.Player(0, seenBy: 1).State == effect, seconds: 2);

        // Still one: the shooter mustn't be shown the same shot a second time when the host's
        // answer arrives. The bullet must also be gone from the host after the hit.
        Assert.Single(seen);
        Assert.Empty(battle.Network(0).All<IceBullet>());
    }

    [Fact]
    public void AShockIsHeardOnlyWhileItLasts()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        battle.Player(0, seenBy: 0).TryHitOnHost(1, PvPWeaponId.Shocker);
        battle.Net.Run(0.5f);
        Assert.Equal((true, true), Heard());

        // The sound is tied to the state, so it must end on both sides when the state does, with
        // half a second for it to fade.
        battle.Net.Until(() => battle.Player(0, seenBy: 1).State != PlayerNetState.Shocked);
        battle.Net.Run(0.5f);
        Assert.Equal((false, false), Heard());

        battle.Net.Run(5);
        battle.Player(1, seenBy: 0).TryHitOnHost(0, PvPWeaponId.Shocker);
        battle.Net.Run(0.5f);
        Assert.Equal((true, true), Heard());
        // The shocked player himself leaves here, so his state never ends in the usual way. The
        // sound must stop with him on both sides.
        battle.Network(1).ShutDown();
        battle.Net.Run(0.8f);
        Assert.Equal((false, false), Heard());

        (bool, bool) Heard() => (IsHeardBy(0), IsHeardBy(1));
        bool IsHeardBy(int player) => battle.Net[player].Sounds.IsPlaying("event:/Enemies/Shocked");
    }

    /// <summary>The target runs across: where the guest sees him, he no longer is on the host.</summary>
    [Theory]
    [InlineData(0, PvPItemId.AppleGun)]
    [InlineData(1, PvPItemId.AppleGun)]
    [InlineData(0, PvPItemId.Apple)]
    [InlineData(1, PvPItemId.Apple)]
    public void AShotMeetsARunnerWhereItsShooterSeesHim(int shooter, PvPItemId item)
    {
        using var battle = Begin(PvPModeId.CaptureConsole, delay: 0.075f);
        var (runner, aim) = (1 - shooter, battle.Player(shooter, seenBy: shooter).Object.Require<NetPlayerController>());
        WalkTo(battle, shooter, new Vector3(-32, 0, -17));
        // Turned by 90 degrees he runs along +X, across the line of fire, 7 m in front of the
        // shooter in z.
        WalkTo(battle, runner, new Vector3(-35, 0, -10), yaw: 90);
        battle.Get<PvPControls>(shooter).Choose(item);
        battle.Net.Run(1);

        // The speed of what flies is needed to aim ahead. An apple has its own throwing speed,
        // while 20 m/s is used for the gun.
        var (target, speed) = (battle.Player(runner, seenBy: shooter), item == PvPItemId.Apple ? IceGun.ThrowSpeed : 20);
        battle.Net[runner].Input.FeedKey(Key.W, isDown: true);
        battle.Net.Run(0.4f);
        var before = target.Object.Position;
        battle.Net.Run(0.1f);
        var way = target.Object.Position + Vector3.UnitY - aim.AimRay.Origin;
        // The way run in 0.1 s times 10 is the runner's speed, and distance by flying speed is the
        // time of flight. If he ran 0.7 m and is 10 m away, a bullet at 20 m/s needs 0.5 s, so the
        // aim goes 3.5 m ahead of him. The length is taken before the lead is added.
        way += (target.Object.Position - before) * 10 * way.Length() / speed;
        var angles = Rotations.ToAngles(Rotations.Looking(way));
        // He stays where he is and only turns. Place wants yaw before pitch, so Y comes before X.
        aim.Place(aim.Object.Position, angles.Y, angles.X);
        battle.Get<PvPControls>(shooter).Fire();
        battle.Get<PvPControls>(shooter).Throw(1);

        battle.Net.Until(() => PlayerStates.IsDisabled(target.State), seconds: 1);
    }

    [Fact]
    public void ASaberReachesAnEnemyButNotThroughAWall()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        var (controls, target) = (battle.Get<PvPControls>(1), battle.Player(0, seenBy: 0));

        // A wall of the house stands between them.
        WalkTo(battle, 1, new Vector3(30.4f, 0, 0), yaw: 270);
        Place(battle, 0, new Vector3(26.5f, 0, 0));
        // Nothing was chosen before, so this strikes with what the player holds from the
        // beginning.
        controls.Fire();
        battle.Net.Run(1.2f);
        Assert.Equal(PlayerNetState.Normal, target.State);

        Place(battle, 0, new Vector3(32, 0, 0));
        // Now both are on the same side, 1.5 m apart, and the guest is turned to face +X. He moves
        // himself by only 0.1 m, which the host accepts from a guest.
        battle.Player(1, seenBy: 1).Object.Require<NetPlayerController>().Place(new Vector3(30.5f, 0, 0), 90, 0);
        battle.Net.Run(0.5f);
        controls.Fire();
        battle.Net.Run(0.2f);
        Assert.Equal(PlayerNetState.Shocked, target.State);
    }

    /// <summary>The shooter stands close to the thin wall of the red shop.</summary>
    [Fact]
    public void NothingFliesThroughAWallAtWhichOneStands()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        Place(battle, 0, new Vector3(-12.6f, 0, 12));
        // The helper above leaves him looking along +Z, so he is turned towards the wall here.
        battle.Player(0, seenBy: 0).Object.Require<NetPlayerController>().Place(new Vector3(-12.6f, 0, 12), yaw: 90, pitch: 0);
        var controls = battle.Get<PvPControls>(0);
        foreach (var item in new[] { PvPItemId.Apple, PvPItemId.AppleGun })
        {
            controls.Choose(item);
            battle.Net.Run(0.6f);
            controls.Throw(1.2f);
            controls.Fire();
            // Checked in each frame, because something that got through might already be gone at
            // the end.
            for (var frame = 0; frame < 60; frame++)
            {
                battle.Net.Step();
                Assert.DoesNotContain(battle.Network(0).All<PvPItemPickup>(), IsBehindWall);
                Assert.DoesNotContain(battle.Network(0).All<IceBullet>(), IsBehindWall);
            }
        }
        // A player begins with ten, so the missing one shows that the checks above didn't pass
        // merely because nothing was thrown or shot.
        Assert.Equal(9, battle.Player(0, seenBy: 0).Inventory.Apples);

        // The strip begins just beyond the wall, 0.4 m in front of the player, and is 2 m wide
        // around his line of fire.
        static bool IsBehindWall(Component flying) =>
            flying.Object.Position is { X: > -12.2f and < -3, Z: > 11 and < 13 };
    }

    [Fact]
    public void AThrownAppleStunsAndBreaks()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        Place(battle, 0, BeforeGreen);
        var (controls, thrower) = (battle.Get<PvPControls>(1), battle.Player(1, seenBy: 0));
        controls.Choose(PvPItemId.Apple);
        battle.Net.Run(0.2f);

        controls.Throw(1.2f);
        battle.Net.Until(() => battle.Player(0, seenBy: 1).State == PlayerNetState.Stunned, seconds: 2);

        battle.Net.Run(0.2f);
        Assert.Equal(9, thrower.Inventory.Apples);
        // A thrown apple is a pickup too, so one that survived the hit would be found near the
        // target. It is looked for on the guest's side, hence the short wait before.
        Assert.DoesNotContain(battle.Network(1).All<PvPItemPickup>(), item => Vector3.Distance(item.Object.Position, BeforeGreen) < 8);
    }

    [Fact]
    public void AThrowItsHitAndATheftAreHeardByBothSides()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        Place(battle, 0, BeforeGreen);
        List<string>[] heard = [[], []];
        // Listening begins only after both stand in place, so the lists hold nothing from the
        // start of the battle.
        foreach (var (player, sounds) in heard.Index())
            battle.Net[player].Sounds.Started += sound => sounds.Add(sound.Path);
        var controls = battle.Get<PvPControls>(1);
        controls.Choose(PvPItemId.Apple);
        battle.Net.Run(0.2f);
        controls.Throw(1.2f);
        battle.Net.Run(1);

        // The thrower hears his throw from his own hands and the other hears it from the arena,
        // while the hit sounds the same to both.
        Assert.Equal(["event:/Battle/Throw", "event:/Neighbour/Oof", "event:/Items/AppleSplat"], heard[0]);
        Assert.Equal(["event:/Hands/Throw", "event:/Neighbour/Oof", "event:/Items/AppleSplat"], heard[1]);

        battle.Net.Run(3);
        Place(battle, 0, new Vector3(25, 0, 0.5f));
        // The theft adds one sound on each side, and it differs between the robbed player and the
        // thief. The counts below rule out any further sound.
        Assert.NotEqual(heard[0][^1], heard[1][^1]);
        Assert.Equal([4, 4], heard.Select(sounds => sounds.Count));
    }

    /// <summary>
    /// Full loudness up to 5 m, silence from 45 m and a straight line between: at 35 m the share is
    /// (45 - 35) / 40 = 0.25.
    /// </summary>
    [Theory]
    [InlineData(5, 1)]
    [InlineData(25, 0.5)]
    [InlineData(35, 0.25)]
    [InlineData(45, 0)]
    public void EveryShotFadesEvenlyWithTheDistance(float metres, float share)
    {
        using var studio = new Studio(hasDevice: false);
        List<float> heard = [];
        studio.Sounds.Started += sound => heard.Add(sound.Loudness);
        foreach (var sound in Enum.GetValues<PvPWeaponId>().Select(weapon => PvPShot.Of(weapon)!.Sound))
        {
            studio.Sounds.Play(sound, new Vector3(0, 0, metres));
            // The share is applied to the volume that the library gives this sound, so loud and
            // quiet weapons fade alike.
            Assert.Equal(share * studio.Sounds.Library.Find(sound)!.Volume, heard[^1], 1e-4f);
        }
    }

    [Fact]
    public void AClickThatLoadsTheGunIsHeardAndCountedDownOnItsButton()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        var controls = battle.Get<PvPControls>(1);
        controls.Choose(PvPItemId.CryoBlaster);
        battle.Net.Run(0.8f);
        // The pause of 1.5 s lets the gun be ready again, so that each press takes a shot until
        // none is left.
        while (battle.Player(1, seenBy: 1).Ammo > 0)
        {
            controls.Fire();
            battle.Net.Run(1.5f);
        }
        Assert.Contains(battle.Net.Test(1).Text("HUD_RELOAD"), battle.Net.Test(1).Texts());
        Assert.Contains(battle.Net.Test(1).Text("PvP/GUN_EMPTY"), battle.Net.Test(1).Texts());
        List<string> heard = [];
        // Subscribed only now, so the shots that emptied the gun aren't in the list.
        battle.Net[1].Sounds.Started += sound => heard.Add(sound.Path);

        // Further presses don't begin the loading again.
        controls.Fire();
        battle.Net.Run(0.3f);
        controls.Fire();
        battle.Net.Run(0.2f);
        Assert.Equal(["event:/InventoryItems/Blaster/BlasterCharge"], heard);
        // The first set is what must at least be on the screen. Half a second into the loading the
        // button still counts 2, and by 2.5 s the gun has to be loaded.
        Assert.Superset(new HashSet<string>([battle.Net.Test(1).Text("PvP/LOADING"), "2"]), battle.Net.Test(1).Texts().ToHashSet());
        Assert.DoesNotContain(battle.Net.Test(1).Text("PvP/GUN_EMPTY"), battle.Net.Test(1).Texts());
        battle.Net.Run(2);
        Assert.Equal("event:/InventoryItems/Load", heard[^1]);
        Assert.Contains(battle.Net.Test(1).Text("HUD_FIRE"), battle.Net.Test(1).Texts());
    }

    [Fact]
    public void OnlyTheStepsOfOtherPlayersAreHeardFromAPlace()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        // Notes whether a step had a place in the arena. A set swallows repeated steps but would
        // hold both values if they were mixed, and it stays empty if no step was heard.
        var places = new[] { new HashSet<bool>(), new HashSet<bool>() };
        foreach (var (player, steps) in places.Index())
        {
            battle.Net[player].Sounds.Started += sound =>
            {
                if (sound.Path == "event:/Battle/Step")
                    steps.Add(sound.Place is not null);
            };
        }

        battle.Net[0].Input.FeedKey(Key.W, isDown: true);
        battle.Net.Run(1.5f);

        Assert.Equal([[false], [true]], places);
    }

    [Fact]
    public void WhatIsThrownAtAWallFallsDownAndWhatFliesOverTheRoofsIsGone()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        var (controls, thrower) = (battle.Get<PvPControls>(0), battle.Player(0, seenBy: 0).Object.Require<NetPlayerController>());
        controls.Choose(PvPItemId.Apple);
        battle.Net.Run(0.2f);

        // Both throws go up at 45 degrees. The one at 270 degrees flies along -X into a wall, the
        // one at 0 degrees along +Z over the roofs.
        foreach (var yaw in new[] { 270, 0 })
        {
            thrower.Place(new Vector3(-32, 0, 0), yaw, pitch: -45);
            battle.Net.Step();
            controls.Throw(1.2f);
            battle.Net.Run(0.2f);
        }
        // Eight things lie in the arena from the start and two apples are in the air. Only the one
        // that fell down at the wall remains, which makes nine.
        Assert.Equal(10, battle.Network(1).All<PvPItemPickup>().Count);
        battle.Net.Run(7);

        Assert.Equal(9, battle.Network(1).All<PvPItemPickup>().Count);
        Assert.Contains(
            battle.Network(1).All<PvPItemPickup>(), item => Vector3.Distance(item.Object.Position, new Vector3(-34, 0, 0)) < 0.5f);
    }

    [Fact]
    public void ThingsThatLieAboutAreTakenAndComeAgain()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        var place = battle.Get<PvPSceneRefs>(0).BatteryPoints[0].Position;
        Assert.Equal(8, battle.Network(1).All<PvPItemPickup>().Count);

        Place(battle, 0, place);
        Assert.Equal((11, 7), (battle.Player(0, seenBy: 1).Inventory.Apples, battle.Network(1).All<PvPItemPickup>().Count));

        // He must step away, or he would take the thing again as soon as it came back and the
        // count would stay at 7.
        Place(battle, 0, new Vector3(-32, 0, 0));
        battle.Net.Run(30.5f);
        Assert.Equal(8, battle.Network(1).All<PvPItemPickup>().Count);
    }

    [Fact]
    public void WhatWasThrownAndTakenWhileTheyWaitedIsForgottenWhenTheMatchBegins()
    {
        // With 2 instead of the 1 that Begin uses, the match waits until StartBattle is called, so
        // there is time to change things before it.
        using var battle = new TestBattle(settings: new(2, PvPModeId.CaptureConsole, PvPMapId.City));
        var points = battle.Get<PvPSceneRefs>(0).BatteryPoints;
        Place(battle, 0, points[0].Position);
        Place(battle, 0, new Vector3(-32, 0, 0));
        battle.Get<PvPControls>(0).Choose(PvPItemId.Apple);
        battle.Net.Run(0.2f);
        battle.Get<PvPControls>(0).Throw(0.5f);
        battle.Net.Run(3);
        Assert.Equal((10, 8), (battle.Player(0, seenBy: 1).Inventory.Apples, battle.Network(1).All<PvPItemPickup>().Count));

        Assert.True(battle.Session(0).StartBattle());
        battle.Net.Run(0.5f);
        // The counts are the same before and after, as one thing was taken and one apple thrown:
        // 10 + 1 - 1 and 8 - 1 + 1. Only the places tell that all was laid out afresh.
        Assert.All(points, point => Assert.Single(battle.Network(1).All<PvPItemPickup>(), item => item.Object.Position == point.Position));
        Assert.Equal((10, 8), (battle.Player(0, seenBy: 1).Inventory.Apples, battle.Network(1).All<PvPItemPickup>().Count));
    }

    [Fact]
    public void NothingIsLaidOutAgainAfterTheArenaWasLeft()
    {
        using var battle = Begin(PvPModeId.CaptureConsole);
        Place(battle, 0, battle.Get<PvPSceneRefs>(0).BatteryPoints[0].Position);
        Assert.Equal(7, battle.Network(0).All<PvPItemPickup>().Count);

        // Replaces the arena by an empty scene while a thing is still due to come back. The 31 s
        // go past that moment, and nothing may throw then.
        battle.Net.Test(0).Load(_ => { });
        battle.Net.Run(31);

        Assert.Empty(battle.Net.Test(0).TakeExceptions());
    }

    /// <summary>
    /// Waits for the guest's view of the match, since he hears of its state from the host. The
    /// caller has to dispose of the battle.
    /// </summary>
    private static TestBattle Begin(PvPModeId mode, float delay = 0, float loss = 0)
    {
        var battle = new TestBattle(settings: new(1, mode, PvPMapId.City), delay: delay, loss: loss);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        return battle;
    }

    /// <summary>Puts a player there in his own game. The host believes that only of his own player.</summary>
    private static void Place(TestBattle battle, int player, Vector3 feet)
    {
        battle.Player(player, seenBy: player).Object.Require<NetPlayerController>().Place(feet, 0, 0);
        battle.Net.Run(0.5f);
    }

    /// <summary>Lets the host put a player there, so that the player isn't taken for a cheat.</summary>
    private static void WalkTo(TestBattle battle, int player, Vector3 feet, float yaw = 0)
    {
        var point = battle.Net[0].CreateObject("Point");
        point.SetPose(feet, Rotations.FromAngles(0, yaw));
        battle.Player(player, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(point);
        battle.Net.Run(0.5f);
    }
}
