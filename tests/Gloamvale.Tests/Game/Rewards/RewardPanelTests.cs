using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Rewards.Panels;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Rewards;

public sealed class RewardPanelTests
{
    [Theory]
    [InlineData("click")]
    [InlineData("escape")]
    public void TheOpenerHearsOnceThatTheRewardWasTakenAndMayOpenTheNextOne(string way)
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var (windows, taken) = (game.Windows(), 0);
        Open();

        game.Test.Run(1);
        Assert.Superset(new HashSet<string> { game.Test.Text("ITEM_NOISE_TRAP"), "X3" }, game.Test.Texts().ToHashSet());
        Take();
        Assert.Equal((1, "RewardPanel"), (taken, game.ShownWindows()));
        Take();
        Assert.Equal((2, ""), (taken, game.ShownWindows()));

        void Open() => windows.OpenWindow(WindowType.RewardPanel, new RewardPanelOpenData(Icons.Apple, 3, () =>
        {
            if (++taken == 1)
                Open();
        }, ItemType.SoundTrap));

        void Take()
        {
            if (way == "click")
                game.Test.Click("Take");
            else
                windows.GetTopWindow()!.Back();
            game.Test.Run(1);
        }
    }

    [Theory]
    [InlineData(60_000, true)]
    [InlineData(2000, false)]
    public void TheListOfRewardsGoesAtAClickOrByItselfAndSaysSoOnce(int milliseconds, bool clicks)
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var closed = 0;
        SimpleRewardItem[] rewards = [.. Enumerable.Range(1, 7).Select(count => new SimpleRewardItem(Icons.Apple, count))];
        game.Windows().OpenWindow(WindowType.SimpleRewardPanel, new SimpleRewardPanelData(rewards, () => closed++, milliseconds));

        game.Test.Run(2);
        Assert.Equal(["X2", "X3", "X4", "X5", "X6", "X7"], game.Test.Texts().Where(text => text.StartsWith('X')));
        if (clicks)
            game.Test.Click("Take");
        game.Test.Run(1);
        Assert.Equal((1, ""), (closed, game.ShownWindows()));
    }
}
