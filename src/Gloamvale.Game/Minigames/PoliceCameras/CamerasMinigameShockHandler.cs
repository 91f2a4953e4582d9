/*
 * Shows and sounds the shock: a bolt flies from the camera to the neighbour, and a burst follows
 * where it lands. The neighbour's own state is changed by another listener of the same event,
 * without waiting for the bolt.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>The bolt from the camera to the neighbour. One that flies when the run ends never bursts.</summary>
public sealed class CamerasMinigameShockHandler(
    ViewPool pool, CamerasMiniGameDataHolder run, CamerasMiniGameFacade facade, PoliceCameraSpawner cameras,
    PoliceCamerasNeighborSpawner neighbors, IAudioSystem audio, Log log) : IInitializable
{
    private const float TimePerDistance = 0.025f;

    public void Initialize() => facade.ShockNeighbor += () => Strike().Forget(log);

    private async Task Strike()
    {
        if (cameras.Camera is not { } view || neighbors.Neighbor is not { } neighbor)
            return;

        // The target is fixed at launch, one unit above his position, so the bolt doesn't follow
        // him if he moves.
        var (source, target) = (view.Object.Position, neighbor.Object.Position + Vector3.UnitY);
        var bolt = await pool.Borrow<View>(PoliceCamerasTemplates.Bolt, source, Quaternion.Identity, run.RunToken);
        // The flight time grows with the distance to keep the speed even: 20 units take 0.5
        // seconds.
        if (!await bolt.Object.MoveTo(target, Vector3.Distance(source, target) * TimePerDistance).Eased(Ease.Linear))
            return;

        bolt.Push();
        audio.PlaySound(PoliceCamerasSounds.Lightning);
        await pool.PopAsync<View>(PoliceCamerasTemplates.Burst, target, Quaternion.Identity);
    }
}
