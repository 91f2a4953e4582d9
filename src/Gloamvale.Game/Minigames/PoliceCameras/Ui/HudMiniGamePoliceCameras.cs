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
}

public interface IBtnClick : IEvent<IBtnClick, BtnType>;

public sealed class HudMiniGamePoliceCameras(
    HudMiniGamePoliceCamerasView view, IWindowHandler windows, CamerasMiniGameFacade facade, CamerasMiniGameDataHolder run,
    PoliceCameraRaycaster raycaster, SettingsHolder settings, CamerasMinigameStunHolder stuns, CamerasMinigameTimeHandler time)
    : Controller<HudMiniGamePoliceCamerasView>(view, windows), IBtnClick
{
    public override void Open(object? openData)
    {
        run.OnGameStateChanged += OnStateChanged;
        run.OnGlyphsCollectedChanged += ShowGlyphs;
        run.OnCameraModeChanged += ShowMode;
        raycaster.OnTargetChange += ShowAim;
        ConcreteView.SetUiControlAlpha(settings.ControlsUIOpacityClamped);
        ConcreteView.SetGameOverOverlay(EndGameReason.None);
        ConcreteView.StartTimer(time.TimeLeft);
        ShowMode(run.IsModeShock);
        ShowGlyphs(run.CollectedGlyphCount);
    }

    public override void OnClose()
    {
        run.OnGameStateChanged -= OnStateChanged;
        run.OnGlyphsCollectedChanged -= ShowGlyphs;
        run.OnCameraModeChanged -= ShowMode;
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
            case BtnType.SwitchMode when !stuns.CurrentCamera.IsStunned:
                facade.SwitchCameraMode();
                break;
            case BtnType.Shock when !stuns.CurrentCamera.IsStunned:
                facade.Shock();
                break;
            case BtnType.Close:
                facade.CloseGame();
                break;
        }
    }

    private void OnStateChanged(GameStateDto change)
    {
        if (change.State == GameState.Ending)
            ConcreteView.SetGameOverOverlay(change.Reason == ReasonEnum.Win ? EndGameReason.Win : EndGameReason.Lose);
    }

    private void ShowGlyphs(int collected) => ConcreteView.SetGlyphsCollected(collected, run.Config.glyphCount);

    private void ShowMode(bool isShock)
    {
        ConcreteView.SetCameraMode(isShock);
        ShowAim(raycaster.CurrentTarget);
    }

    private void ShowAim(SceneObject? target) => ConcreteView.SetReadyForShock(run.IsModeShock && raycaster.IsOnEnemy);
}
