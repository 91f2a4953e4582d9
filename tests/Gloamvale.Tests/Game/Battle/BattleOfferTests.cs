using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Menu;
using Gloamvale.Game.Battle.Rules;
using static Gloamvale.Game.Battle.Rules.PvPMapId;
using static Gloamvale.Game.Battle.Rules.PvPModeId;

namespace Gloamvale.Tests.Game.Battle;

public sealed class BattleOfferTests
{
    [Theory]
    [InlineData("2, 1,1,x,9,258", "1 2", "1 2", "1 2")]
    [InlineData("3,0", "0", "0 3", "3")]
    [InlineData("x,-1,+2", "0", "0", "1")]
    [InlineData(" ", "0 1 2", "0 1 2 3", "1 2 3 4")]
    [InlineData(null, "0 1 2", "0 1 2 3", "1 2 3 4")]
    public void ARemoteListOffersOnlyWhatExistsAndAlwaysSomething(string? list, string modes, string maps, string sizes)
    {
        Assert.Equal(modes, string.Join(' ', PvPModeRules.Offered(list).Select(mode => (int)mode)));
        Assert.Equal(maps, string.Join(' ', PvPMaps.Offered(list).Select(map => (int)map)));
        Assert.Equal(sizes, string.Join(' ', TeamRules.OfferedTeamSizes(list)));
    }

    [Theory]
    [InlineData("4", "2", "3", "4v4 mode=Siege map=MarsCity")]
    [InlineData(null, null, null, "1v1 mode=CaptureConsole map=City")]
    [InlineData("5", "0", "0", null)]
    [InlineData("+2", "0", "0", null)]
    [InlineData(" 2", "0", "0", null)]
    [InlineData("2", "3", "0", null)]
    [InlineData("2", "0", "256", null)]
    public void ALobbysTextsAreReadBack(string? size, string? mode, string? map, string? expected)
    {
        Assert.Equal(expected, PvPBattleSettings.TryParse(size, mode, map, out var settings) ? settings.ToString() : null);
        if (expected is null)
            return;

        Assert.True(PvPBattleSettings.TryParse(settings.TeamSizeText, settings.ModeText, settings.MapText, out var again));
        Assert.Equal(settings, again);
        Assert.Equal([(byte)settings.TeamSize, 0, 0, 0, (byte)settings.Mode, (byte)settings.Map], NetSerializer.ToBytes(settings));
    }

    [Fact]
    public void ANewBattleKeepsAPickedMapWhereTheNewModeAllowsIt()
    {
        var flow = new PvPNewBattleFlow([TeamFight, Siege], [PvPMapId.Basement, MarsCity, City], [2, 3], PvPMaps.Allows);
        flow.Begin();
        flow.Next();
        Assert.True(flow.Pick(1));
        flow.Back();

        Assert.True(flow.Pick(1));
        Assert.Equal((Siege, MarsCity, 0), (flow.Mode, flow.Map, Array.IndexOf(flow.MapsOf(Siege), MarsCity)));
        Assert.False(flow.Pick(2));

        flow.Pick(0);
        flow.Next();
        flow.Pick(0);
        flow.Back();
        flow.Pick(1);
        Assert.Equal(MarsCity, flow.Map);

        Assert.False(flow.Next() || flow.Next());
        flow.Pick(1);
        Assert.True(flow.Next());
        Assert.Equal(new PvPBattleSettings(3, Siege, MarsCity), flow.Settings);
    }

    [Fact]
    public void WhereNoMapAllowsAModeThereIsStillABattle()
    {
        var flow = new PvPNewBattleFlow([Siege], [PvPMapId.Basement], [], PvPMaps.Allows);

        Assert.Equal(new PvPBattleSettings(1, CaptureConsole, PvPMapId.Basement), flow.Settings);
        Assert.False(flow.Pick(0) || flow.Next());
    }

    [Fact]
    public void TheMenusTextsShowProgressMinutesAndPlayers()
    {
        using var game = new TestGame();
        var texts = game.Get<PvPMenuTexts>();

        Assert.Equal(["12%", "0%", "100%"], new[] { 0.125f, -1, 2 }.Select(progress => texts.Downloading(progress).Split(": ")[1]));
        Assert.Equal([1, 2, 4], new[] { 0f, 150, 210 }.Select(PvPMenuTexts.Minutes));
        Assert.Equal(("a", "b"), PvPMenuTexts.TwoLines(" a \r\n b\nc"));
        Assert.Contains(": 3 ", texts.ModeOption(2, TeamFight).Line2);
        Assert.EndsWith(" 6", texts.SizeOption(3).Line1);
        Assert.EndsWith(" 1/2", texts.RedTeam(1, 2));
    }
}
