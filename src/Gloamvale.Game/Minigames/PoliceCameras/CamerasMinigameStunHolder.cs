/*
 * Keeps how long each camera is out of order and how often the neighbour has struck. The entries
 * stand in the order of the level's cameras, so one index serves both lists.
 */
namespace Gloamvale.Game.Minigames.PoliceCameras;

public sealed class PoliceCameraStunData(Clock clock)
{
    /// <summary>The game time until which the camera is out of order.</summary>
    public double StunTime { get; set; }

    public bool IsStunned => StunTime > clock.Time;

    public float TimeLeft => (float)Math.Max(StunTime - clock.Time, 0);
}

public sealed class CamerasMinigameStunHolder(PoliceCamerasMiniGameData data, CamerasMiniGameDataHolder run, Clock clock)
{
    public event Action<int>? OnCameraStunTimeChanged;

    public IReadOnlyList<PoliceCameraStunData> Cameras { get; } = [.. data.Cameras.Select(_ => new PoliceCameraStunData(clock))];

    public int NeighborAttackCount { get; private set; }

    public PoliceCameraStunData CurrentCamera => Cameras[run.CameraIndex];

    /// <summary>
    /// Each call counts as a hit. The event comes last, so its listeners already read the new time.
    /// </summary>
    public void SetCameraStunTime(int cameraIndex, double time)
    {
        Cameras[cameraIndex].StunTime = time;
        NeighborAttackCount++;
        OnCameraStunTimeChanged?.Invoke(cameraIndex);
    }

    /// <summary>
    /// Only the count goes back. Stun times are cleared elsewhere, after a run that wasn't closed.
    /// </summary>
    public void Reset() => NeighborAttackCount = 0;
}
