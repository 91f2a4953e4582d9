/*
 * Controls the window where a difficulty is picked and a game is started or continued. The view
 * raises mode and button clicks as events, which arrive in the two OnEvent overloads. A mode click
 * only changes _chosen and redraws; the start and continue paths all end in Play, which hands the
 * choice on to the difficulty holder.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Difficulty;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Confirmation;

namespace Gloamvale.Game.Ui.Menu;

public enum ChooserButton
{
    Back,
    NewGame,
    Continue,
}

public interface IModeClick : IEvent<IModeClick, DifficultyMode>;

public interface IChooserBtnClick : IEvent<IChooserBtnClick, ChooserButton>;

/// <summary>Stands in for the difficulty window and the level chooser. The choice stays its own until a game really starts.</summary>
public sealed class DifficultyChooser(
    DifficultyChooserView view, IWindowHandler windows, DifficultyDataHolder difficulty, GameProgressCtrl progress, SceneController scenes,
    PlayerDataHolder player, GlobalDataHolder global) : Controller<DifficultyChooserView>(view, windows), IModeClick, IChooserBtnClick
{
    private DifficultyMode _chosen;

    private DifficultyMode? SavedMode => Parse(player.Data.currentDifficulty);

    /// <summary>
    /// Null when the saves have another version, so that no mode offers to continue.
    /// </summary>
    private DifficultyMode? ContinuableMode => global.Data.savesVersion == GlobalDataHolder.CURRENT_SAVES_VERSION ? SavedMode : null;

    public override void Open(object? openData)
    {
        // A saved Ghost game preselects the mode before it: Ghost with previous Hard opens on
        // Hard. If the previous name can't be parsed it stays on Ghost, and without any saved mode
        // it opens on Normal.
        OnEvent((SavedMode == DifficultyMode.Ghost ? Parse(player.Data.previousDifficulty) : null) ?? SavedMode ?? DifficultyMode.Normal);
        ConcreteView.ScaleFadeIn();
    }

    public void OnEvent(DifficultyMode mode) => ConcreteView.Show(_chosen = mode, ContinuableMode);

    /// <summary>
    /// The question before a new game depends on SavedMode, not ContinuableMode, so a save of
    /// another version is not replaced unasked either.
    /// </summary>
    public void OnEvent(ChooserButton button)
    {
        if (button == ChooserButton.Back)
            Close();
        else if (button == ChooserButton.Continue)
            Play(() => progress.ContinueLevel(LastLevel()));
        else if (SavedMode is null)
            StartAfresh(isSure: true);
        else
            WindowHandler.OpenWindow(WindowType.ConfirmationPopup, new ConfirmationPopupData(
                "NEW_GAME_TITLE", "NEW_GAME_TEXT", "NEW_GAME_YES", "NEW_GAME_NO", StartAfresh, closeButtonEnabled: true, destroys: true));
    }

    /// <summary>
    /// TryParse also accepts numbers, so text such as "99" would pass as a mode without the
    /// IsDefined check.
    /// </summary>
    private static DifficultyMode? Parse(string? name) =>
        Enum.TryParse(name, out DifficultyMode mode) && Enum.IsDefined(mode) ? mode : null;

    // The name comes from a save file.
    private string LastLevel() =>
        player.Data.lastLevelName is { } level && Scenes.AllGameScenes.Contains(level) && scenes.HasScene(level) ? level : Scenes.Level1;

    /// <summary>
    /// Also the callback of the confirmation popup; a false answer leaves everything as it was.
    /// </summary>
    private void StartAfresh(bool isSure)
    {
        if (isSure)
            Play(_chosen == DifficultyMode.Ghost ? StartGhostMode : progress.StartNewGame);
    }

    private void StartGhostMode()
    {
        global.Data.isTutorialActive = false;
        progress.StartGhostMode();
    }

    /// <summary>
    /// A click during a scene change is dropped before anything is written. The difficulty is set
    /// before start runs, so the game begins in the chosen mode.
    /// </summary>
    private void Play(Action start)
    {
        if (scenes.IsChangingScene)
            return;

        global.Data.isFirstLaunch = false;
        difficulty.SetDifficultyLevel(_chosen);
        start();
    }
}
