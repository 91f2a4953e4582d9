using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Tests.Game.Battle;

public sealed class BotBattleTests
{
    private static readonly Key[] Keys = [Key.W, Key.W, Key.W, Key.S, Key.A, Key.D, Key.Space];

    [Fact]
    public void HonestPlayersOnABadLineAreNeitherSentBackNorRefused()
    {
        using var battle = new TestBattle(players: 4, new(2, PvPModeId.TeamFight, PvPMapId.City), delay: 0.075f, loss: 0.05f);
        battle.Net.Until(() => battle.Match(3).State == MatchState.Playing);
        var random = new Random(1);
        for (var frame = 0; frame < 60 / TestRuntime.FrameTime; frame++)
        {
            for (var bot = 0; bot < 4; bot++)
                Play(battle.Net[bot].Input, battle.Get<PvPControls>(bot), random);
            battle.Net.Step();
        }

        var host = battle.Net.Test(0);
        Assert.DoesNotContain(host.Logged(LogKind.Warning), line => line.Contains("speed:") || line.Contains("bad_aim"));
        Assert.Contains(host.Logged(LogKind.Info), line => line.Contains("fire: accepted shooter=3"));
    }

    private static void Play(InputState input, PvPControls controls, Random random)
    {
        if (random.Next(15) == 0)
        {
            var key = random.Pick(Keys);
            input.FeedKey(key, isDown: !input.IsHeld(key));
        }

        input.FeedMovement(new Vector2(random.Between(-20, 22), random.Between(-1, 1)));
        if (random.Next(20) == 0)
            controls.Fire();
        if (random.Next(200) == 0)
            controls.Choose((PvPItemId)random.Next(1, 14));
    }
}
