using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Game.Ui.Framework.Windows.WindowType;

namespace Gloamvale.Tests.Game.Windows;

/// <summary>Every common window, opened from the gallery and used without a mouse.</summary>
public sealed class WindowsGalleryTests
{
    private static readonly (string Button, WindowType Type, string? WayOut)[] Windows =
    [
        ("Confirmation", ConfirmationPopup, "Accept"), ("Alert", AlertPopup, "Accept"), ("Error", ErrorPopup, "GotIt"),
        ("Long text", SimplePopupText, "Ok"), ("Coins", GenericCoinsPopup, "Blue"), ("Exit", ExitAppPopup, "Stay"),
        ("Offline info", NoInternetInfo, "Close"), ("Restriction", NoInternetRestriction, "GotIt"), ("Settings", SettingsPopup, "Close"),
        ("Cloud save", CloudSaveWindow, "Close"), ("Loading", LoadingWindow, "TapPanel"), ("Arcade", SpaceArcadeLoadingWindow, "TapPanel"),
        ("Start screen", Preloader, null), ("Ad loading", LoadingAds, null), ("Notifier", NoInternetNotifier, null),
        ("Borders", FadeEffectView, null), ("Blocker", ScreenBlocker, null), ("Toast", PopupText, null), ("The end", FinishGame, "Menu"),
    ];

    [Theory]
    [InlineData(Key.Return, Key.Up, Key.Down, Key.Left, Key.Right)]
    [InlineData(Key.PadSouth, Key.PadUp, Key.PadDown, Key.PadLeft, Key.PadRight)]
    public void EachIsOpenedCoveredWalkedAndClosed(Key submit, params Key[] arrows)
    {
        using var game = new TestGame();
        game.Test.Load("Gallery/Windows");
        game.Test.Step();
        game.Test.Press(arrows[0]);
        Use("Alert on top");

        foreach (var (button, type, wayOut) in Windows)
        {
            Use(button);
            game.Test.Run(0.5f);
            Assert.True(game.Windows().IsOpen(type) || type == PopupText, $"{type} is not open.");
            Assert.Equal(["Accept"], Reachable(game, arrows).Select(control => control.Object.Name));
            Use("Accept");
            game.Test.Run(3);

            // A loading screen can be left by any arrow.
            Assert.Empty(Usable(game).Except(Reachable(game, arrows)).Select(control => $"{type}: {control.Object.Name}"));
            if (wayOut is not (null or "TapPanel"))
                Use(wayOut);
            game.Test.Step(5);
            Assert.Equal((type, false, false), (type, game.Windows().IsOpen(type), game.Get<TimeManager>().IsPaused));
        }

        void Use(string name)
        {
            game.Runtime.Interface.Focused = Reachable(game, arrows).Single(control => control.Object.Name == name);

            // The walk may have turned a page, which takes no press at first.
            game.Test.Run(0.5f);
            game.Test.Press(submit);
            game.Test.Step();
        }
    }

    private static IEnumerable<Control> Usable(TestGame game)
    {
        var screen = game.Runtime.Interface.Screen;
        return screen.Items.ToArray().Where((_, index) => screen.CanUse(index)).Select(item => item.Element)
            .OfType<Control>().Where(control => control.Focusable).ToList();
    }

    private static float Scrolled(TestGame game) => game.Runtime.Scenes.Active.GetAll<ScrollArea>().Sum(area => area.Offset);

    /// <summary>
    /// Tries every arrow from every control that the focus comes to. A tab comes last, since from there on its page may be gone.
    /// </summary>
    private static List<Control> Reachable(TestGame game, Key[] arrows)
    {
        var ui = game.Runtime.Interface;
        List<Control> reached = [ui.Focused!], left = [ui.Focused!];
        while (left.MinBy(control => control.Page is not null) is { } from)
        {
            left.Remove(from);
            foreach (var arrow in arrows)
            {
                ui.Focused = from;

                // A step first scrolls a text that lies in its way to its end.
                float before;
                do
                {
                    before = Scrolled(game);
                    game.Test.Press(arrow);
                }
                while (Scrolled(game) != before);

                if (reached.Contains(ui.Focused!))
                    continue;
                reached.Add(ui.Focused!);
                left.Add(ui.Focused!);
            }
        }

        return reached;
    }
}
