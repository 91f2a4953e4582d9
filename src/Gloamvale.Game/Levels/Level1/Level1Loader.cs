/*
 * Decides by the session's mini-game type what a visit to the town is for. A story visit is
 * recorded in the player's data and gets a quest chain; a mini-game visit gets neither, and its
 * game starts when the loading popup closes.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Levels.Level1;

/// <summary>The first level is entered for its story, for the tutorial, or for one of its mini-games.</summary>
public sealed class Level1Loader : BaseLevelLoader
{
    [Inject] private readonly GlobalDataHolder _global = null!;
    [Inject] private readonly TutorialData _tutorial = null!;
    [Inject] private readonly CitySkinDataHolder _citySkins = null!;
    [Inject] private readonly LevelAsMiniGameController _miniGames = null!;

    public Level1Loader(LevelServices level) : base(level, IsForStory(level))
    {
        if (!IsForStory(level))
            return;

        // Level1MinecraftLoader writes its own scene to the same field, so it tells which of the
        // two towns was entered last.
        level.PlayerData.Data.lastLevel1 = Scenes.Level1;
        MakeAvailable(1);
    }

    protected override WindowType LoadingWindow =>
        Level.Scenes.LastSceneName == Scenes.SpaceShooterArcadeLevel ? WindowType.SpaceArcadeLoadingWindow : WindowType.LoadingWindow;

    protected override bool IsFilled => base.IsFilled && _citySkins.IsLoaded;

    public override void HandleCloseLoadingPopup()
    {
        base.HandleCloseLoadingPopup();
        if (Level.Session.Data.miniGameType is not MiniGameType.None and var miniGame)
        {
            // The type is cleared before the game starts, so that it isn't started twice. From
            // here on IsForStory is true, so the quest chain must have been chosen earlier.
            Level.Session.Data.miniGameType = MiniGameType.None;
            _miniGames.Start(miniGame);
        }
    }

    protected override TemplateResource? PrepareQuestChain()
    {
        if (!IsForStory(Level))
            return null;

        return _global.Data.isTutorialActive ? _tutorial.SetUp() : TemplateResource.Level1QuestChains;
    }

    /// <summary>
    /// Static, as the constructor needs it for the base call, before there is an instance.
    /// </summary>
    private static bool IsForStory(LevelServices level) => level.Session.Data.miniGameType == MiniGameType.None;
}
