/*
 * Starts one mini-game by its type and turns its end into a popup or a direct return to the main
 * menu. Start picks the facade and checks the rewards; Play subscribes and launches it. A win is
 * paid when WonEvent arrives, and the payouts are kept until EndGameEvent, where the win popup
 * shows them. The catapult is the exception: it needs no rewards here and gets neither payment nor
 * popup from this class.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames;

/// <summary>Runs the mini-game that was chosen in the menu as the whole visit to the level. Every end leads back to the menu.</summary>
public sealed class LevelAsMiniGameController(
    SceneController scenes, IReadOnlyList<IMinigameFacade> facades, IWindowHandler windows,
    IHudHandler hud, IConfigHolder config, MinigamePrizes prizes, Log log)
{
    private IMinigameFacade? _minigameFacade;
    private ProductPayout[] _prize = [];

    /// <summary>
    /// A type that is paid through OnWon needs an arm here, or its win throws.
    /// </summary>
    public static RewardedState GetRewardedState(MiniGameType type) => type switch
    {
        MiniGameType.Dendroid => RewardedState.SeparateMiniGameDendroidWin,
        MiniGameType.Robocat => RewardedState.SeparateMiniGameRobocatWin,
        MiniGameType.Bugs => RewardedState.SeparateMiniGameBugsWin,
        MiniGameType.Catapult => RewardedState.SeparateMiniGameCatapultWin,
        MiniGameType.Lever => RewardedState.SeparateMiniGameLeverWin,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    public void Start(MiniGameType type)
    {
        // A game once found stays in the field after its end, so one controller plays a single
        // game. A type that wasn't found leaves the field null.
        if (_minigameFacade is not null)
            throw new InvalidOperationException($"This level is already played for {_minigameFacade.Type}.");

        _minigameFacade = facades.FirstOrDefault(facade => facade.Type == type);
        if (_minigameFacade is null)
            Refuse($"This level has no mini-game {type}.");
        else if (!ShowsItsOwnResult(type) && config.MiniGamesConfig.rewards is not [_, ..])
            Refuse($"The mini-game {type} can't start: MinigamesConfig has no rewards.");
        else
            Play(_minigameFacade);
    }

    private static bool ShowsItsOwnResult(MiniGameType type) => type == MiniGameType.Catapult;

    private void Play(IMinigameFacade game)
    {
        // The flag and the subscriptions come before StartGame, so that the game sees the one and
        // no event raised during its start is lost.
        game.IsSeparated = true;
        if (!ShowsItsOwnResult(game.Type))
            game.WonEvent += OnWon;
        game.EndGameEvent += OnMiniGameEnd;
        game.StartGame().Forget(log);
    }

    private void OnWon() => _prize = prizes.Pay(GetRewardedState(_minigameFacade!.Type), config.MiniGamesConfig.rewards!);

    private void OnMiniGameEnd(EndGameReason reason)
    {
        var game = _minigameFacade!;
        // Removing a handler that was never added does nothing, so the catapult needs no case of
        // its own.
        game.WonEvent -= OnWon;
        game.EndGameEvent -= OnMiniGameEnd;
        hud.SetHudActive(false);
        // Any reason other than a win or a loss, such as Close, skips the popup and goes straight
        // to the menu.
        if (ShowsItsOwnResult(game.Type) || reason is not (EndGameReason.Win or EndGameReason.Lose))
        {
            scenes.LoadMainMenu();
        }
        else if (reason == EndGameReason.Win)
        {
            var win = new CommonWinPopupData(scenes.LoadMainMenu, GetRewardedState(game.Type), _prize);
            windows.OpenWindow(WindowType.CommonWinPopup, win);
        }
        else
        {
            windows.OpenWindow(WindowType.CommonLosePopup, new CommonLosePopupData(Closed: scenes.LoadMainMenu));
        }
    }

    private void Refuse(string why)
    {
        log.Error(why);
        scenes.LoadMainMenu();
    }
}
