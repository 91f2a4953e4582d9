/*
 * Plays battles between several games joined by a simulated network and checks that the host and
 * the clients agree on movement, hits, seats and scenery. Game 0 is the host, and the methods that
 * end in OnHost are called on its objects. Player(1, seenBy: 0) is player 1 as game 0 sees him, so
 * comparing two views of one player shows what has crossed the net. A test therefore runs or steps
 * the net between an action in one game and a look at another. A player who comes back has a new
 * client number, 11 in place of 1.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class ArenaTests
{
    /// <summary>
    /// Room for four. Tests that use it with only two players and need the match to run call
    /// StartBattle themselves.
    /// </summary>
    private static readonly PvPBattleSettings TwoAgainstTwo = new(2, PvPModeId.TeamFight, PvPMapId.City);

    [Fact]
    public void TwoPlayersMeetAndEachSeesTheOtherRun()
    {
        // Some delay and loss on the line make sure that the checks below don't hold on a perfect
        // connection only.
        using var battle = new TestBattle(delay: 0.075f, loss: 0.05f);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);

        var start = battle.Player(1, seenBy: 0).Object.Position;
        battle.Net[1].Input.FeedKey(Key.W, isDown: true);
        battle.Net.Run(1);
        Assert.Equal("run", battle.Player(1, seenBy: 0).Object.GetInChildren<Animator>()!.Current().Name);
        battle.Net[1].Input.FeedKey(Key.W, isDown: false);
        // The second after the key is released lets the runner stop and the host's view catch up
        // with his own, or the two positions couldn't be compared so closely.
        battle.Net.Run(1);

        var (here, there) = (battle.Player(1, seenBy: 1).Object.Position, battle.Player(1, seenBy: 0).Object.Position);
        // One second of running must carry him 6 to 8 units, measured wholly in the host's view.
        Assert.InRange(Vector3.Distance(start, there), 6, 8);
        Assert.InRange(Vector3.Distance(here, there), 0, 0.05f);
        Assert.Equal((PvPBase.B, "Player 1"), (battle.Player(1, seenBy: 0).Base, battle.Player(1, seenBy: 0).Nickname));
        // An honest run must not leave a speed warning with the host, even when packets come late
        // or get lost.
        Assert.DoesNotContain(battle.Net.Test(0).Logged(LogKind.Warning), line => line.Contains("speed:"));
    }

    [Fact]
    public void ANameStandsAboveTheTallestCostume()
    {
        using var battle = new TestBattle(joins: false);
        // The costume is chosen before anyone joins, which is why the battle is created without
        // joins.
        battle.Session(1).SkinId = "SKIN_NEIGHBOUR_2_BEE";
        battle.Join(0);
        battle.Join(1);

        var bee = battle.Player(1, seenBy: 0).Object;
        // The height of the skin tells when the costume is there. The step after it gives the name
        // tag a frame in which to move up.
        battle.Net.Until(() => bee.Require<NetPlayerVisual>().SkinTop > 2.5f);
        battle.Net.Step();
        Assert.InRange(bee.Find("NameTag")!.Position.Y - bee.Position.Y, 2.8f, 3.2f);
    }

    [Fact]
    public void WhoComesBackHoldsHisWeaponAsBefore()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(0).State == MatchState.Playing);
        var before = FingerOf(1);

        battle.Network(1).ShutDown();
        // The host must have dropped the old client first, so that this is a true return and not a
        // second line beside the first.
        battle.Net.Until(() => battle.Network(0).Clients.Count == 1);
        Assert.True(battle.Net.Test(1).Await(battle.Session(1).JoinAsync("ABC123")));
        battle.Net.Until(() => battle.Network(1).IsConnected);
        // The rotation of one finger bone stands for the grip on the weapon. It is read from the
        // host's view both times, first for client 1 and then for client 11.
        Assert.InRange(Rotations.Between(before, FingerOf(11)), 0, 5);

        Quaternion FingerOf(int client)
        {
            SceneObject? figure = null;
            // The figure may not have its bones yet when the player appears, so the bone is looked
            // up again until it is found. The second after that lets the pose settle.
            battle.Net.Until(() => (figure = battle.Player(client, seenBy: 0).Object.Find("BipRFinger1")) is not null);
            battle.Net.Run(1);
            return figure!.LocalRotation;
        }
    }

    [Fact]
    public void AJumpReachesAStepAndACrouchIsSeenByAll()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(0).State == MatchState.Playing);
        var me = battle.Player(0, seenBy: 0).Object.Require<NetPlayerController>();
        var (floor, top) = (me.Object.Position.Y, 0f);

        battle.Get<PvPControls>(0).Jump();
        // The peak lies somewhere within these 60 frames, so the highest point is kept and not the
        // last.
        for (var frame = 0; frame < 60; frame++)
        {
            battle.Net.Step();
            top = MathF.Max(top, me.Object.Position.Y);
        }
        Assert.InRange(top - floor, 1.35f, 1.55f);

        battle.Get<PvPControls>(0).Crouch();
        battle.Net.Run(0.5f);
        // Read from the other game's copy: both the crouch and the lower collider have to arrive
        // there, not only the state.
        Assert.True(battle.Player(0, seenBy: 1).Object.Require<NetPlayerController>().IsCrouched);
        Assert.Equal(1, battle.Player(0, seenBy: 1).Object.Require<CapsuleCollider>().Height);
    }

    [Fact]
    public void WhoeverFliesThroughTheArenaIsPutBack()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(0).State == MatchState.Playing);
        battle.Net.Run(1);
        var cheat = battle.Player(1, seenBy: 1).Object;
        // Vector3 is a struct, so this keeps the old place while the object moves.
        var honest = cheat.Position;

        // Only the client's own copy is moved, without the host. Afterwards both views must show
        // the old place: the host hasn't accepted the jump, and the client has been set back.
        cheat.Require<NetPlayerController>().Place(Vector3.Zero, 0, 0);
        battle.Net.Run(1);

        Assert.InRange(Vector3.Distance(honest, cheat.Position), 0, 0.1f);
        Assert.InRange(Vector3.Distance(honest, battle.Player(1, seenBy: 0).Object.Position), 0, 0.1f);
    }

    [Fact]
    public void AFullOrRunningBattleRefusesStrangersButNotWhoWasInIt()
    {
        using var battle = new TestBattle(players: 4, joins: false);
        battle.Join(0);
        battle.Join(1);
        // The default battle has room for two, so the third player finds it full.
        Assert.Equal("full", RefusalOf(2));

        battle.Network(1).ShutDown();
        battle.Net.Until(() => battle.Network(0).Clients.Count == 1);
        // A place is free now, yet the reason changes from "full" to "started", because the match
        // has begun and player 2 was never in it.
        Assert.Equal("started", RefusalOf(2));

        // The client claims to be a player who may return, and can't prove it.
        battle.Session(3).PlayerId = "player1";
        Assert.Equal("bad_payload", RefusalOf(3));

        // The true player 1 gets in where the others were refused. The code is written in small
        // letters here and in capitals elsewhere, and both must work.
        Assert.True(battle.Net.Test(1).Await(battle.Session(1).JoinAsync("abc123")));
        battle.Net.Until(() => battle.Network(1).Of<NetPlayerState>(11) is not null);
        Assert.Equal(PvPBase.B, battle.Player(11, seenBy: 0).Base);

        string? RefusalOf(int player)
        {
            // The join itself reports success even for one who is refused. The reason comes later
            // in LastError, so the net has to run until it is set.
            Assert.True(battle.Net.Test(player).Await(battle.Session(player).JoinAsync("abc123")));
            battle.Net.Until(() => battle.Session(player).LastError is not null);
            return battle.Session(player).LastError;
        }
    }

    [Fact]
    public void APlayerHasOneSeat_WhateverLinesHeOpens()
    {
        // With teams of two there is room left, so a refusal here can't come from a full battle.
        using var battle = new TestBattle(players: 3, PvPBattleSettings.Default with { TeamSize = 2 }, joins: false);
        battle.Session(0).IsFromLobby = true;
        battle.Join(0);
        battle.Join(1);

        // The host hasn't noticed yet that the old line is dead.
        battle.Net.Relay.Cut.Add(1);
        // The line is cut before the shutdown, so the host hears no goodbye and still counts two
        // clients 1.5 seconds later.
        battle.Network(1).ShutDown();
        battle.Net.Run(1.5f);
        Assert.Equal(2, battle.Network(0).Clients.Count);
        Assert.True(battle.Net.Test(1).Await(battle.Session(1).JoinAsync("abc123")));
        battle.Net.Until(() => battle.Network(1).Of<NetPlayerState>(11) is not null);
        // Client 11 must have taken the place of client 1. A list of 0, 1 and 11 would mean two
        // seats for one player.
        Assert.Equal([0UL, 11UL], battle.Network(0).Clients);

        battle.Session(2).PlayerId = "";
        Assert.True(battle.Net.Test(2).Await(battle.Session(2).JoinAsync("abc123")));
        battle.Net.Until(() => battle.Session(2).LastError is not null);
        Assert.Equal("bad_payload", battle.Session(2).LastError);
    }

    [Fact]
    public void ATeamThatNobodyComesBackToGivesUp()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(0).State == MatchState.Playing);
        // The line is cut and nobody shuts down, so each side has to find out by itself that the
        // other is gone.
        battle.Net.Relay.Cut.Add(1);

        battle.Net.Until(() => battle.Match(0).State == MatchState.Finished, seconds: 30);
        battle.Net.Step();

        // Each side knows only that the other is missing, so both count a win, the host with
        // "Forfeit" and the client with "opponent_left".
        Assert.Equal((PvPLocalOutcome.Win, "Forfeit"), (battle.Get<PvPLocalResult>(0).Outcome, battle.Get<PvPLocalResult>(0).Reason));
        Assert.Equal((PvPLocalOutcome.Win, "opponent_left"), (battle.Get<PvPLocalResult>(1).Outcome, battle.Get<PvPLocalResult>(1).Reason));
    }

    [Fact]
    public void WhoLeavesLastHasHisWholeTimeToComeBack()
    {
        using var battle = new TestBattle(players: 4, TwoAgainstTwo);
        battle.Net.Until(() => battle.Match(0).State == MatchState.Playing);
        battle.Network(1).ShutDown();
        // Players 1 and 3 make up one team, and they leave 12 seconds apart.
        battle.Net.Run(12);
        battle.Network(3).ShutDown();

        // At the first check player 1 has been gone for 26 seconds but player 3 for only 14, and
        // the match goes on. At 16 seconds it is over, so the time to come back counts from the
        // last one to leave.
        battle.Net.Run(14);
        Assert.Equal(MatchState.Playing, battle.Match(0).State);
        battle.Net.Run(2);
        Assert.Equal((MatchState.Finished, MatchResult.RedWin), (battle.Match(0).State, battle.Match(0).Result));
    }

    [Fact]
    public void AHitSendsAPlayerHomeScoresAndIsToldToAll()
    {
        using var battle = new TestBattle(players: 2, TwoAgainstTwo);
        // Two players don't fill a battle for four, so the host has to start it.
        Assert.True(battle.Session(0).StartBattle());
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var news = new News();
        battle.Get<Gloamvale.Game.Core.Events.EventAggregator>(1).Subscribe<ITakenOutEvent>(news);
        battle.Player(1, seenBy: 1).Object.Require<NetPlayerController>().Place(new Vector3(32, 0, 3), 0, 0);
        battle.Net.Run(0.5f);
        var target = battle.Player(1, seenBy: 0);

        Assert.True(target.TryHitOnHost(0, PvPWeaponId.CryoBlaster));
        // The player is already out when the second hit comes in the same moment, so it must be
        // refused, or one shot would score twice.
        Assert.False(target.TryHitOnHost(0, PvPWeaponId.CryoBlaster));
        battle.Net.Run(0.5f);

        // Score, state and news are all read in game 1, though the hit was made on the host.
        // Assert.Single also makes sure that the news came only once.
        Assert.Equal((1, 0), (battle.Match(1).ScoreRed, battle.Match(1).ScoreGreen));
        Assert.Equal((PlayerNetState.Out, 5f), (battle.Player(1, seenBy: 1).State, battle.Player(1, seenBy: 1).OutSeconds));
        Assert.Equal("1 by 0", Assert.Single(news.Heard));

        // Without a mate the camera looks over the player's own shoulder.
        var home = battle.Get<PvPSceneRefs>(0).SpawnPoint(PvPBase.B, 0).Position;
        Assert.InRange(Vector3.Distance(home, battle.Player(1, seenBy: 1).Object.Position), 0, 0.1f);
        Assert.InRange(Vector3.Distance(home, battle.Net[1].Drawing.MainCamera!.Object.Position), 0, 5);

        // The weapon in his hand goes with him.
        battle.Net.Run(4.6f);
        Assert.InRange(Vector3.Distance(target.Object.Position, target.Object.Find("Held")!.Position), 0, 2);
        Assert.Equal(PlayerNetState.Invulnerable, battle.Player(1, seenBy: 1).State);
    }

    [Fact]
    public void TheCameraThatFollowsAMateHasNoWallBeforeHim()
    {
        using var battle = new TestBattle(players: 4, TwoAgainstTwo);
        battle.Net.Until(() => battle.Match(0).State == MatchState.Playing);
        var mate = battle.Player(2, seenBy: 0).Object;
        var backToTheHouses = battle.Net[0].CreateObject("Point", new Vector3(-33.5f, 0, 12));
        backToTheHouses.LocalAngles = new Vector3(0, 90, 0);
        // The mate is put with his back to the houses, where a camera set behind him could easily
        // end up beyond a wall.
        mate.Require<NetPlayerController>().TeleportOnHost(backToTheHouses);
        battle.Net.Run(0.5f);
        // Being put out is what makes player 0's camera follow his mate.
        battle.Player(0, seenBy: 0).TryHitOnHost(1, PvPWeaponId.AppleGun);

        for (var frame = 0; frame < 120; frame++)
        {
            battle.Net.Step();
            var eye = battle.Net[0].Drawing.MainCamera!.Object.Position;
            // The camera has three frames to get to the mate. From then on each frame is checked,
            // from a point one unit above his position to the eye, so that even a brief jump
            // behind a wall fails.
            Assert.True(frame < 3 || !battle.Net[0].Physics.IsWallBetween(mate.Position + Vector3.UnitY, eye), $"{frame}: {eye}");
        }
    }

    [Fact]
    public void AnAppleThrownJustAsThePlayerIsPutOutIsNoCheat()
    {
        using var battle = new TestBattle(players: 2, TwoAgainstTwo, delay: 0.05f);
        Assert.True(battle.Session(0).StartBattle());
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var (target, here) = (battle.Player(1, seenBy: 0), battle.Player(1, seenBy: 1));
        var away = battle.Net[0].CreateObject("Away");
        away.Position = new Vector3(8, 0, 6);
        // He is taken away from his base, so that being sent home changes his place at the very
        // moment of the throw.
        target.Object.Require<NetPlayerController>().TeleportOnHost(away);
        target.TryHoldOnHost(PvPItemId.Apple);
        battle.Net.Run(1);

        target.TryHitOnHost(0, PvPWeaponId.AppleGun);
        // Stops as soon as the client learns that he is out, so the throw falls right at the
        // change.
        battle.Net.Until(() => here.State == PlayerNetState.Out);
        battle.Get<PvPControls>(1).Throw(1);
        battle.Net.Run(0.5f);

        // The host must not take the late throw for a false aim, and must still count ten apples
        // for him.
        Assert.DoesNotContain(battle.Net.Test(0).Logged(LogKind.Warning), line => line.Contains("bad_aim"));
        Assert.Equal(10, target.Inventory.Apples);
    }

    [Fact]
    public void AnEmptyGunLoadsItselfFromABatteryAndTakesItsTime()
    {
        using var battle = new TestBattle(players: 1);
        var player = battle.Player(0, seenBy: 0);
        Assert.Equal(SwitchReject.Locked, player.TryHoldOnHost(PvPItemId.EggGun));
        Assert.Equal(SwitchReject.None, player.TryHoldOnHost(PvPItemId.CryoBlaster));
        // No time has passed since the switch, so the gun isn't in his hand yet.
        Assert.Equal(FireReject.Switching, player.TryUseShotOnHost());

        // After 0.6 seconds the switch is over, and what refuses the shot now is the loading.
        battle.Net.Run(0.6f);
        Assert.Equal([FireReject.Reloading, FireReject.Reloading], [player.TryUseShotOnHost(), player.TryUseShotOnHost()]);

        // Loading shows at once, and not only in the next frame.
        Assert.NotNull(player.Object.Require<GunLoading>().Share);
        battle.Net.Run(2.1f);
        // The first shot goes off once the gun is loaded, and the second in the same moment comes
        // too soon.
        Assert.Equal([FireReject.None, FireReject.TooSoon], [player.TryUseShotOnHost(), player.TryUseShotOnHost()]);
        // Three shots are left after one was fired, so a single battery has loaded four.
        Assert.Equal((3, 5), (player.Inventory.CryoShots, player.Inventory.Batteries));

        player.TryHoldOnHost(PvPItemId.Battery);
        for (var left = 5; left > 0; left--)
            Assert.True(player.TryTakeThrownOnHost(out _));
        // The fifth throw uses up the last battery, and the hand goes back to the gun it held
        // before.
        Assert.Equal(PvPItemId.CryoBlaster, player.Held);
    }

    [Fact]
    public void OfTwoWhoReachAnAppleTheNearerOneHasIt()
    {
        using var battle = new TestBattle(players: 4, new(2, PvPModeId.CaptureConsole, PvPMapId.City));
        battle.Net.Until(() => battle.Match(0).State == MatchState.Playing);
        var apple = AppleNet.OfBase(battle.Network(0), PvPBase.A)!;
        // The farther thief is placed first and has the lower number, so neither order nor number
        // can give the apple to player 3, only the distance of 0.3 against 0.9.
        foreach (var (thief, distance) in new[] { (1, 0.9f), (3, 0.3f) })
        {
            var place = battle.Net[0].CreateObject("Place", apple.Object.Position + Vector3.UnitX * distance);
            battle.Player(thief, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(place);
        }

        // A single step, so that both are within reach when the host decides.
        battle.Net.Step();
        Assert.Equal(3ul, apple.Carrier);
    }

    [Fact]
    public void BrokenWindowsAreBrokenForWhoComesLater()
    {
        using var battle = new TestBattle(players: 2, TwoAgainstTwo, joins: false);
        battle.Join(0);
        var window = battle.Get<PvPSceneRefs>(0).FindGlass(2)!;
        // Broken before player 1 joins, so he can know of it only from what the match tells a
        // newcomer. FindGlass counts from one: number 2 is the second window in the list below.
        battle.Match(0).BreakGlassOnHost(window, "a test");
        battle.Join(1);

        Assert.Equal([false, true, false, false], battle.Get<PvPSceneRefs>(1).Windows.Select(each => each.IsBroken));
        // A broken window must also stop being an obstacle, so its colliders have to be off.
        Assert.All(window.Object.Components.OfType<Collider>(), pane => Assert.False(pane.Enabled));

        // Whoever joins has only the windows broken that are broken in this match, and not those of another one before.
        var other = battle.Get<PvPSceneRefs>(1).FindGlass(3)!;
        // This breaks the window in game 1 only and the match knows nothing of it, as if it were
        // left over from another battle. After the next join it must be whole again, colliders
        // included.
        other.ShowBroken(withEffect: false);
        battle.Session(1).Leave();
        battle.Net.Until(() => !battle.Session(1).IsConnected);
        Assert.True(battle.Net.Test(1).Await(battle.Session(1).JoinAsync("ABC123")));
        battle.Net.Until(() => battle.Network(1).IsConnected);
        Assert.Equal([false, true, false, false], battle.Get<PvPSceneRefs>(1).Windows.Select(each => each.IsBroken));
        Assert.All(other.Object.Components.OfType<Collider>(), pane => Assert.True(pane.Enabled));
    }

    /// <summary>
    /// Keeps each event as text, such as "1 by 0" for player 1 put out by player 0, so that a test
    /// can compare what was heard and how often.
    /// </summary>
    private sealed class News : ITakenOutEvent
    {
        public List<string> Heard { get; } = [];

        public void OnEvent(NetPlayerState target, ulong by) => Heard.Add($"{target.Owner} by {by}");
    }
}
