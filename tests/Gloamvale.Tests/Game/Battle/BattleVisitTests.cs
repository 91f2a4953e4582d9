using System.Text.Json.Nodes;
using Gloamvale.Game.Battle.Mode;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Battle;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Battle;

public sealed class BattleVisitTests
{
    public enum Blow
    {
        HostLeaves,
        HostVanishes,
        LineBreaksForGood,
        LineBreaksForLong,
        LineBreaksForAMoment,
    }

    [Fact]
    public void AMatchIsPlayedPaidOnceAndLeadsBackToTheMenu()
    {
        using var folder = new TempFolder();
        using var visit = new BattleVisit(folder: player => Path.Combine(folder.Path, $"{player}"));
        int[] before = [Apples(visit.Game(0)), Apples(visit.Game(1))];
        visit.EnterAll();
        visit.Net.Until(() => visit.Match(1)!.State == MatchState.Playing);
        Assert.True(visit.Lobby.IsLocked);

        visit.Match(0)!.ForfeitOnHost(PvPBase.A);
        visit.Net.Until(() => visit.Mode(0).Phase == PvPModePhase.Results && visit.Mode(1).Phase == PvPModePhase.Results);
        CopyFolder(Path.Combine(folder.Path, "1"), Path.Combine(folder.Path, "killed"));
        Assert.Contains(visit.Net.Test(1).Text("PvP/YOU_WIN"), visit.Net.Test(1).Texts());
        visit.Net.Run(3);
        foreach (var player in new[] { 0, 1 })
        {
            visit.Net.Test(player).Click("BackToMenu");
            visit.Net.Run(1.5f);
            visit.Arrive(player);
            Assert.Equal(BattleVisit.Menu, visit.SceneOf(player));
        }

        Assert.Equal((before[0], before[1] + 20), (Apples(visit.Game(0)), Apples(visit.Game(1))));
        Assert.Equal((true, "GreenWin Forfeit 0 0"), (visit.Lobby.IsClosed, visit.Lobby.Result));
        Assert.Equal(
            "mode_open queue_start queue_end match_start match_end reward",
            string.Join(' ', visit.Net.Test(1).Logged(LogKind.Info)
                .Where(line => line.StartsWith("[Analytics] pvp_")).Select(line => line.Split(':')[0][16..])));

        // As if the winner's game had been killed in the frame after the result.
        using var restarted = new TestGame(Path.Combine(folder.Path, "killed"), startServices: false);
        Assert.Equal(before[1] + 20, Apples(restarted));
    }

    [Theory]
    [InlineData(MatchState.WaitingForPlayers, Blow.HostLeaves, "Error PvP/END_HOST_LEFT")]
    [InlineData(MatchState.WaitingForPlayers, Blow.HostVanishes, "Error PvP/END_HOST_LEFT")]
    [InlineData(MatchState.WaitingForPlayers, Blow.LineBreaksForGood, "Error PvP/CONNECTION_LOST")]
    [InlineData(MatchState.Countdown, Blow.HostVanishes, "Results Win opponent_left")]
    [InlineData(MatchState.Countdown, Blow.LineBreaksForAMoment, "InMatch")]
    [InlineData(MatchState.Playing, Blow.HostLeaves, "Results Win opponent_left")]
    [InlineData(MatchState.Playing, Blow.HostVanishes, "Results Win opponent_left")]
    [InlineData(MatchState.Playing, Blow.LineBreaksForAMoment, "InMatch")]
    [InlineData(MatchState.Playing, Blow.LineBreaksForLong, "InMatch")]
    [InlineData(MatchState.Playing, Blow.LineBreaksForGood, "Error PvP/CONNECTION_LOST")]
    [InlineData(MatchState.Finished, Blow.HostLeaves, "Results Loss Forfeit")]
    [InlineData(MatchState.Finished, Blow.LineBreaksForGood, "Results Loss Forfeit")]
    [MayLog("transport failure")]
    public void AClientIsToldWhatHasHappenedWhenHostOrLineFails(MatchState state, Blow blow, string expected)
    {
        using var visit =
            new BattleVisit(battle: new(state == MatchState.WaitingForPlayers ? 2 : 1, PvPModeId.CaptureConsole, PvPMapId.City));
        visit.EnterAll();
        if (state == MatchState.Finished)
        {
            visit.Net.Until(() => visit.Match(0)!.State == MatchState.Playing);
            visit.Match(0)!.ForfeitOnHost(PvPBase.B);
        }
        visit.Net.Until(() => visit.Match(1)!.State == state);
        visit.Net.Run(0.5f);

        switch (blow)
        {
            case Blow.HostLeaves:
                visit.Mode(0).Leave();
                break;
            case Blow.HostVanishes:
                visit.Cut(0);
                break;
            default:
                visit.Cut(1);
                break;
        }
        visit.Net.Run(blow switch { Blow.LineBreaksForAMoment => 3, Blow.LineBreaksForLong => 9, Blow.HostVanishes => 19, _ => 6 });
        Assert.True(visit.Mode(1).Phase != PvPModePhase.InMatch || blow == Blow.LineBreaksForAMoment, "He sees nothing of it.");
        if (blow is Blow.LineBreaksForAMoment or Blow.LineBreaksForLong)
            visit.Mend(1);
        visit.Net.Run(blow == Blow.LineBreaksForGood && state != MatchState.Finished ? 16 : 5);

        var mode = visit.Mode(1);
        Assert.Equal(expected, $"{mode.Phase} {mode.Summary?.Outcome.ToString() ?? mode.ErrorTerm} {mode.Summary?.Reason}".Trim());
        if (expected == "InMatch")
            Assert.Equal(PvPBase.B, visit.Net[1].Network.Of<NetPlayerState>(visit.Net[1].Network.LocalId)!.Base);
    }

