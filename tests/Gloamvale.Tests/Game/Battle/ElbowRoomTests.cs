using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class ElbowRoomTests
{
    /// <summary>On a slow line two who run may miss each other, but not one who stands.</summary>
    [Theory]
    [InlineData(0.02f, true)]
    [InlineData(0.15f, false)]
    public void WhoRunsIntoAnotherStandsBeforeHimAndIsNoCheat(float delay, bool bothRun)
    {
        using var battle = new TestBattle(delay: delay);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        for (var i = 0; i < 2; i++)
        {
            var start = battle.Net[0].CreateObject("Start", new Vector3(-33, 0, 8 + 4 * i));
            start.LocalAngles = new Vector3(0, 180 * i, 0);
            battle.Player(i, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(start);
        }
        battle.Net.Run(1.5f);

        Press(true);
        battle.Net.Run(2);
        Press(false);
        battle.Net.Run(1);

        Assert.All([0, 1], viewer =>
        {
            var (own, other) = (battle.Player(viewer, viewer).Object, battle.Player(1 - viewer, viewer).Object);
            Assert.InRange(Vector3.Distance(own.Position, other.Position), 0.75f, 1.5f);
            Assert.True(other.Find("Figure")!.IsActive);
        });
        Assert.DoesNotContain(battle.Net.Test(0).Logged(LogKind.Warning), line => line.Contains("speed:"));

        void Press(bool isDown) => Array.ForEach(bothRun ? new[] { 0, 1 } : [1], player => battle.Net[player].Input.FeedKey(Key.W, isDown));
    }

    [Fact]
    public void WhoStandsInThePlayersEyeIsntDrawnUntilTheyHaveParted()
    {
        using var battle = new TestBattle();
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        var start = battle.Net[0].CreateObject("Start", new Vector3(-33, 0, 10));
        Array.ForEach([0, 1], player => battle.Player(player, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(start));
        var figure = battle.Player(1, seenBy: 0).Object.Find("Figure")!;

        battle.Net.Step(2);
        Assert.False(figure.IsActive);
        battle.Net.Run(1);
        Assert.True(figure.IsActive);
    }
}
