/*
 * Leads a test player through one mini-game, from the menu or the story into the round, to a
 * chosen stage, out again and back. The constructor shortens the records, prepares the saves and
 * sets the story to the game's task. A round then goes through StartInTheStory or StartByItsCard,
 * PlayUntil and GoOut, and ends with ReturnToTheStory or AwaitTheMenu. Both starts note in _owned
 * what the player has, and Gains measures against it. Waits between scenes go through
 * PassWindowsUntil, which closes expected windows and fails when the game is stuck.
 */
using System.Text.Json.Nodes;
using Gloamvale.Engine.Play;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Migrations;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Jumping;
using Gloamvale.Game.Minigames.PatrollingUnits;
using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Rewards;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;
using Gloamvale.Game.Weapons.Bullets;
using Gloamvale.Game.World;
using Gloamvale.Scripting.Conditions;
using Gloamvale.Scripting.Solving;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Tests.Game.Minigames;

/// <summary>A player whose story stands at one mini-game, on the real road between menu and level. The rounds are made short.</summary>
internal sealed class MinigameVisit : IDisposable
{
    /// <summary>
    /// Written into the records as the sole reward and also used by the tests as the expected gain,
    /// so the two can't drift apart.
    /// </summary>
    public const int Prize = 7;

    /// <summary>The catapult marks a win in the saves even when it is played from the menu. The other games don't.</summary>
    private static readonly string CatapultMark = MinigameOutcomePublisher.MarkOf($"{MiniGameType.Catapult}");

    private readonly TestGame _game = new(prepare: ShortenTheRounds);
    private readonly Minigame _minigame;
    private readonly Solver _player;
    /// <summary>
    /// What the level showed and played just before the trigger was used. Only StartInTheStory
    /// fills it. After rounds from a card Level is still null, so AssertTheLevelIsBack skips the
    /// comparison.
    /// </summary>
    private (Scene? Level, string? Music, List<SceneObject> Shown) _before = (null, null, []);
    /// <summary>
    /// The stock at the start of the round. After a win of 7 apples the next start sets it to the
    /// new total, and Gains begins at 0 again.
    /// </summary>
    private (int Apples, int Glyphs) _owned;

    public MinigameVisit(Minigame minigame)
    {
        (_minigame, _player) = (minigame, new Solver(_game.Runtime));
        // The menu has to be known as a scene before it is loaded below, and before a mini-game
        // can lead back to it.
        _game.Runtime.Scenes.Add(new TestRuntime.InlineScene(Scenes.MenuScene, scene => scene.Container.Install(new MainMenuInstaller())));
        _game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        // ShortenTheRounds changes the time limits of this difficulty, so another one would bring
        // back the long rounds.
        _game.Get<DifficultyDataHolder>().SetDifficultyLevel(DifficultyMode.Normal);
        _game.Get<DifficultyDataHolder>().SavePlayedDifficulty();
        _game.Get<CamerasMiniGameTutorialHolder>().Data.passedStages = [.. Enum.GetValues<TutorialStage>()];
        _game.Get<PlayerDataHolder>().Data.lastLevelName = Scenes.Level2;
        _game.Get<PlayerDataHolder>().Data.availableLevelsCount = 2;
        // All quest rewards count as collected, so the apples gained in a round can be put down to
        // the mini-game.
        _game.Get<QuestRewardStatusHolder>().Collected.AddRange(_game.Get<QuestViewDataBase>().GetAll().Select(quest => quest.id));
        _game.Test.Load(Scenes.MenuScene);
        Test.Run(1);
        SetTheStory();
    }

    /// <summary>What the player has got since the round began.</summary>
    public (bool IsTaskDone, int Apples, int Glyphs) Gains =>
        (Runtime.StatusOf(_minigame.Task) == TaskStatus.Complete, _game.Apples() - _owned.Apples, Glyphs - _owned.Glyphs);

    private Runtime Runtime => _game.Runtime;

    private TestRuntime Test => _game.Test;

    private Scene Scene => Runtime.Scenes.Active;

    private SceneController Roads => _game.Get<SceneController>();

    private int Glyphs => _game.Get<CamerasMinigamePersistentDataHolder>().Data.glyphsProgress;

    /// <summary>
    /// True when no mini-game runs any more, when a result popup is open, or when a result banner
    /// is shown. The games differ in which of these they use.
    /// </summary>
    private bool HasAResult =>
        _player.RunningMinigame() is null
        || _game.Windows().IsOpen(WindowType.CommonWinPopup) || _game.Windows().IsOpen(WindowType.CommonLosePopup)
        || Scene.GetAll<ResultBanner>().Exists(banner => banner.Object.IsActiveInHierarchy && banner.Shown);