    [Theory]
    [InlineData(2, 15)]
    [InlineData(1, 15)]
    [InlineData(1, 3)]
    [MayLog("transport failure")]
    public void AHostWhoseLineIsOutNeitherWaitsForEverNorWins(int teamSize, int secondsToReturn)
    {
        using var visit = new BattleVisit(
            battle: new(teamSize, PvPModeId.CaptureConsole, PvPMapId.City),
            prepare: runtime => runtime.ChangeRecord("PvPConfig", record => record["pvp_reconnect_grace"] = secondsToReturn));
        visit.EnterAll();
        visit.Net.Run(6);
        visit.Cut(0);
        visit.Net.Run(secondsToReturn + 1);
        Assert.Equal(PvPModePhase.InMatch, visit.Mode(0).Phase);

        visit.Net.Run(5);
        Assert.Equal((PvPModePhase.Error, "PvP/CONNECTION_LOST"), (visit.Mode(0).Phase, visit.Mode(0).ErrorTerm));
    }

    [Fact]
    public void ASiegeThatRanOutOfTimeSaysWhatWasMissing()
    {
        using var visit = new BattleVisit(
            battle: new(1, PvPModeId.Siege, PvPMapId.City),
            prepare: runtime => runtime.ChangeRecord("PvPConfig", record =>
                (record["pvp_siege_seconds"], record["pvp_siege_captures_by_team_size"]) = (3, new JsonArray(4))));
        visit.EnterAll();
        visit.Net.Until(() => visit.Match(0)!.State == MatchState.Playing);
        visit.Match(0)!.CaptureOnHost(PvPBase.B);
        visit.Net.Run(0.8f);
        Assert.Equal([Icons.Apple, Icons.WhiteApple, Icons.WhiteApple, Icons.WhiteApple], Wanted());
        visit.Net.Until(() => visit.Mode(1).Phase == PvPModePhase.Results);
        visit.Net.Run(0.2f);

        Assert.Contains(visit.Net.Test(1).Text("PvP/YOU_LOSE"), visit.Net.Test(1).Texts());
        Assert.Empty(Wanted());
        Assert.Contains("1/4", visit.Net.Test(1).Texts());
        var terms = new (string Term, object?[] Numbers)[] { ("PvP/END_TIME", []), ("PvP/SIEGE_NEEDED", [4]), ("PvP/SIEGE_HELD", [1]) };
        Assert.Contains(string.Join(' ', terms.Select(each => visit.Net.Test(1).Text(each.Term, each.Numbers))), visit.Net.Test(1).Texts());

        // The score board has an apple for each one that was brought, and a white one for each that is still needed.
        IEnumerable<Artwork?> Wanted() => visit.Net[1].Scenes.Active.Root.GetAllInChildren<PvPScoreBoard>()
            .SelectMany(board => board.Object.GetAllInChildren<Image>()).Select(image => image.Artwork)
            .Where(sign => sign == Icons.Apple || sign == Icons.WhiteApple);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void APlayerWhoCutsHisLineStillLosesTheMatch(int refusedResults)
    {
        using var visit = new BattleVisit();
        visit.Lobby.RefusedResults = refusedResults;
        visit.EnterAll();
        visit.Net.Until(() => visit.Match(0)!.State == MatchState.Playing);
        var before = Apples(visit.Game(1));

        visit.Cut(1);
        while (visit.Match(0)!.IsRunning)
            visit.Match(0)!.CaptureOnHost(PvPBase.A);
        visit.Net.Run(1);
        visit.Mode(0).BackToMenu();
        visit.Net.Until(() => visit.Mode(1).Phase == PvPModePhase.Reconnecting);
        visit.Mend(1);
        visit.Net.Until(() => visit.Mode(1).Phase == PvPModePhase.Results);

        var summary = visit.Mode(1).Summary!;
        Assert.Equal((PvPLocalOutcome.Loss, "Captures", 3, 0), (summary.Outcome, summary.Reason, summary.Red, summary.Green));
        Assert.Equal(before + 10, Apples(visit.Game(1)));
    }

    [Fact]
    [MayLog("transport failure")]
    public void WhoLearnsAtTheLastMomentThatTheHostIsGoneHasNotGivenUp()
    {
        using var visit = new BattleVisit();
        visit.EnterAll();
        visit.Net.Until(() => visit.Match(1)!.State == MatchState.Playing);
        visit.Cut(1);
        visit.Net.Run(13);
        visit.Cut(0);
        visit.Net.Run(1.5f);

        visit.Mend(1);
        visit.Net.Until(() => visit.Mode(1).Phase == PvPModePhase.Results, seconds: 30);
        Assert.Equal((PvPLocalOutcome.Win, "opponent_left"), (visit.Mode(1).Summary!.Outcome, visit.Mode(1).Summary!.Reason));
    }

    [Fact]
    public void WhoWaitsForAHostThatNeverComesIsToldSoOrGoesHome()
    {
        using var visit = new BattleVisit(players: 3);
        visit.Enter(1);
        visit.Enter(2);
        visit.Net.Run(2);
        Assert.Contains(visit.Net.Test(1).Text("PvP/CONNECTING"), visit.Net.Test(1).Texts());

        visit.Net.Test(2).Press(Key.Escape);
        visit.Net.Run(0.5f);
        visit.Net.Test(2).Click("Leave");
        visit.Net.Run(0.2f);
        visit.Arrive(2);
        Assert.Equal(BattleVisit.Menu, visit.SceneOf(2));

        visit.Net.Until(() => visit.Mode(1).Phase == PvPModePhase.Error, seconds: 65);
        visit.Net.Step();
        Assert.Contains(visit.Net.Test(1).Text("PvP/BATTLE_GONE"), visit.Net.Test(1).Texts());
    }

    [Fact]
    public void WhoHasAnotherVersionThanHisHostIsToldSo()
    {
        using var visit = new BattleVisit();
        visit.Enter(0);
        visit.Net.Until(() => visit.Match(0) is not null);
        visit.Net[0].Network.Approve = static _ => PvPApprovalRules.ReasonText(ApprovalReject.VersionMismatch);
        visit.Enter(1);
        visit.Net.Until(() => visit.Mode(1).Phase == PvPModePhase.Error);
        visit.Net.Step();
        Assert.Single(visit.Net.Test(1).Texts("PvP/OTHER_VERSION"));
    }

    [Fact]
    public void AWeaponHasOneBattleLessOnlyWhenTheMatchHasBegun()
    {
        using var visit = new BattleVisit(players: 3);
        foreach (var player in new[] { 0, 1, 2 })
        {
            PvPProgressRules.Unlock(ref visit.Game(player).Get<PvPSavesHolder>().Data, PvPWeaponId.CryoBlaster, 5);
            visit.Game(player).Get<PvPProgress>().SetLoadout(0, PvPWeaponId.CryoBlaster);
        }
        visit.Enter(0);
        visit.Enter(1);
        visit.Net.Until(() => visit.Match(1) is not null);
        visit.Net.Run(1);
        Assert.Equal((5, 5), (BattlesLeft(0), BattlesLeft(1)));

        visit.Mode(0).StartBattle();
        visit.Enter(2);
        visit.Net.Until(() => visit.Mode(2).Phase == PvPModePhase.Error);
        Assert.Equal("PvP/BATTLE_GONE", visit.Mode(2).ErrorTerm);
        Assert.Equal((4, 4, 5), (BattlesLeft(0), BattlesLeft(1), BattlesLeft(2)));

        int BattlesLeft(int player) => visit.Game(player).Get<PvPProgress>().MatchesLeft(PvPWeaponId.CryoBlaster);
    }

    [Fact]
    public void WhatPlayersDoToEachOtherWhileTheyWaitIsNoPartOfTheMatch()
    {
        using var visit = new BattleVisit(players: 3);
        visit.Enter(0);
        visit.Enter(1);
        visit.Net.Until(() => visit.Match(1) is not null);
        Assert.True(visit.Net[0].Network.Of<NetPlayerState>(1)!.TryHitOnHost(0, PvPWeaponId.CryoBlaster));
        visit.Net.Run(1);

        visit.Mode(0).StartBattle();
        visit.Net.Until(() => visit.Match(1)!.State == MatchState.Playing);
        visit.Net.Run(0.2f);
        visit.Match(0)!.ForfeitOnHost(PvPBase.A);
        visit.Net.Until(() => visit.Mode(0).Phase == PvPModePhase.Results && visit.Mode(1).Phase == PvPModePhase.Results);
        Assert.Equal((0, 1), (StatsOf(0).Get(PvPTaskStat.Freeze), StatsOf(1).Get(PvPTaskStat.FlawlessWin)));

        PvPTaskStatsHolder StatsOf(int player) => visit.Game(player).Get<PvPTaskStatsHolder>();
    }

    [Fact]
    public void TheDevelopersPanelStaysOutOfABattleFromTheMenu()
    {
        using var visit = new BattleVisit(isDeveloper: true);
        visit.EnterAll();
        Assert.DoesNotContain("Panel", visit.Net.Test(0).Texts());
    }

    private static int Apples(TestGame game) => game.Get<IApplesHolder>().GetGoldenApplesCount();

    private static void CopyFolder(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
