using System.Globalization;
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
        Assert.Contains(Read(0), text => text.StartsWith("Neighbour 2 has gone silent"));
        Assert.Contains(Read(2), text => text.StartsWith("Neighbour 2 has gone silent"));

        // While another player comes back, this one is still missed.
        visit.Cut(3);
        visit.Net.Run(6);
        visit.Mend(3);
        visit.Net.Until(() => Players() == 3);
        visit.Net.Step();
        Assert.Contains(Read(0), text => text.StartsWith("Neighbour 2 has gone silent"));

        visit.Mend(1);
        visit.Net.Until(() => Players() == 4);
        visit.Net.Step(3);
        Assert.All([0, 2], player => Assert.DoesNotContain(Read(player), text => text.Contains("gone")));

        IReadOnlyList<string> Read(int player) => [.. visit.Net.Test(player).Texts()];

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
            : visit.Net.Test(player).Texts().FirstOrDefault(text => text.StartsWith("Nobody hears you")) is { } text
                ? int.Parse(text.Split(' ')[^1], CultureInfo.InvariantCulture)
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
        visit.Net.Until(() => visit.Mode(player).Phase == PvPModePhase.Results);
        visit.Net.Step();
        Assert.Equal(expected, $"{visit.Mode(player).Summary!.Outcome} {visit.Mode(player).Summary!.Reason}");
        Assert.Contains("The battle went on without you.", visit.Net.Test(player).Texts());
        Assert.DoesNotContain(visit.Net.Test(player).Texts(), text => text.StartsWith("The connection is lost"));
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
        Assert.Contains(visit.Net.Test(1).Texts(), text => text.EndsWith("Nobody wrote down who won."));
        Assert.DoesNotContain(visit.Net.Test(1).Texts(), text => text.StartsWith("The connection is lost") || text == "The line is down");
    }

    private static BattleVisit Begin(int teamSize)
    {
        var visit = new BattleVisit(2 * teamSize, new(teamSize, PvPModeId.CaptureConsole, PvPMapId.City));
        visit.EnterAll();
        visit.Net.Until(() => visit.Match(1)!.State == MatchState.Playing);
        return visit;
    }
}
