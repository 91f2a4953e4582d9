using Gloamvale.Game.Ads.Local;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Level.Journal;
using Gloamvale.Scripting.Commands;
using Gloamvale.Tests.Game.Boot;
using Gloamvale.Tests.Game.Player;
using static Gloamvale.Game.Quests.TaskId;
using static Gloamvale.Game.Quests.Writing.QuestScript;

namespace Gloamvale.Tests.Game.Quests;

public sealed class HelpTests
{
    private const string SecondHint = "Gallery_Task3_HINT2";

    [Fact]
    public void ATabLeadsToWhatIsKnownOfAPersonAndTheJournalOpensAtTheCasesOfWhomOneChoseLast()
    {
        using var game = new TestGame();
        NoStoryCommand.LeaveOutStory(game.Runtime);
        game.Test.Load(Road.BuildLevel, Scenes.Level1);
        game.Play("""
            wait 1
            open DetectiveWindow
            wait 0.5
            press PadRightShoulder
            wait 1
            expect text JOURNAL_CASES
            expect not text "QUEST_16"
            click Cases
            wait 1
            expect text "QUEST_16"
            press J
            open DetectiveWindow
            expect text "QUEST_16"
            """);
    }

    [Fact]
    public void TheJournalsDotIsLitUntilItIsOpenedAndAgainByEachScene()
    {
        using var stage = LookingForAKey();
        Assert.True(HasDot());
        stage.Test.Press(Key.J);
        stage.Test.Press(Key.J);
        Assert.False(HasDot());
        stage.Reload();
        Assert.True(HasDot());

        bool HasDot() =>
            stage.Game.Runtime.Scenes.Active.GetAll<RedNotifyDotController>().Exists(dot => dot.Object.Parent!.Name == "Journal");
    }

