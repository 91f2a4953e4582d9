using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Catapults;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;
using Gloamvale.Tests.Game.Ui;

namespace Gloamvale.Tests.Game.Battle;

public sealed class BattleTextTests
{
    /// <summary>On a small screen, in the words of <see cref="WindowTourTests.TourLanguage"/>.</summary>
    [Theory]
    [InlineData(PvPModeId.CaptureConsole)]
    [InlineData(PvPModeId.TeamFight)]
    [InlineData(PvPModeId.Siege)]
    public void AllTextsOfAMatchFitOnASmallScreen(PvPModeId mode)
    {
        using var battle = new TestBattle(players: 2, new(1, mode, PvPMapId.City), joins: false);
        List<string> faults = [];
        for (var player = 0; player < 2; player++)
        {
            Assert.True(battle.Net[player].Texts.SetLanguage(WindowTourTests.TourLanguage));
            ((HeadlessDesktop)battle.Net[player].Desktop).ScreenSize = battle.Net[player].Drawing.ScreenSize = new Vector2(1280, 720);
        }

        battle.Join(0);
        Examine("waiting", 0);
        battle.Join(1);
        Examine("countdown", 0, 1);
        battle.Net.Until(() => battle.Match(1).State == MatchState.Playing);
        Examine("start", 0, 1);
        battle.Net.Run(6);
        Examine("later", 0, 1);

        battle.Get<PvPControls>(1).Choose(PvPItemId.CryoBlaster);
        battle.Net.Run(0.8f);
        Examine("empty gun", 1);
        battle.Get<PvPControls>(1).Fire();
        battle.Net.Run(0.3f);
        Examine("loading gun", 1);

        foreach (var catapult in battle.Network(0).All<CatapultNet>().ToArray())
        {
            var beside = battle.Net[0].CreateObject("Beside", catapult.Seat + Vector3.UnitZ);
            battle.Player(0, seenBy: 0).Object.Require<NetPlayerController>().TeleportOnHost(beside);
            battle.Net.Run(0.5f);
            Examine("catapult", 0);
            catapult.RequestMountOrLeave();
            battle.Net.Run(0.5f);
            Examine("ridden catapult", 0);
        }

        battle.Player(0, seenBy: 0).TryHitOnHost(1, PvPWeaponId.CryoBlaster);
        Examine("hit", 0, 1);
        battle.Net.Until(() => battle.Player(0, seenBy: 0).State == PlayerNetState.Invulnerable);
        Examine("back", 0);
        battle.Session(1).Leave();
        battle.Net.Run(0.3f);
        Examine("alone", 0);
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Examine(string when, params int[] players)
        {
            battle.Net.Step(3);
            foreach (var player in players)
                faults.AddRange(new ScreenAudit(battle.Net.Test(player)).TextFaults().Select(fault => $"{when}, player {player}: {fault}"));
        }
    }
}
