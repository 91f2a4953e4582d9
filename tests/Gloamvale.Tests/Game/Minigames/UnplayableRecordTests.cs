/*
 * Feeds the minigames records that parse but cannot be played, and checks that each start is
 * refused with a logged "can't start" and leaves the level usable. The records are changed while
 * the game is being prepared, before the level loads, because the games take them from there. The
 * first test builds its own game for the catapult duel and the police cameras, and the second
 * changes single fields of the usual records for the shooters and the jumping course.
 */
using System.Text.Json.Nodes;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Catapult.Level;
using Gloamvale.Game.Minigames.PoliceCameras;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class UnplayableRecordTests
{
    [Fact]
    public void TheDuelWithoutEnemiesAndTheCamerasWithoutGlyphsRefuseToStart()
    {
        using var game = new TestGame(prepare: runtime =>
        {
            runtime.Content.Add("RemoteConfigs/MiniGameCatapultConfig", () => """{ "correctParseMarker": true, "enemies": [] }""");
            // Only the parse marker is given, so the cameras get a record without glyphs.
            runtime.Content.Add("RemoteConfigs/MinigamesConfig", () => """{ "correctParseMarker": true }""");
        });
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        // An empty template stands in for the quest chains, so no story runs in the level.
        game.Runtime.Content.AddTemplate("TemplateResource-Level1QuestChains", _ => { });
        game.Test.Load(Scenes.Level1);
        game.Test.Until(() => game.Get<ProcessController>().IsProcessed);
        game.Test.Run(1);
        var (duel, ends) = (game.Get<MiniGameCatapultFacade>(), new List<EndGameReason>());
        duel.EndGameEvent += ends.Add;

        game.Test.Await(duel.StartGame());
        game.Get<CamerasMiniGameFacade>().StartGame();
        game.Test.Run(0.5f);

        Assert.Equal(2, game.Test.TakeErrors().Count(error => error.Contains("can't start", StringComparison.Ordinal)));
        // A refused start still reports its end, so whoever waits for the duel is released.
        Assert.Equal([EndGameReason.Close], ends);
        Assert.False(game.Get<CamerasMiniGameDataHolder>().State.IsRunning);
        game.AssertTheLevelIsBack();
    }

    [Fact]
    public void ShootersWithoutWavesOrHealthAndACourseWithoutRewardsRefuseToStart()
    {
        using var game = MinigameTesting.LevelWithRecords(runtime =>
        {
            runtime.ChangeRecord("JumpingPuzzleConfig", record => record["pathways"]![1]!["rewards"] = new JsonArray());
            runtime.ChangeRecord("MinigamesConfig", record =>
            {
                (record["bugs"]!["waveIntervals"], record["miniDendroid"]!["waveIntervals"]) = (new JsonArray(), new JsonArray());
                record["robocat"]!["playerHealth"] = 0;
            });
        });

        // The course has no begin command: the player is put beside it and presses E.
        foreach (var start in (string[])["begin Bugs", "begin Dendroid", "begin Robocat", "place 27 0 -2.6 90 0\nwait 0.5\npress E"])
        {
            game.Play($"{start}\nwait 0.5");

            // Taking the errors also empties the list, so each round sees its own refusal alone.
            Assert.Contains("can't start", Assert.Single(game.Test.TakeErrors()));
            game.AssertTheLevelIsBack();
        }
    }
}
