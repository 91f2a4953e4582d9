/*
 * Spawns the neighbour when a run begins, moves him after the view, and books his hits as camera
 * stuns. A change to a camera in another room may call Follow, which waits for him and the glyphs,
 * teleports him and restarts his behaviour tree with that room's data. HitCamera is reached from
 * his own event, or from Follow when he is moved in the middle of an attack.
 */
using static Gloamvale.Game.Minigames.PoliceCameras.GameStateDto;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>Lets the neighbour follow the view from room to room, and turns his hits into broken cameras.</summary>
public sealed class CamerasMiniGameNeighborHandler(
    CamerasMiniGameDataHolder run, PoliceCamerasMiniGameData data, PoliceCamerasGlyphSpawner glyphs, CamerasMiniGameFacade facade,
    PoliceCamerasNeighborSpawner spawner, CamerasMinigameStunHolder stuns, Runtime runtime) : RunListener(run), IInitializable
{
    private PoliceCamerasRoom _currentRoom;
    private int _targetCameraIndex;
    private double _lastCameraStunTime;

    /// <summary>It begins only when the last hit has worn off.</summary>
    private float CameraHitWaitTime
    {
        get
        {
            // The more hits, the later the entry, and the last one serves for all further hits.
            // With waits of 20, 15 and 10, five hits give 10, and 4 seconds of stun still to run
            // make it 14.
            var waits = Run.Config.neighborCameraHitWaitIntervals!;
            return waits[Math.Min(stuns.NeighborAttackCount, waits.Length - 1)]
                + (float)Math.Max(_lastCameraStunTime - runtime.Clock.Time, 0);
        }
    }

    public void Initialize() => facade.ShockNeighbor += () => spawner.Neighbor?.SetState(NeighborState.Shock);

    protected override void OnInProgress() => Begin().Forget(runtime.Log);

    protected override void OnCameraChanged(int index)
    {
        if (!Run.State.IsRunning || data.Cameras[index].Room == _currentRoom)
            return;

        var isFirstRoom = _currentRoom == PoliceCamerasRoom.None;
        // The room is noted even when the draw keeps him away, so another camera in the same room
        // brings no second draw. The first room of a run needs no luck.
        _currentRoom = data.Cameras[index].Room;
        data.CloseDoors();
        if (isFirstRoom || runtime.Random.NextSingle() < Run.Config.neighborTeleportChance)
            Follow(index).Forget(runtime.Log);
    }

    private async Task Begin()
    {
        (_currentRoom, _targetCameraIndex) = (PoliceCamerasRoom.None, 0);
        await spawner.Spawn(Run.RunToken);
        spawner.Neighbor!.OnCameraHit += HitCamera;
    }

    private async Task Follow(int index)
    {
        // The view can reach a room while he and the glyphs are still being spawned, and both are
        // needed below.
        await runtime.Scheduler.Until(() => spawner.Neighbor is not null && glyphs.SpawnedGlyphs is not null, Run.RunToken);
        var (neighbor, room) = (spawner.Neighbor!, data.GetRoom(data.Cameras[index].Room));
        // This must come before the target index changes: his unfinished blow then falls on the
        // camera he was after, not on the new one.
        if (neighbor.IsAttackingCamera)
            HitCamera();
        _targetCameraIndex = index;
        neighbor.Teleport(room.SpawnPoint.Position, room.SpawnPoint.Rotation);
        neighbor.SetState(NeighborState.None);

        var mind = neighbor.Mind;
        mind.Blackboard.Write<IReadOnlyList<PoliceCamerasGlyphView>>(
            NeighborMind.Glyphs, [.. glyphs.SpawnedGlyphs!.Where(glyph => glyph.additionalData.room == room.Type && Run.IsPending(glyph))]);
        mind.Blackboard.Write(NeighborMind.PatrolPoints, room.PatrolPoints);
        mind.Blackboard.Write(NeighborMind.CameraHitPoint, data.Cameras[index].HitPoint);
        mind.Blackboard.Write(NeighborMind.CameraHitWaitTime, CameraHitWaitTime);
        mind.Enabled = true;
        mind.Restart();
    }

    private void HitCamera()
    {
        if (Run.State.State != GameState.InProgress)
            return;

        // The wait is read last, since it depends on both this time and the hit count that
        // SetCameraStunTime raises.
        _lastCameraStunTime = runtime.Clock.Time + Run.Config.cameraHitStunDuration;
        stuns.SetCameraStunTime(_targetCameraIndex, _lastCameraStunTime);
        spawner.Neighbor!.Mind.Blackboard.Write(NeighborMind.CameraHitWaitTime, CameraHitWaitTime);
    }
}
