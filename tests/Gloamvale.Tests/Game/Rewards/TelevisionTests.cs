/*
 * Plays the television's clip rewards inside a whole game that keeps its saves in a temporary
 * folder. Watch shows a clip and results in the reward or in null, while the data holder keeps the
 * day's count and the wait before the next clip. SetClock shifts the game's clock by seconds from
 * where it stands, so waits and midnights pass at once. A second game started on the same folder
 * picks up what the first one saved.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Ui.Framework.Menu;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Tests.Game.Rewards.Pastimes;

namespace Gloamvale.Tests.Game.Rewards;

public sealed class TelevisionTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so no case sees the saves of
    /// another.
    /// </summary>
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void EachClipOfADayPaysTheNextRungAndTheLastOneABox()
    {
        using var game = Start(_folder);
        // The shift is a day and a half less the time of day, modulo a day: 6 hours at 06:00, 18
        // hours at 18:00. It leads forward to the next noon, never back.
        AwayFromMidnight(game);
        var (television, ladder) = (game.Get<VexelTvHandler>(), game.Get<VexelTvDataHolder>());
        var completions = 0;
        // Counts the change events raised while the ladder is full. The total of 1 at the end
        // means that a refused clip raises no further one.
        ladder.VexelTvDataChanged += () => completions += ladder.IsMaxAmountRewards ? 1 : 0;
        for (var clip = 1; clip <= ladder.Items.Count; clip++)
        {
            // Of two calls at once the first gets the reward and the second null, so a double
            // click can't climb two rungs.
            Assert.True(game.Test.Await(Task.WhenAll(television.Watch(), television.Watch())) is [not null, null]);
            Assert.Equal(clip, ladder.AmountWatchedVideos);
            // This refusal comes from the wait between clips, which the 600 seconds below then
            // cover.
            Assert.Null(game.Test.Await(television.Watch()));
            game.SetClock(600);
        }

        var trap = Enum.Parse<ItemType>(ladder.Trap!);
        Assert.Contains($"{trap} 1", game.Goods());
        Assert.Contains("15A", game.Goods());
        Assert.Contains("StickyBullet 5", game.Goods());
        // The clock has already moved past the wait, so only the full ladder can refuse this clip.
        Assert.Null(game.Test.Await(television.Watch()));
        Assert.Equal(1, completions);
    }

    [Theory]
    [InlineData(Day, 0)] // Also when the next visit has the same day of the month.
    [InlineData(-Day, 1)]
    [InlineData(60, 1)]
    public void TheLadderBeginsAnewOnAnyLaterDay(int seconds, int rungs)
    {
        // The block disposes of the first game before the second one opens the same folder.
        using (var game = Start(_folder))
        {
            AwayFromMidnight(game);
            game.Test.Await(game.Get<VexelTvHandler>().Watch());
            Assert.Equal(1, game.Get<VexelTvDataHolder>().AmountWatchedVideos);
        }

        using var next = Start(_folder);
        next.SetClock(seconds);
        var ladder = next.Get<VexelTvDataHolder>();
        Assert.Equal(rungs, ladder.AmountWatchedVideos);
        // With the clock a day back, the last clip lies in the future; the wait must still not
        // grow beyond 120 seconds.
        Assert.InRange(ladder.TimeToEnable, 0, 120);
    }

    [Fact]
    public void AClipThatIsClosedEarlyCountsForNothing()
    {
        using var game = Start(_folder);
        var clip = game.Get<VexelTvHandler>().Watch();
        game.Test.Click("Skip");

        Assert.Null(game.Test.Await(clip));
        Assert.Equal((0, 0, "0A"),
            (game.Get<VexelTvDataHolder>().AmountWatchedVideos, game.Get<VexelTvDataHolder>().TimeToEnable, game.Goods()));
    }

    [Fact]
    public void TheLastClipsBoxOpensWhenItsPanelHasClosedTheWindow()
    {
        using var game = Start(_folder);
        AwayFromMidnight(game);
        var ladder = game.Get<VexelTvDataHolder>();
        // One rung below the top, so the next clip pays the box. The time must be today's, or the
        // ladder would begin anew.
        ladder.Data =
            new VexelTvDto { amountWatchedVideos = ladder.Items.Count - 1, lastWatchedVideoAds = game.Get<TimeHelper>().NowMilliseconds };
        game.SetClock(130);
        game.Windows().OpenWindow(WindowType.VexelTV);
        game.Test.Run(0.6f);

        game.Test.Click("Watch");
        game.Test.Until(() => game.Windows().IsOpen(WindowType.RewardPanel));
        // Gives the box a second in which it could wrongly open above the reward panel.
        game.Test.Run(1);
        Assert.False(game.Windows().IsOpen(WindowType.OpeningSkinBoxPanel));
        game.Test.Click("Take");
        game.Test.Until(() => game.Windows().IsOpen(WindowType.OpeningSkinBoxPanel), seconds: 1);

        Assert.False(game.Windows().IsOpen(WindowType.VexelTV));
    }

    [Fact]
    public void TheMenusSignLightsUpAgainAsSoonAsTheClockSaysTomorrow()
    {
        using var game = Start(_folder);
        AwayFromMidnight(game);
        game.Get<VexelTvDataHolder>().Data =
            new VexelTvDto { amountWatchedVideos = 6, lastWatchedVideoAds = game.Get<TimeHelper>().NowMilliseconds };
        game.Windows().OpenWindow(WindowType.MainMenuBottomBar);
        game.Test.Step(2);
        var sign = game.Runtime.Scenes.Active.GetAll<PlankSign>().Single(each => each.Button.Object.Name == "VexelTV");
        Assert.False(sign.IsReady);

        // No frame is stepped before the check, so the sign can't rely on a later update to notice
        // the new day.
        game.SetClock(Day);

        Assert.True(sign.IsReady);
    }

    [Fact]
    public void WithFullPocketsTheRewardLiesInTheChestAndTheGameSaysSo()
    {
        using var game = Start(_folder);
        AwayFromMidnight(game);
        var inventory = game.Get<IInventoryProvider>();
        // Sticky bullets are left out because the count below must be the reward's five alone.
        foreach (var kind in Enum.GetValues<ItemType>().Where(kind => kind is not (ItemType.None or ItemType.StickyBullet)))
        {
            if (inventory.HasSpace(InventoryType.Belt) || inventory.HasSpace(InventoryType.Backpack))
                inventory.PlaceInInventory(inventory.CreateItem(kind));
        }
        game.Test.Await(game.Get<VexelTvHandler>().Watch());
        game.SetClock(600);
        game.Test.Await(game.Get<VexelTvHandler>().Watch());

        Assert.True(inventory.ContainsInInventory(ItemType.StickyBullet, InventoryType.Chest));
        Assert.Equal(5, inventory.GetInventoryItemsCount(ItemType.StickyBullet));
        game.Test.Step(3);
        Assert.Contains(game.Test.Text("POP_TEXT_SENT_TO_CHEST"), game.Test.Texts());
    }

    /// <summary>Sets the clock to noon, so that no midnight comes between the clips, whenever the test is run.</summary>
    private static void AwayFromMidnight(TestGame game) =>
        game.SetClock((int)((Day * 3 / 2) - (game.Get<TimeHelper>().NowSeconds % Day)) % Day);
}
