using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Scripting;

namespace Gloamvale.Tests.Game.Battle;

public sealed class BattlePlayerTests
{
    [Theory]
    [InlineData(PvPModeId.CaptureConsole)]
    [InlineData(PvPModeId.TeamFight)]
    [InlineData(PvPModeId.Siege)]
    public void TestPlayersPlayAMatchToItsEndAndAgreeOnIt(PvPModeId mode)
    {
        using var battle = new TestBattle(settings: PvPBattleSettings.Default with { Mode = mode }, delay: 0.075f, loss: 0.02f);
        var players = Enumerable.Range(0, 2).Select(player => Begin(battle.Net[player])).ToList();
        battle.Net.Until(() => players.Count(player => player.MoveNext()) == 0, seconds: 400);

        var result = battle.Match(0).Result;
        Assert.NotEqual(MatchResult.None, result);
        Assert.Equal(PvPLocalResult.From(result, PvPBase.A), battle.Get<PvPLocalResult>(0).Outcome);
        Assert.Equal(PvPLocalResult.From(result, PvPBase.B), battle.Get<PvPLocalResult>(1).Outcome);
        Assert.Equal((battle.Match(0).ScoreRed, battle.Match(0).ScoreGreen), (battle.Match(1).ScoreRed, battle.Match(1).ScoreGreen));

        // Nobody was put back or refused for cheating.
        var warnings = string.Join('\n', File.ReadLines(battle.Get<PvPLog>(0).CurrentFilePath!).Where(line => line.Contains("WARN")));
        Assert.True(warnings == "", warnings);
    }

    private static IEnumerator Begin(Runtime runtime) =>
        new ScriptCommands(runtime, words: GameScripts.Vocabulary()).FramesOf(ScriptLine.Parse("battle").Single()).GetEnumerator();
}
