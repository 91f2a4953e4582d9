/*
 * Passes the run's changes of camera and mode, beside the round's events that its base follows, to
 * virtual methods that do nothing unless overridden.
 */
using Gloamvale.Game.Minigames.Rounds;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>A level's service that follows the run and its cameras.</summary>
public abstract class RunListener : RoundListener<GameStateDto>
{
    protected RunListener(CamerasMiniGameDataHolder run) : base(run.Round)
    {
        Run = run;
        run.OnCameraIndexChanged += OnCameraChanged;
        run.OnCameraModeChanged += OnModeChanged;
    }

    protected CamerasMiniGameDataHolder Run { get; }

    /// <summary>
    /// Without this the run's holder would go on calling a service whose level is gone. An override
    /// must call the base.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        Run.OnCameraIndexChanged -= OnCameraChanged;
        Run.OnCameraModeChanged -= OnModeChanged;
    }

    protected virtual void OnCameraChanged(int index)
    {
    }

    protected virtual void OnModeChanged(bool isShock)
    {
    }
}
