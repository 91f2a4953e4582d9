/*
 * Plays the three shooting minigames, Bugs, Dendroid and Robocat, inside a headless level and
 * checks how they start, end and hand the level back. The tests go through the nested Range, which
 * loads a walked level, picks the facade of the wanted type and collects its end reasons in one
 * growing list, so a test that plays several rounds compares the whole history at its end. Time
 * moves only when a test runs frames, by Run, Until, Step or a played script. AssertAllIsBack is
 * the common check after a round. The magazine test stands apart and drives a Volley with plain
 * numbers.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Bugs;
using Gloamvale.Game.Minigames.Robocat;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons.Bullets;
using Gloamvale.Scripting.Solving;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class ShooterTests
{
    [Fact]
    public void TheMagazineIsRefilledOnItsOwnBeat()
    {
        // The clock is passed in, so no game runs here. The loop polls every 0.07 s, and a shot
        // can land only on such a step: the first one at least 0.2 s after the last shot is the
        // third, hence gaps of 0.21 s (105, 126, 147). After the shot at 2.10 nothing fires until
        // 3.22, when the magazine has rounds again.
        var volley = new Volley(new VolleyRules(3, 0.2f, 1), now: 0);
        List<int> shots = [];
        for (var hundredth = 105; hundredth < 330; hundredth += 7)
        {
            volley.Refill(hundredth / 100.0);
            if (volley.TryFire(hundredth / 100.0))
                shots.Add(hundredth);
        }

        Assert.Equal([105, 126, 147, 168, 189, 210, 322], shots);
    }

    [Theory]
    [InlineData(MiniGameType.Bugs)]
    [InlineData(MiniGameType.Dendroid)]
    [InlineData(MiniGameType.Robocat)]
    public void ItIsLeftAtAnyStageAndThenWonWithTheMouseAndTheLevelGetsEverythingBack(MiniGameType type)
    {
        using var range = new Range(type);
        // Both values are taken before the first round, as the measure that the rounds are held
        // against later.
        var (theme, withoutGame) = (range.Game.Get<IAudioSystem>().CurrentThemeClip, range.UsualAllocation());

        range.Start();
        // No frame has run since the start, so this closes a round that may still be setting
        // itself up.
        range.Close();
        range.Test.Run(1);
        range.AssertAllIsBack();

        range.Start();
        range.Test.Until(() => range.Waves.Alive.Count == 2, seconds: 15);
        // With two enemies alive, a usual frame may allocate no more than a frame of the level
        // without a game.
        Assert.InRange(range.UsualAllocation(), 0, withoutGame);
        // Leaving Dendroid and Robocat by key brings up a question that has to be accepted, while
        // Bugs closes without one. The mouse is held down when L is pressed, so the round is left
        // in the middle of firing.
        var answer = type == MiniGameType.Bugs ? "" : "click Accept";
        range.Game.Play($"hold MouseLeft\nwait 0.1\npress L\nwait 0.1\nrelease MouseLeft\n{answer}\nwait 3");
        range.AssertAllIsBack();

        range.Start();
        range.Game.Play("win\nwait 3");
        range.AssertAllIsBack();
        Assert.Equal([EndGameReason.Close, EndGameReason.Close, EndGameReason.Win], range.Ends);
        Assert.Equal(theme, range.Game.Get<IAudioSystem>().CurrentThemeClip);
    }

    [Theory]
    [InlineData(MiniGameType.Bugs)]
    [InlineData(MiniGameType.Dendroid)]
    [InlineData(MiniGameType.Robocat)]
    public void FromTheMenuHeWhoDoesNothingLosesAndIsLedBackThere(MiniGameType type)
    {
        using var range = new Range(type);

        // Started through the menu's controller instead of the facade, the round ends in a popup,
        // and confirming that leads out of Level1. The level is not expected back here, only the
        // scene change.
        range.Game.Get<LevelAsMiniGameController>().Start(type);
        range.Test.Until(() => range.Windows.IsOpen(WindowType.CommonLosePopup), seconds: 60);
        range.Game.Play("click Ok");
        range.Test.Until(() => range.Game.Runtime.Scenes.Active.Name != Scenes.Level1);
        Assert.Equal([EndGameReason.Lose], range.Ends);
    }

    [Fact]
    public void FromTheMenuAWinPaysOnce()
    {
        using var range = new Range(MiniGameType.Dendroid);
        var apples = range.Game.Get<IApplesHolder>();
        var before = apples.GetGoldenApplesCount();

        range.Game.Get<LevelAsMiniGameController>().Start(MiniGameType.Dendroid);
        range.Game.Play("win\nuntil window CommonWinPopup\nclick MINIGAME_CLAIM");
        range.Test.Until(() => range.Game.Runtime.Scenes.Active.Name != Scenes.Level1);

        // The reward varies from 3 to 5, so the difference is compared with a set. Even the
        // smallest reward paid twice would give 6 and fail.
        Assert.Contains(apples.GetGoldenApplesCount() - before, new[] { 3, 4, 5 });
    }

    [Fact]
    public void AnUnknownUnitRefusesTheStartAndALossInTheStoryRestartsTheLevel()
    {
        using var range = new Range(MiniGameType.Robocat);
        var waves = range.Game.Get<IConfigHolder>().MiniGamesConfig.robocat.waveIntervals!;

        // No member is expected to have the value 7. The refusal must log one error and still
        // report Close, which is why the list at the end of the test begins with that reason.
        waves[^1].unit = (MinigameRobocatUnit)7;
        range.Start();
        Assert.Contains("unknown unit", Assert.Single(range.Test.TakeErrors()));
        range.AssertAllIsBack();

        waves[^1].unit = MinigameRobocatUnit.CatMelee;
        // One melee enemy that hits for 99 every time now comes first, and the others follow at
        // intervals of 100. Exactly one is therefore alive while the test watches it walk to the
        // wall and end the round.
        waves[0] = waves[^1] with { damage = 99, hitProbability = 1 };
        Array.Fill(waves, waves[0] with { interval = 100 }, 1, waves.Length - 1);
        range.Start();
        range.Test.Until(() => range.Waves.Alive.Count == 1);
        var (boxer, wall) = (range.Waves.Alive[0].Object, range.Game.Get<MinigameRobocatData>().MeleeAttackTarget);
        range.Test.Until(() => Vector3.Distance(boxer.Position, wall.Position) < 1.5f, seconds: 15);
        range.Test.Until(() => range.Game.Get<SceneController>().IsChangingScene);
        Assert.Equal([EndGameReason.Close, EndGameReason.Lose], range.Ends);
    }

    [Fact]
    public void TheLastBugShotJustAfterTheTimeStillWinsAndAReplayFromTheEndGetsItsWaves()
    {
        using var range = new Range(MiniGameType.Bugs);
        var data = range.Game.Get<MinigameBugsDataHolder>();
        List<GameState> heard = [];
        // Subscribed before the first start, so the list also fills during the first round and is
        // cleared before the part that compares it.
        data.OnGameStateChanged += now => heard.Add(now.State);

        range.Start();
        while (range.Waves.Beaten < range.Waves.Count - 1)
            SwatOne();
        // The time has run out and the loss is already announced, but the round is only Ending. A
        // hit on the last bug in this state must still turn the result into a win, and the facade
        // must report that win alone.
        range.Test.Until(() => data.State == new GameStateDto(GameState.Ending, EndGameReason.Lose), seconds: 60);
        SwatOne();
        range.Test.Until(() => range.Ends is [EndGameReason.Win]);

        range.Start();
        heard.Clear();
        range.Facade.EndGameEvent += Replay;
        range.Close();
        // The replay begins inside the end event. InProgress coming after Ended shows that the old
        // round was finished first, and the wait below shows that its cleanup did not take the new
        // round's waves away.
        Assert.Equal([GameState.Ending, GameState.Ended, GameState.InProgress], heard);
        range.Test.Until(() => range.Waves.Alive.Count > 0);

        // Waits first, because Alive can be empty between two bugs and its first element is read.
        // The hit is delivered straight to the view, so no aiming is involved.
        void SwatOne()
        {
            range.Test.Until(() => range.Waves.Alive.Count > 0);
            ((MinigameBugsBugView)range.Waves.Alive[0]).HandleBulletHit(BulletAttribute.None);
        }

        // Unsubscribes before it starts the next round, or the end of that round would start yet
        // another one.
        void Replay(EndGameReason reason)
        {
            range.Facade.EndGameEvent -= Replay;
            range.Start();
        }
    }

    private sealed class Range : IDisposable
    {
        private readonly WalkedLevel _level = new();

        public Range(MiniGameType type)
        {
            Facade = Game.Get<IReadOnlyList<IMinigameFacade>>().Single(facade => facade.Type == type);
            Facade.EndGameEvent += Ends.Add;
            // The solver's script brings the level to rest before the test begins, so that a round
            // starts from a settled state.
            Game.Play(new Solver(Game.Runtime).Settle());
        }

        public TestGame Game => _level.Game;

        public TestRuntime Test => Game.Test;

        public IMinigameFacade Facade { get; }

        public List<EndGameReason> Ends { get; } = [];

        public WaveLoop Waves => Game.Get<WaveLoop>();

        public IWindowHandler Windows => Game.Get<IWindowHandler>();

        /// <summary>
        /// The start is not awaited, so a test can act while it is still under way. A failure goes
        /// to the log, where TakeErrors finds it.
        /// </summary>
        public void Start() => Facade.StartGame().Forget(Game.Runtime.Log);

        /// <summary>
        /// The facades are closed through their own types. For a given round one of the two casts
        /// gives null and its call is skipped.
        /// </summary>
        public void Close()
        {
            (Facade as TurretFacade)?.CloseGame();
            (Facade as MinigameBugsFacade)?.CloseGame();
        }

        /// <summary>
        /// Inactive objects are left out, so views that are only switched off do not count as left
        /// over.
        /// </summary>
        public List<T> Live<T>() where T : View => Game.Runtime.Scenes.Active.GetAll<T>().FindAll(view => view.Object.IsActiveInHierarchy);

        /// <summary>The bytes of the median frame, since a spawn or a throw may allocate.</summary>
        public long UsualAllocation() => Enumerable.Range(0, 51).Select(_ =>
        {
            // Counts this thread only. Of 51 sorted samples the one at index 25 has 25 on either
            // side, so a few costly frames do not move the result.
            var before = GC.GetAllocatedBytesForCurrentThread();
            Test.Step();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }).Order().ElementAt(25);

        /// <summary>
        /// Checks what a round borrows from the level: the camera, the player's control, the HUD,
        /// the window stack and the props. It also looks for enemies, guns and bullets that are
        /// still active.
        /// </summary>
        public void AssertAllIsBack()
        {
            Assert.Same(_level.Walker.Player.MainCamera, Game.Runtime.Drawing.MainCamera);
            Assert.False(Game.Get<PlayerStateHolder>().HasState(PlayerState.IsControlDisabled));
            Assert.True(Game.Get<IHudHandler>().IsHudActive);
            Assert.False(Windows.HasModalWindows(), $"{Windows.GetTopWindow()} is open");
            Assert.DoesNotContain(
                Live<View>(), view => view is GunView or TurretEnemyView or MinigameBugsBugView or ProjectileView or Bullet);
            Assert.All(
                ["Vis_BasementSecurityCamera", "Vis_CrabGunInteractable", "Vis_AgathaRobocatRaised"],
                prop => Assert.True(_level.Level[prop].Object.IsActive));
        }

        public void Dispose() => _level.Dispose();
    }
}
