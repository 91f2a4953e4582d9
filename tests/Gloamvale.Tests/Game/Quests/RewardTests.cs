using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Quests;

public sealed class RewardTests
{
    [Fact]
    public void ARewardIsPaidAtOnceAndItsWindowWaitsForAFreeScreen()
    {
        using var stage = new Stage((_, _) => { });
        var statuses = stage.Game.Get<QuestStatusHolder>();
        stage.Game.Get<IInventoryProvider>().Payout(ItemType.Shovel, 60);
        stage.Game.Windows().OpenWindow(WindowType.SettingsPopup);
        stage.Test.Step(3);
        Array.ForEach([2, 13, 2], id => statuses.SetData(id, QuestStatus.Completed));
        Assert.Equal(55, stage.Game.Apples());
        stage.Test.Step(3);
        Assert.Equal("SettingsPopup", stage.Game.ShownWindows());

        stage.Test.Press(Key.Escape);
        stage.Test.Run(1);
        statuses.SetData(2, QuestStatus.Completed);
        Assert.Contains("+30", stage.Test.Texts());
        stage.Test.Click("Collect");
        stage.Test.Click("Collect");
        stage.Test.Click("POP_BUT_GOT_IT");
        stage.Restart();

        Assert.Equal(("", 55), (stage.Game.ShownWindows(), stage.Game.Apples()));
        Assert.Equal(2, stage.Game.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.SoundTrap));
    }

    [Theory]
    [InlineData("before he has seen it", "quits", "QuestRewardWindow")]
    [InlineData("before he has seen it", "goes to the menu", "QuestRewardWindow")]
    [InlineData("before he has seen it", "begins a new game", "")]
    [InlineData("while he sees it", "quits", "")]
    [InlineData("while he sees it", "goes to the menu", "")]
    public void ARewardIsPaidAndShownOnceWhereverTheLevelIsBrokenOff(string moment, string player, string shownInTheNext)
    {
        using var stage = new Stage((_, _) => { });
        stage.Test.Step(3);
        stage.Game.Get<QuestStatusHolder>().SetData(13, QuestStatus.Completed);
        if (moment == "while he sees it")
            stage.Test.Until(() => stage.Game.ShownWindows() == "QuestRewardWindow");

        if (player == "quits")
        {
            stage.Restart();
        }
        else
        {
            stage.Game.Get<SceneController>().LoadMainMenu();
            stage.Test.Until(() => stage.Game.Runtime.Scenes.Active.Name == Scenes.MenuScene, seconds: 30);
            if (player == "begins a new game")
                stage.Game.Get<QuestProgressReset>().Reset();
            stage.Reload();
        }

        stage.Test.Run(1);
        Assert.Equal((shownInTheNext, 25), (stage.Game.ShownWindows(), stage.Game.Apples()));
    }

    [Fact]
    public void AnOlderSaveThatStillOwesARewardPaysItInTheNextLevel()
    {
        using var stage = new Stage((_, _) => { }, before: game => game.Get<QuestStatusHolder>().SetData(13, QuestStatus.Completed));
        stage.Test.Run(1);
        Assert.Equal(("QuestRewardWindow", 25), (stage.Game.ShownWindows(), stage.Game.Apples()));
        stage.Restart();
        stage.Test.Run(1);
        Assert.Equal(("", 25), (stage.Game.ShownWindows(), stage.Game.Apples()));
    }
}
