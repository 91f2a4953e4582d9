using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Game.Ui.Framework.Windows.WindowAttribute;
using static Gloamvale.Game.Ui.Framework.Windows.WindowType;

namespace Gloamvale.Tests.Game.Windows;

public sealed class WindowHandlerTests
{
    [Fact]
    public void AModalWindowBlocksDownToTheNextModalOneAndBarsKeepTheirOrder()
    {
        using var game = new TestGame();
        var probes = Probes.Add(
            game, (Shop, [AsTransient]), (Missions, [AsTransient, Modal]), (HudTopBar, [AsTransient, IgnoreSort]),
            (Chapters, [AsTransient, Modal]));
        game.LoadWithWindows();
        var orders = new List<int>();

        foreach (var type in new[] { Shop, Missions, HudTopBar, Chapters })
        {
            game.Windows().OpenWindow(type);
            orders.Add(game.Windows().GetTopWindow()!.View.Canvas.Order);
        }

        Assert.Equal([1, 2, 1, 3], orders);
        Assert.Equal("Shop.Block HudTopBar.Block Missions.Block", probes.Take("Block"));
        game.Windows().CloseWindow(Chapters);
        Assert.Equal("Chapters.OnClose HudTopBar.Unblock Missions.Unblock", probes.Take("OnClose", "Unblock"));
    }

    [Fact]
    public void AnOrdinaryWindowHasOneControllerEvenWhenOpenedTwice()
    {
        using var game = new TestGame();
        var probes = Probes.Add(game, (Shop, [Modal]));
        game.LoadWithWindows();

        game.Windows().OpenWindow(Shop);
        game.Windows().OpenWindow(Shop);
        game.Test.Click("Probe");
        Assert.Equal(("", false), (game.ShownWindows(), game.Windows().IsOpen(Shop)));
        game.Windows().OpenWindow(Shop);

        Assert.Equal(
            "Shop.New Shop.Initialize Shop.Open Shop.Open Shop.OnClose Shop.OnClose Shop.Open",
            probes.Take("New", "Initialize", "Open", "OnClose"));
    }

    [Fact]
    public void TransientWindowsHaveAViewEachAndAtMostTenAreOpen()
    {
        using var game = new TestGame();
        Probes.Add(game, (Shop, [AsTransient]));
        game.LoadWithWindows();
        game.Windows().OpenWindow(Shop);
        var first = game.Windows().GetTopWindow();
        game.Test.Click("Probe");

        game.Windows().OpenWindow(Shop, 0);
        Assert.Same(first, game.Windows().GetTopWindow());
        for (var i = 1; i <= 11; i++)
            game.Windows().OpenWindow(Shop, i);
        game.Test.Click("Probe");

        Assert.Equal(9, game.Runtime.Interface.Canvases.Count);
        Assert.Equal(8, ((ProbeWindow)game.Windows().GetTopWindow()!).Data);
    }

    [Fact]
    public void AWindowThatIsOpenedAgainStaysInItsPlaceAndClosesOnce()
    {
        using var game = new TestGame();
        var probes = Probes.Add(game, (Shop, [OnePlace]), (Missions, [AsTransient]));
        game.LoadWithWindows();
        for (var i = 1; i <= 12; i++)
            game.Windows().OpenWindow(i == 6 ? Missions : Shop, i);

        Assert.Equal(Missions, game.Windows().GetTopWindow()!.Type);
        probes.Take();
        game.Windows().CloseWindow(Shop);
        Assert.Equal(("Shop.OnClose", "Missions"), (probes.Take("OnClose"), game.ShownWindows()));
    }

    [Theory]
    [InlineData("New")]
    [InlineData("Initialize")]
    [InlineData("Open")]
    [MayLog("You have not bound controller")]
    public void AWindowThatFailsLeavesNothingBehindAndCanBeTriedAgain(string failsIn)
    {
        using var game = new TestGame();
        var probes = Probes.Add(game, (Shop, [Modal]));
        game.LoadWithWindows();

        probes.FailsIn = failsIn;
        game.Windows().OpenWindow(Shop);
        game.Windows().OpenWindow(Undefined);
        Assert.Equal((2, "", null), (game.Test.TakeExceptions().Count, game.ShownWindows(), game.Windows().GetTopWindow()));
        Assert.Contains("You have not bound controller: Undefined", game.Test.Logged(LogKind.Error));

        game.Test.Click("POP_BUT_GOT_IT");
        probes.FailsIn = null;
        game.Windows().OpenWindow(Shop);
        game.Test.Click("Probe");
        Assert.False(game.Windows().IsOpen(Shop));
    }

    [Fact]
    public void WindowsOpenInTheOrderAskedForWhenOneTakesLong()
    {
        using var game = new TestGame();
        var probes = Probes.Add(game, (Shop, [AsTransient]), (Missions, [AsTransient]));
        game.LoadWithWindows();
        var slow = new TaskCompletionSource();

        probes.Initializing = slow.Task;
        game.Windows().OpenWindow(Shop);
        probes.Initializing = Task.CompletedTask;
        Assert.True(game.Windows().OpenWindowAsync(Missions).IsCompleted);
        Assert.Equal("", game.ShownWindows());
        slow.SetResult();
        game.Test.Step();

        Assert.Equal("Shop Missions", game.ShownWindows());
    }

