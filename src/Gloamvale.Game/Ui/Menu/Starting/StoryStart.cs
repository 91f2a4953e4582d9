using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Game.Ui.Menu.Starting;

/// <summary>The ways from the menu into the story. A mode that a window shows becomes the real one only here, as a game starts.</summary>
public sealed class StoryStart(
    Scene scene,
    DifficultyDataHolder difficulty,
    GameProgressCtrl progress,
    SceneController scenes,
    PlayerDataHolder player,
    QuestStatusHolder quests,
    GlobalDataHolder global,
    SessionDataHolder session,
    IStoreProvider store,
    IAdvertisementHandler ads,
    SkinsController skins,
    HouseSkinSavesHolder houses,
    AnalyticProvider analytics)
{
    public const string GhostModeProductId = "ghost_mode";

    /// <summary>The mode in which the story was last played for real.</summary>
    public DifficultyMode OpeningMode =>
        (SavedMode == DifficultyMode.Ghost ? Parse(player.Data.previousDifficulty) : SavedMode) ?? DifficultyMode.Normal;

    /// <summary>A new game would throw something away.</summary>
    public bool HasSavedStory => SavedMode is not (null or DifficultyMode.Ghost);

    public DifficultyMode? ContinuableMode => HasSavedStory && IsSaveCurrent && !IsInOtherTown ? SavedMode : null;

    /// <summary>
    /// The story was begun in cardboard and the house is not, or the other way round. It goes on once the house is changed back.
    /// </summary>
    public bool IsInOtherTown => HasSavedStory && IsSaveCurrent && player.Data.lastLevel1 is [_, ..]
        && houses.IsCardboardChosen != (player.Data.lastLevel1 == Scenes.Level1Minecraft);

    /// <summary>
    /// The level in which the player was last. If the story has gone on from there it is the next one:
    /// the game may have been closed before that was loaded.
    /// </summary>
    public string NextLevel => player.Data.lastLevelName switch
    {
        Scenes.Level1 when quests.IsBasementNext => Scenes.Level2,
        Scenes.Level3 when quests.IsStoryOver => Scenes.Level1, // The last film has brought everybody home.
        var last => Scenes.AllGameScenes.Contains(last) ? last! : Scenes.Level1,
    };

    private bool IsSaveCurrent => global.Data.savesVersion == GlobalDataHolder.CURRENT_SAVES_VERSION;

    private DifficultyMode? SavedMode => Parse(player.Data.currentDifficulty);

    public void NewGame(DifficultyMode mode) => Play(mode, () =>
    {
        // A player who has only played Ghost games hasn't finished the first night yet.
        global.Data.isTutorialActive |= global.Data.isFirstLaunch || global.Data.isTutorialPutOff;
        global.Data.isTutorialPutOff = false;
        progress.StartNewGame();
    });

    public void Continue(string level) => Play(OpeningMode, () =>
    {
        session.Data.miniGameType = MiniGameType.None;
        progress.ContinueLevel(level);
    });

    /// <summary>For an ad, unless the mode is owned. Nothing is touched until that has been watched.</summary>
    public async Task Ghost()
    {
        var isAllowed = store.IsProductBoughtSafe(GhostModeProductId)
            || await ads.WatchRewarded(AdPlacement.ghost_mode, RewardedState.GhostMode, scene.Runtime.Scheduler);
        if (isAllowed && !scene.Token.IsCancellationRequested)
        {
            Play(DifficultyMode.Ghost, () =>
            {
                global.Data.isTutorialPutOff |= global.Data.isTutorialActive;
                global.Data.isTutorialActive = false;
                progress.StartGhostMode();
            });
        }
    }

    // The names come from a save file.
    private static DifficultyMode? Parse(string? name) =>
        Enum.TryParse(name, out DifficultyMode mode) && Enum.IsDefined(mode) ? mode : null;

    private void Play(DifficultyMode mode, Action start)
    {
        if (scenes.IsChangingScene)
            return;

        var skin = skins.GetSelectedSkin(NpcType.Neighbor);
        analytics.GetEvent<ISkinPlayDesignAe>().Publish(skin.Tier, skin.Id);
        difficulty.SetDifficultyLevel(mode);
        start();
        global.Data.isFirstLaunch &= mode == DifficultyMode.Ghost;
    }
}