    [Fact]
    public void TheLastHintBringsTheArrowWhichFollowsItsTargetAndEndsWithTheTask()
    {
        using var stage = LookingForAKey(game => game.Get<DifficultyDataHolder>().GetCurrentDifficultyMode = DifficultyMode.Insane);
        var (apples, arrow) = (stage.Game.Get<IApplesHolder>(), stage.Game.Get<HelpArrowMediator>().Arrow);
        apples.AddGoldenApples(45, ResourceItemType.Play, ItemId.QuestReward);

        stage.Test.Press(Key.J);
        stage.Test.Click("HintForApples");
        Assert.Equal((true, null), (stage.Test.Texts().Contains(stage.Test.Text(SecondHint)), arrow.Target));
        stage.Test.Click("HintForApples");
        stage.Test.Press(Key.J);
        Assert.Equal((5, "Key", ""), (apples.GetGoldenApplesCount(), arrow.Target?.Name, stage.Game.ShownWindows()));

        // The arrow that was paid for stays when the level is loaded again, but not after a restart of the game.
        stage.Reload();
        arrow = stage.Game.Get<HelpArrowMediator>().Arrow;
        arrow.Target!.Destroy();
        stage.Test.Step(2);
        Assert.Null(arrow.Target);
        var second = stage.Game.Runtime.CreateObject("Key");
        stage.Test.Run(1.2f);
        Assert.Equal(second, arrow.Target);
        stage.Restart();
        Assert.Equal((1, null), (Bought(), stage.Game.Get<HelpArrowMediator>().Arrow.Target));

        int Bought() => stage.Game.Get<QuestHintHolder>().BoughtCount(Stage.QuestId, Gallery_Task3);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AVideoGivesAHintAndOneThatIsRefusedLocksNothing(bool hasAds)
    {
        using var stage = LookingForAKey();
        stage.Game.Get<LocalAdMediation>().HasAds = hasAds;
        stage.Test.Run(hasAds ? 1 : 0);

        stage.Test.Press(Key.J);
        stage.Test.Click("HintForVideo");
        stage.Test.Run(15);

        Assert.Equal(hasAds, stage.Test.Texts().Contains(stage.Test.Text(SecondHint)));
        stage.Test.Press(Key.Escape);
        Assert.Equal(("", 1f), (stage.Game.ShownWindows(), stage.Game.Runtime.Clock.TimeScale));
    }

    [Fact]
    public void TheReminderComesAfterAWhileUntilThePlayerSaysNo()
    {
        using var stage = LookingForAKey();
        stage.Game.Runtime.Clock.TimeScale = 15;
        stage.Test.Until(() => stage.Game.Windows().IsOpen(WindowType.QuestHintPopup), seconds: 20);
        Assert.InRange(stage.Game.Runtime.Clock.Time, 180, 183);

        stage.Test.Click("GetHint");
        stage.Test.Until(() => stage.Test.Texts().Contains(stage.Test.Text(SecondHint)), seconds: 20);
        stage.Test.Click("DontShowAgain");
        stage.Test.Click("Ok");
        stage.Game.Runtime.Clock.TimeScale = 15;
        stage.Test.Run(25);
        Assert.Empty(stage.Game.ShownWindows());
    }

    [Fact]
    public void TheReminderWaitsUntilThePlayerHasStoodStillForAMoment()
    {
        using var stage = LookingForAKey();
        stage.Game.Runtime.Clock.TimeScale = 15;
        stage.Test.Until(() => stage.Game.Runtime.Clock.Time > 178, seconds: 20);
        stage.Game.Runtime.Clock.TimeScale = 1;

        stage.Walker.Walk(4, Key.W);
        stage.Test.Run(1);
        stage.Walker.Walk(1, Key.S);
        Assert.Empty(stage.Game.ShownWindows());
        stage.Test.Until(() => stage.Game.Windows().IsOpen(WindowType.QuestHintPopup), seconds: 3);
    }

    [Fact]
    public void TheReminderSellsTheHintOfTheQuestWhoseTasksChangedLast()
    {
        using var game = new TestGame();
        Stage.Script[] quests =
        [
            new(quest =>
            {
                quest.Task(Gallery_Task4).EndsWhen(Flag("opened"));
                quest.Task(Gallery_Task3).EndsWhen(Flag("found")).Anywhere();
            }),
            new(quest => quest.Task(Gallery_Task6).EndsWhen(Flag("told")), id: 901),
        ];
        Walker.OnAFloor(game, scene =>
        {
            scene.Container.BindInstance(QuestCatalogue.Of(scene.Runtime.Texts, quests));
            scene.Add("Quests").Add(new ChainFlowScriptController("Test", quests));
        });
        var reminder = game.Get<QuestHintReminderFacade>();

        // The second quest's task is the latest, and has no hint beyond the free one.
        Assert.Null(reminder.PurchaseNextHint());
        game.Get<QuestPropertyDataHolder>().SetProperty("opened", true);
        game.Test.Step(3);
        Assert.Equal(SecondHint, reminder.PurchaseNextHint());
    }

    [Fact]
    public void ANewMessageEndsTheWaitForTheLastAndAStoppedGraphTakesItsMessageAlong()
    {
        using var stage = new Stage((at, quest) =>
        {
            quest.OnLoad(new PromptMessageNode { Message = "GALLERY_PROMPT", Duration = 2, WaitForComplete = true }, at.Note("on"));
            quest.Whenever(Flag("again"), new PromptMessageNode { Message = "GALLERY_MILESTONE", Duration = 60 });
        });
        var main = stage.Game.Get<ScreenHintsHandler>().ScreenHints[ScreenHintType.Main];

        stage.Set("again");
        stage.Game.Windows().OpenWindow(WindowType.QuestHintPopup);
        stage.Test.Run(4);
        Assert.Equal(("on", true, ""), (stage.TakeNotes(), main.IsShowed, stage.Game.ShownWindows()));
        stage.Game.Runtime.Scenes.Active.Find("Quests")!.IsActive = false;
        stage.Test.Step(2);
        Assert.Equal((false, "QuestHintPopup"), (main.IsShowed, stage.Game.ShownWindows()));
    }

    [Fact]
    public void AWindowThatIsHeldBackIsWaitedFor()
    {
        using var stage = new Stage((at, quest) => quest.OnLoad(
            Wait(0.5f), new PromptMessageNode { Message = "GALLERY_PROMPT", Duration = 1 },
            Open(WindowType.QuestHintPopup), UntilClosed(WindowType.QuestHintPopup), at.Note("closed")));

        stage.Test.Run(3);
        Assert.Empty(stage.TakeNotes());
        stage.Test.Press(Key.Escape);
        Assert.Equal("closed", stage.TakeNotes());
    }

    [Fact]
    public void NoMarkerIsLeftBehind()
    {
        using var stage = LookingForAKey();
        var (markers, scene) = (stage.Game.Get<HintModel>(), stage.Game.Runtime.Scenes.Active);
        var settings = new HintSettings(scene.Find("Key")!, HintType.AttentionIcon, HintAxis.Left);

        var shown = Task.WhenAll(markers.ShowHint(settings), markers.ShowHint(settings));
        markers.HideHint(settings.Target);
        stage.Test.Await(Task.WhenAll(shown, markers.ShowHint(settings)));
        Assert.Equal(3.3f, Assert.Single(scene.GetAll<Hint>()).Object.Position.X, 0.001f);
        markers.HideHint(settings.Target);
        Assert.Empty(scene.GetAll<Hint>());
    }

    [Fact]
    public void TheHudTicksATaskOffAndThenAnnouncesTheNext()
    {
        using var stage = LookingForAKey();
        stage.Set("found");
        stage.Test.Run(0.5f);
        Assert.True(Shows(stage.Game, "TASK_DONE") && Shows(stage.Game, "Gallery_Task3"));
        stage.Test.Run(2);
        Assert.True(Shows(stage.Game, "TASK_NEW") && Shows(stage.Game, "Gallery_Task4"));

        stage.Restart();
        Assert.False(Shows(stage.Game, "TASK_DONE") || Shows(stage.Game, "TASK_NEW"));
        Assert.Contains(stage.Test.Text("Gallery_Task4"), stage.Test.Texts());
    }

    [Fact]
    public void AQuestTakenInPassingIsAnnouncedButTakesTheHudOnlyWhenThePlayerGetsOnInIt()
    {
        using var game = new TestGame();
        Stage.Script[] quests =
        [
            new(quest => quest.Task(Gallery_Task3).EndsWhen(Flag("found")).Anywhere()),
            new(quest =>
            {
                quest.Task(Gallery_Task1).EndsWhen(Flag("met"));
                quest.Task(Gallery_Task4).EndsWhen(Flag("opened"));
                quest.Task(Gallery_Task6).EndsWhen(Flag("told"));
            }, id: 901, NpcType.Agatha),
        ];
        Walker.OnAFloor(game, scene =>
        {
            scene.Container.BindInstance(QuestCatalogue.Of(scene.Runtime.Texts, quests));
            scene.Add("Quests").Add(new ChainFlowScriptController("Test", quests));
        });
        game.Test.Run(1);
        Assert.Equal(NpcType.Peter, MarkedInTheJournal());

        game.Get<QuestPropertyDataHolder>().SetProperty("met", true);
        game.Test.Run(2.5f);
        Assert.True(Shows(game, "TASK_NEW") && Shows(game, "Gallery_Task4"));
        game.Test.Run(4);
        Assert.Contains(game.Test.Text("Gallery_Task3"), game.Test.Texts());
        Assert.DoesNotContain(game.Test.Text("TASK_NEW"), game.Test.Texts());

        game.Get<QuestPropertyDataHolder>().SetProperty("opened", true);
        game.Test.Run(8);
        Assert.Contains(game.Runtime.Texts.Get($"{Gallery_Task6}"), game.Test.Texts());
        Assert.Equal(NpcType.Agatha, MarkedInTheJournal());

        NpcType MarkedInTheJournal()
        {
            game.Test.Press(Key.J);
            var marked = game.Runtime.Scenes.Active.GetAll<DetectiveNpcView>().Single(tab => tab.Button.Object.Find("Task") is not null);
            game.Test.Press(Key.J);
            return marked.NpcType;
        }
    }

    private static bool Shows(TestGame game, string term) => game.Runtime.Interface.Shows(term);

    private static Stage LookingForAKey(Action<TestGame>? before = null) => new(
        (_, quest) =>
        {
            quest.Task(Gallery_Task3).EndsWhen(Flag("found")).Target("Key");
            quest.Task(Gallery_Task4).EndsWhen(Flag("opened"));
        },
        scene => scene.Add("Key", new Vector3(5, 0, 0)),
        before);
}
