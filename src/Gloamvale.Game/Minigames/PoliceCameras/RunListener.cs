using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>A level's service that follows the run. The run's holder outlives the level, so it lets go when disposed.</summary>
public abstract class RunListener : IDisposable
{
    protected RunListener(CamerasMiniGameDataHolder run)
    {
        Run = run;
        run.OnGameStateChanged += OnStateChanged;
        run.OnCameraIndexChanged += OnCameraChanged;
        run.OnCameraModeChanged += OnModeChanged;
    }

    protected CamerasMiniGameDataHolder Run { get; }

    public virtual void Dispose()
    {
        Run.OnGameStateChanged -= OnStateChanged;
        Run.OnCameraIndexChanged -= OnCameraChanged;
        Run.OnCameraModeChanged -= OnModeChanged;
    }

    protected virtual void OnStarted(ReasonEnum reason)
    {
    }

    protected virtual void OnEnding()
    {
    }

    protected virtual void OnEnded(ReasonEnum reason)
    {
    }

    protected virtual void OnCameraChanged(int index)
    {
    }

    protected virtual void OnModeChanged(bool isShock)
    {
    }

    private void OnStateChanged(GameStateDto change)
    {
        if (change.State == GameState.InProgress)
            OnStarted(change.Reason);
        else if (change.State == GameState.Ending)
            OnEnding();
        else if (change.State == GameState.Ended)
            OnEnded(change.Reason);
    }
}
