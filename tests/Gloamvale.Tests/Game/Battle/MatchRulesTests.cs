/*
 * Checks the rules of a match and the seating of its players without a scene or network.
 * MatchRules gets the time with each call, so the tests move the clock by passing numbers; its
 * methods return whether they changed anything. TeamRoster ties a seat to the player's name, so a
 * player who comes back under a new client id can find it again.
 */
using Gloamvale.Game.Battle.Rules;
using static Gloamvale.Game.Battle.Rules.MatchState;

namespace Gloamvale.Tests.Game.Battle;

public sealed class MatchRulesTests
{
    /// <summary>Who scores while the match runs (A, B), with "|" when the time is up.</summary>
    [Theory]
    [InlineData("|", 0, null, MatchResult.Draw, MatchEndReason.TimeUp)]
    [InlineData("B|", 0, null, MatchResult.GreenWin, MatchEndReason.TimeUp)]
    [InlineData("AABB|B", 60, null, MatchResult.GreenWin, MatchEndReason.OvertimeCapture)]
    [InlineData("AB||", 60, null, MatchResult.Draw, MatchEndReason.OvertimeDraw)]
    [InlineData("ABAA", 60, null, MatchResult.RedWin, MatchEndReason.Captures)]
    [InlineData("BB|", 0, PvPBase.A, MatchResult.RedWin, MatchEndReason.TimeUp)]
    public void AMatchEndsAsItsScoreAndClockSay(string course, double overtime,
        PvPBase? timeUpWinner, MatchResult result, MatchEndReason reason)
    {
        // With a time-up winner the score does not matter at the end: "BB|" stands 0 to 2, yet red
        // wins.
        var rules = new MatchRules(capturesToWin: 3, matchSeconds: 300, overtime, timeUpWinner);
        rules.StartCountdown(100);
        Assert.False(rules.Capture(PvPBase.A));
        // The countdown lasts five seconds, from 100 to 105, and captures before its end are
        // refused.
        Assert.False(rules.Tick(104.9));
        Assert.True(rules.Tick(105));

        var now = 105d;
        foreach (var step in course)
        {
            Assert.True(rules.IsRunning);
            // Jumps exactly to the end of the current period. In "AB||" the first step goes from
            // 105 to 405 and the second, through overtime, to 465.
            if (step == '|')
                Assert.True(rules.Tick(now += rules.TimeLeft(now)));
            else
                Assert.True(rules.Capture(step == 'A' ? PvPBase.A : PvPBase.B));
        }

        Assert.Equal((Finished, result, reason), (rules.State, rules.Result, rules.EndReason));
        Assert.Equal((course.Count(step => step == 'A'), course.Count(step => step == 'B')), (rules.ScoreRed, rules.ScoreGreen));
        // The chain reaches its last call only if every one before it returns false, so a finished
        // match takes no further change.
        Assert.False(rules.Capture(PvPBase.A) || rules.Forfeit(PvPBase.A) || rules.Tick(1e6) || rules.StartCountdown(1e6));
    }

    [Fact]
    public void ATeamCanGiveUpFromTheCountdownOnButNotBefore()
    {
        var rules = new MatchRules(0, 300, 60, null);

        Assert.False(rules.Tick(100) || rules.Forfeit(PvPBase.A));
        rules.StartCountdown(100);
        Assert.True(rules.Forfeit(PvPBase.A));
        Assert.Equal((MatchResult.GreenWin, MatchEndReason.Forfeit, 0), (rules.Result, rules.EndReason, rules.TimeLeft(100)));
    }

    [Fact]
    public void PlayersAreSpreadOverTheTeamsAndFindTheirSeatsAgain()
    {
        var roster = new TeamRoster(2);

        Assert.Equal(["A0", "B0", "A1", "B1", "full"],
            new[] { "ann", "bob", "cid", "dan", "eve" }.Select((name, i) => Seat((ulong)i + 1, name)));
        // His seat is still taken by himself; only after Remove is it one to return to.
        Assert.False(roster.MayReturn("cid"));

        roster.Remove(3);
        Assert.True(roster.MayReturn("cid"));
        // The player eve never had a seat, and an empty name matches nobody.
        Assert.False(roster.MayReturn("eve") || roster.MayReturn(""));
        Assert.Equal("A1", Seat(6, "cid"));

        // Somebody else took the seat, so the player goes where there is room.
        roster.Remove(6);
        Assert.Equal("A1", Seat(7, "eve"));
        roster.Remove(2);
        // A seat is free again, but not the one cid had, so he has no claim and is placed like a
        // newcomer.
        Assert.False(roster.MayReturn("cid"));
        Assert.Equal("B0", Seat(8, "cid"));

        string Seat(ulong client, string player) => roster.Assign(client, player, out var team, out var slot) ? $"{team}{slot}" : "full";
    }
}
