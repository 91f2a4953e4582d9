using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Confirmation;
using Gloamvale.Game.Ui.Rewards.SeasonPass;
using Gloamvale.Tests.Game.Levels;
using Gloamvale.Tests.Game.Store;
using TaskStatus = Gloamvale.Game.Rewards.SeasonPass.Tasks.TaskStatus;

namespace Gloamvale.Tests.Game.Rewards;

public sealed class SeasonWindowTests : IDisposable
{
    private const string Hint = "PASS_EVENT_TUTORIAL_1";

    private readonly SeasonGame _season = new SeasonGame().Visit(new DateTime(2026, 12, 3));

    private TestGame Game => _season.Game;

    private string Windows => Game.ShownWindows();

    [Theory]
    [InlineData(367 * 86_400, "366D 23h 59m")]
    [InlineData(90_061, "1D 1h 1m")]
    [InlineData(3_601, "01h 00m")]
    [InlineData(3_600, "59:59")]
    [InlineData(0, "00:00")]
    public void TheTimeThatIsLeftIsShownOneSecondShorter(long seconds, string shown) =>
        Assert.Equal(shown, VexelPassWindowView.FormatTimeLeft(Game.Runtime.Texts, seconds));

    [Fact]
    public void APrizeIsTakenOnceHoweverOftenItIsPressed()
    {
        Open();
        _season.Pass.AddPoints(130);
        Game.Test.Run(0.5f);
        var before = Game.Apples();

        Game.Test.Click("TakeFree1");
        Game.Test.Run(0.6f);
        Assert.Equal("VexelPassWindow VexelPassRewardsWindow", Windows);
        Game.Test.Click("POP_BUT_OK");
        Game.Test.Run(4);
        Assert.Equal(("VexelPassWindow", before + 10), (Windows, Game.Apples()));
        Assert.False(Item("TakeFree1").IsActive);

        // The next one is taken by itself after three seconds.
        Game.Test.Click("TakeFree2");
        Game.Test.Run(2.9f);
        Assert.False(_season.Save.anchors![1].freeClaimed);
        Game.Test.Run(0.3f);
        Assert.True(_season.Save.anchors![1].freeClaimed);
    }

    [Fact]
    public void ManyChangesAtOnceLeaveEachPrizeOnTheLineOnce()
    {
        Open();
        for (var turn = 0; turn < 4; turn++)
        {
            Game.Test.Click("DailyTasksTab");
            Game.Test.Click("VexelPassTab");
            _season.Pass.AddPoints(60);
        }

        Game.Test.Run(0.5f);
        var all = Game.Runtime.Scenes.Active.GetAll<VexelPassRewardItem>();
        Assert.Equal(24, all.Count);
        Assert.All(Enumerable.Range(1, 12), step => Assert.True(Item($"Free{step}") is not null && Item($"Golden{step}") is not null));

        Game.Windows().CloseWindow(WindowType.VexelPassWindow);
        Game.Test.Run(0.5f);
        Assert.DoesNotContain(Game.Runtime.Scenes.Active.GetAll<VexelPassRewardItem>(), item => item.Object.IsActiveInHierarchy);
        Assert.Equal(1, Game.Runtime.Clock.TimeScale);
    }

    [Fact]
    public void DoneJobsStandFirstAndTakenOnesLast()
    {
        _season.Save.eventTasks![1] = new() { index = 1, progress = 15, status = TaskStatus.Claimed };
        _season.Save.eventTasks[4] = new() { index = 4, progress = 5, status = TaskStatus.Completed };
        _season.Visit();
        Open();
        Game.Test.Click("EventTasksTab");
        Game.Test.Run(0.5f);

        var texts = Game.Test.Texts();
        var (done, begun, taken) = (texts.IndexOf(Job(5, 5)), texts.IndexOf(Job(1, 20)), texts.IndexOf(Job(2, 15)));
        Assert.True(done >= 0 && done < begun && taken < 0, $"{done}, {begun}, {taken}");
        Game.Test.Click("Collect5");
        Game.Test.Run(0.5f);
        Assert.Equal(60, _season.Pass.EarnedPoints);

        string Job(int number, int count) => Game.Runtime.Texts.Format($"PASS_EVENT_{number}", count);
    }

