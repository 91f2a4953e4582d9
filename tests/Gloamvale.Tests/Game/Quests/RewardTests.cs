using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Quests;

public sealed class RewardTests
{
    [Fact]
    public void RewardsWaitForAFreeScreenAndEachIsPaidOnce()
    {
        using var stage = new Stage((_, _) => { });
        var (statuses, apples) = (stage.Game.Get<QuestStatusHolder>(), stage.Game.Get<IApplesHolder>());
        stage.Game.Get<IInventoryProvider>().Payout(ItemType.Shovel, 60);
        stage.Game.Windows().OpenWindow(WindowType.SettingsPopup);
        Array.ForEach([2, 13, 2], id => statuses.SetData(id, QuestStatus.Completed));
        stage.Test.Step(3);
        Assert.Equal("SettingsPopup", stage.Game.ShownWindows());

        stage.Test.Press(Key.Escape);
        stage.Test.Run(1);
        statuses.SetData(2, QuestStatus.Completed);
        Assert.Equal((0, true), (apples.GetGoldenApplesCount(), stage.Test.Texts().Contains("+30")));
        stage.Test.Click("Collect");
        stage.Test.Click("Collect");
        stage.Test.Click("Got it");
        stage.Restart();

        Assert.Equal(("", 55), (stage.Game.ShownWindows(), stage.Game.Get<IApplesHolder>().GetGoldenApplesCount()));
        Assert.Equal(2, stage.Game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.SoundTrap));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARewardThatIsOnShowWhenTheLevelEndsIsOfferedAgain(bool quits)
    {
        using var stage = new Stage((_, _) => { });
        stage.Game.Get<QuestStatusHolder>().SetData(13, QuestStatus.Completed);
        stage.Test.Run(1);

        if (quits)
        {
            stage.Restart();
        }
        else
        {
            stage.Game.Get<SceneController>().LoadMainMenu();
            stage.Test.Until(() => stage.Game.Runtime.Scenes.Active.Name == Scenes.MenuScene, seconds: 30);
            stage.Reload();
        }

        Assert.Equal(0, stage.Game.Get<IApplesHolder>().GetGoldenApplesCount());
        stage.Test.Click("Collect");
        stage.Test.Run(1);
        Assert.Equal(("", 25), (stage.Game.ShownWindows(), stage.Game.Get<IApplesHolder>().GetGoldenApplesCount()));
    }
}
