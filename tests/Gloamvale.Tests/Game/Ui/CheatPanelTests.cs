/*
 * Checks the developer's cheat panel, some of its tabs and the holder that captures the log for
 * it. Unfolded starts a developer's game and opens the panel with F1, while WithTab puts a single
 * tab on a canvas of its own. The tests then click through the controls and read the result from
 * the inventory, the clock, the clipboard or the log.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Cheats;
using Gloamvale.Game.Ui.Cheats.Tabs;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Ui;

public sealed class CheatPanelTests
{
    [Fact]
    public void APlayersRunHasNoPanel()
    {
        using var game = new TestGame();
        Walker.OnAFloor(game);

        game.Test.Press(Key.F1);

        Assert.False(game.Windows().IsOpen(WindowType.CheatPanel));
    }

    [Fact]
    public void ItGivesItemsAndItsLogTellsOfThatWithoutTags()
    {
        using var game = Unfolded();

        game.Test.Click("Items");
        // The items aren't there at once after the tab is clicked, so the test waits until Battery
        // can be clicked.
        game.Test.Until(() => game.Runtime.Interface.ClickPoint("Battery") is not null);
        foreach (var name in new[] { "Battery", "Add", "Logs", "Copy" })
            game.Test.Click(name);

        Assert.Equal(1, game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.Battery));
        // The line break has to follow the item's area directly, so a closing tag left in the
        // copied text would fail here.
        Assert.Contains($"Added Battery to Belt{Environment.NewLine}---", game.Runtime.Desktop.Clipboard);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void SwitchingTheFrameFiguresOffSumsUpTheirLogIfThereIsOne(float seconds, int summaries)
    {
        using var game = Unfolded();
        game.Test.Click("FPS");
        // The one number is both the time scale and the length of the run. With 0 no game time
        // passes, nothing is logged and no average may be written.
        game.Runtime.Clock.TimeScale = seconds;

        game.Test.Click("FramesSwitch");
        game.Test.Click("LoggingSwitch");
        game.Test.Run(seconds);
        game.Test.Click("FramesSwitch");

        Assert.Equal(summaries, game.Test.Logged(LogKind.Info).Count(line => line == "Average: 50"));
    }

    [Fact]
    public void ThePantrysTabListsAndClearsThePantryAlone()
    {
        using var game = WithTab<CheatPantryTabView>();
        var inventory = game.Get<IInventoryProvider>();
        foreach (var area in new[] { InventoryType.Pantry, InventoryType.Pantry, InventoryType.Belt })
            inventory.PlaceInInventory(inventory.CreateItem(ItemType.Apple), area);
        var tab = game.Runtime.Scenes.Active.GetAll<TabView>().OfType<CheatPantryTabView>().Single();

        // The tab was made before the apples were placed, so it is shown anew to list them. The
        // "x2" counts the two in the pantry and leaves out the one on the belt.
        tab.Hide();
        tab.Show();
        game.Test.Until(() => game.Test.Texts().Contains("x2"));
        game.Test.Click("Clear");

        Assert.Equal(1, inventory.GetInventoryItemsCount(ItemType.Apple));
        Assert.DoesNotContain("x2", game.Test.Texts());
    }

    [Fact]
    public void TheTimeTabShiftsTheGamesClock()
    {
        using var game = WithTab<CheatTimeManagerTabView>();
        var before = game.Get<TimeHelper>().NowSeconds;

        game.Play("click Offset\ntype \"3600000\"\nclick Apply");

        // The offset is typed in milliseconds: 3600000 are 3600 seconds. Five more are allowed for
        // the time that the clicks take.
        Assert.InRange(game.Get<TimeHelper>().NowSeconds - before, 3600, 3605);
    }

    [Fact]
    public void TheCapturedLogIsBounded()
    {
        using var log = new Log();
        using var receiver = new DebugLogReceiverHolder(log);

        // The loop includes its upper bound and so writes one line more than fits. That line
        // empties the store and is then alone in it.
        for (var line = 0; line <= DebugLogReceiverHolder.MaxLogs; line++)
            log.Info($"{line}");

        Assert.Contains("2048", Assert.Single(receiver.Logs).LogString);
    }

    /// <summary>Adds a tab that the panel itself doesn't build.</summary>
    private static TestGame WithTab<T>() where T : TabView
    {
        var game = new TestGame(isDeveloper: true);
        Walker.OnAFloor(game);
        var canvas = game.Runtime.CreateObject("Page").Add(new Canvas { NeedsPointer = true });
        game.Test.Await(game.Get<ViewPool>().PopAsync<T>(typeof(T).Name, canvas.Object));
        return game;
    }

    private static TestGame Unfolded()
    {
        // F1 opens the panel only in a developer's game, so the flag is needed here.
        var game = new TestGame(isDeveloper: true);
        Walker.OnAFloor(game);
        game.Test.Press(Key.F1);
        return game;
    }
}
