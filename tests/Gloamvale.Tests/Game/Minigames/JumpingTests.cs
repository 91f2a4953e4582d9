/*
 * Checks the jumping course: its clock, falls, time-outs, leaving, and the cool-down of the
 * courier who offers it. Begin starts one chosen course, subscribes _news to its three events and
 * returns once the course is running. Tests that need the time before the start take the
 * controller from the view pool themselves, and the courier's tests go through his dialogue
 * instead. Since _news is a list, comparing it checks the order of the events and that none came
 * twice.
 */
using System.Globalization;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Jumping;
using Gloamvale.Game.People;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Tests.Game.Levels;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class JumpingTests : IDisposable
{
    private readonly WalkedLevel _level = MinigameTesting.LevelWithoutStory();
    private readonly CourseNews _news = [];

    private TestGame Game => _level.Game;

    private TestRuntime Test => _level.Game.Test;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void EachCourseIsFinishedInTimeDespiteAFall(int course)
    {
        var attempt = Begin(course);
        // Walking backwards takes him off the raft, and the wait gives the course time to put him
        // back on the first foothold.
        Game.Play("press S 2\nwait 1");
        Assert.True(attempt.Pathway!.Footholds[0].Carries(_level.Walker.Player.Object.Position), "He is not back on the raft.");

        Game.Play("win\nexpect text MINIGAME_CLAIM\nclick Claim");
        Assert.Equal(["started", "completed"], _news);
        Assert.InRange(attempt.TimeLeft, 15, 60);
        Assert.InRange(Game.Apples(), 10, 30);
        Test.Until(() => Game.Get<SceneController>().IsChangingScene);
        // The scene is already changing, but the level that it leads to has to be the first one
        // again.
        Assert.Equal(Scenes.Level1, Game.Get<SceneController>().ActiveLevelName);
    }

    [Fact]
    public void TheClockStandsThroughPausesAndCatchesAndEachTimeOutIsAnsweredOnce()
    {
        var (attempt, player) = (Begin(course: 0, seconds: 2), _level.Walker.Player);
        // The course lasts 2 and each of the two runs below lasts 3, so the clock would run out if
        // either a pause or a catch let it go on.
        Game.Get<TimeManager>().PauseGame(this);
        Test.Run(3);
        Game.Get<TimeManager>().ResumeGame(this);
        player.Catch();
        Test.Run(3);
        player.UnCatch();
        Assert.InRange(attempt.TimeLeft, 1.8f, 2);

        Game.Get<IPayoutProvider>().GivePayout("Test", [new ProductPayout { id = PayoutId.GoldenApple, count = 25 }]);
        // Space must not answer the offer, so the title is expected once more before the purchase
        // is clicked.
        Game.Play("until text MORE_TIME_TITLE\npress Space\nexpect text MORE_TIME_TITLE\nwait 1\nclick RebornForApples");
        // The 25 apples are spent, the clock stands at about 15 instead of the 2 it began with,
        // and the game is no longer paused.
        Assert.Equal((0, 15, false), (Game.Apples(), MathF.Round(attempt.TimeLeft), Game.Get<TimeManager>().IsPaused));

        // The second offer pauses the game, but its own time runs out all the same.
        Game.Play("until text MORE_TIME_TITLE\nuntil text MINIGAME_LOST 11\nwait 1\npress Escape");
        Test.Until(() => Game.Get<SceneController>().IsChangingScene);
        Assert.Equal(0, Game.Apples());
        // The time ran out twice, but the first time was bought off, so only one failure is told.
        Assert.Equal(["started", "failed"], _news);
    }

    [Theory]
    [InlineData(2.5f)]
    [InlineData(5)]
    public void WhoOpensHisNotebookBeforeTheStartIsWaitedForAndEscapeClosesIt(float seconds)
    {
        Game.Get<IConfigHolder>().Get(out JumpingPuzzleConfig config);
        // Begin isn't used here, because it returns only when the course runs, and the notebook
        // has to be opened before that.
        var attempt = Test.Await(Game.Get<ViewPool>().PopAsync<JumpingPuzzleController>(nameof(JumpingPuzzleController)))!;
        attempt.Begin(config);
        // The invariant culture keeps the point in 2.5. A culture with a decimal comma would write
        // "wait 2,5" into the script.
        Game.Play($"wait {seconds.ToString(CultureInfo.InvariantCulture)}\npress K\nwait 8\nexpect window VexelPassWindow");
        Assert.False(attempt.IsRunning);

        // The one Escape must close the notebook without also opening the popup for leaving the
        // app.
        Game.Play("press Escape\nwait 1\nexpect not window VexelPassWindow\nexpect not window ExitAppPopup");
        Test.Until(() => attempt.IsRunning, 10);
    }

    [Fact]
    public void TheCourierStartsItAndThenHasHisCoolDown()
    {
        var courier = Game.Runtime.Scenes.Active.GetAll<JumpingPuzzleInteractable>().Single();
        Game.Play("place 27 0 -2.6 90 0\nwait 0.5\npress E\nuntil text JUMPING_TITLE 2\nclick Decline");
        // Declining the offer must not start the cool-down.
        Assert.Equal(0, courier.TimeLeft);

        // The key that leaves the course does nothing before the course has begun.
        Game.Play("wait 2\npress E\nclick AcceptAds\nuntil object JumpingPuzzleController\nwait 2\npress L\nuntil text JUMPING_START 60");
        // The cool-down is 600, and the lower bound leaves room for the time that passes until the
        // start text appears.
        Assert.InRange(courier.TimeLeft, 570, 600);
        Assert.False(courier.Object.IsActive);

        // The course has hidden the courier. He is shown again by hand, so that talking to him
        // during the cool-down can be tested while the course is still there.
        courier.Object.IsActive = true;
        courier.Object.Require<Npc>().Interact();
        Game.Play("until text 09: 1");

        Game.Play("load Level1\nuntil ready\nplace 27 0 -2.6 90 0\nwait 0.5");
        // The remaining time has to survive loading the level, and exactly one live label may show
        // it.
        Assert.Single(Game.Runtime.Scenes.Active.GetAll<WorldText>(), label => label.IsLive && label.Text.StartsWith("09:"));
    }

    [Fact]
    public void AClockThatWasSetBackCostsNoMoreThanOneCoolDown()
    {
        // Thirty days ahead is what the save would hold if the clock had been set back by that
        // much after a course. Talking to the courier must cut the wait down to one cool-down of
        // 600.
        Game.Get<PlayerDataHolder>().Data.nextJumpingPuzzleTime = Game.Get<TimeHelper>().NowSeconds + 30 * 24 * 3600;
        var courier = Game.Runtime.Scenes.Active.GetAll<JumpingPuzzleInteractable>().Single();
        courier.Object.Require<Npc>().Interact();

        Assert.InRange(courier.TimeLeft, 590, 600);
    }

    [Fact]
    public void WhoeverLeavesIsAskedAndThenBeginsTheLevelAnewWithAllThatHeHad()
    {
        Game.Play("give BodyScarecrow\nplace 27 0 -2.6 90 0\nwait 0.5");
        Begin(course: 0);
        // A quest hint that is opened during the course must not stay open.
        Game.Get<IWindowHandler>().OpenWindow(WindowType.QuestHintPopup);
        Game.Play("wait 0.5\nexpect not window QuestHintPopup");
        Game.Play("press L\nuntil text JUMPING_LEAVE 2\nclick Decline\nwait 1\nexpect object JumpingPuzzleController");
        Game.Play("press L\nclick Accept\nuntil scene LoadScene 10\nuntil text LOADING_CONTINUE 30");
        Game.Play("press Space\nuntil ready 10\nexpect item BodyScarecrow");
        var start = Game.Get<PlayerSpawnPoints>().Get(PlayerSpawnPointType.Default)!;
        // The third argument is a tolerance: he may stand up to 0.1 away from the default spawn
        // point.
        Assert.Equal(0, Vector3.Distance(start.Position, Game.Get<PlayerControllerNew>().Object.Position), 0.1f);
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(6)]
    [InlineData(12)]
    public void LeavingTheLevelAtAnyStagePaysNothingAndLeavesNoPause(float seconds)
    {
        Game.Get<IConfigHolder>().Get(out JumpingPuzzleConfig config);
        var attempt = Test.Await(Game.Get<ViewPool>().PopAsync<JumpingPuzzleController>(nameof(JumpingPuzzleController)))!;
        // The with expressions make copies, so the configuration in the holder keeps its own
        // duration. A duration of 1 brings the time-out close to the start, so the three waits can
        // meet the course at different stages.
        attempt.Begin(config with { pathways = [config.pathways![0] with { gameDuration = 1 }] });
        Game.Play($"wait {seconds.ToString(CultureInfo.InvariantCulture)}\nload Yard\nwait 4");

        Assert.Equal(("Yard", 0, false), (Game.Runtime.Scenes.Active.Name, Game.Apples(), Game.Get<TimeManager>().IsPaused));
    }

    public void Dispose() => _level.Dispose();

    /// <summary>
    /// Starts the course with this index as the only pathway, so nothing else can be chosen.
    /// Without seconds it keeps its configured duration. The news is subscribed before the start,
    /// or "started" would be missed.
    /// </summary>
    private JumpingPuzzleController Begin(int course, float? seconds = null)
    {
        Game.Get<IConfigHolder>().Get(out JumpingPuzzleConfig config);
        Game.Get<EventAggregator>().Subscribe<IJumpingPuzzleStartedEvent>(_news);
        Game.Get<EventAggregator>().Subscribe<IJumpingPuzzleCompletedEvent>(_news);
        Game.Get<EventAggregator>().Subscribe<IJumpingPuzzleFailedEvent>(_news);
        var chosen = config.pathways![course];
        var attempt = Test.Await(Game.Get<ViewPool>().PopAsync<JumpingPuzzleController>(nameof(JumpingPuzzleController)))!;
        attempt.Begin(config with { pathways = [chosen with { gameDuration = seconds ?? chosen.gameDuration }] });
        Test.Until(() => attempt.IsRunning, 15);
        Assert.True(Game.Windows().IsOpen(WindowType.HudTimerBar));
        return attempt;
    }

    /// <summary>
    /// The three events hand over the same kind of argument. Explicit implementations keep them
    /// apart, where one public OnEvent would serve all three and couldn't tell which had come.
    /// </summary>
    private sealed class CourseNews : List<string>, IJumpingPuzzleStartedEvent, IJumpingPuzzleCompletedEvent, IJumpingPuzzleFailedEvent
    {
        void IEvent<IJumpingPuzzleStartedEvent, ConcreteJumpingPuzzleConfig>.OnEvent(ConcreteJumpingPuzzleConfig _) => Add("started");

        void IEvent<IJumpingPuzzleCompletedEvent, ConcreteJumpingPuzzleConfig>.OnEvent(ConcreteJumpingPuzzleConfig _) => Add("completed");

        void IEvent<IJumpingPuzzleFailedEvent, ConcreteJumpingPuzzleConfig>.OnEvent(ConcreteJumpingPuzzleConfig _) => Add("failed");
    }
}
