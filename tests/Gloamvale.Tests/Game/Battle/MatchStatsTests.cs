/*
 * Checks the numbers and words with which a finished match is reported. PvPMatchStats is fed one
 * observation after another and counts changes, not observations, so a state seen twice adds
 * nothing. The remaining tests cover pure functions: the word for the end, the median round trip
 * and the reading of a verdict.
 */
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Rules;
using static Gloamvale.Game.Battle.Rules.PlayerNetState;

namespace Gloamvale.Tests.Game.Battle;

public sealed class MatchStatsTests
{
    [Fact]
    public void OnlyWhatThePlayerDidAndSufferedIsCounted()
    {
        var stats = new PvPMatchStats();
        // The player is out of action twice, once from Frozen to Stunned and once as Out, which is
        // seen twice.
        foreach (var state in new[] { Normal, Frozen, Stunned, Invulnerable, Normal, Out, Out })
            stats.ObserveLocal(state);
        foreach (var (state, isByLocal)
            in new[] { (Frozen, true), (Frozen, true), (Normal, true), (Shocked, false), (Normal, true), (Out, true) })
            stats.ObserveEnemy(7, state, isByLocal);
        Assert.Equal((2, 2), (stats.FreezesTaken, stats.FreezesDealt));

        // The player brings one apple home. A mate brings the next, which the player takes anew at once.
        // His second one counts a moment after he has let go of it.
        foreach (var (now, hasApple, score)
            in new[] { (0d, true, 0), (1, true, 1), (2, false, 1), (3, true, 1), (3.1, true, 2), (4, true, 2), (4.2, false, 3) })
            stats.ObserveApple(hasApple, score, now);
        // The score rises by three, but one of these points is the mate's.
        Assert.Equal(2, stats.ApplesBrought);
    }

    /// <summary>
    /// The reason can outweigh the outcome: a win with "host_left" is reported as host_left, not as
    /// a win.
    /// </summary>
    [Theory]
    [InlineData(PvPLocalOutcome.Win, "Captures", "win")]
    [InlineData(PvPLocalOutcome.Win, "host_left", "host_left")]
    [InlineData(PvPLocalOutcome.Win, "opponent_left", "forfeit_win")]
    [InlineData(PvPLocalOutcome.Loss, "Forfeit", "forfeit_loss")]
    [InlineData(PvPLocalOutcome.Draw, "OvertimeDraw", "draw")]
    [InlineData(PvPLocalOutcome.None, "", "disconnect")]
    public void EachWayInWhichAMatchEndsIsReportedUnderItsName(PvPLocalOutcome outcome, string reason, string word) =>
        Assert.Equal(word, PvPMatchStats.EndResult(outcome, reason));

    /// <summary>
    /// No samples give -1. With an even number the lower of the two middle values counts: 4, 1, 3,
    /// 2 gives 2.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(3, 5, 1, 3)]
    [InlineData(2, 4, 1, 3, 2)]
    public void TheReportedRoundTripIsTheMedian(int median, params int[] samples) => Assert.Equal(median, PvPMatchStats.Median(samples));

    /// <summary>
    /// Four parts are needed, the names must be real ones, and a number in place of a reason is
    /// refused. None is no result.
    /// </summary>
    [Theory]
    [InlineData("RedWin Captures 3 0", true)]
    [InlineData("GreenWin TimeUp 76 131", true)]
    [InlineData("None None 0 0", false)]
    [InlineData("RedWin 99 3 0", false)]
    [InlineData("RedWin Captures 3", false)]
    [InlineData(null, false)]
    public void OnlyAValidResultOfAMatchIsRead(string? text, bool isOne)
    {
        Assert.Equal(isOne, PvPVerdict.TryParse(text, out var verdict));
        Assert.Equal(isOne ? text : null, verdict?.ToString());
    }
}