    public void StartInTheStory()
    {
        // A finished task can't be played again as it stands. The story is set back from the menu,
        // and the level is then entered anew.
        if (Gains.IsTaskDone)
        {
            Roads.LoadMainMenu();
            AwaitTheMenu();
            SetTheStory();
        }

        // Without this, the courier's cool-down from the round before would block the next one.
        _game.Get<PlayerDataHolder>().Data.nextJumpingPuzzleTime = 0;
        _game.Get<CamerasMiniGameDataHolder>().OnEvent();
        ReturnToTheStory();

        // Back in the town an offer may open, which has to be closed first.
        Test.Run(2);
        if (_game.Windows().IsOpen(WindowType.BaseOfferPopup))
            Test.Press(Key.Escape);
        _game.Play(_minigame.Approach);
        var trigger = _game.Get<LevelObjects>().Require(_minigame.Trigger);
        // Noted after the approach, which may move the player, and before the trigger, which
        // changes the level.
        _before = (Scene, _game.Get<IAudioSystem>().CurrentThemeClip, ShownThings());
        _owned = (_game.Apples(), Glyphs);
        trigger.GetInChildren<IInteractable>()!.Interact();
        _game.Play(_minigame.Consent);
    }

    public void StartByItsCard()
    {
        _owned = (_game.Apples(), Glyphs);
        _game.Get<SessionDataHolder>().Data.miniGameType = _minigame.Card;
        _game.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);
        // The card's choice goes back to None when the game has taken it up, so the round is under
        // way from here on.
        PassWindowsUntil(() => _game.Get<SessionDataHolder>().Data.miniGameType == MiniGameType.None);
    }

    public void PlayUntil(Stage stage)
    {
        // This one frame is all of Stage.Starting. The later stages go on to wait for a running
        // mini-game.
        Test.Step();
        if (stage == Stage.Starting)
            return;

        Test.Until(() => _player.RunningMinigame() is not null);
        // The pattern matches when exactly one pathway is in the scene. To keep the round short,
        // the player is put on the last foothold but one, and the solver has to win just the rest.
        if (stage == Stage.Won && Scene.GetAll<JumpingPuzzlePathway>() is [var course])
            ((IPlaceable)_game.Get<PlayerControllerNew>()).Place(course.Footholds[^2].Entry, 0, 0);
        // To lose, the player does nothing, and 200 is the limit for that wait.
        var moves = stage switch { Stage.Playing => _player.Wait(4), Stage.Won => _player.WinMinigame(), _ => _player.Wait(200) };
        // The result is looked for at frames 0, 10, 20 and so on, and the moves stop at the first
        // of these that finds one. A result that comes at frame 13 is noticed at frame 20.
        _game.Play(moves.Cast<object?>().TakeWhile((_, frame) => frame % 10 > 0 || !HasAResult));
        // Moves that are cut off may leave keys held down, which would disturb the way out.
        Runtime.Input.ReleaseAll();
        Test.Step();
    }

    /// <summary>
    /// Patience does nothing here. The windows that are still open are closed by the wait that
    /// follows.
    /// </summary>
    public void GoOut(WayOut way)
    {
        if (way == WayOut.LeavingTheLevel)
        {
            // Loading the menu directly works at any stage, even when the mini-game has already
            // ended.
            Roads.LoadMainMenu();
            AwaitTheMenu();
        }
        else if (way == WayOut.TheKey && (_player.RunningMinigame() is not null || ReadyCondition.Hindrance(Runtime) is not null))
        {
            // The key is pressed only while a game runs or something still hinders the player. A
            // modal window takes Escape, and without one L leaves the game.
            Test.Press(_game.Windows().HasModalWindows() ? Key.Escape : Key.L);
            Test.Step(10);
            if (_game.Windows().IsOpen(WindowType.ConfirmationPopup))
                _game.Play("click Accept");
        }
    }

    public void AwaitTheMenu()
    {
        PassWindowsUntil(() => Scene.Name == Scenes.MenuScene && !_game.Windows().IsOpen(WindowType.LoadingWindow));
        // A pause or a caught pointer that was left over from the game would show here.
        Assert.False(_game.Get<TimeManager>().IsPaused);
        Assert.False(Runtime.Input.IsPointerCaught);
    }

    public void ReturnToTheStory()
    {
        // If the level is still loaded, nothing is started and only the wait below applies.
        if (Scene.Name == Scenes.MenuScene)
            _game.Get<GameProgressCtrl>().ContinueLevel(Scenes.Level1);

        // A film or a talk that follows the task begins only a moment after the mini-game has ended.
        var calmFrames = 0;
        // More than 25 calm frames in a row are needed. One frame that isn't calm sets the count
        // back to 0, so 20 calm frames before a film count for nothing.
        PassWindowsUntil(() => (calmFrames = IsCalm() ? calmFrames + 1 : 0) > 25);

        bool IsCalm() =>
            Scene.Name == Scenes.Level1 && !Roads.IsChangingScene && _game.Get<QuestInitializeStatus>().IsInit
            && ReadyCondition.Hindrance(Runtime) is null && !_game.Get<PromptMessageWindowValidator>().IsLocked;
    }

    public void AssertTheLevelIsBack()
    {
        _game.AssertTheLevelIsBack();
        Assert.Null(_player.RunningMinigame());
        // The names are compared instead of the views, so a failure says what was left behind.
        Assert.Empty(Scene.GetAll<View>().Where(view => view.Object.IsActiveInHierarchy && IsOfAGame(view)).Select(view => view.Name));
        // A level that was loaded anew is another scene, and a finished task may change people and
        // things. In both cases the earlier picture no longer applies.
        if (Scene == _before.Level && !Gains.IsTaskDone)
        {
            // The comparison goes one way: what was shown before must still be shown, while new
            // things are allowed.
            Assert.Empty(_before.Shown.Except(ShownThings()).Select(thing => thing.Name));
            Assert.Equal(_before.Music, _game.Get<IAudioSystem>().CurrentThemeClip);
        }

        var body = _game.Get<PlayerControllerNew>().Object;
        var (place, yaw) = (body.Position, body.Angles.Y);
        // Free controls are proved by using them: he must move by more than 0.1 and turn.
        _game.Play("look 900 0\npress W 0.3");
        Assert.True(Vector3.Distance(place, body.Position) > 0.1f && body.Angles.Y != yaw, "He can't walk or can't look round.");

        // Roaming units lie in the mini-games' namespace too, but ShownThings counts them among
        // the things of the level, so they are exempt. Bullets count wherever their type lives.
        static bool IsOfAGame(View view) =>
            view is Bullet || (view is not RoamingUnitView && view.GetType().Namespace!.StartsWith(typeof(MinigameScreen).Namespace!));
    }

    /// <summary>The saves that tell how far the story is.</summary>
    public List<string> SavedStory() =>
    [
        Json.Write(_game.Get<PlayerDataHolder>().Data),
        Json.Write(_game.Get<QuestStatusHolder>().Data),
        Json.Write(_game.Get<QuestTaskStatusHolder>().Data),
        Json.Write(_game.Get<ConditionHubHolder>().Data),
        .. (_game.Get<QuestPropertyDataHolder>().Data.properties ?? []).Select(property => property.name).Except([CatapultMark]),
    ];

    public void Dispose() => _game.Dispose();

    private static void ShortenTheRounds(Runtime runtime)
    {
        // One set with one reward, so nothing is left to chance in what a win pays.
        var prize = $$"""[[{ "id": "GoldenApple", "count": {{Prize}} }]]""";
        runtime.ChangeRecord("MinigamesConfig", record =>
        {
            (record["rewards"], record["policeCameras"]!["glyphCount"], record["bugs"]!["timeLimit"]) = (JsonNode.Parse(prize), 1, 8);
            // Each of these games keeps just its first wave interval. It is copied because a
            // JsonNode that still has a parent can't be put into another array.
            foreach (var shooter in (string[])["miniDendroid", "robocat", "bugs"])
                record[shooter]!["waveIntervals"] = new JsonArray(record[shooter]!["waveIntervals"]![0]!.DeepClone());
            (record["miniDendroid"]!["playerHealth"], record["robocat"]!["playerHealth"]) = (1, 1);
        });
        runtime.ChangeRecord("MiniGameCatapultConfig", record =>
        {
            (record["rewards"], record["playerConfig"]!["health"]) = (JsonNode.Parse(prize), 2);
            // One enemy is enough for a win, and the health of 2 set above makes waiting lose
            // sooner.
            record["enemies"] = new JsonArray(record["enemies"]![0]!.DeepClone());
        });
        runtime.ChangeRecord("JumpingPuzzleConfig", record =>
        {
            // No time-out can be bought off, so waiting through the 8 ends the course. The second
            // pathway is removed below, and this first one has the known time and prize.
            var course = record["pathways"]![0]!;
            (record["allowedTimeoutsCount"], course["gameDuration"], course["rewards"]) = (0, 8, JsonNode.Parse(prize));
            record["pathways"]!.AsArray().RemoveAt(1);
        });
        runtime.ChangeRecord("DifficultySettingsNormal", record =>
            (record["policeVanSettings"]!["minigameTimeLimit"], record["leverMinigameSettings"]!["timeLimit"]) = (25, 12));
    }

    /// <summary>Sets the story's first task, the giver's earlier quests, and the tasks before the mini-game's own to done.</summary>
    private void SetTheStory()
    {
        var (quests, hubs) = (_game.Get<QuestViewDataBase>(), _game.Get<ConditionHubHolder>());
        _game.Get<QuestProgressReset>().Reset();
        // The tasks of the first quest that come before Task2 are done for each mini-game, even
        // for one without a task.
        Skip(quests.QuestOf(TaskId.Neighbor_Quest1_Task1)!, until: TaskId.Neighbor_Quest1_Task2);
        // Games without a quest task need nothing more.
        if (quests.QuestOf(_minigame.Task) is not { } own)
            return;

        // Takes the same giver's quests in the order of the database and stops before the one with
        // the mini-game's task.
        foreach (var earlier in quests.GetAll().Where(quest => quest.npcType == own.npcType).TakeWhile(quest => quest != own))
        {
            // The quest with the very first task is left out, as Skip has done only its beginning.
            if (earlier.GetTask(TaskId.Neighbor_Quest1_Task1) is null)
                _game.Get<QuestStatusHolder>().SetData(earlier.id, QuestStatus.Completed);
        }

        Skip(own, until: _minigame.Task);

        // Marks the tasks listed before this one as done and leaves it open. For the catapult that
        // is all that comes before Neighbor_Quest1_Task7. The id has to belong to the quest, or
        // TakeWhile would run to the end and mark all of its tasks.
        void Skip(QuestInfo quest, TaskId until)
        {
            foreach (var (number, task) in quest.taskViewInfo.TakeWhile(task => task.id != until).Index())
            {
                hubs.SetData(quest.id, $"{task.id}", true);
                hubs.SetData(quest.id, StoryUids.ConditionHub(quest.id, number), true);
            }
        }
    }

    /// <summary>Closes the windows of rewards and of lost games. No other window may come.</summary>
    private void PassWindowsUntil(Func<bool> isThere)
    {
        WindowType[] expected =
            [WindowType.LoadingWindow, WindowType.CommonWinPopup, WindowType.CommonLosePopup, WindowType.MinigamePoliceCamerasReward];
        // Advances one frame at a time until the condition holds. It is asked before each step, so
        // a condition that is already met costs no frame.
        for (var frame = 1; !isThere(); frame++)
        {
            // An unexpected window isn't closed, so the wait fails here and names the scene, the
            // windows and the hindrance.
            Assert.True(frame < 2500, $"Stuck in {Scene.Name} with {_game.ShownWindows()}: {ReadyCondition.Hindrance(Runtime)}");
            Test.Step();
            // Looks for a window at every 20th frame. Array.Find gives 0 when none of the expected
            // ones is open, which the pattern turns down. The loading window goes on with Space,
            // the others close with Escape.
            if (frame % 20 == 0 && Array.Find(expected, _game.Windows().IsOpen) is not 0 and var window)
                Test.Press(window == WindowType.LoadingWindow ? Key.Space : Key.Escape);
        }
    }

    /// <summary>
    /// The visible parts of the level, the things to interact with, the enemies and the roaming
    /// units. An object may come from more than one source, which does no harm, as Except compares
    /// sets.
    /// </summary>
    private List<SceneObject> ShownThings() =>
    [
        .. _game.Get<LevelModel>().All("Vis_").Select(node => node.Object)
            .Concat(Scene.GetAll<IInteractable>().Select(thing => thing.Object))
            .Concat(Scene.GetAll<BaseAI>().Select(enemy => enemy.Object))
            .Concat(Scene.GetAll<RoamingUnitView>().Select(unit => unit.Object))
            .Where(thing => thing.IsActiveInHierarchy),
    ];
}
