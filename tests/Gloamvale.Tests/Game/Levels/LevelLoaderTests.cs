/*
 * Checks what happens between choosing a level and playing it: the wait for the tap, the story
 * that starts, the progress that is recorded and the state of the player after a return. The tests
 * set the tutorial flag, the mini game or the progress in the data holders first, then load a
 * level through the loading scene, a script, the test's loader or the menu's buttons. Story tells
 * which quest chain is active in the scene and is the common measure for the two theories about
 * stories.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Levels.Level2;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Commands;
using Gloamvale.Tests.Game.Boot;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Levels;

public sealed class LevelLoaderTests
{
    /// <summary>
    /// In the last row the tutorial is on as well, but the mini game takes precedence and no quest
    /// chain starts.
    /// </summary>
    [Theory]
    [InlineData(true, MiniGameType.None, "TemplateResource-TutorialQuestChains")]
    [InlineData(false, MiniGameType.None, "TemplateResource-Level1QuestChains")]
    [InlineData(true, MiniGameType.Lever, null)]
    public void TheLevelWaitsInSilenceForTheTapAndOnlyThenStartsItsStory(bool isTutorial, MiniGameType miniGame, string? questChain)
    {
        using var game = new TestGame();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = isTutorial;
        NoStoryCommand.LeaveOutStory(game.Runtime);
        var session = game.Get<SessionDataHolder>();
        session.Data.miniGameType = miniGame;

        game.Get<SceneController>().LoadLoadingScene(Scenes.Level1);
        game.Test.Until(() => game.Test.Texts().Contains(game.Test.Text("LOADING_CONTINUE")), seconds: 60);
        var walker = new Walker(game);
        var start = walker.Position;
        // He is steered for half a second while the tap is still awaited. The position compared
        // below shows that this has no effect.
        walker.Steer(Vector3.UnitZ);
        game.Test.Run(0.5f);
        walker.Steer(default);

        Assert.Equal((start, null), (walker.Position, game.Runtime.Drawing.MainCamera));
        Assert.Null(Story(game));
        Assert.True(game.Runtime.Sounds.Bus(AudioEventSystem.SoundsBus).Muted);
        // The silence may lie only on the bus, while the player's own setting stays on.
        Assert.True(game.Get<SettingsHolder>().Sounds, "A run that ended now would leave the next one silent.");

        game.Test.Click("LOADING_CONTINUE");
        game.Test.Until(() => game.Runtime.HasLevelBegun);
        walker.Walk(1, Key.W);

        // One second of W brings him 4 m forward, give or take 0.1 m. In a mini game the same key
        // leaves him where he was.
        Assert.Equal(miniGame == MiniGameType.None ? 4 : 0, walker.Position.Z - start.Z, 0.1f);
        // The session's mini game must be back at None once the level has begun, or the next level
        // would start with it too.
        Assert.Equal((questChain, MiniGameType.None), (Story(game), session.Data.miniGameType));
        Assert.False(game.Runtime.Sounds.Bus(AudioEventSystem.SoundsBus).Muted);
        if (miniGame == MiniGameType.None)
            Assert.True(game.Runtime.Sounds.IsPlaying(Level1Installer.Theme) && game.Runtime.Sounds.IsPlaying("event:/Ambience/Wind"));
        var progress = game.Get<PlayerDataHolder>().Data;
        // A mini game leaves the progress as it was in a new game: no last level and a count of 0.
        var reached = miniGame == MiniGameType.None ? (Scenes.Level1, 1) : ("", 0);
        Assert.Equal(reached, (progress.lastLevelName, progress.availableLevelsCount));
    }

    [Fact]
    public void AScriptGoesStraightFromOneLevelIntoTheNext()
    {
        using var game = new TestGame();
        game.Play("load Level1\nuntil ready\nload Level2\nuntil ready");

        Assert.Equal(Scenes.Level2, game.Get<SceneController>().ActiveLevelName);
    }

    /// <summary>
    /// The count of levels only grows: entering Level2 raises 1 to 2 but leaves 3 at 3, and Level3
    /// raises 2 to 3. The Minecraft level leaves it unchanged, even at 0.
    /// </summary>
    [Theory]
    [InlineData(Scenes.Level1Minecraft, true, 0, 0, TemplateResource.TutorialQuestChains)]
    [InlineData(Scenes.Level1Minecraft, false, 2, 2, TemplateResource.Level1QuestChainsMinecraft)]
    [InlineData(Scenes.Level2, true, 1, 2, TemplateResource.Level2QuestChains)]
    [InlineData(Scenes.Level2, false, 3, 3, TemplateResource.Level2QuestChains)]
    [InlineData(Scenes.Level3, false, 2, 3, TemplateResource.Level3QuestChains)]
    public void TheOtherLevelsStartTheirOwnStoryAndNeverTakeALevelAway(
        string level, bool isTutorial, int levelsBefore, int levelsAfter, TemplateResource story)
    {
        using var game = new TestGame();
        game.Get<GlobalDataHolder>().Data.isTutorialActive = isTutorial;
        // A mini game left in the session must not keep these levels from starting their story, as
        // it does in Level1.
        game.Get<SessionDataHolder>().Data.miniGameType = MiniGameType.Robocat;
        game.Get<PlayerDataHolder>().Data.availableLevelsCount = levelsBefore;
        // An empty template is enough, because Story looks only for an active object of this name.
        game.Runtime.Content.AddTemplate($"TemplateResource-{story}", _ => { });
        // Set in both branches below, in one of them by BuildBareLevel while the scene loads,
        // before the last assertion reads it.
        SceneObject crate = null!;

        // The garden needs its real scene, as its services look for its mechanisms.
        if (level == Scenes.Level3)
            crate = game.Test.Load(level).Add("Crate");
        else
            game.Test.Load(BuildBareLevel, level);
        game.Test.Until(() => game.Runtime.HasLevelBegun);

        var progress = game.Get<PlayerDataHolder>().Data;
        Assert.Equal($"TemplateResource-{story}", Story(game));
        Assert.Equal((Scenes.LevelOf(level), levelsAfter), (progress.lastLevelName, progress.availableLevelsCount));
        // The crate is hidden only where the tutorial's story runs. Level2 with the tutorial flag
        // on still shows it.
        Assert.Equal(story != TemplateResource.TutorialQuestChains, crate.IsActive);

        void BuildBareLevel(Scene scene)
        {
            crate = scene.Add("Crate");
            var player = PlayerTemplate.Build(scene.Add("Player"));
            var spawnPoints = new PlayerSpawnPoints([new(PlayerSpawnPointType.Default, scene.Add("Start"))]);
            // Level3 doesn't come here, so whatever isn't Level2 is the Minecraft level, the only
            // one that gets the crate as tutorial data.
            scene.Container.Install(level == Scenes.Level2
                ? new Level2Installer(player, spawnPoints)
                : new Level1MinecraftInstaller(player, spawnPoints, new TutorialData([crate])));
            // Empty lists: the level's spawner is installed, but there are no characters for it to
            // make.
            scene.Container.Install(new LevelSpawnerInstaller(new NpcLevelSpawnData([], [])));
        }
    }

    [Theory]
    [InlineData(StunType.Hit)]
    [InlineData(StunType.Freeze)]
    public void AfterLeavingCrouchedAndStunnedThePlayerComesBackStandingAndFree(StunType type)
    {
        using var road = new Road();
        road.ToMenu().Click("MENU_PLAY", "DIFFICULTY_Normal", "DIFFICULTY_NEW_GAME", "LOADING_CONTINUE");
        road.AssertIsPlaying();
        road.Test.Press(Key.C);
        // He leaves right after this, crouched and with a stun of 4 s just begun, so whatever
        // outlives the visit shows up in the next one.
        road.Get<PlayerControllerNew>().Stun(type, 4, silent: false);

        road.BackToMenu();
        // Continuing takes a second MENU_PLAY, which a new game doesn't.
        road.Click("MENU_PLAY", "DIFFICULTY_Normal", "DIFFICULTY_CONTINUE", "MENU_PLAY", "LOADING_CONTINUE");
        road.Test.Run(5);

        road.AssertIsPlaying();
        Assert.False(new Walker(road.Game).IsSitting);
        Assert.Empty(road.Game.ShownWindows());
        Assert.Empty(road.Test.Logged(LogKind.Error));
    }

    /// <summary>
    /// Gives null when no quest chain is active and throws when there are two, so a test that
    /// compares the result also proves that no second story runs.
    /// </summary>
    private static string? Story(TestGame game) => Enum.GetNames<TemplateResource>().Select(chain => $"TemplateResource-{chain}")
        .SingleOrDefault(name => game.Runtime.Scenes.Active.FindActive(name) is not null);
}
