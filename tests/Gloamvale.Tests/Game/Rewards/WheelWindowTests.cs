/*
 * Plays the wheel through its window with clicks and keys, to check how the spin, the reward
 * panels and the box panel follow one another. Open forces the sector of the next spin and shows
 * the window. Some tests then overwrite the saved wins after the click on Spin, because the window
 * takes each further win from there. A win leaves that list and is paid before its panel appears,
 * so closing a panel or the window decides only what is shown next.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Rewards.Wheel;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Tests.Game.Rewards.Pastimes;

namespace Gloamvale.Tests.Game.Rewards;

public sealed class WheelWindowTests : IDisposable
{
    /// <summary>
    /// Positions on the wheel, used both to force a spin's sector and as entries of the saved wins.
    /// </summary>
    private const int Spins = 0;
    private const int Apples = 1;
    private const int Box = 5;

    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void FurtherSpinsRunOneAfterAnotherAndTheWheelRestsAfterwards()
    {
        using var game = Start(_folder);
        Open(game, Spins);
        game.Get<FortuneDataHolder>().Data.winSectors = null;
        game.Test.Click("Spin");
        var wins = game.Get<WheelOfFortuneModel>().WinSectors;
        // The sector of the spins wins along with the further spins it brings. Their number is
        // random, so a fixed list replaces them below.
        Assert.InRange(wins.Count, 2, 4);
        game.Get<FortuneDataHolder>().Data.winSectors = [Spins, Spins, Apples];

        for (var reward = 1; reward <= 3; reward++)
        {
            game.Test.Until(() => game.Windows().IsOpen(WindowType.RewardPanel));
            // The count is 2, 1 and 0 as the panels open, so each win is off the list before it is
            // taken.
            Assert.Equal(3 - reward, game.Get<WheelOfFortuneModel>().WinSectors.Count);
            game.Test.Click("Take");
        }

        game.Test.Until(() => game.Test.Texts().Contains(game.Runtime.Texts.Get("WHEEL_RESTING")));
        Assert.Contains(game.Goods(), new[] { "15A", "18A", "22A" }); // Ten for the sector of the spins, and the other's.
    }

    [Fact]
    public void ADoubleClickOnOtherPlatesPaysForOneDraw()
    {
        using var game = Start(_folder);
        game.Get<IApplesHolder>().AddGoldenApples(250, ResourceItemType.Play, ItemId.Cheat);
        Open(game, Apples);

        game.Test.Click("Refresh");
        // The second click falls into the running redraw and must not cost another hundred: 250
        // becomes 150, not 50.
        game.Test.Click("Refresh");

        Assert.Equal("150A", game.Goods());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWindowThatClosesInMidSpinPaysOnceAndShowsWhatItWas(bool endsWithTheScene)
    {
        using var game = Start(_folder);
        Open(game, Apples);
        game.Test.Click("Spin");
        game.Test.Run(1);
        Assert.Equal("0A", game.Goods());

        if (endsWithTheScene)
            game.LoadMenu("Elsewhere");
        else
            game.Windows().CloseWindow(WindowType.WheelOfFortune);
        game.Test.Run(6);

        // The amounts also rule out a double payment, which would give 10, 16 or 24.
        Assert.Contains(game.Goods(), new[] { "5A", "8A", "12A" });
        // In the same scene a simple panel shows the win later; after a change of scene it is paid
        // silently.
        Assert.Equal(!endsWithTheScene, game.Windows().IsOpen(WindowType.SimpleRewardPanel));
        Assert.False(game.Windows().IsOpen(WindowType.RewardPanel));
    }

    [Fact]
    public void ACostumeBoxOpensAboveTheWheelAsSoonAsItIsTaken()
    {
        using var game = Start(_folder);
        // Zeros give each sector the first of its choices, so that the box sector's prize is
        // known.
        game.Get<FortuneDataHolder>().Data.bundles = new int[WheelOfFortuneModel.CountFortuneSector];
        game.Get<WheelOfFortuneModel>().Initialize();
        Open(game, Box);
        game.Test.Click("Spin");
        // Escape in mid-spin must not close the window: the reward still comes, and the wheel is
        // still there at the end. Once all is done, the same key closes it.
        game.Test.Press(Key.Escape);
        game.Test.Until(() => game.Windows().IsOpen(WindowType.RewardPanel), seconds: 6);
        game.Test.Run(1);
        // The box has to wait for Take, even if the reward panel stays open for a while.
        Assert.False(game.Windows().IsOpen(WindowType.OpeningSkinBoxPanel));

        game.Test.Click("Take");
        game.Test.Until(() => game.Windows().IsOpen(WindowType.OpeningSkinBoxPanel), seconds: 1);
        game.Test.Until(() => game.Test.Texts().Contains(game.Test.Text("SKINBOX_EQUIP")));
        game.Test.Click("Keep");
        game.Test.Run(1);

        Assert.Equal(nameof(WindowType.WheelOfFortune), game.ShownWindows().Split(' ')[^1]);
        game.Test.Press(Key.Escape);
        game.Test.Step();
        Assert.False(game.Windows().IsOpen(WindowType.WheelOfFortune));
    }

    [Fact]
    public void TheNextSpinWaitsUntilTheCostumeBoxOfTheOneBeforeHasBeenOpened()
    {
        using var game = Start(_folder);
        game.Get<FortuneDataHolder>().Data.bundles = new int[WheelOfFortuneModel.CountFortuneSector];
        game.Get<WheelOfFortuneModel>().Initialize();
        Open(game, Box);
        game.Test.Click("Spin");
        game.Get<FortuneDataHolder>().Data.winSectors = [Box, Apples];

        game.Test.Until(() => game.Windows().IsOpen(WindowType.RewardPanel));
        game.Test.Run(1);
        game.Test.Click("Take");
        game.Test.Until(() => game.Test.Texts().Contains(game.Test.Text("SKINBOX_EQUIP")));
        // Ten seconds would be ample for the next spin, yet its win stays pending until the box is
        // dismissed with Keep.
        game.Test.Run(10);
        Assert.Equal([Apples], game.Get<WheelOfFortuneModel>().WinSectors);

        game.Test.Click("Keep");
        game.Test.Until(() => game.Windows().IsOpen(WindowType.RewardPanel));
    }

    [Fact]
    public void APrizeThatIsTakenADayLaterEndsItsSpinBeforeTheNextOneCanBegin()
    {
        using var game = Start(_folder);
        Open(game, Apples);
        game.Test.Click("Spin");
        game.Test.Until(() => game.Windows().IsOpen(WindowType.RewardPanel));
        // The rest runs out while the panel is still open, so the wheel could be ready before the
        // old spin is finished.
        game.SetClock(Day);
        game.Test.Run(1);

        game.Test.Click("Take");
        game.Test.Step(2);
        // Just after Take the button can't be clicked yet; it has to come back within two seconds.
        Assert.Null(game.Runtime.Interface.ClickPoint("Spin"));
        game.Test.Until(() => game.Runtime.Interface.ClickPoint("Spin") is not null, seconds: 2);
    }

    private static void Open(TestGame game, int sector)
    {
        // Set before the click, because the spin reads it when its wins are drawn.
        game.Get<WheelOfFortuneModel>().CheatWinIndex = sector;
        game.Windows().OpenWindow(WindowType.WheelOfFortune);
        game.Test.Run(0.6f);
    }
}
