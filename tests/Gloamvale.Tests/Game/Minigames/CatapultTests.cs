/*
 * Plays the catapult duel in a running game and checks its endings, what it pays and how its
 * shield works. CatapultTests starts the duel through its facade in a level without story. It
 * collects each end reason in _ends from construction on, so a test can compare the whole list
 * with the ends it expects. Dismiss closes a result popup and AssertLevelIsBack checks that the
 * duel has left nothing behind. The two smaller classes make their own game, one started by the
 * menu's card and one with changed records.
 */
using System.Text.Json.Nodes;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Catapult;
using Gloamvale.Game.Minigames.Catapult.Level;
using Gloamvale.Game.Minigames.Catapult.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting.Solving;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class CatapultTests : IDisposable
{
    private readonly WalkedLevel _level = MinigameTesting.LevelWithoutStory();
    private readonly List<EndGameReason> _ends = [];

    public CatapultTests() => Facade.EndGameEvent += _ends.Add;

    private TestGame Game => _level.Game;

    private MiniGameCatapultFacade Facade => Game.Get<MiniGameCatapultFacade>();

    private Provider Duel => Game.Get<Provider>();

    public void Dispose() => _level.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheShieldStopsEveryStoneAndAWinPaysOnce(bool isFromMenu)
    {
        // The apples are counted before the start, so that the later comparisons measure only what
        // this duel has paid.
        var apples = Game.Apples();
        Facade.IsSeparated = isFromMenu;
        Game.Test.Await(Facade.StartGame());
        Assert.False(_level.Level["Vis_MiniGameFakeCatapult"].Object.IsActive);

        // The win and its apples must be saved in the same frame: a kill between the two would pay them twice, or never.
        var isTorn = false;
        // The comparison with > binds before !=, so each frame asks whether "the win is recorded"
        // and "the apples have grown" disagree. Both are false before the win and both true after
        // it. One frame with just one of them sets isTorn, and |= keeps it set.
        Game.Runtime.FrameEnded += () => isTorn |= IsRecorded() != Game.Apples() > apples;
        Game.Play(new Solver(Game.Runtime).WinMinigame());
        Assert.Equal((5, 0), (Duel.PlayerData.PlayerHealth, Duel.EnemyData.Standing));
        // The result popup is still open here, and the end may be told only after it has been
        // dismissed.
        Assert.Empty(_ends);
        Dismiss(WindowType.CommonWinPopup);
        Assert.False(isTorn);
        Assert.Equal([EndGameReason.Win], _ends);
        // The gain has to match the count of the first reward in one of the configured sets.
        Assert.Contains(Game.Apples() - apples, Duel.Config.rewards!.Select(set => set[0].count));
        Assert.True(IsRecorded());
        AssertLevelIsBack();

        bool IsRecorded() => Game.Get<QuestPropertyDataHolder>().HasProperty(MinigameOutcomePublisher.MarkOf("Catapult"));
    }

    [Fact]
    public void APlayerWhoDoesNothingLosesOnce()
    {
        var losses = 0;
        Duel.Lose += () => losses++;
        Game.Test.Await(Facade.StartGame());
        Game.Test.Until(() => losses == 1, 200);
        // The duel is already lost. Emptying the health again and raising the shield try to
        // provoke a second loss, which the count below would show.
        Duel.PlayerData.SetPlayerHealth(0);
        Duel.EnablePlayerShield(true);
        Dismiss(WindowType.CommonLosePopup);
        Assert.Equal(1, losses);
        Assert.Equal([EndGameReason.Lose], _ends);
        AssertLevelIsBack();
    }

    [Fact]
    public void ItCanBeLeftWhileItStartsUnderFireAndWithTheLevel()
    {
        // The start isn't awaited, so the stop arrives while it is still under way. The start must
        // complete all the same.
        var start = Facade.StartGame();
        Facade.StopMiniGame(EndGameReason.Close);
        Game.Test.Until(() => start.IsCompleted);
        Game.Test.Run(1);
        AssertLevelIsBack();

        Game.Test.Await(Facade.StartGame());
        Game.Test.Until(() => Game.Runtime.Scenes.Active.GetAll<BaseBulletView>().Exists(stone => stone.IsLive));
        Game.Play("press L\nclick Accept");
        Game.Test.Run(0.5f);
        AssertLevelIsBack();

        Game.Test.Await(Facade.StartGame());
        Game.Test.Run(2);
        Game.Get<SceneController>().LoadMainMenu();
        Game.Test.Until(() => Game.Runtime.Scenes.Active.Name == Scenes.MenuScene, 30);
        // One reason for each of the three rounds: stopped during the start, left by the key under
        // fire, and ended by loading the menu.
        Assert.Equal([EndGameReason.Close, EndGameReason.Close, EndGameReason.Close], _ends);
    }

    private void Dismiss(WindowType popup)
    {
        Game.Test.Until(() => Game.Get<IWindowHandler>().IsOpen(popup));
        Game.Test.Run(1);
        Game.Test.Press(Key.Escape);
        Game.Test.Run(0.5f);
    }

    private void AssertLevelIsBack()
    {
        Game.AssertTheLevelIsBack();
        Assert.True(_level.Level["Vis_MiniGameFakeCatapult"].Object.IsActive);
        Assert.False(Game.Get<IWindowHandler>().HasModalWindows());
        // The three types form one pattern, and IsLive applies to all of them. A view that is
        // still in the scene but no longer live is therefore allowed.
        Assert.DoesNotContain(Game.Runtime.Scenes.Active.GetAll<View>(), view => view is IViewData or IEnemyView or IBullet && view.IsLive);
    }
}

