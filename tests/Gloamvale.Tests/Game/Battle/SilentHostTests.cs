/*
 * Plays whole matches in which the host falls silent, and checks what the silence costs. Begin or
 * the test itself sets up a visit; then Net.Hang freezes a game, or Cut and Mend take a line away
 * and give it back, while Net.Run and Net.Until move time on. Silences that add up to no more than
 * 15 seconds must leave the match and its clock nearly untouched, and a longer one ends it with a
 * result all players can read. Players are indexes from 0, and index 0 is the host.
 */
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Wire.Api;

namespace Gloamvale.Tests.Game.Battle;

public sealed class SilentHostTests
{
    [Theory]
    [InlineData(1, MatchState.Countdown, 3, 10)]
    [InlineData(1, MatchState.Countdown, 6)]
    [InlineData(2, MatchState.Countdown, 14)]
    [InlineData(1, MatchState.Playing, 3, 6, 10, 14)]
    [InlineData(2, MatchState.Playing, 3, 6, 10, 14)]
    [InlineData(1, MatchState.Overtime, 14, 10)]
    [InlineData(2, MatchState.Overtime, 3, 6)]
    public void AMatchGoesOnAfterItsHostHungForAMoment(int teamSize, MatchState state, params int[] silences)
    {
        // The match is already in the wanted state for the last player when Begin returns, so the
        // clock read next is the starting point for the sum below.
        using var visit = Begin(teamSize, state);
        var (left, players) = (visit.Match(0)!.SecondsLeft, Players(visit));
        foreach (var seconds in silences)
        {
            visit.Net.Hang(0, seconds);
            visit.Net.Run(1);
            Assert.All(players, player => Assert.Equal(
                (PvPModePhase.InMatch, state, players.Length),
                (visit.Mode(player).Phase, visit.Match(player)!.State, PlayersSeenBy(visit, player))));
        }

        // One grace period is added to the match; the rest of the silence is lost.
        var lost = silences.Sum() - Math.Min(silences.Sum(), 15) + silences.Length;
        // Silences of 3, 6, 10 and 14 seconds add up to 33. 15 of them are given back and each of
        // the four runs of one second counts, so 33 - 15 + 4 = 22 seconds are lost, and 21 to 24
        // pass.
        Assert.InRange(left - visit.Match(0)!.SecondsLeft, lost - 1, lost + 2);

        // A case that began in the countdown may still be in it here, and the capture has to fall
        // into a running match to score.
        visit.Net.Until(() => visit.Match(0)!.IsRunning);
        visit.Match(0)!.CaptureOnHost(PvPBase.B);
        visit.Net.Run(0.5f);
        Assert.All(Players(visit), player => Assert.Equal((0, 1), (visit.Match(player)!.ScoreRed, visit.Match(player)!.ScoreGreen)));
    }

    /// <summary>
    /// The host captures a base 3.5 seconds after his line was cut. After the line is mended the
    /// score must still be 0, for him as for the other player.
    /// </summary>
    [Theory]
    [InlineData(6)]
    [InlineData(13)]
    public void NobodyGainsAnythingWhileTheHostsCableIsOut(int seconds)
    {
        using var visit = Begin(1, MatchState.Playing);
        var left = visit.Match(0)!.SecondsLeft;
        visit.Cut(0);
        visit.Net.Run(3.5f);
        visit.Match(0)!.CaptureOnHost(PvPBase.A);
        Assert.Single(visit.Net.Test(0).Texts("PvP/YOU_ARE_MISSED"));
        Assert.Contains(visit.Net.Test(1).Text("PvP/PLAYER_N", 1), Assert.Single(visit.Net.Test(1).Texts("PvP/MISSED")));

        visit.Net.Run(seconds - 3.5f);
        visit.Mend(0);
        visit.Net.Run(3);
        Assert.All(Players(visit), player => Assert.Equal(
            (PvPModePhase.InMatch, MatchState.Playing, 0),
            (visit.Mode(player).Phase, visit.Match(player)!.State, visit.Match(player)!.ScoreRed)));
        // With 13 seconds of cut and 3 more afterwards, 16 seconds have passed, yet at most 5 may
        // be missing from the match.
        Assert.InRange(visit.Match(0)!.SecondsLeft, left - 5, left);
    }

