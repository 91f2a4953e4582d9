/*
 * Covers what a game on a computer has to get right: double clicks, Escape, keys meant for the
 * system, focus, full screen and a window in the background. Most tests lead a Road to the menu,
 * feed it keys or clicks and compare the names of the windows shown. Pauses between the inputs
 * matter, because a window that has just opened treats a click differently from one that has
 * settled.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Boot;

public sealed class DesktopTests
{
    [Fact]
    public void TheSecondHalfOfADoubleClickLandsNowhere()
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_PLAY").Test.Run(0.5f);
        // The place of the Ghost button can be asked for only while its window is open. It is
        // noted here and clicked later, 0.3 seconds after the window was opened anew.
        var ghost = road.Runtime.Interface.ClickPoint("DIFFICULTY_Ghost")!.Value;
        road.Test.Press(Key.Escape);

        road.Click("MENU_PLAY").Test.Run(0.3f);
        road.Test.Click(ghost);

        road.Click("DIFFICULTY_NEW_GAME", "LOADING_CONTINUE");
        Assert.Equal("Normal", road.Get<PlayerDataHolder>().Data.currentDifficulty);
    }

    [Fact]
    public void EscapeOpensTheSettingsInALevelAndIsNoAnswerToTheWayOut()
    {
        using var road = new Road().ToMenu();
        // The first Escape opens the question and the second leaves it open, so that holding or
        // repeating the key can't end the game.
        Assert.Equal(["MainMenuCenterBar ExitAppPopup", "MainMenuCenterBar ExitAppPopup"], [AfterEscape(), AfterEscape()]);
        road.Click("EXIT_STAY", "MENU_PLAY", "DIFFICULTY_NEW_GAME").Await("LOADING_CONTINUE");
        Assert.Equal("", AfterEscape());

        // The tuple is filled from left to right, so the time scale is read after Escape has
        // opened the settings.
        Assert.Equal(("SettingsPopup", 0f), (AfterEscape(), road.Runtime.Clock.TimeScale));
        Assert.Equal("", AfterEscape());
        road.AssertIsPlaying();

        string AfterEscape()
        {
            road.Test.Run(0.5f);
            road.Test.Press(Key.Escape);
            road.Test.Run(0.5f);
            return road.Game.ShownWindows();
        }
    }

    [Theory]
    [InlineData(Key.Q, true)]
    [InlineData(Key.MouseRight, true)]
    [InlineData(Key.PadNorth, true)]
    [InlineData(Key.LeftAlt, false)]
    [InlineData(Key.F11, false)]
    public void AnyKeyGoesOnUnlessItIsMeantForTheDesktop(Key key, bool goesOn)
    {
        using var road = new Road().ToMenu();
        road.Click("MENU_PLAY", "DIFFICULTY_NEW_GAME").Await("LOADING_CONTINUE");

        road.Test.Press(key);
        road.Test.Step(2);

        // No window at all means that the loading window took the key as the tap it waits for.
        // Otherwise it is still there.
        Assert.Equal(goesOn, road.Game.ShownWindows() == "");
    }

    [Theory]
    [InlineData("CLOUD_DELETE_BUTTON", "MENU_SETTINGS", "CLOUD_MORE")]
    [InlineData("CLOUD_DELETE", "MENU_SETTINGS", "CLOUD_MORE", "CLOUD_DELETE_BUTTON")]
    [InlineData("NEW_GAME_YES", "MENU_PLAY", "DIFFICULTY_NEW_GAME")]
    public void AButtonThatDeletesIsRedAndNeverHasTheFirstFocus(string term, params string[] clicks)
    {
        using var road = new Road().ToMenu();
        // A difficulty on record counts as a story already begun; without it, a new game would
        // start at once and never show NEW_GAME_YES.
        road.Get<PlayerDataHolder>().Data.currentDifficulty = "Normal";
        road.Click(clicks).Test.Run(0.5f);

        road.Test.Press(Key.LeftShift);

        var buttons = road.Game.Windows().GetTopWindow()!.View.Canvas.Object.GetAllInChildren<Button>();
        var destroyer = Assert.Single(buttons, button => button.Caption?.Term == term);
        Assert.Same(SkinArt.RedButton, destroyer.Artwork);
        // This fails as well when nothing has the focus, since null is not among the buttons.
        Assert.Contains(road.Runtime.Interface.Focused, buttons.Except([destroyer]));
    }

    [Fact]
    public void FullScreenIsSwitchedWithoutPressingAButtonAndKept()
    {
        using var folder = new TempFolder();
        using (var road = new Road(folder).ToMenu())
        {
            road.Test.Press(Key.F11);
            road.Test.Press(Key.F11);
            Assert.False(road.Runtime.Desktop.IsFullScreen);

            // Alt is held down while Return is pressed. Return alone would press the focused
            // button, so the list of windows must still show nothing but the menu.
            road.Runtime.Input.FeedKey(Key.LeftAlt, isDown: true);
            road.Test.Press(Key.Return);
            Assert.Equal((true, "MainMenuCenterBar"), (road.Runtime.Desktop.IsFullScreen, road.Game.ShownWindows()));
        }

        // A new runtime on the same folder has to find the choice there, once it has made its
        // first step.
        using var next = new TestRuntime(folder.Path);
        next.Step();
        Assert.True(next.Runtime.Desktop.IsFullScreen);
    }

    [Fact]
    public void WithoutTheFocusTheGameStandsStill()
    {
        using var test = new TestRuntime();
        var clock = test.Runtime.Clock;

        test.Runtime.SetFocus(false);
        test.Run(3);
        test.Runtime.SetFocus(true);
        test.Run(1);

        // Three seconds without the focus and one with it: the game's clocks count 1, and only the
        // real time counts all 4. Rounding takes up the length of a step.
        Assert.Equal((1, 1, 4), (Math.Round(clock.Time), Math.Round(clock.UnscaledTime), Math.Round(clock.RealTime)));
    }
}
