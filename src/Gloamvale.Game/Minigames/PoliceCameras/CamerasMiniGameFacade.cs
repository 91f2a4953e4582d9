/*
 * Starts and closes runs, pages through the cameras, switches between scanning and shocking, and
 * takes the player's shots. Camera, mode and state are written to the shared data holder for the
 * run's listeners to follow, while a shot that counts goes out as the ShockNeighbor event. A first
 * run starts at once; a replay opens a popup, whose green button leads to SetGameInProgress, where
 * the price is taken.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.GenericCoins;
using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>What the van's console and the game's own window may ask for.</summary>
public sealed class CamerasMiniGameFacade(
    CamerasMiniGameDataHolder run, PoliceCameraRaycaster raycaster, CamerasMinigameTimeHandler time, IWindowHandler windows,
    IApplesHolder apples, PoliceCamerasMiniGameData data, CamerasMinigameStunHolder stuns, Runtime runtime)
{
    private const float ShockInterval = 3;

    private double _nextShockTime;

    public event Action? ShockNeighbor;

    public void StartGame()
    {
        if (run.State.IsRunning)
            return;

        // A missing record fails this pattern too. The waits need at least one entry, because the
        // neighbour's handler falls back on the last one.
        if (run.Config is not
            { glyphCount: > 0, glyphsPerReward: > 0, glyphsPerRewardReplayIncrement: >= 0, neighborCameraHitWaitIntervals: [_, ..] })
            runtime.Log.Error("The camera game can't start: its record needs glyphs, glyphs for a reward, and the neighbour's waits.");
        else if (run.IsReplay)
            OfferReplay();
        else
            SetGameInProgress(isReplay: false);
    }

    public void CloseGame() => time.CloseGame();

    public void NextCamera() => ChangeCameraIndex(run.CameraIndex + 1);

    public void PrevCamera() => ChangeCameraIndex(run.CameraIndex - 1);

    /// <summary>
    /// Wraps round at both ends: with 4 cameras, 4 gives 0 and -1 gives 3.
    /// </summary>
    public void ChangeCameraIndex(int index) =>
        run.CameraIndex = index >= data.Cameras.Count ? 0 : index < 0 ? data.Cameras.Count - 1 : index;

    public void SwitchCameraMode() => run.IsModeShock = !run.IsModeShock;

    public void Shock()
    {
        // A shot counts only in shock mode, with an enemy in the middle of the picture, and 3
        // seconds or more after the last one that counted. A refused shot doesn't start the wait
        // again.
        if (!run.IsModeShock || runtime.Clock.Time < _nextShockTime || !raycaster.IsOnEnemy)
            return;

        _nextShockTime = runtime.Clock.Time + ShockInterval;
        ShockNeighbor?.Invoke();
    }

    private void OfferReplay() => windows.OpenWindow(WindowType.GenericCoinsPopup, new GenericCoinsPopupOpenData
    {
        BodyKey = "POP_TEXT_MINIGAME_REPLAY",
        Coins = run.Config.replayPrice,
        HasBlueButton = true,
        PauseGame = true,
        GreenButtonAction = () => SetGameInProgress(isReplay: true),
    });

    private void SetGameInProgress(bool isReplay)
    {
        stuns.Reset();
        if (isReplay)
        {
            // The balance is read when the button is pressed. If it falls short, the state stays
            // as it was and nothing is paid.
            if (apples.GetGoldenApplesCount() < run.Config.replayPrice)
            {
                windows.OpenWindow(WindowType.PopupNotEnoughApples);
                return;
            }

            apples.ReduceGoldenApples(run.Config.replayPrice, ResourceItemType.Play, ItemId.PoliceCamerasMinigameReplay);
        }

        run.State = new(GameState.InProgress, isReplay ? ReasonEnum.Replay : ReasonEnum.None);
        run.Reset();
    }
}
