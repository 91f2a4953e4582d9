/*
 * Checks the common popups in a headless game: each test loads a TestGame, opens a window with or
 * without a data record, leaves it by button, key or code, and then looks at the windows still
 * shown, the pause state and the callbacks that ran. The confirmation tests share Question, whose
 * callback collects into _answers, so that list shows both how a question was answered and how
 * often. LoadWithWindows has to run before a window is opened, and the links that the last panel
 * offers are put into the settings before that.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Alert;
using Gloamvale.Game.Ui.Popups.Confirmation;
using Gloamvale.Game.Ui.Popups.Fade;
using Gloamvale.Game.Ui.Popups.GenericCoins;
using static Gloamvale.Game.Ui.Framework.Windows.WindowType;

namespace Gloamvale.Tests.Game.Windows;

public sealed class CommonPopupTests
{
    /// <summary>
    /// xUnit builds a new instance of the class for every test case, so the list starts empty each
    /// time and a count of 0 means that no question was answered in that case.
    /// </summary>
    private readonly List<bool> _answers = [];

    /// <summary>
    /// Each read builds a new record around the same list, and tests vary it using "with". It has
    /// to stay a property, because a field initializer cannot refer to _answers.
    /// </summary>
    private ConfirmationPopupData Question => new("Door", "Go down?", "Go", "Stay", _answers.Add, closeButtonEnabled: true);

    /// <summary>
    /// In each row "button" is the control to click, and "reported" is the ButtonId expected in the
    /// analytics line, which can differ: SimplePopupText is clicked at "Ok" but reports "Close". A
    /// null means that no TapButton line may appear.
    /// </summary>
    [Theory]
    [InlineData(ErrorPopup, "GotIt", false, "GotIt")]
    [InlineData(SimplePopupText, "Ok", false, "Close")]
    [InlineData(WindowType.GenericCoinsPopup, "Close", false, null)]
    [InlineData(ConfirmationPopup, "Accept", true, null)]
    [InlineData(AlertPopup, "Accept", true, null)]
    [InlineData(ExitAppPopup, "Stay", true, null)]
    [InlineData(NoInternetInfo, "Ok", true, null)]
    [InlineData(NoInternetRestriction, "GotIt", true, "GotIt")]
    public void APopupWithoutDataReadsWellAndLetsTheGameGoOnHoweverItIsClosed(WindowType type, string button, bool pauses, string? reported)
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var time = game.Get<TimeManager>();

        game.Windows().OpenWindow(type);
        game.Test.Run(0.5f);
        Assert.Equal(pauses, time.IsPaused);
        // Text keys such as POP_BUT_NO contain underscores, so an underscore on screen betrays a
        // key that was shown instead of its text.
        Assert.DoesNotContain(game.Test.Texts(), text => text.Contains('_'));
        game.Windows().CloseWindow(type);
        Assert.False(time.IsPaused);

        // The second opening checks the way out by button; the first one was closed by code and
        // must leave nothing behind that keeps the game paused.
        game.Windows().OpenWindow(type);
        game.Test.Click(button);
        Assert.Equal(("", false, true), (game.ShownWindows(), time.IsPaused, game.Runtime.Sounds.IsPlaying(UiSounds.Button)));
        var events = game.Test.Logged(LogKind.Info).Where(line => line.Contains("TapButton"));
        // The popup has been opened twice by now, yet one line at most is expected, so closing by
        // code must not be reported as a tap.
        Assert.Equal(reported is null ? [] : [$"[Analytics] TapButton: WindowType={type}, ButtonId={reported}"], events);
    }

    [Fact]
    public void AQuestionIsAnsweredOnceByEveryWayOutAndCanInsistOnAnAnswer()
    {
        using var game = new TestGame();
        game.LoadWithWindows();

        // The three ways out give true, false and false in this order, which are the first three
        // entries of the final list.
        foreach (var button in new[] { "Go", "Stay", "Close" })
        {
            game.Windows().OpenWindow(ConfirmationPopup, Question);
            game.Test.Click(button);
        }

        // Two openings and two key presses together may add just one more answer, a false. The
        // question that is left at the end has no Close button to click, as closeButtonEnabled =
        // false demands.
        game.Windows().OpenWindow(ConfirmationPopup, Question with { closeButtonEnabled = false });
        game.Windows().OpenWindow(ConfirmationPopup, Question);
        game.Test.Step();
        game.Test.Press(Key.Return);
        game.Test.Press(Key.Escape);

        Assert.Equal([true, false, false, false], _answers);
        Assert.Equal(("ConfirmationPopup", null), (game.ShownWindows(), game.Runtime.Interface.ClickPoint("Close")));
    }

    [Fact]
    public void AnAnswerMayOpenTheNextQuestion()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var second = new AlertPopupData("Two", "Second", "OK");
        // The callback opens the same window type that is being closed, so closing the first alert
        // must not take the second one with it or lift the pause that the second one needs.
        game.Windows()
            .OpenWindow(AlertPopup, new AlertPopupData("One", "First", "OK", () => game.Windows().OpenWindow(AlertPopup, second)));

        game.Test.Press(Key.Escape);

        Assert.Equal(["Two", "Second", "OK"], game.Test.Texts());
        Assert.True(game.Get<TimeManager>().IsPaused);
    }

    [Fact]
    public void EscapeOnAnErrorLeavesWhatItsCallbackOpens()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        game.Windows().OpenWindow(ErrorPopup, new ErrorPopupData("Oh", () => game.Windows().OpenWindow(ConfirmationPopup, Question)));

        game.Test.Press(Key.Escape);

        // A count of 0 shows that the Escape which closed the error was not passed on to the
        // question that its callback had just opened.
        Assert.Equal(("ConfirmationPopup", 0), (game.ShownWindows(), _answers.Count));
    }

    [Fact]
    public void AnAnswerMayCloseItsQuestionItselfAndAskAnother()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        // This callback ignores the answer and closes the popup itself before it asks again. The
        // popup's own closing after the click must therefore not hit the newly opened question,
        // which has the same window type.
        game.Windows().OpenWindow(ConfirmationPopup, Question with { callback = _ => AskAgain() });

        game.Test.Click("Go");

        Assert.Equal("ConfirmationPopup", game.ShownWindows());

        void AskAgain()
        {
            game.Windows().CloseWindow(ConfirmationPopup);
            game.Windows().OpenWindow(ConfirmationPopup, Question);
        }
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadEast)]
    public void TheKeyThatSkipsAnAdDoesNotAlsoDeclineTheQuestionBehindIt(Key key)
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        game.Windows().OpenWindow(ConfirmationPopup, Question with { acceptForAds = true });
        game.Test.Click("AcceptAds");
        game.Test.Run(0.5f);

        // Neither press may reach the question while the ad is being dismissed. The extra second
        // afterwards gives a late answer time to show up before the count is checked.
        game.Test.Press(key);
        game.Test.Press(key);
        game.Test.Run(1);

        Assert.Equal(("ConfirmationPopup", 0), (game.ShownWindows(), _answers.Count));
    }

    [Fact]
    public void AcceptingForAnAdNeedsTheInternetAndTheWholeAd()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var checker = game.Get<InternetCheckerController>();
        // Going offline before the popup opens makes the offer's button answer to "NoInternet";
        // once the game has run 2.1 seconds online it is clicked as "AcceptAds".
        checker.PretendOffline = true;
        game.Windows().OpenWindow(ConfirmationPopup, Question with { acceptForAds = true });
        game.Test.Run(0.5f);
        game.Test.Click("NoInternet");
        Assert.Equal("ConfirmationPopup NoInternetInfo", game.ShownWindows());
        game.Test.Click("Ok");

        checker.PretendOffline = false;
        game.Test.Run(2.1f);
        game.Test.Click("AcceptAds");
        // A skipped ad leaves the question open and unanswered, so the same button can be clicked
        // again. Only the second ad, which runs to its end, gives the single true.
        game.Test.Click("Skip");
        Assert.Empty(_answers);
        game.Test.Click("AcceptAds");
        game.Test.Until(() => game.ShownWindows() == "");

        Assert.Equal([true], _answers);
    }

    [Fact]
    public void TheCoinsPopupShowsOnlyWhatItIsGivenAndActsAfterClosing()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        // Starts as null because Assert.False on a bool? fails for null as well as for true. The
        // one assertion thus proves that the action ran and that the pause was already lifted by
        // then.
        bool? pausedInAction = null;
        var data = new GenericCoinsPopupOpenData { Coins = 150, HasBlueButton = true, PauseGame = true };

        game.Windows().OpenWindow(
            WindowType.GenericCoinsPopup, data with { BlueButtonAction = () => pausedInAction = game.Get<TimeManager>().IsPaused });
        game.Test.Step();
        var (title, no, yes) = (game.Test.Text("ATTENTION_!"), game.Test.Text("POP_BUT_NO"), game.Test.Text("POP_BUT_YES"));
        Assert.Equal([title, "150", no, yes], game.Test.Texts());
        game.Test.Click("POP_BUT_NO");
        // Opening again with empty data shows that nothing stays from the first time: the 150 and
        // the blue button's text have to be gone.
        game.Windows().OpenWindow(WindowType.GenericCoinsPopup, new GenericCoinsPopupOpenData());
        game.Test.Step();

        Assert.Equal([title, yes], game.Test.Texts());
        Assert.False(pausedInAction);
    }

    [Fact]
    public void TheLastPanelOffersThePagesThatHaveALinkAndOnlyTheChatWhenOffline()
    {
        using var game = new TestGame();
        // Only these two pages get a link, so the text for FINISH_RATE must not appear on the
        // panel.
        game.Runtime.Settings.SetString(UrlHelper.KeyOf(SocialNetworks.Instagram), "https://example.org/photos");
        game.Runtime.Settings.SetString(UrlHelper.KeyOf(SocialNetworks.Discord), "https://example.org/chat");
        game.LoadWithWindows();
        game.Windows().OpenWindow(FinishGame);
        game.Test.Click("Insta");

        game.Get<InternetCheckerController>().PretendOffline = true;
        // There is no run between going offline and this click, so the panel has to follow the
        // connection at once: the chat still opens, while FINISH_PHOTOS can no longer be clicked.
        game.Test.Click("Discord");

        Assert.Equal(["https://example.org/photos", "https://example.org/chat"], ((HeadlessDesktop)game.Runtime.Desktop).OpenedLinks);
        Assert.Null(game.Runtime.Interface.ClickPoint("FINISH_PHOTOS"));
        Assert.DoesNotContain(game.Test.Text("FINISH_RATE"), game.Test.Texts());
    }

    [Fact]
    public void TheBordersComeInWhileTheGameIsPausedAndAreGoneAfterClosing()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        // The test passes itself as the one who pauses and never resumes, so the borders must move
        // on a time that the pause does not stop.
        game.Get<TimeManager>().PauseGame(this);
        var calls = 0;

        game.Windows().OpenWindow(WindowType.FadeEffectView, FadeEffectData.CinematicBorders with { Callback = () => calls++ });
        // The view is kept in a variable because it is read once more after its window has closed.
        var view = ((FadeEffect)game.Windows().GetTopWindow()!).ConcreteView;
        game.Test.Run(0.5f);
        // The mask is half way after 0.5 seconds, within 0.05, and has reached 0 after 1.5
        // seconds, when the callback has run exactly once.
        Assert.Equal(0.5f, view.MaskValue, 0.05f);
        game.Test.Run(1);
        Assert.Equal((0, 1), (view.MaskValue, calls));

        // With Destroy set, everything happens within the call, as no frame runs before the check:
        // the mask is back at 1, the second callback has been counted and the window is gone.
        game.Windows().OpenWindow(WindowType.FadeEffectView, new FadeEffectData { Callback = () => calls++, Destroy = true });
        Assert.Equal((1, 2, ""), (view.MaskValue, calls, game.ShownWindows()));
    }
}
