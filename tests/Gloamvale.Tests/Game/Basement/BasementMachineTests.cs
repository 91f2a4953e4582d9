/*
 * Plays the basement level, its lifts, turrets, field, float, probe, cupboards and portal panel,
 * with the neighbour who hunts there. Every test opens its own Cistern and finds things by their
 * scene names. Some steps are scripts of text commands for the game's pilot, which walk, press
 * keys and wait for conditions, while others call the machines directly for exact timing. Tests
 * about saved progress open two Cisterns one after the other on the same data folder.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Story.Basement;
using Gloamvale.Game.Weapons.Bullets;
using Gloamvale.Game.Weapons.Traps;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Hazards;
using Gloamvale.Game.World.Props;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Tests.Game.Basement;

public sealed class BasementMachineTests
{
    [Fact]
    public void AClickWithALoadedGunUsesWhatIsUnderTheCrosshair()
    {
        using var cistern = Cistern.Quiet();
        cistern.Game.Play("give Gun\ngive StickyBullet\nplace View_LostProperty\ngoto Vis_LostLiftButton2");
        cistern.Game.Play(cistern.Game.Pilot.Hold(ItemType.Gun));

        cistern.Game.Play("face Vis_LostLiftButton2\npress MouseLeft\nwait 0.2");

        Assert.True(cistern.Named<Lift>("Vis_LostLift").IsMoving);
        // The bullet that remains in the inventory proves that the click went to the lift's button
        // and didn't fire the gun as well.
        Assert.True(cistern.Game.Get<ItemsHolder>().IsInInventory(ItemType.StickyBullet));
    }

    [Theory]
    [InlineData(7.2f, -13)]
    [InlineData(8.8f, -13)]
    [InlineData(7.2f, -15)]
    [InlineData(8.8f, -15)]
    public void TheDoorWithTheLeversSaysWhatOpensItFromWhereverOneLooksAtIt(float x, float z)
    {
        using var cistern = Cistern.Quiet();
        cistern.Place(x, 0, z);
        cistern.Run(5);

        cistern.Game.Play("face Pt_LostDoor\npress E\nwait 0.2");

        // Single demands that the text be shown exactly once, so a hint that appears twice fails
        // like a missing one.
        Assert.Single(cistern.Game.Test.Texts("LOCK_NEEDS_ALL_LEVERS"));
        Assert.True(cistern.Game.Runtime.Sounds.IsPlaying(WorldSounds.LockedDoor));
    }

    [Theory]
    [InlineData("Vis_GrottoLift", "Grotto")]
    [InlineData("Vis_LostLift", "LostProperty")]
    public void ALoweredLiftIsDrawnWithItsRoom(string lift, string room)
    {
        using var cistern = Cistern.Quiet();

        // The lift hasn't been moved yet, so its bounds lie where the scene puts it, at the
        // bottom. Their centre decides which room it is drawn with.
        var middle = cistern.Named<Drawable>(lift).Bounds.Center;

        Assert.Equal(room, cistern.Game.Runtime.Drawing.Rooms.RoomAt(middle).Name);
    }

    [Fact]
    public void ATurretFiresOneBulletAtATimeAndNoneThroughAScreenOrWhileStunned()
    {
        using var cistern = Cistern.Quiet();
        int Bullets() => cistern.Game.Runtime.Scenes.Active.GetAll<Bullet>().Count;
        bool IsFrozen() => cistern.Game.Get<PlayerStateHolder>().HasState(PlayerState.IsFrozen);
        // From this place a screen covers him, and five seconds must pass without his being
        // frozen.
        cistern.Place(-6.8f, 0, -24.6f);
        cistern.Run(5);
        Assert.False(IsFrozen());

        // The stun comes before he steps into the open, so no shot can be fired in between.
        cistern.Named<Turret>("Vis_Nurse").Stun(StunType.Hit);
        cistern.Place(-3, 0, -20);
        // Half a second before the stun ends there may be no bullet yet, and the lamp is off.
        cistern.Run(cistern.Tuning.turretSettings.stunnedTime - 0.5f);
        Assert.Equal(0, Bullets());
        Assert.Equal(SignalLamp.Off, cistern.Named<Turret>("Vis_Nurse").Lights!.Color);
        cistern.Game.Test.Until(() => Bullets() > 0, seconds: 4);
        // A moment after the first shot there must still be just one bullet, and that one then has
        // to hit and freeze him.
        cistern.Run(0.2f);
        Assert.Equal(1, Bullets());
        cistern.Game.Test.Until(IsFrozen, seconds: 2);
    }

    [Fact]
    public void ATurretSparesWhoIsFrozenAndLeavesHimSecondsToGetAwayAfterwards()
    {
        using var cistern = Cistern.Quiet();
        bool IsFrozen() => cistern.Game.Get<PlayerStateHolder>().HasState(PlayerState.IsFrozen);
        cistern.Place(-3, 0, -20);
        // He is frozen directly, in the turret's view, so that the time of grace is measured from
        // a known thaw.
        cistern.Player.FreezePlayer(4);
        cistern.Game.Test.Until(() => !IsFrozen());

        // The next freeze may come no earlier than 8.5 seconds after the thaw and must come by
        // 12.5, so the turret spares him but doesn't give up.
        cistern.Run(8.5f);
        Assert.False(IsFrozen());
        cistern.Game.Test.Until(IsFrozen, seconds: 4);
    }

    [Fact]
    public void ATurretSparesWhoIsCaughtAndDoesNotSpoilHisSecondChance()
    {
        using var cistern = Cistern.Quiet();
        bool IsFrozen() => cistern.Game.Get<PlayerStateHolder>().HasState(PlayerState.IsFrozen);
        cistern.Place(-3, 0, -20);
        // The catch happens with a bullet already in the air. Neither that one nor a new one may
        // freeze him while he is held.
        cistern.Game.Test.Until(() => cistern.Game.Runtime.Scenes.Active.GetAll<Bullet>().Count > 0);

        cistern.Player.Catch();
        cistern.Run(4);
        Assert.False(IsFrozen());

        cistern.Player.UnCatch();
        // The same grace as after a thaw is expected after a release: none for 8.5 seconds, then a
        // freeze within 4.
        cistern.Run(8.5f);
        Assert.False(IsFrozen());
        cistern.Game.Test.Until(IsFrozen, seconds: 4);
    }

    [Fact]
    public void WhoGetsBehindATurretCanStunItWithABat()
    {
        using var cistern = Cistern.Quiet();
        cistern.Game.Play("give VornGamesBat");
        cistern.Place(-12.8f, 0, -21.3f);
        cistern.Game.Play(cistern.Game.Pilot.Attack(ItemType.VornGamesBat, cistern.Named<Turret>("Vis_Nurse").Object));
        Assert.True(cistern.Named<Turret>("Vis_Nurse").IsStunned);
    }

    [Fact]
    public void OnlyTheLastPressOfATurretsButtonCountsAndIsKept()
    {
        using var folder = new TempFolder();
        using (var first = Cistern.Quiet(dataFolder: folder.Path))
        {
            // The second press on the Librarian must leave it working rather than toggle it off,
            // and pressing it at all puts the Nurse out of work. The second game reads both from
            // the saved folder.
            foreach (var name in new[] { "Nurse", "Librarian", "Librarian" })
                first.Named<TurrelBtn>($"Vis_{name}Button").Interact();
            first.Run(1);
        }

        using var cistern = Cistern.Quiet(dataFolder: folder.Path);
        Assert.False(cistern.Named<Turret>("Vis_Nurse").IsWork);
        Assert.True(cistern.Named<Turret>("Vis_Librarian").IsWork);
    }

    [Fact]
    public void TheFrogCallsTheNeighbourOnlyOnWhoLingersAndHeGetsThereOnlyOverTheSunkenFloat()
    {
        using var cistern = Cistern.Quiet();
        var timer = cistern.Tuning.catSettings.timer;
        cistern.Place(-23.2f, -3.5f, -15.6f);
        // A stay of 1.3 timers isn't enough, and going away for one timer clears it. The later
        // stay of 1.5 timers and 0.2 seconds has to bring the neighbour by itself.
        cistern.Run(timer * 1.3f);
        cistern.Place(-18, -3.5f, -9);
        cistern.Run(timer);
        Assert.False(cistern.Neighbor.Object.IsActive);

        cistern.Place(-23.2f, -3.5f, -15.6f);
        cistern.Run(timer * 1.5f + 0.2f);
        Assert.True(cistern.Neighbor.Object.IsActive);
        // He is put away again, because what follows asks only about paths and uses a separate
        // agent.
        cistern.Neighbor.Object.IsActive = false;

        var agent = cistern.Game.Runtime.CreateObject("Agent").Add(new NavAgent());
        // Every question starts afresh from (8, 0, 0). The end of the path is compared with the
        // goal as well, since a path may stop short of it.
        bool Reaches(Vector3 goal) =>
            agent.Warp(new(8, 0, 0)) && agent.GoTo(goal) && Vector3.Distance(agent.Path.Corners[^1].Position, goal) < 0.5f;
        Vector3 grotto = new(-20, -3.5f, -8), deck = new(-17.5f, 0, -4);
        Assert.Equal((true, false), (Reaches(deck), Reaches(grotto)));
        // The float sinks once the valve is fitted and turned, and the offer to take the valve
        // back is the sign that it is done. Then the way to the deck is cut and the one to the
        // grotto open, the reverse of before.
        cistern.Game.Play("place View_Tank\ngive WaterValve\nuse Vis_FloatPanel\nwait 1\nface WaterValve\nexpect text HUD_TURN");
        cistern.Game.Play("until text HUD_TAKE 10");
        Assert.Equal((false, true), (Reaches(deck), Reaches(grotto)));
    }

    [Fact]
    public void TheSinkingFloatTakesTheNeighbourDownAndHeWalksOnFromThere()
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Ghost);
        var (deck, neighbor) = (cistern.Named("Vis_Float"), cistern.Neighbor);
        var top = deck.Position.Y;
        cistern.Game.Get<Level2NeighborCaller>().CallNeighbor();
        cistern.Game.Play("place View_Tank\ngive WaterValve\nuntil enemy Neighbor Patrol\ngoto Vis_FloatPanel");
        // He is put on the float by hand and given NoneState, so that he stands still there and
        // any change in his height comes from the float.
        neighbor.SetPositionAndRotation(new Vector3(-18.5f, 0, -3), Quaternion.Identity);
        neighbor.SetState<NoneState>(EnemyState.None);

        cistern.Game.Play("use Vis_FloatPanel");
        cistern.Game.Test.Until(() => deck.Position.Y < top - 2);
        // He started at height 0, so his own height must equal the distance that the float has
        // sunk.
        Assert.Equal(deck.Position.Y - top, neighbor.Object.Position.Y, 0.1f);

        neighbor.Patrol();
        // Being past x = -15.5 at about height 0 means that he has found his way from the sunken
        // float back to the floor above.
        cistern.Game.Test.Until(() => neighbor.Object.Position is { X: > -15.5f, Y: > -0.1f }, seconds: 40);
    }

    [Theory]
    [InlineData(DifficultyMode.Normal, false)]
    [InlineData(DifficultyMode.Hard, true)]
    public void ASprungTrapCallsTheNeighbourInTheHardModes(DifficultyMode mode, bool isCalled)
    {
        using var cistern = Cistern.Quiet(mode);
        cistern.Place(10.2f, 0, 5.4f);
        cistern.Game.Test.Until(() => cistern.Game.Runtime.Scenes.Active.GetAll<Trap>().Exists(trap => trap.IsActive), seconds: 3);
        // Read in the frame in which the trap is found sprung, so the call must come with the trap
        // and not some time later.
        Assert.Equal(isCalled, cistern.Neighbor.Object.IsActive);
    }

    [Fact]
    public void TheNeighbourComesByHimselfPatrolsAndSoonGivesUpAPlayerWhomHeCannotReachOnTheLanding()
    {
        using var cistern = Cistern.Quiet();
        // Nothing calls him here: he must stay away for 55 seconds and then arrive and patrol
        // within the next 90.
        cistern.Game.Play("wait 55");
        Assert.False(cistern.Neighbor.Object.IsActive);
        cistern.Game.Test.Until(() => cistern.Neighbor is { Object.IsActive: true, State: EnemyState.Patrol }, seconds: 90);

        cistern.Place(16, 3.5f, 0);
        // He is set on the same landing, about 4.5 from the player, and told to chase. The chase
        // has to end without a catch.
        cistern.Neighbor.NavAgent.Warp(new Vector3(12.6f, 3.5f, 3));
        cistern.Neighbor.SetTarget(cistern.Player);
        cistern.Neighbor.Chase();
        cistern.Game.Test.Until(() => !cistern.Neighbor.IsChasing, seconds: 60);
        Assert.False(cistern.Game.Get<PlayerStateHolder>().HasState(PlayerState.IsCaught));
    }

    [Fact]
    public void TheProbeNeedsUnbrokenSightForItsAlarmAndFallsSilentWhenHit()
    {
        using var cistern = new Cistern();
        var (probe, wait) = (cistern.Named<ProbeAI>("Probe"), cistern.Tuning.flyDroneSettings.timeBeforeAlarm);
        // A single patrol point keeps the probe in one place, and ten seconds give it time to get
        // there.
        probe.SetPatrolPoints([cistern.Named("Pt_ProbeNave_02")]);
        cistern.Run(10);
        void StepIntoSight()
        {
            probe.Object.Angles = Vector3.Zero;
            cistern.Place(probe.Object.Position.X, 0, probe.Object.Position.Z + 2.5f);
        }

        // Two glimpses, each 0.4 seconds too short. If sight were added up, they would make twice
        // the wait less 0.8 seconds, enough for an alarm with any wait above 0.8, so leaving its
        // view must start the count again.
        for (var glimpse = 0; glimpse < 2; glimpse++)
        {
            StepIntoSight();
            cistern.Run(wait - 0.4f);
            Assert.False(probe.IsAlarmed);
            cistern.Place(19, 3.5f, 0);
        }

        StepIntoSight();
        cistern.Run(wait + 0.2f);
        Assert.True(probe.IsAlarmed && cistern.Neighbor.Object.IsActive);

        cistern.Place(19, 3.5f, 0);
        // The height of the collider is noted while the probe flies, to check that it comes back
        // to it after the stun.
        var flying = probe.Object.Require<SphereCollider>().Center.Y;
        probe.Stun(StunType.Freeze);
        probe.Stun(StunType.Hit);
        // It must still be stunned 1 second after the frozen time has passed, and recovered 1.2
        // seconds later, even though a second hit followed the first at once.
        cistern.Run(cistern.Tuning.flyDroneSettings.frozenTime + 1);
        Assert.True(probe.IsStunned && !probe.IsAlarmed);
        cistern.Run(1.2f);
        Assert.False(probe.IsStunned);
        Assert.Equal(flying, probe.Object.Require<SphereCollider>().Center.Y, 0.01f);
    }

    [Fact]
    public void TheCalledNeighbourIsThereAtOnceAndThenGoesOnHisRound()
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Ghost);
        cistern.Play(cistern.Solver.Settle());
        cistern.Place(7, 0, 0, yaw: 90);

        cistern.Game.Get<Level2NeighborCaller>().CallNeighbor();
        // A tenth of a second after the call he must be active and idle, and only then does he get
        // up to 10 seconds to begin his patrol.
        cistern.Run(0.1f);
        Assert.Equal((true, EnemyState.Idle), (cistern.Neighbor.Object.IsActive, cistern.Neighbor.State));
        cistern.Game.Play("until enemy Neighbor Patrol 10");
    }

    [Fact]
    public void TheGrottosLiftHoldsDuringACatchAndBringsThePlayerToTheLatch()
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Ghost);
        cistern.Player.Catch();
        cistern.Player.UnCatch();
        cistern.Place(-16.6f, -3.4f, -11.8f);
        cistern.Game.Play("face Vis_GrottoLiftButton1\nwait 0.3\npress E\nwait 2");
        var lift = cistern.Named("Vis_GrottoLift");
        cistern.Player.Catch();
        // The lift gets a moment to notice the catch before its height is taken as the one to
        // hold.
        cistern.Run(0.1f);
        var height = lift.Position.Y;
        cistern.Run(4);
        Assert.Equal(height, lift.Position.Y, 0.01f);

        cistern.Player.UnCatch();
        // After the release the lift has to finish its ride, for the lock is used from where it
        // stops, and the last walk leads out through the opened door.
        cistern.Game.Play("wait 4\nface Vis_GrottoDoorLock\nwait 0.3\npress E\nwait 2\ngoto -12.5 0 -12");
    }

    [Theory]
    [InlineData("Vis_GrottoLift")]
    [InlineData("Vis_LostLift")]
    public void ALiftCarriesThePlayerWithoutAHopAtTenFramesASecondAndWaitsWhileHeIsFrozen(string name)
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Ghost);
        var lift = cistern.Named(name);
        var (bottom, hops) = (lift.Position.Y, 0);
        cistern.Place(lift.Position.X, bottom + 0.2f, lift.Position.Z);
        cistern.Run(0.5f);
        // The player's height above the lift once he has settled, against which every later frame
        // is compared.
        var standing = cistern.Player.Object.Position.Y - bottom;

        cistern.Named<UsableObject>($"{name}Button1").Interact();
        Ride(seconds: 2);
        cistern.Player.FreezePlayer(3);
        // The lift may still move for a moment after the freeze. The 0.2 and 2.5 seconds together
        // stay below the 3 seconds of the freeze, so it must hold throughout.
        Ride(seconds: 0.2f);
        var held = lift.Position.Y;
        Ride(seconds: 2.5f);
        Assert.Equal(held, lift.Position.Y, 0.001f);
        Ride(seconds: 8);

        // The rise of 3.4 shows that the ride was completed after the wait, and 0 that the player
        // never left his height on the lift.
        Assert.Equal((3.4f, 0), (MathF.Round(lift.Position.Y - bottom, 1), hops));

        // Steps the runtime directly by 0.1 seconds, coarser than usual, and counts each frame in
        // which the player is more than 0.05 off his standing height.
        void Ride(float seconds)
        {
            for (var frame = 0; frame < seconds * 10; frame++)
            {
                cistern.Game.Runtime.Step(0.1f);
                hops += MathF.Abs(cistern.Player.Object.Position.Y - lift.Position.Y - standing) > 0.05f ? 1 : 0;
            }
        }
    }

    [Fact]
    public void TheButtonInTheTankLeavesTimeToRunThroughTheFieldAndTheExitLetsHimOut()
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Ghost);
        // The way to (17, 0, 16) has to fit into the time for which the button clears the field.
        // Eight seconds later the field is on again, and he must still be able to walk out.
        cistern.Game.Play("place View_Tank\nuse Vis_FieldButton\ngoto 17 0 16\nwait 8");
        Assert.True(cistern.Named("Vis_Field").IsActive);
        cistern.Game.Play("goto 22 0 11");
    }

    [Theory]
    [InlineData("from the throne", -1.2f, false)]
    [InlineData("from outside", 1.2f, false)]
    [InlineData("in its doorway", 0.1f, true)]
    public void TheFieldShocksOnceForEachTouchAndLeavesHimFreeToGo(string where, float z, bool comesBack)
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Normal);
        var field = cistern.Named("Vis_Field");
        // The offset runs along the field's own forward direction: 1.2 to either side of it, or
        // 0.1 and so practically in it.
        var (way, shocks) = (field.Forward * z, 0);
        // For the doorway the field is off while he is placed, and then comes on with him inside.
        if (comesBack)
            field.IsActive = false;
        // The yaw makes him look against his offset, towards the field, so that holding W walks
        // him into it.
        cistern.Place(field.Position.X + way.X, 0, field.Position.Z + way.Z, Rotations.ToAngles(Rotations.Looking(-way)).Y);
        field.IsActive = true;
        cistern.Game.Play("hold W");
        cistern.Game.Test.Until(IsShocked, seconds: 3);
        cistern.Game.Play("release W");

        for (var step = 0; step < 600; step++)
        {
            // A shock is counted when it ends. The check after the loop that none is running makes
            // sure that one still unfinished can't go uncounted.
            var wasShocked = IsShocked();
            cistern.Game.Test.Step();
            shocks += wasShocked && !IsShocked() ? 1 : 0;
        }

        Assert.True(shocks == 1 && !IsShocked(), $"{where}: {shocks} shocks, and he stands at {cistern.Player.Object.Position}");
        Assert.False(cistern.Game.Get<PlayerStateHolder>().HasState(PlayerState.IsControlDisabled));

        bool IsShocked() => cistern.Game.Get<PlayerStateHolder>().HasState(PlayerState.IsFrozen);
    }

    [Fact]
    public void AnExitThatWasOpenedOnceLetsHimBackInAlsoAfterARestart()
    {
        using var folder = new TempFolder();
        using (var first = Cistern.Quiet(dataFolder: folder.Path))
            first.Game.Play("place -11 0 -16 0 0\nuse Vis_WardExitLock\nwait 1");

        using var cistern = Cistern.Quiet(dataFolder: folder.Path);
        // This time he stands on the other side, looking back with a yaw of 180. Getting from z =
        // -12.5 to beyond -13.9 means that he has passed the door.
        cistern.Game.Play("place -11 0 -12.5 180 0\nwait 0.3\npress E\nwait 1\npress W 1");
        Assert.True(cistern.Player.Object.Position.Z < -13.9f, $"{cistern.Player.Object.Position}");
    }

    [Fact]
    public void ADartFliesBetweenARailingsBars()
    {
        using var cistern = Cistern.Quiet();
        cistern.Game.Play("give Gun\ngive StickyBullet\nplace 12.6 3.5 6 270 20");
        cistern.Play(cistern.Game.Pilot.Hold(ItemType.Gun));
        cistern.Game.Play("press MouseLeft\nwait 1");
        var dart = Assert.Single(cistern.Game.Runtime.Scenes.Active.GetAll<StickyBullet>());
        // The shot starts at x = 12.6, so a dart caught by the railing in front of him would stick
        // far from x = 0.
        Assert.True(dart.Object.Position.X < 0, $"{dart.Object.Position}");
    }

    [Fact]
    public void TheNextPressTakesTheWokenStarKeyFromTheThrone()
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Ghost);
        // The throne keeps the key while it is being woken, so it has to be gone from the
        // inventory when the text appears. A single press must then bring it back.
        cistern.Game.Play("give AlienKey\nplace 20 0 20 0 0\nuse Vis_Throne\nuntil text KEY_ACTIVATED 20\nexpect not item AlienKey");
        cistern.Game.Play("until ready\nwait 0.5\npress E\nuntil item AlienKey 2");
    }

    [Fact]
    public void OpeningACupboardShutsTheLast()
    {
        using var cistern = Cistern.Quiet();
        cistern.Game.Play("place View_LostProperty\nuse Vis_Cupboard1Left\nwait 0.5\nuse Vis_Cupboard3Right\nwait 0.5");
        // Cupboard 1 was opened first and nobody shut it, so only the opening of cupboard 3 can
        // have closed it.
        Assert.False(cistern.Named<CupboardView>("Pt_Cupboard1").IsOpen);
        cistern.Play(cistern.Solver.Take("MedKey"));
        Assert.False(cistern.Game.Get<ItemsHolder>().GetItem(ItemType.MedKey)!.IsThrowable());
    }

    [Fact]
    public void ThePanelTakesOnlyAWokenKeyAndGivesTheGameBackWhenItIsSwitchedOffInItsFilm()
    {
        using var cistern = Cistern.Quiet(DifficultyMode.Ghost);
        // The key is given as it is, without having been on the throne, so the slot must answer
        // that it is locked.
        cistern.Game.Play("give AlienKey\ngive CardRed\nplace 3 3.5 -11.7 0 0\nuse Vis_PortalKeySlot\nuntil text \"USE_LOCKED\" 2");
        cistern.Game.Play("use Vis_PortalButton\nuse Vis_PortalCardSlot\nwait 0.5");
        var panel = cistern.Named<PortalPanelController>(nameof(PortalPanelController));
        Assert.False(panel.RedButton.IsActivated);
        // The panel's film has stopped the game's time. Switching the panel off in the middle of
        // it must set the time scale back to 1, or the game would stay frozen.
        Assert.Equal(0, cistern.Game.Runtime.Clock.TimeScale);

        panel.Enabled = false;
        cistern.Game.Play("until ready 2");
        Assert.Equal(1, cistern.Game.Runtime.Clock.TimeScale);
    }

    [Fact]
    public void HeComesForOneWhoHasSwitchedTheRingOnAndStandsStill()
    {
        using var cistern = Cistern.Quiet();
        cistern.Place(3, 3.5f, -11.7f);
        cistern.Named<PortalPanelController>(nameof(PortalPanelController)).Init(isPortalActivated: true);

        // First comes the film of the ring, which this player hasn't seen yet.
        cistern.Game.Test.Until(() => cistern.Neighbor.State == EnemyState.ChasePlayer, seconds: 25);
        // The player never moves, so the chase has to reach him up on the landing and end in a
        // catch.
        cistern.Game.Test.Until(() => cistern.Neighbor.State == EnemyState.Catch, seconds: 50);
    }

    [Fact]
    public void TheIronDoorLeadsBackUpstairs()
    {
        using var cistern = Cistern.Quiet();
        cistern.Game.Play($"use Vis_IronDoor\nuntil scene {Scenes.Level1} 30");
        cistern.Play(cistern.Solver.Settle());
        // The player and the door's point are looked up after the change of scene, so both belong
        // to the upper level.
        Assert.True(Vector3.Distance(cistern.Player.Object.Position, cistern.Named("Pt_BasementDoor").Position) < 0.5f);
    }

    [Fact]
    public void ALevitatingPlatformTakesThePlayerAlong()
    {
        using var cistern = Cistern.Quiet();
        var raft = cistern.Game.Runtime.CreateObject("Raft");
        raft.Position = new Vector3(8.5f, 1, -3);
        // A solid slab carries the player, while the trigger above it, 1 high, lets the platform
        // notice who stands there.
        raft.Add(new BoxCollider { Size = new Vector3(2, 0.2f, 2) });
        raft.Add(new BoxCollider { Size = new Vector3(2, 1, 2), Center = Vector3.UnitY * 0.5f, IsTrigger = true });
        // The platform is made after the scene was built, so its dependencies have to be injected
        // by hand.
        var platform = raft.Add(cistern.Game.Runtime.Scenes.Active.Container.Inject(
            new LavitatePlatform(raft.AddChild("Looks"), [new(8.5f, 1.6f, 3)]) { Speed = 2 }));
        // It is held back until the player stands on it, or it would leave without him.
        platform.SetAvailableToMove(false);
        cistern.Place(8.5f, 1.15f, -3);
        platform.SetAvailableToMove(true);
        // The way is about 6 long and takes 3 seconds at speed 2, so 4 are enough. He ends at
        // height 1.7: the goal's 1.6 plus half the slab's thickness of 0.2.
        cistern.Run(4);
        Assert.True(Vector3.Distance(cistern.Player.Object.Position, new(8.5f, 1.7f, 3)) < 0.3f, $"{cistern.Player.Object.Position}");
    }
}
