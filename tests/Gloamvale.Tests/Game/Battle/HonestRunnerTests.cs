/*
 * Makes sure that the host's checks against cheats spare honest players when the line is slow,
 * loses packets or breaks, or when the host itself hangs. The first test feeds PvPSpeedCheck from
 * a bare network object, while the others play a battle and look for warnings in the host's log.
 * Most of them start from BeginInALongStreet, which gives the guest room to run and a gun.
 * Net.Relay makes the line worse during a test.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class HonestRunnerTests
{
    [Fact]
    public void WhoRunsFiveMinutesOnABadLineIsNeverSentBack()
    {
        using var net = new TestNetwork(players: 2, delay: 0.075f, loss: 0.05f, prepare: runtime =>
            runtime.Content.AddNetworkTemplate("Runner", root => root.Add<ClientNetworkTransform>()));
        net[0].Network.SpawnFor(1, net[0].Content.Require<Template>("Runner").Instantiate(net[0].Scenes.Active.Container));
        net.Until(() => net[1].Network.Of<ClientNetworkTransform>(1) is not null);
        var (runner, seen) = (net[1].Network.Of<ClientNetworkTransform>(1)!.Object, net[0].Network.Of<ClientNetworkTransform>(1)!.Object);

        // One check is used for the whole run, as it judges a position by those before it. The
        // fixed seed makes the turns the same in each run.
        var (check, config, random) = (new PvPSpeedCheck(), PvPMatchConfig.Defaults, new Random(1));
        var way = Vector3.UnitX;
        for (var frame = 0; frame < 300 / TestRuntime.FrameTime; frame++)
        {
            // Every ten seconds the line breaks for half a second.
            if (frame % 500 == 0)
                net.Relay.Cut.Add(1);
            else if (frame % 500 == 25)
                net.Relay.Cut.Clear();
            if (frame % 25 == 0)
                way = Vector3.Transform(Vector3.UnitX, Rotations.FromAngles(0, random.Between(0, 360)));
            // He runs at the usual speed but is measured against MaxSpeed. After a break the way
            // of half a second arrives at once, and the check has to allow for that.
            runner.Position += way * config.MoveSpeed * TestRuntime.FrameTime;
            net.Step();
            Assert.True(
                check.Sample(seen.Position, net[0].Clock.Time, config.MaxSpeed, out var moved, out var allowed),
                $"{moved} m, where {allowed} were allowed, at {frame * TestRuntime.FrameTime} s");
        }
    }

    /// <summary>What the player has run meanwhile reaches the host in one frame.</summary>
    [Theory]
    [InlineData(1.5f, 0)]
    [InlineData(2.4f, 0)]
    [InlineData(14, 0)]
    [InlineData(0, 1.5f)]
    public void WhoRunsWhileTheHostHangsOrTheLineStallsIsSoonSeenWhereHeIs(float hang, float stall)
    {
        using var battle = BeginInALongStreet();
        var (runner, seen) = (battle.Player(1, seenBy: 1).Object, battle.Player(1, seenBy: 0).Object);

        battle.Net[1].Input.FeedKey(Key.W, isDown: true);
        battle.Net.Run(0.5f);
        if (hang > 0)
            battle.Net.Hang(0, hang);
        for (var left = stall; left > 0; left -= TestRuntime.FrameTime)
        {
            // What is sent later travels for a shorter time, so it all arrives together. With a
            // stall of 1.5 s, a packet sent at once takes 1.5 s and one sent after 1 s takes 0.5
            // s.
            battle.Net.Relay.Delay = MathF.Max(left, 0.05f);
            battle.Net.Step();
        }
        battle.Net.Relay.Delay = 0.05f;

        battle.Net.Run(1);
        // While he runs, the host's picture lags a little behind. Once he has stopped, it must
        // match within 5 cm.
        Assert.InRange(Vector3.Distance(runner.Position, seen.Position), 0, 2);
        battle.Net[1].Input.FeedKey(Key.W, isDown: false);
        battle.Net.Run(1);
        Assert.InRange(Vector3.Distance(runner.Position, seen.Position), 0, 0.05f);
        // He began at z = -16, so he has come at least 15 m and wasn't put back to the start.
        Assert.InRange(runner.Position.Z, -1, 20);
        Assert.DoesNotContain(battle.Net.Test(0).Logged(LogKind.Warning), line => line.Contains("speed:"));
    }

    /// <summary>The shot is sent again after the break, so that the host gets it later than the steps that followed it.</summary>
    [Fact]
    public void AShotCountsThoughTheLineWasBrokenAndItsShooterRanOn()
    {
        using var battle = BeginInALongStreet();
        battle.Net.Relay.Cut.Add(1);
        battle.Get<PvPControls>(1).Fire();
        // Sends the shot into the broken line before the run begins, so it belongs to the place
        // where he stood.
        battle.Net.Step();
        battle.Net[1].Input.FeedKey(Key.W, isDown: true);
        battle.Net.Run(1.3f);
        battle.Net.Relay.Cut.Clear();
        battle.Net.Run(0.5f);
        // The host took one of ten apples for the shot, which shows that it was accepted.
        Assert.Equal(9, battle.Player(1, seenBy: 0).Inventory.Apples);
    }

    [Fact]
    public void WhoShootsBeforeHeHearsThatHeWasMovedIsNoCheat_ThoughTheHostHangs()
    {
        using var battle = BeginInALongStreet();
        battle.Player(1, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(
            battle.Net[0].CreateObject("Point", new Vector3(32, 0, -4.2f)));
        // One frame is shorter than the delay of 0.05 s, so the guest still fires from the old
        // place, far from where the host has him.
        battle.Net.Step();
        battle.Get<PvPControls>(1).Fire();
        battle.Net.Hang(0, 2.3f);
        battle.Net.Run(0.5f);
        // The shot isn't counted, as no apple is missing, but it mustn't be reported as cheating
        // either.
        Assert.Equal(10, battle.Player(1, seenBy: 0).Inventory.Apples);
        Assert.DoesNotContain(battle.Net.Test(0).Logged(LogKind.Warning), line => line.Contains("bad_aim"));
    }

    [Fact]
    public void WhoIsPressedThroughAWallByOthersStaysOnHisSide()
    {
        using var battle = new TestBattle(delay: 0.05f);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        battle.Player(1, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(
            battle.Net[0].CreateObject("Beside a wall", new Vector3(14.5f, 0, -5.5f)));
        battle.Net.Run(1);

        var pressed = battle.Player(1, seenBy: 1).Object;
        for (var frame = 0; frame < 50; frame++)
        {
            // Changes the position directly, past the usual movement. Over 50 frames this would
            // carry him 5 m through the wall if nothing held him back.
            pressed.Position -= Vector3.UnitX * 0.1f;
            battle.Net.Step();
        }
        battle.Net.Run(1);
        Assert.InRange(pressed.Position.X, 14.2f, 14.6f);
        Assert.DoesNotContain(battle.Net.Test(0).Logged(LogKind.Warning), line => line.Contains("speed:"));
    }

    /// <summary>
    /// The host moves the guest, because it wouldn't believe such a jump from the guest himself.
    /// The 2.5 s let the new place and the gun reach him before a test begins.
    /// </summary>
    private static TestBattle BeginInALongStreet()
    {
        var battle = new TestBattle(delay: 0.05f);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var player = battle.Player(1, seenBy: 0);
        player.Object.Require<NetPlayerController>().TeleportOnHost(battle.Net[0].CreateObject("Long street", new Vector3(-24, 0, -16)));
        player.TryHoldOnHost(PvPItemId.AppleGun);
        battle.Net.Run(2.5f);
        return battle;
    }
}