public sealed class CatapultCardTests
{
    [Fact]
    public void TheCardOpensTheDuelWhichLeadsBackToTheMenu()
    {
        using var game = MinigameTesting.FromTheMenu(MiniGameType.Catapult);
        game.Test.Until(() => game.Get<Handler>().IsUndecided);
        game.Test.Run(1);
        Assert.Contains("4/4", game.Test.Texts());
        game.Play("press L\nclick Accept");
        // A duel that came from a card has to end in the menu, not in the level it was played in.
        game.Test.Until(() => game.Runtime.Scenes.Active.Name == Scenes.MenuScene, 30);
    }
}

public sealed class CatapultShieldTests
{
    [Fact]
    public void RaisedAndLoweredByTheBarItStopsEveryStone()
    {
        using var game = MinigameTesting.LevelWithRecords(runtime => runtime.ChangeRecord("MiniGameCatapultConfig", record =>
        {
            // The copy is needed because a JsonNode can have only one parent. Putting the node
            // itself into the new array would throw.
            var quickest = record["enemies"]![3]!.DeepClone();
            (quickest["order"], quickest["hitRate"]) = (0, 1);
            record["enemies"] = new JsonArray(quickest);
        }));
        var duel = game.Get<Provider>();
        game.Test.Await(game.Get<MiniGameCatapultFacade>().StartGame());
        for (var stones = 0; stones < 3; stones++)
        {
            // A missing threat doesn't match this pattern, so the wait goes on until a stone is on
            // its way and its threat is below 0.05.
            game.Test.Until(() => duel.EnemyData.Enemies[0].GetThreat(isShielded: false) is < 0.05f);
            game.Play("hold MouseRight");
            // Here null also ends the wait, as then there is no threat left to hold the shield
            // against.
            game.Test.Until(() => duel.EnemyData.Enemies[0].GetThreat(isShielded: true) is null or < 0.02f);
            game.Play("release MouseRight");
        }

        // Full health after three stones means that none got past a shield that was raised and
        // lowered for each of them.
        Assert.Equal(5, duel.PlayerData.PlayerHealth);
    }
}