    [Fact]
    public void ASceneChangeEndsWindowsAndSubscriptionsAndHandsLaterOpeningsToTheNextScene()
    {
        using var game = new TestGame();
        var probes = Probes.Add(game, (Shop, [AsTransient]), (Missions, [AsTransient]), (Chapters, [AsTransient]));
        game.LoadWithWindows(Scenes.LoadingScene);
        game.LoadWithWindows();
        var (windows, heard, slow) = (game.Runtime.Project.Resolve<IWindowHandler>(), "", new TaskCompletionSource());
        windows.OpenWindow(Shop);
        var token = ((ProbeView)windows.GetTopWindow()!.View).Token;
        probes.Initializing = slow.Task;
        windows.OpenWindow(Chapters);
        probes.Initializing = Task.CompletedTask;
        windows.OpenWindowEvent += _ => heard += "old";
        probes.Take();

        game.Get<SceneController>().LoadMainMenu();
        Assert.Equal(("Shop", false, true), (game.ShownWindows(), windows.IsOpen(Shop), token.IsCancellationRequested));
        Action<WindowType> withdrawn = _ => heard += "withdrawn";
        windows.OpenWindowEvent += withdrawn;
        windows.OpenWindowEvent += type => heard += type;
        windows.OpenWindowEvent -= withdrawn;
        game.Windows().OpenWindow(Shop);
        windows.OpenWindow(Undefined);
        windows.OpenWindow(Missions);
        slow.SetResult();
        game.Test.Until(() => windows.IsOpen(Missions));

        Assert.Equal(("Missions", "Missions"), (heard, game.ShownWindows()));
        Assert.Equal("Shop.OnClose Shop.Dispose Chapters.Dispose Missions.Open", probes.Take("OnClose", "Dispose", "Open"));
    }

    [Fact]
    public void AWindowWithAFixedOrderLiftsNoOtherAboveItself()
    {
        using var game = new TestGame();
        var probes = Probes.Add(game, (HudTopBar, [AsTransient, IgnoreSort]), (Shop, [AsTransient]));
        game.LoadWithWindows();
        probes.CanvasConfig = new() { OrderRange = 50 };
        game.Windows().OpenWindow(HudTopBar);

        probes.CanvasConfig = new();
        game.Windows().OpenWindow(Shop);

        Assert.Equal("Shop HudTopBar", game.ShownWindows());
    }

    [Theory]
    [InlineData(CanvasRenderMode.Camera, 30)]
    [InlineData(CanvasRenderMode.World, 0)]
    public void AWindowInTheSceneIsSeenAndClickedThroughItsCamera(CanvasRenderMode mode, float turn)
    {
        using var game = new TestGame();
        Probes.Add(game, (Shop, [AsTransient])).CanvasConfig = new() { RenderMode = mode };
        var eye = game.LoadWithWindows().Add("Eye", new Vector3(0, 0, -2000));
        eye.Add(new Camera { IsMain = true });
        game.Windows().OpenWindow(Shop);
        var canvas = Assert.IsType<WorldCanvas>(game.Windows().GetTopWindow()!.View.Canvas);

        eye.Angles = new Vector3(0, turn, 0);
        game.Test.Step();

        var corner = eye.Require<Camera>().WorldToScreen(canvas.Object.ToWorld(new Vector3(-960, 540, 0))).AsVector2();
        Assert.Equal(mode == CanvasRenderMode.Camera, corner.Length() < 2);
        game.Test.Click("Probe");
        Assert.Equal("", game.ShownWindows());
    }

    [Theory]
    [InlineData("Shop Missions Chapters", Key.Escape, "Shop")]
    [InlineData("Shop Missions Chapters", Key.PadEast, "Shop Missions")]
    [InlineData("Shop Missions", Key.PadEast, "Shop")]
    [InlineData("Shop", Key.PadEast, "Shop")]
    [InlineData("Missions Shop", Key.Escape, "Missions Shop ExitAppPopup")]
    [InlineData("Missions PopupReborn", Key.PadStart, "Missions PopupReborn ExitAppPopup")]
    [InlineData("PopupReborn Missions", Key.Escape, "PopupReborn")]
    [InlineData("Missions PopupText", Key.Escape, "PopupText")]
    [InlineData("Missions PopupText", Key.PadEast, "PopupText")]
    [InlineData("ExitAppPopup", Key.Escape, "ExitAppPopup")]
    [InlineData("PopupReborn ScreenBlocker", Key.None, "ScreenBlocker PopupReborn")]
    public void TheBackKeyClosesTheModalWindowsOnTopOrAsksToLeave(string open, Key key, string left)
    {
        using var game = new TestGame();
        WindowAttribute[] modal = [AsTransient, Modal];
        Probes.Add(game, (Shop, [AsTransient]), (PopupText, [OnePlace]),
            (ScreenBlocker, [AsTransient]), (Missions, modal), (Chapters, modal), (PopupReborn, modal),
            (ExitAppPopup, modal));
        game.LoadWithWindows();
        foreach (var name in open.Split(' '))
            game.Windows().OpenWindow(Enum.Parse<WindowType>(name));
        game.Test.Run(0.5f);

        game.Test.Press(key);

        Assert.Equal(left, game.ShownWindows());
    }

    [Fact]
    public void ABackKeyThatIsHeldWhileTheSceneChangesMeansNothingInTheNext()
    {
        using var game = new TestGame();
        game.LoadWithWindows("Before");
        game.Runtime.Input.FeedKey(Key.Escape, isDown: true);
        game.Test.Step();
        game.LoadWithWindows("After");

        game.Runtime.Input.FeedKey(Key.Escape, isDown: false);
        game.Test.Step(2);
        Assert.Equal("", game.ShownWindows());

        game.Test.Press(Key.Escape);
        Assert.Equal("ExitAppPopup", game.ShownWindows());
    }
}
