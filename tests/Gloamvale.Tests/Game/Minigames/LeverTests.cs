/*
 * Checks the lever mini-game: how its rounds end, what its lamps punish, what it pays from the
 * menu, and how it refuses records without values. The tests from the story start it through the
 * facade, and those from the menu let the card start it while the level loads. EndGameEvent tells
 * each end of a round, while Outcomes collects what the level announces to others, and the first
 * test compares the two.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Lever;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class LeverTests
{
    [Fact]
    public void EveryEndOfARoundIsToldOnceAndGivesTheLevelBack()
    {
        using var level = MinigameTesting.LevelWithoutStory();
        var (game, test, lever) = (level.Game, level.Game.Test, level.Game.Get<MinigameLeverFacade>());
        var (data, outcomes, ends) = (game.Get<MinigameLeverDataHolder>(), new Outcomes(game), new List<EndGameReason>());
        lever.EndGameEvent += ends.Add;
        (Action Play, EndGameReason End)[] rounds =
        [
            (lever.CloseGame, EndGameReason.Close),
            (() => game.Play("wait 0.5\npress L"), EndGameReason.Close),
            (() => game.Play("wait 2\npress Space\npress L"), EndGameReason.Close),
            (() => game.Play("wait 0.5\npress Escape\nuntil window SettingsPopup 1\nwin"), EndGameReason.Win),
            (() => test.Run(data.Config.timeLimit + 3), EndGameReason.Lose),
        ];

        foreach (var (play, end) in rounds)
        {
            // The list is emptied for each round, while outcomes gathers over all five.
            ends.Clear();
            test.Await(lever.StartGame());
            // The second start comes while the round is already there. It must not lead to a
            // second end, which the comparison below would show.
            test.Await(lever.StartGame());
            play();
            test.Run(3);

            Assert.Equal([end], ends);
            game.AssertTheLevelIsBack();
            Assert.True(level.Level["Vis_NeighborServerLeverHandle"].Object.IsActive);
            Assert.Null(game.Runtime.Scenes.Active.FindActive(nameof(MinigameLeverView)));
        }

        // Three of the five rounds were closed, and those aren't announced as results.
        Assert.Equal([("Lever", EndGameReason.Win), ("Lever", EndGameReason.Lose)], outcomes);
    }

    [Fact]
    public void APlayerWhoPullsTheLeverDuringTheRedLampsIsShockedAndLoses()
    {
        using var level = MinigameTesting.LevelWithoutStory();
        var (game, data, outcomes) = (level.Game, level.Game.Get<MinigameLeverDataHolder>(), new Outcomes(level.Game));
        game.Test.Await(game.Get<MinigameLeverFacade>().StartGame());
        while (data.IsRunning)
        {
            // Both values are read before the click, as the lamps and the progress may change
            // while it is played.
            var (before, isHeld) = (data.Progress, data.IsPlayerShocked && !data.IsLeverSafe);
            game.Play("press MouseLeft\nwait 0.16");
            // A pull counts as held when the player is being shocked and the lever isn't safe.
            // Such a pull must not bring any progress.
            Assert.False(isHeld && data.Progress > before);
        }

        // Clicking without regard to the lamps ends the loop with a loss.
        Assert.Equal([("Lever", EndGameReason.Lose)], outcomes);
    }

    [Fact]
    public void FromTheMenuItIsWonAndPaidOnce()
    {
        using var game = MinigameTesting.FromTheMenu(MiniGameType.Lever);
        var apples = game.Apples();
        game.Play("win\nuntil text MINIGAME_CLAIM\nwait 1\npress Escape");

        Assert.Contains(game.Apples() - apples, (int[])[3, 4, 5]);
        Assert.Equal(Scenes.MenuScene, game.Get<SceneController>().ActiveLevelName);
        // The choice of the card has to be used up after the round.
        Assert.Equal(MiniGameType.None, game.Get<SessionDataHolder>().Data.miniGameType);
    }

    [Theory]
    [InlineData("MinigamesConfig", "has no rewards")]
    [InlineData("DifficultySettingsNormal", "needs a timeLimit")]
    public void AnEmptyRecordRefusesTheStartAndLeadsBack(string record, string complaint)
    {
        // With two dollar signs, double braces insert the value and single ones belong to the
        // JSON. The record then holds the marker and none of the values that the start needs.
        using var game =
            new TestGame(prepare: runtime => runtime.SetRemoteRecords($$"""{ "{{record}}": { "correctParseMarker": true } }"""));
        game.Get<SessionDataHolder>().Data.miniGameType = MiniGameType.Lever;
        game.Test.Load(Scenes.Level1);
        game.Test.Until(() => game.Get<SceneController>().ActiveLevelName == Scenes.MenuScene);

        // Assert.Single also demands that the refusal is reported exactly once.
        Assert.Contains(complaint, Assert.Single(game.Test.TakeErrors()));
    }

    [Theory]
    [InlineData("press L\nwait 0.1", Scenes.MenuScene)]
    [InlineData("wait 2\nload Yard", Scenes.Level1)]
    public void LeftEarlyItPaysNothing(string leaving, string target)
    {
        using var game = MinigameTesting.FromTheMenu(MiniGameType.Lever);
        var apples = game.Apples();
        // The second case loads Yard, yet expects the first level's name, because ActiveLevelName
        // doesn't follow that command.
        game.Play(leaving);

        Assert.Equal((target, apples), (game.Get<SceneController>().ActiveLevelName, game.Apples()));
        Assert.False(game.Get<TimeManager>().IsPaused);
    }
}
