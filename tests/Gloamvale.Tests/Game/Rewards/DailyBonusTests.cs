using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Rewards.DailyBonus;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Rewards.DailyBonus;
using Gloamvale.Tests.Game.Store;
using static Gloamvale.Tests.Game.Rewards.Pastimes;

namespace Gloamvale.Tests.Game.Rewards;

public sealed class DailyBonusTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void EveryDayPaysItsGiftOnceAndTheDayAfterTheLastBeginsAnew()
    {
        using var game = Start(_folder);
        var (calendar, days) = (game.Get<DailyBonusProvider>(), new Days());
        game.Get<EventAggregator>().Subscribe<IAvailableDailyReward>(days);
        game.Get<EventAggregator>().Subscribe<IResetDailyBonus>(days);
        for (var day = 0; day < 28; day++)
        {
            Assert.True(calendar.TryClaimReward());
            Assert.False(calendar.TryClaimReward());
            Assert.Equal((true, false), (calendar.IsClaimed(day), calendar.IsClaimed(day + 1)));
            PassMidnights(game, 1 + (day % 3));
        }

        // 9 apples a day, and four costumes.
        Assert.Equal(250, game.Apples());
        Assert.All(
            ["SKIN_NEIGHBOUR_1_LOST", "SKIN_POLICEMAN_1_ZEBRA", "SKIN_NEIGHBOUR_2_SNAIL", "SKIN_POLICEMAN_2_DOUGHNUT"],
            skin => Assert.False(game.Get<SkinsController>().IsSkinLocked(skin)));
        Assert.Equal((28, 1, 0), (days.Available, days.Resets, calendar.GetEarnedRewardsAmount()));
        Assert.True(calendar.TryClaimReward());
        Assert.Equal(260, game.Apples());
    }

    [Theory]
    [InlineData("second press")]
    [InlineData("closed at once")]
    [InlineData("left the scene")]
    [InlineData("killed after the save")]
    [InlineData("killed before the save")]
    [InlineData("clock set on and back")]
    [InlineData("clock set back a month")]
    [InlineData("full pockets")]
    public void TheDartsOfTheSecondDayComeOnceWhateverHappens(string interruption)
    {
        var saves = _folder;
        using (var game = Start(_folder))
        {
            game.Get<DailyBonusProvider>().TryClaimReward();
            PassMidnights(game, 1);
            game.Test.Step();
            if (interruption == "full pockets")
                FillPockets(game.Get<IInventoryProvider>());
            using var before = _folder.Snapshot();
            game.Windows().OpenWindow(WindowType.DailyBonusPopup);
            game.Test.Run(1);
            game.Test.Click("Day2");
            switch (interruption)
            {
                case "second press":
                    Assert.False(game.Get<DailyBonusProvider>().TryClaimReward());
                    break;
                case "closed at once":
                    game.Windows().CloseWindow(WindowType.DailyBonusPopup);
                    break;
                case "left the scene":
                    game.LoadMenu("Elsewhere");
                    break;
                case "killed before the save":
                    // The day's gift is still there, and is taken after the restart.
                    saves = before.Snapshot();
                    break;
                case "killed after the save":
                    game.Test.Step();
                    saves = _folder.Snapshot();
                    break;
                case "clock set on and back":
                    game.SetClock(Hour);
                    game.SetClock(-Hour);
                    break;
                case "clock set back a month":
                    game.Get<CustomTimeRetriever>().AddSeconds(-30 * Day);
                    game.Test.Step();
                    Assert.InRange(game.Get<DailyBonusProvider>().SecondsToNextDay, 1, Day);
                    break;
            }
            game.Test.Run(1);
        }

        using var next = Start(saves);
        if (interruption == "killed before the save")
        {
            PassMidnights(next, 1);
            Assert.True(next.Get<DailyBonusProvider>().TryClaimReward());
        }
        Assert.Equal(2, next.Get<DailyBonusProvider>().GetEarnedRewardsAmount());
        Assert.Equal(5, next.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.StickyBullet));
        if (saves != _folder)
            saves.Dispose();
    }

    [Fact]
    public void TheCalendarTurnsItsPageAtMidnightWhileItIsOpen()
    {
        using var game = Start(_folder);
        for (var day = 0; day < 7; day++)
        {
            game.Get<DailyBonusProvider>().TryClaimReward();
            if (day < 6)
                PassMidnights(game, 1);
        }

        game.Windows().OpenWindow(WindowType.DailyBonusPopup);
        game.Test.Run(1);
        Assert.DoesNotContain("x2", game.Test.Texts());
        PassMidnights(game, 1);
        game.Test.Run(1);
        Assert.Contains("x2", game.Test.Texts());
        game.Test.Click("Day1");
        Assert.Equal(8, game.Get<DailyBonusProvider>().GetEarnedRewardsAmount());
    }

    [Fact]
    public void ADayThatHasNotComeCannotBeOpened()
    {
        using var game = Start(_folder);
        game.Windows().OpenWindow(WindowType.DailyBonusPopup);
        game.Test.Run(1);

        var days = game.Runtime.Scenes.Active.GetAll<DailyBonusPopupView>().Single().Days;
        Assert.Equal([0], days.Index().Where(day => day.Item.Button.Interactable).Select(day => day.Index));
    }

    [Fact]
    public void ItComesByItselfUntilItsGiftIsTakenAndThenNoMoreInThisRun()
    {
        using var game = Start(_folder);
        var (shower, calendar) = (game.Get<DailyBonusShower>(), game.Get<DailyBonusProvider>());
        Assert.True(shower.CanShowOnceBySession);
        game.Windows().OpenWindow(WindowType.DailyBonusPopup);
        game.Windows().CloseWindow(WindowType.DailyBonusPopup);
        Assert.True(shower.CanShowOnceBySession);

        calendar.TryClaimReward();
        calendar.ResetDailyBonus();
        Assert.Equal((false, true), (shower.CanShowOnceBySession, calendar.IsAvailableNextReward));
    }

    /// <summary>The player has pressed "Play" and got the calendar, which one key must close.</summary>
    [Fact]
    public void OneEscapeClosesTheCalendarThatCameByItself()
    {
        using var game = Start(_folder);
        game.Windows().OpenWindow(WindowType.DailyBonusPopup);
        game.Test.Run(0.1f);
        game.Test.Press(Key.Return);
        game.Test.Run(0.35f);
        game.Test.Press(Key.Escape);

        Assert.False(game.Windows().IsOpen(WindowType.DailyBonusPopup));
        Assert.True(game.Get<DailyBonusProvider>().IsAvailableNextReward);
    }

    private static void PassMidnights(TestGame game, int days)
    {
        game.Get<CustomTimeRetriever>().AddSeconds(days * Day);
        game.Test.Step(2);
    }

    private static void FillPockets(IInventoryProvider inventory)
    {
        foreach (var kind in Enum.GetValues<ItemType>().Where(kind => kind is not (ItemType.None or ItemType.StickyBullet)))
        {
            if (inventory.HasSpace(InventoryType.Belt) || inventory.HasSpace(InventoryType.Backpack))
                inventory.PlaceInInventory(inventory.CreateItem(kind));
        }
    }

    private sealed class Days : IAvailableDailyReward, IResetDailyBonus
    {
        public int Available { get; private set; }

        public int Resets { get; private set; }

        void IEvent<IAvailableDailyReward>.OnEvent() => Available++;

        void IEvent<IResetDailyBonus>.OnEvent() => Resets++;
    }
}
