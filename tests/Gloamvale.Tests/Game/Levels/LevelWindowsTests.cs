/*
 * Checks how toasts, blockers and the timer before an ad behave when windows follow each other,
 * the game is paused or a window is closed early. The tests open windows through the game's window
 * service, let a measured time pass and then look at which windows are open, which texts are shown
 * and which callbacks have run. The times matter: they are chosen to lie just before or after the
 * moment at which something must happen.
 */
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Blocker;
using Gloamvale.Game.Ui.Popups.Toast;

namespace Gloamvale.Tests.Game.Levels;

public sealed class LevelWindowsTests
{
    /// <summary>
    /// The popup and the fade close the toast, while the blocker and the notifier leave it open
    /// beneath them.
    /// </summary>
    [Theory]
    [InlineData(WindowType.SimplePopupText, false)]
    [InlineData(WindowType.FadeEffectView, false)]
    [InlineData(WindowType.ScreenBlocker, true)]
    [InlineData(WindowType.NoInternetNotifier, true)]
    public void AWindowOverAToastTakesItAway(WindowType window, bool leavesIt)
    {
        using var game = new TestGame();
        game.LoadWithWindows("Level");
        game.Windows().OpenWindow(WindowType.PopupText, "The door is locked.");

        game.Windows().OpenWindow(window);

        Assert.Equal((true, leavesIt), (game.Windows().IsOpen(window), game.Windows().IsOpen(WindowType.PopupText)));
    }

    [Fact]
    public void ANewToastReplacesTheLastOneKeepsItsTimeAndClosesDuringAPause()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var closes = 0;
        // The pause lasts for the whole test, so the toasts' time must run on without the game's.
        game.Get<TimeManager>().PauseGame(this);

        game.Windows().OpenWindow(WindowType.PopupText, new PopupTextData("First", OnClose: () => closes++, Duration: 1000));
        game.Test.Run(0.9f);
        game.Windows().OpenWindow(WindowType.PopupText, "Second");
        game.Test.Run(0.9f);
        // 1.8 s after the first toast opened the second is still there, so its time began anew
        // with it. Another 0.2 s later, at 1.1 s of its own, it must be gone.
        Assert.Equal(["Second"], game.Test.Texts());

        game.Test.Run(0.2f);
        Assert.False(game.Windows().IsOpen(WindowType.PopupText));
        // The first toast's callback runs when it is replaced, and not again when the second one
        // closes.
        Assert.Equal(1, closes);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AClickClosesOnlyAToastThatAllowsIt(bool closesOnClick)
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        game.Windows().OpenWindow(WindowType.PopupText, new PopupTextData("Hint", ShowBackground: true, closesOnClick));

        game.Test.Click("Background");

        Assert.Equal(!closesOnClick, game.Windows().IsOpen(WindowType.PopupText));
    }

    [Fact]
    public void ABlockerThatIsClosedDuringItsFadeNeverCompletes()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        List<string> completed = [];
        var fadeIn = new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeIn, () => completed.Add("in"));
        var fadeOut = new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeOut, () => completed.Add("out")) { Duration = 0.5f };

        game.Windows().OpenWindow(WindowType.ScreenBlocker, fadeIn);
        game.Test.Run(1);
        game.Windows().CloseWindow(WindowType.ScreenBlocker);
        // The next test sees such a fade complete within 3.1 s. By now 4 s have passed since this
        // one opened, so it would have reported "in" had it lived on.
        game.Test.Run(3);
        game.Get<TimeManager>().PauseGame(this);
        game.Windows().OpenWindow(WindowType.ScreenBlocker, fadeOut);
        // Just longer than the fade's 0.5 s, and during a pause, which must not hold it up.
        game.Test.Run(0.6f);

        Assert.Equal(["out"], completed);
        Assert.True(game.Windows().IsOpen(WindowType.ScreenBlocker));
    }

    [Fact]
    public void AClearBlockerDoesNotCutAFadeShort()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var completions = 0;
        var clear = new ScreenBlocker.OpenData(ScreenBlocker.Type.Transparent, null);

        game.Windows().OpenWindow(WindowType.ScreenBlocker, new ScreenBlocker.OpenData(ScreenBlocker.Type.FadeIn, () => completions++));
        game.Test.Run(1);
        game.Windows().OpenWindow(WindowType.ScreenBlocker, clear);
        game.Test.Run(2.1f);
        // The clear blocker came 1 s into the fade. The fade still completes, once, and the clear
        // one was not shown in its place.
        Assert.Equal((1, false), (completions, clear.IsShown));

        // With the fade over, the same request is shown at once.
        game.Windows().OpenWindow(WindowType.ScreenBlocker, clear);
        Assert.True(clear.IsShown);
    }

    [Fact]
    public void TheTimerCountsWholeSecondsDownAndHasClosedWhenItCallsBack()
    {
        // A delay of 2.5 s must be counted as 3, 2, 1, that is, rounded up to whole seconds.
        const string Ads = """{ "correctParseMarker": true, "preAdDelay": 2.5 }""";
        using var game = new TestGame(prepare: runtime => runtime.Content.Add("RemoteConfigs/AdsConfig", () => Ads));
        game.LoadWithWindows();
        bool? wasOpen = null;
        List<string> shown = [];

        // Records whether the window is still open at the very moment of the callback. Until then
        // wasOpen is null, which keeps the loop below running.
        game.Windows().OpenWindow(WindowType.PreAdTimer, () => { wasOpen = game.Windows().IsOpen(WindowType.PreAdTimer); });
        game.Test.Until(() =>
        {
            shown.AddRange(game.Test.Texts());
            return wasOpen is not null;
        });

        Assert.False(wasOpen);
        // The same text is gathered again on many polls, so repeats are dropped. What remains must
        // be the three numbers in falling order, with no other text among them.
        Assert.Equal(new[] { 3, 2, 1 }.Select(seconds => game.Test.Text("POP_TEXT_START_ADS2", seconds)), shown.Distinct());
    }
}
