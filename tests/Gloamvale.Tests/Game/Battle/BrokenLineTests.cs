using System.Globalization;
using System.Text.RegularExpressions;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Scripting;

namespace Gloamvale.Tests.Game.Battle;

/// <summary>What both sides read while a player's line is broken, and after it works again.</summary>
[MayLog("transport failure")]
public sealed class BrokenLineTests
{
    [Theory]
    [InlineData(5.2f)] // The line has only just been given up.
    [InlineData(8)]
    public void TheMessageAboutASilentPlayerGoesWhenHeIsBack(float seconds)
    {
        using var visit = Begin(teamSize: 2);
        visit.Cut(1);
        visit.Net.Run(seconds);
        Assert.True(Misses(0));
        Assert.True(Misses(2));

        // While another player comes back, this one is still missed.
        visit.Cut(3);
        visit.Net.Run(6);
        visit.Mend(3);
        visit.Net.Until(() => Players() == 3);
        visit.Net.Step();
        Assert.True(Misses(0));

        visit.Mend(1);
        visit.Net.Until(() => Players() == 4);
        visit.Net.Step(3);
        Assert.All([0, 2], player => Assert.Empty(visit.Net.Test(player).Texts("PvP/MISSED")));

        bool Misses(int player) =>
            visit.Net.Test(player).Texts("PvP/MISSED").Exists(text => text.Contains(visit.Net.Test(player).Text("PvP/PLAYER_N", 2)));

        int Players() => visit.Net[2].Network.All<NetPlayerState>().Count;
    }

    [Fact]
    public void WhoComesBackPlaysOn()
    {
        using var visit = Begin(teamSize: 1);
        var battle = ScriptLine.Parse("battle").Single();
        var hands = new ScriptCommands(visit.Net[1], words: GameScripts.Vocabulary()).FramesOf(battle).GetEnumerator();
        Play(2);
        visit.Cut(1);
        Play(8);
        visit.Mend(1);
        visit.Net.Until(() => hands.MoveNext() && Me() is not null);
        Play(0.2f);

        var start = Me()!.Object.Position;
        Play(3);
        Assert.True(Vector3.Distance(start, Me()!.Object.Position) > 3);

        NetPlayerState? Me() => visit.Net[1].Network.Of<NetPlayerState>(visit.Net[1].Network.LocalId);

        void Play(float seconds)
        {
            for (var left = seconds; left > 0; left -= TestRuntime.FrameTime)
            {
                Assert.True(hands.MoveNext());
                visit.Net.Step();
            }
        }
    }

    [Theory]
    [InlineData(0, 17)]
    [InlineData(1, 21)]
    public void TheSecondsThatAreLeftNeverGrow(int player, float seconds)
    {
        using var visit = Begin(teamSize: 1);
        visit.Cut(player);
        var left = new List<int>();
        for (var frame = 0; visit.Mode(player).Phase != PvPModePhase.Results; frame++)
        {
            Assert.True(frame < 1800);
            if (frame == (int)(seconds / TestRuntime.FrameTime))
                visit.Mend(player);
            visit.Net.Step();
            if (SecondsLeft() is { } number)
                left.Add(number);
        }

        Assert.Equal(left.OrderDescending(), left);
        Assert.Equal((player == 0 ? 13 : 17, 0), (left[0], left[^1]));

        int? SecondsLeft() => visit.Mode(player).Phase == PvPModePhase.Reconnecting
            ? visit.Mode(player).SecondsToReturn
            : visit.Net.Test(player).Texts("PvP/YOU_ARE_MISSED") is [var text, ..]
                ? int.Parse(Regex.Match(text, @"\d+").Value, CultureInfo.InvariantCulture)
                : null;
    }

