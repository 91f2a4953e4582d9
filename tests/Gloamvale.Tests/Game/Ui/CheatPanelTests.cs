using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Cheats;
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
        game.Test.Until(() => game.Runtime.Interface.ClickPoint("Battery") is not null);
        foreach (var name in new[] { "Battery", "Add", "Logs", "Copy" })
            game.Test.Click(name);

        Assert.Equal(1, game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.Battery));
        Assert.Contains($"Added Battery to Belt{Environment.NewLine}---", game.Runtime.Desktop.Clipboard);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void SwitchingTheFrameFiguresOffSumsUpTheirLogIfThereIsOne(float seconds, int summaries)
    {
        using var game = Unfolded();
        game.Test.Click("FPS");
        game.Runtime.Clock.TimeScale = seconds;

        game.Test.Click("FramesSwitch");
        game.Test.Click("LoggingSwitch");
        game.Test.Run(seconds);
        game.Test.Click("FramesSwitch");

        Assert.Equal(summaries, game.Test.Logged(LogKind.Info).Count(line => line == "Average: 50"));
    }

    [Fact]
    public void TheCapturedLogIsBounded()
    {
        using var log = new Log();
        using var receiver = new DebugLogReceiverHolder(log);

        for (var line = 0; line <= DebugLogReceiverHolder.MaxLogs; line++)
            log.Info($"{line}");

        Assert.Contains("2048", Assert.Single(receiver.Logs).LogString);
    }

    private static TestGame Unfolded()
    {
        var game = new TestGame(isDeveloper: true);
        Walker.OnAFloor(game);
        game.Test.Press(Key.F1);
        return game;
    }
}
