/*
 * Plays the police cameras mini-game on a level without story and checks the state of the run, the
 * saved progress, the rewards and the level that comes back. Run holds the state of a run,
 * Progress holds what counts across runs, and Facade starts and closes them. Start passes over the
 * tutorial and returns only when the neighbor is active, so tests that need a running game call it
 * first. AssertLevelIsBack is the common check that a finished run has left nothing behind.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Scripting.Solving;
using Gloamvale.Tests.Game.Levels;
using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class PoliceCamerasTests : IDisposable
{
    private readonly WalkedLevel _level = MinigameTesting.LevelWithoutStory();

    private TestGame Game => _level.Game;

    private CamerasMiniGameDataHolder Run => Game.Get<CamerasMiniGameDataHolder>();

    private CamerasMiniGameFacade Facade => Game.Get<CamerasMiniGameFacade>();

    private CamerasMinigamePersistentDataHolder Progress => Game.Get<CamerasMinigamePersistentDataHolder>();

    public void Dispose() => _level.Dispose();

    [Fact]
    public void AWinFromTheVanThatFillsTheFileBringsABoxAndTheFilmAndTheNextRunCosts()
    {
        // Leaves exactly one run's glyphs missing, so this win fills the file: with 20 needed and
        // 5 a run, for example, progress would start at 15.
        Progress.Data.glyphsProgress = Run.Config.glyphsPerReward - Run.Config.glyphCount;
        // Goes in through the console and does not skip the tutorial, so its first window must
        // open and all five stages must be passed by the end.
        _level.Use(_level.Level["Pt_PoliceVanConsole"].Object);
        Assert.True(Game.Get<IWindowHandler>().IsOpen(WindowType.TutorialPolicemanMiniGame1));
        Game.Play(new Solver(Game.Runtime).WinMinigame());
        Assert.Equal(new GameStateDto(GameState.Ending, ReasonEnum.Win), Run.State);
        Assert.Equal(5, Game.Get<CamerasMiniGameTutorialHolder>().PassedStages.Count);
        Game.Play("wait 4.5\nexpect text \"CAMERAS_WON\"");

        Game.Test.Until(() => Game.Get<IWindowHandler>().IsOpen(WindowType.MinigamePoliceCamerasReward), 20);
        Game.Test.Press(Key.Escape);
        Game.Test.Until(() => Game.Get<IWindowHandler>().IsOpen(WindowType.OpeningSkinBoxPanel));
        Game.Play(new Solver(Game.Runtime).Settle(() => Progress.Data.isCinematicWatched));
        Assert.False(Progress.Data.isSkinboxPending);
        AssertLevelIsBack();

        var apples = Game.Get<IApplesHolder>();
        apples.AddGoldenApples(Run.Config.replayPrice, ResourceItemType.Play, ItemId.PoliceCamerasMinigameGlyph);
        // Read after the price has been added, so the difference checked below is the cost of the
        // replay alone.
        var before = apples.GetGoldenApplesCount();
        Facade.StartGame();
        Game.Test.Run(0.6f);
        Game.Test.Click("Green");
        Game.Test.Until(() => Run.State.Reason == ReasonEnum.Replay);
        Assert.Equal(before - Run.Config.replayPrice, apples.GetGoldenApplesCount());
        // The test below finds the progress still full after a win and a reload; here the next run
        // has begun, and it is back at 0 while the collected reward stays counted.
        Assert.Equal((0, 1, 0), (Run.CollectedGlyphCount, Progress.Data.rewardsCollected, Progress.Data.glyphsProgress));
    }

    /// <summary>
    /// The level is reloaded at three moments: while the win text shows, at the reward window and
    /// while the box is being opened.
    /// </summary>
    [Theory]
    [InlineData("until text \"CAMERAS_WON\"")]
    [InlineData("until window MinigamePoliceCamerasReward 20\nwait 1")]
    [InlineData("until window OpeningSkinBoxPanel 20\nwait 0.5")]
    public void TheBoxOfAWinComesOnceWhereverTheVisitEnds(string point)
    {
        Progress.Data.glyphsProgress = Run.Config.glyphsPerReward - Run.Config.glyphCount;
        Start();
        Game.Play(new Solver(Game.Runtime).WinMinigame());
        Game.Play($"{point}\nload Level1\nwait 25");

        // One box opened and none pending means the reload neither lost the box nor gave it twice.
        Assert.Equal((1, false), (Game.Get<SkinboxesDataHolder>().Data.skinboxesOpened, Progress.Data.isSkinboxPending));
        Assert.Equal(Run.Config.glyphsPerReward, Progress.Data.glyphsProgress);
    }

    [Fact]
    public void AShockStopsHisBlowAndAClosedRunGoesOnWithItsGlyphsAndItsTime()
    {
        Start();
        var (stuns, glyphs) = (Game.Get<CamerasMinigameStunHolder>(), Run.GlyphUids);
        var neighbor = Game.Get<PoliceCamerasNeighborSpawner>().Neighbor!;
        // The shock has to fall between the start of the blow and its landing, so the test waits
        // for this state and then only half a second more.
        Game.Test.Until(() => neighbor.State == NeighborState.HitCamera, 40);
        Game.Play("wait 0.5\nexpect text CAMERAS_WARNING");
        Game.Test.Press(Key.MouseLeft);
        Game.Test.Run(3);
        // The count of 0 shows that the blow was stopped before it landed.
        Assert.Equal((NeighborState.Shock, 0), (neighbor.State, stuns.NeighborAttackCount));

        // This time no click answers the attack, so it lands and stuns the camera.
        Game.Test.Until(() => stuns.CurrentCamera.IsStunned, 40);
        Game.Test.Press(Key.MouseRight);
        Assert.True(Run.IsModeShock);

        Game.Play("press L");
        Game.Test.Run(0.2f);
        AssertLevelIsBack();
        Assert.InRange(Run.MiniGameTimeLimit, 100, 160);

        // Shortens the time kept from the closed run, so that the resumed one is lost within the
        // 20 seconds allowed below.
        Run.Data.timeLeft = 8;
        Start();
        // Both sides are sorted because only the set of glyphs has to survive, not its order.
        Assert.Equal(glyphs!.Order(), Run.GlyphUids!.Order());
        Game.Test.Until(() => Run.State == new GameStateDto(GameState.Ending, ReasonEnum.Lose), 20);
        Facade.CloseGame();
        // A lost run is over for good: unlike the closed one above, it leaves no time to resume
        // with.
        Assert.Equal((0, 0), (Run.Data.timeLeft, Progress.Data.glyphsProgress));
    }

    [Fact]
    public void ARunEndsWithoutATraceWhileItStartsAndWithTheLevel()
    {
        SkipTutorial();
        Facade.StartGame();
        // No frame passes between start and close, so the run is ended while still starting; the 8
        // seconds after it give anything that finishes late time to show up.
        Facade.CloseGame();
        Game.Test.Run(8);
        AssertLevelIsBack();

        Start();
        // Leaves the level without calling the facade, and the run must still end with the reason
        // Close.
        Game.Get<SceneController>().LoadMainMenu();
        Game.Test.Until(() => Game.Runtime.Scenes.Active.Name == Scenes.MenuScene, 30);
        Assert.Equal(new GameStateDto(GameState.Ended, ReasonEnum.Close), Run.State);
    }

    [Fact]
    public void AListenerThatThrowsDoesNotKeepARunGoing()
    {
        Start();
        // Taken before closing, so that the token checked below is surely the one of this run.
        var run = Run.RunToken;
        Run.OnGameStateChanged += Fail;
        Facade.CloseGame();
        Game.Test.Run(0.2f);

        Assert.True(run.IsCancellationRequested);
        AssertLevelIsBack();
        // Proves that the listener was called and did throw, without which the checks above would
        // say nothing.
        Assert.NotEmpty(Game.Test.TakeExceptions());

        static void Fail(GameStateDto state) => throw new InvalidOperationException();
    }

    [Fact]
    public void AfterARunThePolicemanWaitsOutsideTheVan()
    {
        var policeman = Game.Get<NpcLevelSpawner>().Policeman!;
        Game.Play("place Zone_PoliceVan_Safe\nwait 0.5");
        Start();
        // Activated while the run is on, so that he is there to take up his ambush when it closes.
        policeman.Object.IsActive = true;
        Game.Play("wait 1\npress L\nwait 8");

        Assert.IsType<PolicemanVanAmbushState>(policeman.CurrentState);
        Assert.InRange(Vector3.Distance(Game.Pilot.Controls.Feet, policeman.Object.Position), 2, 12);
        // The walk is cut off on the frame in which he leaves the ambush, so the player does not
        // go on to the end of the route before the chase is checked.
        Game.Play(Game.Pilot.GoTo(_level.Level["Pt_View_PoliceVan"].Object).Cast<object?>()
            .TakeWhile(_ => policeman.CurrentState is PolicemanVanAmbushState));
        Game.Play("expect enemy Policeman ChasePlayer");
    }

    [Fact]
    public void EveryGlyphCanBeAimedAtFromTheFirstCameraOfItsRoom()
    {
        var data = Game.Get<PoliceCamerasMiniGameData>();
        var raycaster = Game.Get<PoliceCameraRaycaster>();
        // Each glyph is spawned, then the first camera of its room is aimed straight at it. The
        // ray must meet that glyph and nothing before it, and the angles needed must lie within
        // the camera's limits.
        Assert.All(Game.Get<SpawnProvider>().GetSpawnData(SpawnType.MinigamePoliceCamerasGlyphs), item =>
        {
            var glyph = (PoliceCamerasGlyphView)Game.Test.Await(Game.Get<SpawnProvider>().ViewSpawn(item))!;
            var camera = data.Cameras.First(camera => camera.Room == glyph.additionalData.room);
            var angles = Rotations.ToAngles(Rotations.Looking(camera.Transform.ToLocal(item.position)));
            raycaster.Raycast(camera.Transform.Position, (item.position - camera.Transform.Position).Normalized());
            // Comes before the checks because Assert.All carries on with the next item after a
            // failure, and a failed check would skip this call.
            glyph.Push();
            Assert.Equal(glyph.Object.Name, raycaster.CurrentTarget?.Name);
            Assert.InRange(Rotations.Signed(angles.X), camera.LimitsVertical.X, camera.LimitsVertical.Y);
            Assert.InRange(Rotations.Signed(angles.Y), camera.LimitsHorizontal.X, camera.LimitsHorizontal.Y);
        });
    }

    private void SkipTutorial() => Game.Get<CamerasMiniGameTutorialHolder>().Data.passedStages = [.. Enum.GetValues<TutorialStage>()];

    private void Start()
    {
        SkipTutorial();
        Facade.StartGame();
        // StartGame returns before the run is ready; the pattern also covers the time when there
        // is no neighbor yet.
        Game.Test.Until(() => Game.Get<PoliceCamerasNeighborSpawner>().Neighbor is { Mind.Enabled: true });
    }

    private void AssertLevelIsBack()
    {
        Game.AssertTheLevelIsBack();
        Assert.All(Game.Get<PoliceCamerasMiniGameData>().Cameras, camera => Assert.True(camera.Visual!.IsActive));
        // The alternatives form one pattern, so IsLive is asked of all three kinds, and views that
        // are no longer live may stay in the scene.
        Assert.DoesNotContain(
            Game.Runtime.Scenes.Active.GetAll<View>(),
            view => view is PoliceCameraView or PoliceCamerasGlyphView or PoliceCamerasNeighbor && view.IsLive);
    }
}