    [Theory]
    [InlineData(0, 1, "Loss Forfeit")]
    [InlineData(1, 1, "Loss Forfeit")]
    [InlineData(1, 2, "Loss Forfeit")]
    public void WhoeverWasAwayForTooLongReadsTheResultWhenHisLineIsBack(int player, int teamSize, string expected)
    {
        using var visit = Begin(teamSize);
        visit.Cut(player);
        visit.Net.Run(27);
        Assert.Equal((PvPModePhase.Error, "PvP/CONNECTION_LOST"), (visit.Mode(player).Phase, visit.Mode(player).ErrorTerm));

        visit.Mend(player);
        visit.Net.Until(() => visit.Mode(player).Phase == PvPModePhase.Results, seconds: 20);
        visit.Net.Step();
        Assert.Equal(expected, $"{visit.Mode(player).Summary!.Outcome} {visit.Mode(player).Summary!.Reason}");
        Assert.Contains(visit.Net.Test(player).Text("PvP/END_WITHOUT_YOU"), visit.Net.Test(player).Texts());
        Assert.Empty(visit.Net.Test(player).Texts("PvP/CONNECTION_LOST"));
    }

    [Fact]
    public void AGuestWhoseLineIsBackInTimePlaysOn()
    {
        using var visit = Begin(teamSize: 1);
        visit.Cut(1);
        visit.Net.Run(18.5f);
        visit.Mend(1);
        visit.Net.Run(10);

        Assert.All([0, 1], player => Assert.Equal(PvPModePhase.InMatch, visit.Mode(player).Phase));
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(10, true)]
    [InlineData(17, true)]
    [InlineData(19, false)]
    [InlineData(21, false)]
    [InlineData(25, false)]
    [InlineData(30, false)]
    public void AServerThatIsAwayDecidesNoMatch(int seconds, bool goesOn)
    {
        using var visit = Begin(teamSize: 1);
        visit.Cut(0);
        visit.Cut(1);
        visit.Net.Run(seconds);

        // Then it gives no lines for three seconds, and has dropped a lobby whose host was silent for long.
        visit.Lobby.IsForgotten = seconds >= 25;
        visit.Mend(0);
        visit.Lobby.Unreached.Clear();
        visit.Net.Run(3);
        visit.Mend(1);
        visit.Net.Run(25);
        Assert.All([0, 1], player => Assert.Equal(
            goesOn ? "InMatch " : "Error PvP/END_UNKNOWN", $"{visit.Mode(player).Phase} {visit.Mode(player).ErrorTerm}"));
    }

    [Fact]
    public void ARelayThatIsGoneForGoodDecidesNoMatch()
    {
        using var visit = Begin(teamSize: 1);
        visit.Cut(0);
        visit.Cut(1);
        visit.Lobby.Unreached.Clear();
        visit.Net.Run(30);
        Assert.All([0, 1], player => Assert.Equal("PvP/END_UNKNOWN", visit.Mode(player).ErrorTerm));
        Assert.InRange(visit.Lobby.Questions, 2, 20);
    }

    [Fact]
    public void WhoComesBackWhenNobodyKnowsTheResultAnyMoreReadsThat()
    {
        using var visit = Begin(teamSize: 1);
        visit.Cut(1);
        visit.Net.Run(27);
        visit.Lobby.IsForgotten = true;

        visit.Mend(1);
        visit.Net.Run(4);
        Assert.Single(visit.Net.Test(1).Texts("PvP/END_UNKNOWN"));
        Assert.Empty(visit.Net.Test(1).Texts("PvP/CONNECTION_LOST").Concat(visit.Net.Test(1).Texts("PvP/NETWORK_ERROR")));
    }

    /// <summary>After his computer has slept, say.</summary>
    [Fact]
    public void AHostWhoseBattleNobodyFindsAnyMoreDoesNotWaitForEver()
    {
        using var visit = new BattleVisit();
        visit.Enter(0);
        visit.Net.Until(() => visit.Match(0) is { State: MatchState.WaitingForPlayers });
        visit.Lobby.IsForgotten = true;
        visit.Net.Run(60);
        Assert.Equal("PvP/CONNECTION_LOST", visit.Mode(0).ErrorTerm);
    }

    private static BattleVisit Begin(int teamSize)
    {
        var visit = new BattleVisit(2 * teamSize, new(teamSize, PvPModeId.CaptureConsole, PvPMapId.City));
        visit.EnterAll();
        visit.Net.Until(() => visit.Match(1)!.State == MatchState.Playing);
        return visit;
    }
}
