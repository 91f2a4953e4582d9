/*
 * Checks that logged exceptions, unlike plain error messages, bring up the error popup, and that
 * it does not become a nuisance. Each test loads a scene with windows, logs failures through Fail,
 * lets time pass and compares the shown windows or the exceptions left in the log.
 */
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Core;

public sealed class ExceptionsHandlerTests
{
    private const string Popup = nameof(WindowType.ErrorPopup);

    [Fact]
    [MayLog("Only an error")]
    public void FailuresFromAnyThreadShareOnePopupAndARepeatedOneIsNotShownAgain()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        game.Runtime.Log.Error("Only an error");
        game.Test.Step(2);
        Assert.Equal("", game.ShownWindows());

        game.Test.Await(game.Runtime.Scheduler.Outside(Task.Run(() => Fail(game, "first"))));
        game.Test.Step();
        Fail(game, "second");
        game.Test.Run(1);
        Assert.Equal(Popup, game.ShownWindows());

        // Escape closes the popup. The known message must then open nothing, while the new one
        // after it shows that popups still work.
        game.Test.Press(Key.Escape);
        Fail(game, "first");
        game.Test.Run(1);
        Assert.Equal("", game.ShownWindows());

        Fail(game, "third");
        game.Test.Step();
        Assert.Equal(Popup, game.ShownWindows());
    }

    [Fact]
    public void AnUnreadPopupComesAgainInTheNextScene()
    {
        using var game = new TestGame();
        game.LoadWithWindows("Level");
        Fail(game, "broken level");
        game.Test.Step();

        game.LoadWithWindows("Menu");
        game.Test.Step(3);

        Assert.Equal(Popup, game.ShownWindows());
    }

    [Fact]
    public void APopupThatCannotOpenIsNotAskedForWithoutEnd()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        // Opening the popup now fails and logs an exception itself. If that asked for a popup
        // again, more than one exception would pile up within the second.
        game.Runtime.Content.AddWindow(WindowType.ErrorPopup, () => throw new InvalidDataException());

        Fail(game, "first");
        game.Test.Run(1);

        Assert.Single(game.Test.TakeExceptions());
    }

    private static void Fail(TestGame game, string message)
    {
        game.Runtime.Log.Exception(new InvalidDataException(message));
        // Emptying the list leaves a test with just the exceptions that follow from the failure,
        // not the failure itself.
        game.Test.TakeExceptions();
    }
}
