/*
 * Checks how a mini-game's result reaches the player: when a win is paid, when a popup accepts a
 * press, and where a game that cannot start leads. The first two tests open a popup by hand on
 * Level1 without story, while the last goes from the menu through the real windows.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting.Commands;
using Gloamvale.Tests.Game.Boot;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class ResultPopupTests
{
    [Theory]
    [InlineData("click Claim", 50, 1)]
    [InlineData("press Escape", 50, 1)]
    [InlineData("click X2\nwait 10", 100, 1)]
    [InlineData("load Yard", 50, 0)]
    public void AWinIsPaidBeforeItIsShownAndAgainForAVideo(string way, int apples, int answers)
    {
        using var game = new TestGame();
        NoStoryCommand.LeaveOutStory(game.Runtime);
        game.Test.Load(Road.BuildLevel, "Level1");
        var heard = 0;
        ProductPayout[] rewards = [new() { id = PayoutId.GoldenApple, count = 50 }];
        game.Test.Run(0.5f);
        // Pay runs while this data is built, before the window opens, which is why leaving for
        // Yard still gives 50 apples although the callback is never heard.
        var win = new CommonWinPopupData(
            () => heard++, RewardedState.JumpingPuzzleWin, game.Get<MinigamePrizes>().Pay(RewardedState.JumpingPuzzleWin, [rewards]));
        game.Windows().OpenWindow(WindowType.CommonWinPopup, win);
        game.Play($"wait 1\n{way}\nwait 1");

        // The video pays 50 a second time, making 100, but the reward passed in must keep its
        // count of 50, and time must not stay paused.
        Assert.Equal((apples, answers, 50, false), (game.Apples(), heard, rewards[0].count, game.Get<TimeManager>().IsPaused));
    }

    [Fact]
    public void KeysStillPressedFromAFightDoNotCloseItsResult()
    {
        using var game = new TestGame();
        NoStoryCommand.LeaveOutStory(game.Runtime);
        game.Test.Load(Road.BuildLevel, "Level1");
        game.Test.Run(0.5f);
        game.Windows().OpenWindow(WindowType.CommonLosePopup, new CommonLosePopupData());
        game.Test.Step();
        // With the pointer on Ok, a left click would close the popup if it were accepted.
        game.Runtime.Input.FeedPointer(
            game.Runtime.Scenes.Active.GetAll<Button>().Find(button => button.Object.Name == "Ok")!.ScreenRect.Center);
        // Each check runs before its press and so covers the press before it; the first one shows
        // that the popup did open.
        foreach (var key in (Key[])[Key.MouseLeft, Key.Space, Key.PadSouth, Key.MouseLeft])
        {
            Assert.True(game.Windows().IsOpen(WindowType.CommonLosePopup));
            game.Test.Press(key);
            game.Test.Run(0.1f);
        }

        // After a pause of half a second the same click must work.
        game.Play("wait 0.5\npress MouseLeft\nwait 0.5");
        Assert.False(game.Windows().IsOpen(WindowType.CommonLosePopup));
    }

    [Fact]
    [MayLog("has no mini-game Lever")]
    public void ACardWhoseGameCannotStartLeadsBackToTheMenu()
    {
        using var road = new Road().ToMenu();
        road.Game.Windows().OpenWindow(WindowType.MiniGamesPanel);
        road.Click("MINIGAMES_LEVER");
        road.Test.Click("PlayMiniGame");
        Assert.Equal(MiniGameType.Lever, road.Get<SessionDataHolder>().Data.miniGameType);

        road.Click("LOADING_CONTINUE");
        // Nothing is clicked here: the level has to be left of its own accord once the game fails
        // to start.
        road.Test.Until(() => road.SceneName != "Level1");
        road.Click("LOADING_CONTINUE").Await("MENU_PLAY");
    }
}
