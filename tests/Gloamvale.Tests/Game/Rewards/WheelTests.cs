/*
 * Tests the wheel's model without its window: drawing, spinning, paying, resting and the clip that
 * shortens the rest. SaveSpinData fixes the wins of a spin in the saves, and GiveReward or
 * PayPending pays them afterwards, so a win survives the end of the game. The rest is kept as a
 * point in time and measured against the game's clock, which SetClock shifts from where it stands.
 * Several tests write to the saved data directly and call Initialize, or start a second game on
 * the same folder, to make the model take it over.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Tests.Game.Store;
using static Gloamvale.Tests.Game.Rewards.Pastimes;

namespace Gloamvale.Tests.Game.Rewards;

public sealed class WheelTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void AKillAtAnyStepOfASpinNeitherLosesNorDoublesAWin(int paidBefore)
    {
        // Declared outside the block because the snapshot must outlive the game it was taken from.
        TempFolder killed;
        string all;
        using (var game = Start(_folder))
        {
            var wheel = game.Get<WheelOfFortuneModel>();
            game.Get<FortuneDataHolder>().Data.bundles = [1, 1, 1, 1, 1, 1, 1, 1];
            wheel.Initialize();
            wheel.CheatWinIndex = 0;
            Assert.True(wheel.SaveSpinData());
            // A new spin is refused while wins of the last one are unpaid.
            Assert.False(wheel.SaveSpinData());
            // Sector 0 brings further spins, hence three wins from one call. The forced index
            // falls back to -1 once it is used.
            Assert.Equal((3, -1), (wheel.WinSectors.Count, wheel.CheatWinIndex));

            // The last spin stops at the sector that brings further spins.
            game.Get<FortuneDataHolder>().Data.winSectors![2] = 0;
            // The cases run from none of the three wins paid to all of them paid.
            for (var i = 0; i < paidBefore; i++)
                wheel.GiveReward();
            game.Test.Step();
            // Copied while the game still runs, so nothing it does on closing gets into the copy.
            // The first game then pays the rest to show what the total should be.
            killed = _folder.Snapshot();
            wheel.PayPending();
            all = game.Goods();
            Assert.NotEqual("0A", all);
        }

        using var saves = killed;
        using var next = Start(saves);
        // The next game pays what is left on its own, without a call from here.
        next.Test.Until(() => next.Get<WheelOfFortuneModel>().WinSectors.Count == 0);
        Assert.Equal(all, next.Goods());
    }

    [Fact]
    public void TheRestGoesByTheClockAlsoWhileTheGameIsClosedAndNeverLastsLongerThanADay()
    {
        using (var game = Start(_folder))
        {
            var wheel = game.Get<WheelOfFortuneModel>();
            wheel.SaveSpinData();
            wheel.PayPending();
            game.SetClock(Hour);
            Assert.Equal(Day - Hour, wheel.SecondsLeft, tolerance: 2);
        }

        using (var game = Start(_folder))
            Assert.Equal(Day - Hour, game.Get<WheelOfFortuneModel>().SecondsLeft, tolerance: 5);

        using var last = Start(_folder);
        var rested = last.Get<WheelOfFortuneModel>();
        // Setting the clock back would stretch the rest to almost 21 days; it is cut to one.
        last.SetClock(-20 * Day);
        Assert.Equal(Day, rested.SecondsLeft, tolerance: 2);
        // Leaves 60 seconds of that day, and the 61 below step just past its end.
        last.SetClock(Day - 60);
        Assert.False(rested.IsReadyToSpin);
        last.SetClock(61);
        Assert.True(rested.IsReadyToSpin);
        Assert.True(rested.SaveSpinData());
    }

    [Fact]
    public void ASpinPaysWhatItShowedAlsoIfTheLidIsShutForADayMeanwhile()
    {
        using var game = Start(_folder);
        var (wheel, saves) = (game.Get<WheelOfFortuneModel>(), game.Get<FortuneDataHolder>());
        wheel.SaveSpinData();
        // This is a reference to the array, so the last check needs a redraw to store a new array
        // instead of refilling this one.
        var shown = saves.Data.bundles;
        game.SetClock(2 * Day);
        Assert.Equal(shown, saves.Data.bundles);

        wheel.PayPending();
        game.Test.Step();
        // Ready right after the payment: the rest counts from the spin, not from when its wins are
        // paid.
        Assert.True(wheel.IsReadyToSpin);
        Assert.NotEqual(shown, saves.Data.bundles);
    }

    [Fact]
    public void ARestThatIsOverDoesNotBeginAgainWhenTheClockIsSetBack()
    {
        using var game = Start(_folder);
        var wheel = game.Get<WheelOfFortuneModel>();
        // The rest ended a millisecond ago. Once Initialize has seen that, the old end must not
        // count again, though it lies ahead of the clock after the hour back.
        game.Get<FortuneDataHolder>().Data.restEnd = game.Get<TimeHelper>().NowMilliseconds - 1;
        wheel.Initialize();
        game.SetClock(-Hour);
        wheel.Initialize();

        Assert.True(wheel.IsReadyToSpin);
    }

    [Fact]
    public void AClipTakesSixHoursOffTheRestOnceAndOnlyWhenItIsWatchedToItsEnd()
    {
        using var game = Start(_folder);
        var wheel = game.Get<WheelOfFortuneModel>();
        wheel.SaveSpinData();
        wheel.PayPending();
        // Right after the spin a clip isn't available yet, so this request changes nothing.
        game.Test.Await(wheel.RequestSpeedUp());
        Assert.Equal(Day, wheel.SecondsLeft, tolerance: 2);

        game.SetClock(600);
        var closed = wheel.RequestSpeedUp();
        game.Test.Click("Skip");
        game.Test.Await(closed);
        // A skipped clip takes nothing off and starts no new wait.
        Assert.Equal((Day - 600, 0), (wheel.SecondsLeft, wheel.TimeToSpeedUpEnable));

        var (first, second) = (wheel.RequestSpeedUp(), wheel.RequestSpeedUp());
        game.Test.Await(Task.WhenAll(first, second));
        Assert.Equal(Day - 600 - (6 * Hour), wheel.SecondsLeft, tolerance: 10);
        Assert.True(wheel.TimeToSpeedUpEnable > 0);

        // After the first clip 17 hours and 50 minutes are left; three more take off 18 hours.
        for (var clip = 0; clip < 3; clip++)
        {
            game.SetClock(600);
            game.Test.Await(wheel.RequestSpeedUp());
        }
        Assert.True(wheel.IsReadyToSpin);
    }

    [Theory]
    [InlineData(99, false, 99)]
    [InlineData(100, true, 0)]
    public void ARedrawCostsAHundredApples(int apples, bool isAffordable, int left)
    {
        using var game = Start(_folder);
        game.Get<IApplesHolder>().AddGoldenApples(apples, ResourceItemType.Play, ItemId.Cheat);

        Assert.Equal((isAffordable, left), (game.Get<WheelOfFortuneModel>().RefreshBundles(), game.Apples()));
    }

    /// <summary>
    /// The saved draws are too short, hold an index beyond a sector's choices, or hold a negative
    /// one.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 2 })]
    [InlineData(new[] { 0, 0, 0, 0, 0, 0, 0, 9 })]
    [InlineData(new[] { 0, -1, 0, 0, 0, 0, 0, 0 })]
    public void ASavedDrawThatNoLongerFitsIsDrawnAnew(int[] saved)
    {
        using (var game = Start(_folder))
        {
            game.Get<FortuneDataHolder>().Data.bundles = saved;
            // The wheel's sectors are 0 to 7, so neither win exists; both must be dropped without
            // a payment.
            game.Get<FortuneDataHolder>().Data.winSectors = [8, -1];
        }

        using var next = Start(_folder);
        var wheel = next.Get<WheelOfFortuneModel>();
        Assert.Empty(wheel.PayPending());
        Assert.Equal(wheel.FortuneSectors.Select(sector => sector.GetRandomValue()), next.Get<FortuneDataHolder>().Data.bundles!);
        Assert.All(wheel.FortuneSectors, sector => Assert.True(sector.BundleData.Count > 0));
    }
}
