/*
 * Describes what a level supplies to the camera game, as scene objects and settings that the
 * game's services read, with lookup of a room by type and closing of the doors as its only
 * actions.
 */
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Game.Minigames.PoliceCameras;

public enum PoliceCamerasRoom
{
    None = 0,
    Hallway = 1,
    Kitchen = 2,
    Upstairs = 3,
    Sideroom = 4,
}

/// <summary>Limits are the lowest and the highest angle from the mount's own.</summary>
public sealed record PoliceCameraData(
    SceneObject Transform, Vector2 LimitsHorizontal, Vector2 LimitsVertical, SceneObject? Visual, PoliceCamerasRoom Room,
    SceneObject HitPoint);

/// <summary>
/// The first room in the level's list is also where the neighbour is spawned.
/// </summary>
public sealed record PoliceCamerasRoomData(PoliceCamerasRoom Type, SceneObject SpawnPoint, IReadOnlyList<SceneObject> PatrolPoints);

/// <summary>What a level has for the camera game.</summary>
public sealed record PoliceCamerasMiniGameData(
    IReadOnlyList<PoliceCameraData> Cameras, float CameraSpeed, Vector3 DefaultCameraRotation,
    IReadOnlyList<SceneObject> PolicemanAmbushPoints, IReadOnlyList<PoliceCamerasRoomData> Rooms, IReadOnlyList<DoorHolder> DoorsToClose,
    string FirstRewardCinematic)
{
    /// <summary>
    /// Throws if the level has no room of this type; of two with the same type, the earlier is
    /// taken.
    /// </summary>
    public PoliceCamerasRoomData GetRoom(PoliceCamerasRoom type) => Rooms.First(room => room.Type == type);

    public void CloseDoors()
    {
        foreach (var door in DoorsToClose)
            door.ForceCloseDoor();
    }
}
