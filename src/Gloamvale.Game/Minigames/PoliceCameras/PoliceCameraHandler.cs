/*
 * Moves the single camera view between the mounts, turns it with the player's aim and feeds the
 * raycaster. When a run begins, the saved turns are reset, the view is spawned, and the current
 * camera and mode are applied. Each later change of camera first saves the old mount's turn
 * through LeaveMount, then attaches the view to the new one. A hit on the camera in use shakes the
 * view.
 */
using Gloamvale.Game.Core.Audio;
using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>Puts the view on the chosen mount, turns it and aims it. Each mount remembers how it was left.</summary>
public sealed class PoliceCameraHandler(
    CamerasMiniGameDataHolder run, PoliceCamerasMiniGameData data, PoliceCameraRaycaster raycaster, PoliceCameraSpawner spawner,
    CamerasMinigameStunHolder stuns, MinigameAim aim,
    IAudioSystem audio,
    Runtime runtime) : RunListener(run), IInitializable, ITickable
{
    public const float DegreesPerPixel = 0.1f;

    private readonly Vector2[] _cameraRotations = new Vector2[data.Cameras.Count];
    /// <summary>
    /// -1 means that the view is on no mount and there is nothing to save.
    /// </summary>
    private int _lastCameraIndex = -1;

    public void Initialize() => stuns.OnCameraStunTimeChanged += OnCameraHit;

    public void Tick()
    {
        // A stunned camera neither turns nor casts its ray until the stun has run out.
        if (spawner.Camera is not { } view || stuns.CurrentCamera.IsStunned)
            return;

        if (Run.State.State == GameState.InProgress)
        {
            var turn = aim.Turn(data.CameraSpeed, DegreesPerPixel);
            // Pitch comes first in Turn, so the axes are swapped. The setter clamps each sum, so
            // pushing against a limit stores up no turn that must be undone later.
            view.Turn += new Vector2(turn.Y, turn.X);
        }
        raycaster.Raycast(view.Object.Position, view.Object.Forward);
    }

    protected override void OnInProgress() => Begin().Forget(runtime.Log);

    protected override void OnEnded(EndGameReason outcome) => LeaveMount();

    protected override void OnModeChanged(bool isShock) => spawner.Camera?.ShowMode(isShock);

    protected override void OnCameraChanged(int index)
    {
        if (spawner.Camera is not { } view)
            return;

        // This must run while the view still has the old mount's turn and the index still points
        // to that mount.
        LeaveMount();
        var mount = data.Cameras[_lastCameraIndex = index];
        mount.Visual?.IsActive = false;
        view.StopShakeAnimation();
        view.Object.SetParent(mount.Transform);
        view.Object.LocalPosition = default;
        view.SetLimits(mount.LimitsHorizontal, mount.LimitsVertical);
        // The limits must be set before the turn, which is clamped to them as it is assigned.
        view.Turn = _cameraRotations[index];
    }

    private async Task Begin()
    {
        Array.Fill(_cameraRotations, data.DefaultCameraRotation.AsVector2());
        raycaster.Reset();
        await spawner.Spawn(Run.RunToken);
        // Changes of camera or mode that came before the view was spawned had no effect on it, so
        // both are applied here.
        OnCameraChanged(Run.CameraIndex);
        OnModeChanged(Run.IsModeShock);
    }

    private void LeaveMount()
    {
        if (_lastCameraIndex < 0)
            return;

        data.Cameras[_lastCameraIndex].Visual?.IsActive = true;
        // If the view is already gone, a zero turn is stored. The next run fills the array afresh
        // before using it.
        _cameraRotations[_lastCameraIndex] = spawner.Camera?.Turn ?? default;
        _lastCameraIndex = -1;
    }

    private void OnCameraHit(int index)
    {
        if (index != Run.CameraIndex)
            return;

        spawner.Camera?.PlayShakeAnimation();
        audio.PlaySound(PoliceCamerasSounds.Hit);
    }
}
