/*
 * Checks how two players share space: they stop each other when they meet, but not through a wall,
 * while one is stunned or when the host has just moved one. A test starts a TestBattle, waits
 * until player 1 sees the match playing, lets the host put both players on chosen spots and feeds
 * the W key to make them run. Player 0 is the host, and seenBy picks whose copy of a player is
 * read. Movement is mostly compared frame by frame, because a short jerk wouldn't show in the end
 * result.
 */
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class ElbowRoomTests
{
    /// <summary>
    /// The last number is the least gap allowed on either screen. It is smaller when both run on
    /// the slow line, because each then meets a picture of the other that lags behind.
    /// </summary>
    [Theory]
    [InlineData(0.02f, 0, true, 1.1f)]
    [InlineData(0.15f, 0.05f, false, 1.1f)]
    [InlineData(0.15f, 0.05f, true, 0.85f)]
    public void WhoRunsIntoAnotherStandsStillBeforeHimAndIsNoCheat(float delay, float loss, bool bothRun, float nearest)
    {
        using var battle = new TestBattle(delay: delay, loss: loss);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        for (var i = 0; i < 2; i++)
        {
            // Player 0 gets z = 8 and looks along +Z, player 1 gets z = 12 and is turned by 180
            // degrees, so they face each other 4 m apart.
            var start = battle.Net[0].CreateObject("Start", new Vector3(-33, 0, 8 + 4 * i));
            start.LocalAngles = new Vector3(0, 180 * i, 0);
            battle.Player(i, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(start);
        }
        battle.Net.Run(1.5f);

        Press(true);
        battle.Net.Run(1.5f);
        var places = Places();
        // The keys are still down, yet both must stand by now. All 60 frames are compared with the
        // same places, so a slow creep fails as well as a tremble.
        for (var frame = 0; frame < 60; frame++)
        {
            battle.Net.Step();
            Assert.All(Places().Zip(places), pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, 0.1f));
        }
        Press(false);
        battle.Net.Run(1);

        Assert.All([0, 1], viewer =>
        {
            var (own, other) = (battle.Player(viewer, viewer).Object, battle.Player(1 - viewer, viewer).Object);
            Assert.InRange(Vector3.Distance(own.Position, other.Position), nearest, 1.65f);
            // Player 0 began at the lower z and must still be there on both screens, or they have
            // run through each other.
            Assert.Equal(viewer == 0, own.Position.Z < other.Position.Z);
        });
        Assert.DoesNotContain(battle.Net.Test(0).Logged(LogKind.Warning), line => line.Contains("speed:"));

        void Press(bool isDown) => Array.ForEach(bothRun ? new[] { 0, 1 } : [1], player => battle.Net[player].Input.FeedKey(Key.W, isDown));

        Vector3[] Places() => [battle.Player(0, 0).Object.Position, battle.Player(1, 1).Object.Position];
    }

    /// <summary>A player who was taken out is put home, past the one who runs, and is shown to move only a moment later.</summary>
    [Fact]
    public void APlayerWhomTheHostMovesBlocksNobodyOnHisWay()
    {
        using var battle = new TestBattle(delay: 0.05f);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        Put(battle, 0, new Vector3(-33, 0, 16));
        Put(battle, 1, new Vector3(-33, 0, 8));
        battle.Net.Run(1);
        var runner = battle.Player(1, seenBy: 1).Object;
        battle.Net[1].Input.FeedKey(Key.W, isDown: true);
        battle.Net.Run(0.3f);

        // Player 0 goes from z = 16 to z = 6 with the runner in between, so his figure may be
        // drawn across the runner's way.
        Put(battle, 0, new Vector3(-33, 0, 6));
        for (var frame = 0; frame < 15; frame++)
        {
            var before = runner.Position;
            battle.Net.Step();
            // A frame lasts 0.02 s, so even the least step of 0.08 m means 4 m/s: the runner is
            // never held up.
            Assert.InRange(Vector3.Distance(before, runner.Position), 0.08f, 0.3f);
        }
    }

    [Fact]
    public void PlayersDoNotBlockEachOtherThroughAWall()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        // Both games get the wall, as each has its own physics. It reaches from z = 5 to z = 15
        // and so covers the whole run.
        for (var i = 0; i < 2; i++)
            battle.Net[i].CreateObject("Wall", new Vector3(-33, 1, 10)).Add(new BoxCollider { Size = new Vector3(0.05f, 2, 10) });
        // Only 0.7 m in x lies between them, less than the gaps kept in the open, so it is the
        // wall that must prevent the blocking.
        Put(battle, 0, new Vector3(-33.35f, 0, 10));
        Put(battle, 1, new Vector3(-32.65f, 0, 7));
        battle.Net.Run(0.5f);
        var runner = battle.Player(1, seenBy: 1).Object;

        battle.Net[1].Input.FeedKey(Key.W, isDown: true);
        battle.Net.Run(0.3f);
        while (runner.Position.Z < 11.5f)
        {
            var before = runner.Position;
            battle.Net.Step();
            Assert.InRange(runner.Position.Z - before.Z, 0.12f, 0.2f);
            Assert.InRange(runner.Position.X, -32.66f, -32.6f);
        }
    }

    [Theory]
    [InlineData(PvPWeaponId.CryoBlaster, PlayerNetState.Frozen, 0)]
    [InlineData(PvPWeaponId.CryoBlaster, PlayerNetState.Frozen, 0.1f)]
    [InlineData(PvPWeaponId.Shocker, PlayerNetState.Shocked, 0.05f)]
    [InlineData(PvPWeaponId.StickyGun, PlayerNetState.Stunned, 0.05f)]
    public void AStunnedPlayerBlocksNobodyAndIsGentlyPushedAsideAfterwards(PvPWeaponId weapon, PlayerNetState state, float delay)
    {
        using var battle = new TestBattle(delay: delay);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        Put(battle, 0, new Vector3(-33, 0, 10));
        Put(battle, 1, new Vector3(-33, 0, 7));
        battle.Net.Run(1);
        Assert.True(battle.Player(0, seenBy: 0).TryHitOnHost(1, weapon));
        battle.Net.Run(0.3f);
        Assert.Equal(state, battle.Player(0, seenBy: 1).State);

        var (thief, owner) = (battle.Player(0, seenBy: 0).Object, battle.Player(1, seenBy: 1).Object);
        battle.Net[1].Input.FeedKey(Key.W, isDown: true);
        // Somebody in the way would stop him about a metre before z = 10, so passing 9.8 shows
        // that he runs into the stunned player.
        battle.Net.Until(() => owner.Position.Z > 9.8f, seconds: 0.6f);
        battle.Net[1].Input.FeedKey(Key.W, isDown: false);
        battle.Net.Until(() => battle.Player(0, seenBy: 0).State == PlayerNetState.Invulnerable);
        Assert.InRange(Vector3.Distance(thief.Position, new Vector3(-33, 0, 10)), 0, 0.1f);

        for (var frame = 0; frame < 60; frame++)
        {
            var before = (thief.Position, owner.Position);
            battle.Net.Step();
            // At most 0.07 m in 0.02 s is 3.5 m/s, so they slide apart over many frames instead of
            // jumping.
            Assert.InRange(Vector3.Distance(before.Item1, thief.Position), 0, 0.07f);
            Assert.InRange(Vector3.Distance(before.Item2, owner.Position), 0, 0.07f);
        }
        Assert.InRange(Vector3.Distance(thief.Position, owner.Position), 0.75f, 1.3f);
    }

    [Fact]
    public void APlayerAtTheSamePlaceAsTheCameraIsNotDrawn()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        Array.ForEach([0, 1], player => Put(battle, player, new Vector3(-33, 0, 10)));
        var figure = battle.Player(1, seenBy: 0).Object.Find("Figure")!;

        // After two frames they still stand in one another, so the figure must be wholly
        // transparent. A second later they have parted.
        battle.Net.Step(2);
        Assert.All(figure.GetAllInChildren<SkinnedRenderer>(), part => Assert.Equal(0, part.Tint.A));
        battle.Net.Run(1);
        Assert.All(figure.GetAllInChildren<SkinnedRenderer>(), part => Assert.Equal(1, part.Tint.A));
    }

    /// <summary>
    /// Doesn't step the net, so the caller must let time pass before a guest knows his new place.
    /// The target object isn't turned, so the player looks along +Z.
    /// </summary>
    private static void Put(TestBattle battle, int player, Vector3 place) =>
        battle.Player(player, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(battle.Net[0].CreateObject("Place", place));
}
