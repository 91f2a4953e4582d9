/*
 * Gives the mini-game tests their starting points and a common check for the end. There is a
 * walked level without quests, a level whose mini-game was chosen by its card, and a level with
 * changed records. In each, what the level depends on is prepared before it loads.
 * AssertTheLevelIsBack then checks what a mini-game takes over while it runs, and Outcomes records
 * the results that are announced.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Scripting.Commands;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.Minigames;

/// <summary>The results of mini-games that the level has announced.</summary>
internal sealed class Outcomes : List<(string Id, EndGameReason Reason)>, IMinigameFinishedEvent
{
    /// <summary>
    /// Results from before the construction are missed, so create it before the round starts.
    /// </summary>
    public Outcomes(TestGame game) => game.Get<EventAggregator>().Subscribe<IMinigameFinishedEvent>(this);

    public void OnEvent(string id, EndGameReason reason) => Add((id, reason));
}

internal static class MinigameTesting
{
    /// <summary>
    /// Puts an empty template in place of the quest chains, so no quest objects are built from it.
    /// </summary>
    public static WalkedLevel LevelWithoutStory() =>
        new(prepare: game => game.Runtime.Content.AddTemplate("TemplateResource-Level1QuestChains", _ => { }));

    /// <summary>The first level with this mini-game, as its card in the menu starts it.</summary>
    public static TestGame FromTheMenu(MiniGameType type)
    {
        var game = new TestGame();
        // The choice must be made before the level loads, because it is while loading that the
        // mini-game is started.
        game.Get<SessionDataHolder>().Data.miniGameType = type;
        game.Test.Load(Scenes.Level1);
        game.Test.Until(() => game.Get<MinigameScreen>().Window is not null);
        return game;
    }

    /// <summary>The first level without its story, and with its enemies.</summary>
    public static TestGame LevelWithRecords(Action<Runtime> change)
    {
        var game = new TestGame(prepare: change);
        game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        // With all stages passed, the tutorial of the cameras can't step into a round.
        game.Get<CamerasMiniGameTutorialHolder>().Data.passedStages = [.. Enum.GetValues<TutorialStage>()];
        NoStoryCommand.LeaveOutStory(game.Runtime);
        game.Test.Load(Scenes.Level1);
        game.Play("until ready\nwait 1");
        return game;
    }

    /// <summary>
    /// Camera, controls, HUD, time and window each have to be given back. The camera must be the
    /// very same object that the player owns.
    /// </summary>
    public static void AssertTheLevelIsBack(this TestGame game)
    {
        Assert.Same(game.Get<PlayerControllerNew>().MainCamera, game.Runtime.Drawing.MainCamera);
        Assert.False(game.Get<PlayerStateHolder>().HasState(PlayerState.IsControlDisabled));
        Assert.True(game.Get<HudHandler>().IsHudActive);
        Assert.False(game.Get<TimeManager>().IsPaused);
        Assert.Null(game.Get<MinigameScreen>().Window);
    }
}
