using Gloamvale.Game.Battle.Progress;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Battle.Menu;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Battle;

public sealed class BattleEntryTests
{
    [Theory]
    [InlineData(true, null, null, true)]
    [InlineData(true, " ", "FR", true)]
    [InlineData(false, "", "FR", false)]
    [InlineData(true, " us , DE ", "de", true)]
    [InlineData(true, "us,DE", "FR", false)]
    [InlineData(true, "US", "", false)]
    [InlineData(true, ",", null, false)]
    public void BattlesAreOfferedWhereTheRecordSaysSo(bool enabled, string? countries, string? country, bool expected) =>
        Assert.Equal(expected, PvPEntryRules.IsAvailable(enabled, countries, country));

    /// <summary>The test has no server that could tell the country, and the menu stops waiting for it after some seconds.</summary>
    [Theory]
    [InlineData("""{ "correctParseMarker": true, "pvp_enabled": true }""", true)]
    [InlineData("""{ "correctParseMarker": true, "pvp_enabled": true, "pvp_countries": "us" }""", false)]
    [InlineData("""{ "correctParseMarker": true }""", false)]
    [InlineData("""{ "pvp_enabled": true }""", false)]
    public void TheMenuHasTheButtonOnlyWhereTheRemoteRecordAllowsIt(string record, bool isOffered)
    {
        using var game = new TestGame(prepare: runtime => runtime.SetRemoteRecords($$"""{ "PvPConfig": {{record}} }"""));
        game.LoadWithWindows(build: scene => scene.Container.Install(new BattleMenuInstaller()));
        game.Test.Run(12);

        Assert.Equal(isOffered, game.Windows().IsOpen(WindowType.PvPEntryPanel));
    }

    [Fact]
    public void FinishedMatchesAreCountedAndKept()
    {
        using var folder = new TempFolder();
        using (var game = new TestGame(folder.Path, startServices: false))
        {
            var stats = game.Get<PvPTaskStatsHolder>();
            stats.AddMatch(won: true, freezesDealt: 3, freezesTaken: 0, pointsScored: 2);
            stats.AddMatch(won: false, freezesDealt: -1, freezesTaken: 2, pointsScored: -5);
        }

        using var next = new TestGame(folder.Path, startServices: false);
        Assert.Equal([0, 2, 1, 1, 3, 2], Enum.GetValues<PvPTaskStat>().Select(next.Get<IPvPTaskStats>().Get));

        // Two hosts report impossible numbers.
        for (var match = 0; match < 2; match++)
            next.Get<PvPTaskStatsHolder>().AddMatch(won: false, int.MaxValue, freezesTaken: 0, int.MaxValue);
        Assert.InRange(next.Get<IPvPTaskStats>().Get(PvPTaskStat.Score), 2, 10_000);
        Assert.InRange(next.Get<IPvPTaskStats>().Get(PvPTaskStat.Freeze), 3, 10_000);
    }
}