    [Fact]
    public void AJobThatIsDoneWhileTheNotebookLiesOpenIsToldOfAndCanBeCollectedThere()
    {
        _season.Record = SeasonGame.Text(new()
        {
            startDate = "01.12.2026",
            endDate = "01.03.2027",
            anchors = SeasonGame.Steps(2, (_, _) => new() { id = PayoutId.GoldenApple, count = 1 }),
            dailyTasks = [new() { type = TaskType.OpenGame, count = 1, points = 10, descriptionKey = "PASS_DAILY_1" }],
        });
        _season.Visit();
        Game.Test.Run(4);
        Open();
        Game.Test.Click("DailyTasksTab");
        Game.Test.Run(0.5f);

        // The game runs on into another day, whose job only asks for a game that runs.
        Game.Get<VexelPassRun>().HasCountedStart = false;
        _season.Now += TimeSpan.FromDays(3);
        Game.Test.Run(0.5f);
        Assert.Contains(Game.Test.Text("PASS_DAILY_TASK_COMPLETED"), Game.Test.Texts());
        Game.Test.Click("Collect1");
        Assert.Equal(10, _season.Pass.EarnedPoints);
    }

    [Fact]
    public void WithoutInternetItStaysOnlyUntilTheFirstVisitHasBeenExplained()
    {
        var internet = Game.Get<InternetCheckerController>();
        Game.Test.Until(() => internet.HasInternet);
        Game.Windows().OpenWindow(WindowType.VexelPassWindow);
        Game.Test.Run(1);
        internet.PretendOffline = true;
        Game.Test.Run(3.9f);
        Assert.Equal(("VexelPassWindow", false), (Windows, _season.Save.tutorialCompleted));

        Game.Test.Run(0.6f);
        Assert.Equal(("", true), (Windows, _season.Save.tutorialCompleted));
    }

    [Fact]
    public void ATapEndsAStepOfTheExplanation()
    {
        Game.Windows().OpenWindow(WindowType.VexelPassWindow);
        foreach (var seconds in (float[])[0.9f, 0.6f])
        {
            Game.Test.Run(seconds);
            Game.Test.Click("Fader");
        }

        Game.Test.Run(0.1f);
        Assert.True(_season.Save.tutorialCompleted);
        Assert.DoesNotContain(Game.Test.Text("PASS_TUTORIAL_PRIZES"), Game.Test.Texts());
    }

    [Fact]
    public void APaymentClosesTheCardEitherWayAndAMemberFindsTheGoldenPrizesUnlocked()
    {
        Open();
        _season.Pass.AddPoints(60);
        Game.Test.Click("Golden1");
        Game.Test.Run(0.5f);
        Assert.Equal("VexelPassWindow GoldenPassPopup", Windows);

        Game.Test.Click("Buy");
        Assert.False(Item("Buy").Require<Button>().Interactable);
        Game.Test.Run(1.6f);
        Game.Test.Click("CancelPayment");
        Game.Test.Run(1);
        Assert.Equal(("VexelPassWindow", false), (Windows, _season.Pass.IsGoldenPassActive));

        Game.Test.Click("Golden1");
        Game.Test.Run(0.5f);
        Game.Test.Click("Buy");
        Game.Test.Run(1.6f);
        Game.Get<IStoreProvider>().GetProduct("golden_pass_winter").SetOwnedChecker(static () => true);
        Game.Test.Click("PAYMENT_ACCEPT");
        Game.Test.Run(1);

        Assert.Equal(("VexelPassWindow", true), (Windows, _season.Pass.IsGoldenPassActive));
        Assert.True(Item("TakeGolden1").IsActive);
    }

