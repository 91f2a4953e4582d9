/*
 * Connects the camera game with its screen: changes in the run and the raycaster become calls on
 * the view, and the view's button events become calls on the facade. Open subscribes and then
 * shows the present values itself, because the events tell only of later changes. The neighbour's
 * approach is polled each frame by a routine that runs on the view.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras.Ui;

public enum BtnType
{
    PrevCamera = 0,
    NextCamera = 1,
    SwitchMode = 2,
    Shock = 3,
    Close = 4,
    Pause = 5,
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

public sealed class HudMiniGamePoliceCameras(
    HudMiniGamePoliceCamerasView view, IWindowHandler windows, CamerasMiniGameFacade facade, CamerasMiniGameDataHolder run,
    PoliceCameraRaycaster raycaster, SettingsHolder settings, CamerasMinigameStunHolder stuns, CamerasMinigameTimeHandler time,
    PoliceCamerasMiniGameData data, PoliceCamerasNeighborSpawner neighbors,
    IAudioSystem audio) : Controller<HudMiniGamePoliceCamerasView>(view, windows), IBtnClick
{
    public override void Open(object? openData)
    {
        run.OnGameStateChanged += OnStateChanged;
        run.OnGlyphsCollectedChanged += ShowGlyphs;
        run.OnCameraModeChanged += ShowMode;
        run.OnCameraIndexChanged += ShowCamera;
        raycaster.OnTargetChange += ShowAim;
        ConcreteView.SetUiControlAlpha(settings.ControlsUIOpacityClamped);
        ConcreteView.SetGameOverOverlay(EndGameReason.None);
        // The time is handed over once; from here the view counts it down by itself.
        ConcreteView.StartTimer(time.TimeLeft);
        ConcreteView.Routines.Start(WatchTheNeighbor());
        ShowMode(run.IsModeShock);
        ShowGlyphs(run.CollectedGlyphCount);
        // Opening goes through the same method as a switch, so it plays the switch sound too.
        ShowCamera(run.CameraIndex);
    }

    /// <summary>
    /// Mirrors the subscriptions in Open. One left out would keep calling a closed window and be
    /// doubled by the next Open.
    /// </summary>
    public override void OnClose()
    {
        run.OnGameStateChanged -= OnStateChanged;
        run.OnGlyphsCollectedChanged -= ShowGlyphs;
        run.OnCameraModeChanged -= ShowMode;
        run.OnCameraIndexChanged -= ShowCamera;
        raycaster.OnTargetChange -= ShowAim;
    }

    public void OnEvent(BtnType button)
    {
        switch (button)
        {
            case BtnType.PrevCamera:
                facade.PrevCamera();
                break;
            case BtnType.NextCamera:
                facade.NextCamera();
                break;
            // With the current camera stunned, neither this case nor Shock matches and the press
            // is dropped. Changing camera, leaving and pausing still work.
            case BtnType.SwitchMode when !stuns.CurrentCamera.IsStunned:
                facade.SwitchCameraMode();
                break;
            case BtnType.Shock when !stuns.CurrentCamera.IsStunned:
                facade.Shock();
                break;
            case BtnType.Close:
                facade.CloseGame();
                break;
            case BtnType.Pause:
                WindowHandler.OpenWindow(WindowType.SettingsPopup);
                break;
        }
    }

    private IEnumerator<Wait> WatchTheNeighbor()
    {
        while (true)
        {
            // The pattern is false for a null neighbour, so there is no warning before he has
            // spawned.
            var isComing = neighbors.Neighbor is { State: NeighborState.RunToCamera or NeighborState.HitCamera };
            // A camera that is already stunned gives no warning, nor does a run that is not in
            // progress.
            ConcreteView.SetWarning(isComing && run.State.State == GameState.InProgress && !stuns.CurrentCamera.IsStunned);
            yield return Wait.NextFrame;
        }
    }

    private void OnStateChanged(GameStateDto change)
    {
        if (change.State != GameState.Ending)
            return;

        // Every reason other than Win is shown and heard as a loss.
        var isWon = change.Reason == ReasonEnum.Win;
        ConcreteView.SetGameOverOverlay(isWon ? EndGameReason.Win : EndGameReason.Lose);
        audio.PlaySound(isWon ? PoliceCamerasSounds.Win : PoliceCamerasSounds.Lose);
    }

    private void ShowGlyphs(int collected) => ConcreteView.SetGlyphsCollected(collected, run.Config.glyphCount);

    private void ShowCamera(int index)
    {
        // The index counts from 0 and the label from 1: index 0 of four cameras reads 1/4.
        ConcreteView.SetCamera(index + 1, data.Cameras.Count, data.Cameras[index].Room);
        audio.PlaySound(PoliceCamerasSounds.Switch);
    }

    private void ShowMode(bool isShock)
    {
        ConcreteView.SetCameraMode(isShock);
        // Readiness depends on the mode as well as the aim, and a switch of mode raises no
        // OnTargetChange, so it's worked out anew here.
        ShowAim(raycaster.CurrentTarget);
    }

    /// <summary>
    /// The parameter only fits the event's signature; the answer comes from the mode and the
    /// raycaster's IsOnEnemy.
    /// </summary>
    private void ShowAim(SceneObject? target) => ConcreteView.SetReadyForShock(run.IsModeShock && raycaster.IsOnEnemy);
}
