/*
 * Loads Level 1 through the loading screen and checks the state on both sides of the tap. Before
 * it the player can't move, no camera is active, the sounds are muted and no quest chain exists;
 * after it all of that is reversed and the progress is recorded.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Levels;

public sealed class Level1LoaderTests
{
    /// <summary>
    /// The tutorial flag picks the chain, but a mini-game has none, even with the flag set.
    /// </summary>
    [Theory]
    [InlineData(true, MiniGameType.None, "TemplateResource-TutorialQuestChains")]
    [InlineData(false, MiniGameType.None, "TemplateResource-Level1QuestChains")]
    [InlineData(true, MiniGameType.Robocat, null)]
    public void TheLevelWaitsInSilenceForTheTapAndOnlyThenStartsItsStory(bool isTutorial, MiniGameType miniGame, string? questChain)
    {
        using var game = new TestGame();
        // The flag and the mini-game are set before the loading starts, since they decide what the
        // level sets up.
        game.Get<GlobalDataHolder>().Data.isTutorialActive = isTutorial;
        var session = game.Get<SessionDataHolder>();
        session.Data.miniGameType = miniGame;

        game.Get<SceneController>().LoadLoadingScene(Scenes.Level1);
        game.Test.Until(() => game.Test.Texts().Contains("Tap to continue"), seconds: 60);
        var walker = new Walker(game);
        var start = walker.Position;
        // W is held before the tap to prove that the input is ignored and not just unused.
        walker.Walk(0.5f, Key.W);

        Assert.Equal((start, null), (walker.Position, game.Runtime.Drawing.MainCamera));
        Assert.Equal((false, null), (session.Data.isGameplayLoaded, Story()));
        Assert.True(game.Runtime.Sounds.Bus(AudioEventSystem.SoundsBus).Muted);
        Assert.True(game.Get<SettingsHolder>().Sounds, "A run that ended now would leave the next one silent.");

        game.Test.Click("Tap to continue");
        game.Test.Until(() => session.Data.isGameplayLoaded);
        walker.Walk(1, Key.W);

        Assert.Equal(4, walker.Position.Z - start.Z, 0.1f);
        // The mini-game must be back at None, which matters in the third row: the choice holds for
        // one start only.
        Assert.Equal((questChain, MiniGameType.None), (Story(), session.Data.miniGameType));
        Assert.False(game.Runtime.Sounds.Bus(AudioEventSystem.SoundsBus).Muted);
        Assert.True(game.Runtime.Sounds.IsPlaying(Level1Installer.Theme) && game.Runtime.Sounds.IsPlaying("event:/Ambience/Wind"));
        var progress = game.Get<PlayerDataHolder>().Data;
        Assert.Equal((Scenes.Level1, 1), (progress.lastLevelName, progress.availableLevelsCount));

        // Finds the chain by its object in the active scene. It gives null if there is none, and
        // SingleOrDefault throws if two chains were started at once.
        string? Story() => Enum.GetNames<TemplateResource>().Select(chain => $"TemplateResource-{chain}")
            .SingleOrDefault(name => game.Runtime.Scenes.Active.Find(name) is not null);
    }
}