    /// <summary>The hint comes back until the notebook has been explained, and doesn't stop the game.</summary>
    [Theory]
    [InlineData(WindowType.MainMenuVexelPassBar)]
    [InlineData(WindowType.HudVexelPass)]
    public void TheBadgeIsPointedAtUntilTheNotebookHasBeenExplained(WindowType bar)
    {
        OpenBar(bar);
        var internet = Game.Get<InternetCheckerController>();
        ExpectHint(true);
        internet.PretendOffline = true;
        ExpectHint(false);
        Game.Windows().OpenWindow(WindowType.SimplePopupText, "mine");
        Game.Test.Run(0.5f);
        internet.PretendOffline = false;
        Game.Test.Until(() => internet.HasInternet);
        ExpectHint(false);
        Game.Test.Click("Ok");
        ExpectHint(true);
        Game.Windows().OpenWindow(WindowType.SimplePopupText, "mine");
        Game.Test.Run(0.5f);
        Assert.True(Item("Tutorial").Require<Element>().Parent!.OrderOverride < Game.Windows().GetTopWindow()!.View.Canvas.Order);
        Game.Test.Click("Ok");

        Game.Test.Press(Key.K);
        Game.Test.Run(6);
        Assert.Equal("VexelPassWindow", Windows);
        Game.Test.Press(Key.K);
        Game.Windows().CloseWindow(bar);
        Game.Windows().OpenWindow(bar);
        ExpectHint(false);

        void ExpectHint(bool isShown)
        {
            Game.Test.Run(1);
            Assert.Equal(isShown, Game.Test.Texts(Hint) is not []);
        }
    }

    [Fact]
    public void InALevelTheHintGoesByItselfAndComesBackWithTheNextLevel()
    {
        OpenBar(WindowType.HudVexelPass);
        Game.Test.Run(1);

        // Behind a prize, which doesn't pause the game, nobody can read it.
        Game.Windows().OpenWindow(WindowType.ConfirmationPopup, new ConfirmationPopupData("", "", "", "", static _ => { }));
        Game.Test.Run(1);
        Game.Runtime.Clock.TimeScale = 1;
        Game.Test.Run(25);
        Game.Windows().CloseWindow(WindowType.ConfirmationPopup);
        Game.Test.Run(14);
        Assert.NotEmpty(Game.Test.Texts(Hint));
        Game.Test.Run(10);
        Assert.Empty(Game.Test.Texts(Hint));

        OpenBar(WindowType.HudVexelPass);
        Game.Test.Run(1);
        Assert.NotEmpty(Game.Test.Texts(Hint));
    }

    [Theory]
    [InlineData(Scenes.Level1, Key.PadBack, true, true)]
    [InlineData(Scenes.Level3, Key.PadBack, true, false)]
    [InlineData(Scenes.Level3, Key.K, true, true)]
    [InlineData(Scenes.Level3, Key.PadBack, false, true)]
    public void InALevelTheBadgeOpensTheNotebookButOnceItIsKnownLeavesTheTabletItsButton(string scene, Key key, bool isKnown, bool opens)
    {
        using var level = new WalkedLevel(isLocked: true, scene: scene);
        level.Game.Get<VexelPassSavesHolder>().Data.tutorialCompleted = isKnown;
        level.Game.Get<QuestInitializeStatus>().IsInit = true;
        level.Game.Test.Until(() => level.Game.Windows().IsOpen(WindowType.HudVexelPass));
        level.Game.Test.Run(3);
        level.Game.Test.Press(key);
        level.Game.Test.Run(0.5f);

        Assert.Equal(opens, level.Game.Windows().IsOpen(WindowType.VexelPassWindow));
    }

    public void Dispose() => _season.Dispose();

    private void Open()
    {
        _season.Save.tutorialCompleted = true;
        Game.Windows().OpenWindow(WindowType.VexelPassWindow);
        Game.Test.Run(0.6f);
    }

    private void OpenBar(WindowType bar)
    {
        _season.Visit(build: scene =>
        {
            scene.Container.BindInstance(new HudHandler(Game.Runtime.Log));
            scene.Container.BindInstance(new QuestInitializeStatus { IsInit = true });
        });
        Game.Test.Until(() => Game.Get<InternetCheckerController>().HasInternet);
        Game.Windows().OpenWindow(bar);
    }

    private SceneObject Item(string name) => Game.Runtime.Scenes.Active.Find(name)!;
}