    [Theory]
    [InlineData(1, "Loss Forfeit", "Win opponent_left")]
    [InlineData(2, "Draw host_left", "Draw host_left")]
    public void AHostWhoIsAwayForTooLongFindsTheOneResult(int teamSize, string his, string theirs)
    {
        using var visit = Begin(teamSize, MatchState.Playing);
        // 20 seconds exceed the grace of 15. A match of one against one then has a winner, while
        // with teams of two it is a draw for everybody, the host included.
        visit.Net.Hang(0, 20);
        visit.Net.Until(() => Players(visit).All(player => visit.Mode(player).Phase == PvPModePhase.Results));

        Assert.Equal(LobbyResults.HostGone, visit.Lobby.Result);
        Assert.All(Players(visit), player => Assert.Equal(
            player == 0 ? his : theirs, $"{visit.Mode(player).Summary!.Outcome} {visit.Mode(player).Summary!.Reason}"));
    }

    /// <summary>The host's own clock may have stood still as well, as on a computer that slept.</summary>
    [Fact]
    public void AHostWhoNoticedNothingOfHisSilenceLearnsTheResultFromTheServer()
    {
        using var visit = Begin(1, MatchState.Playing);
        visit.Net.Hang(0, 20, noticed: 0.02f);
        // The host's game has counted next to nothing of the 20 seconds, so it can't conclude from
        // its own clock that the match is over.
        visit.Net.Until(() => visit.Mode(0).Phase == PvPModePhase.Results, seconds: 16);
        Assert.Equal(
            (PvPLocalOutcome.Loss, PvPLocalOutcome.Win), (visit.Mode(0).Summary!.Outcome, visit.Mode(1).Summary!.Outcome));
    }

    [Fact]
    public void WhoCantComeBackWhileTheHostIsSilentHasNotGivenUp()
    {
        // Players 1 and 3 are out of the host's reach for 6 + 1 + 13 = 20 seconds, longer than the
        // grace, but their own lines are back after 7. The host is silent for only 14, so all four
        // must still be playing.
        using var visit = Begin(2, MatchState.Playing);
        visit.Cut(1);
        visit.Cut(3);
        visit.Net.Run(6);
        visit.Cut(0);
        visit.Net.Run(1);
        visit.Mend(1);
        visit.Mend(3);
        visit.Net.Run(13);
        visit.Mend(0);
        visit.Net.Run(9);
        Assert.All(Players(visit), player => Assert.Equal(
            (PvPModePhase.InMatch, MatchState.Playing, 4),
            (visit.Mode(player).Phase, visit.Match(player)?.State, PlayersSeenBy(visit, player))));
    }

    [Fact]
    public void ASilenceBeforeTheMatchTakesNothingFromIt()
    {
        // Two silences of 14 seconds make 28. If the one before the start used up the grace, the
        // second would cost about 13 seconds; only 3 are allowed.
        using var visit = new BattleVisit(players: 3);
        visit.Enter(0);
        visit.Enter(1);
        visit.Net.Until(() => visit.Match(1) is not null);
        visit.Net.Hang(0, 14);
        visit.Net.Run(1);
        visit.Mode(0).StartBattle();
        visit.Net.Until(() => visit.Match(1)!.State == MatchState.Playing);

        var left = visit.Match(0)!.SecondsLeft;
        visit.Net.Hang(0, 14);
        visit.Net.Run(1);
        Assert.InRange(visit.Match(0)!.SecondsLeft, left - 3, left);
    }

    private static int[] Players(BattleVisit visit) => [.. Enumerable.Range(0, visit.Lobby.Info().Settings!.Value.MaxPlayers)];

    /// <summary>
    /// Counts the player objects in this player's own copy of the network, so a player who was
    /// dropped there shows up as a lower number.
    /// </summary>
    private static int PlayersSeenBy(BattleVisit visit, int player) =>
        visit.Net[player].Network.All<Gloamvale.Game.Battle.Players.NetPlayerState>().Count;

    private static BattleVisit Begin(int teamSize, MatchState state)
    {
        // Overtime is reached by a match of 2 seconds in which nobody scores. The other states get
        // 300 seconds, so that no silence here outlasts the match.
        var visit = new BattleVisit(2 * teamSize, new(teamSize, PvPModeId.CaptureConsole, PvPMapId.City), prepare: runtime =>
            runtime.ChangeRecord("PvPConfig", record => record["pvp_match_seconds"] = state == MatchState.Overtime ? 2 : 300));
        visit.EnterAll();
        visit.Net.Until(() => visit.Match(2 * teamSize - 1)!.State == state, seconds: 20);
        return visit;
    }
}
