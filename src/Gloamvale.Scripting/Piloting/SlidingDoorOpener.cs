/*
 * Lets ways lead through doors that give way after a wait or a key press. Terrain leaves a
 * collider that CanOpen accepts out of its solids, and Pilot.Follow runs Open once such a door is
 * close ahead.
 */
using Gloamvale.Game.Player;
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Scripting.Piloting;

/// <summary>Waits before a door that opens by itself, and presses a one-way door from its inner side.</summary>
public sealed class SlidingDoorOpener : IWayOpener
{
    private const float Seconds = 1.5f;

    public bool CanOpen(Collider obstacle) => obstacle.Object.GetInParents<SlidingDoor>() switch
    {
        SelfOpeningDoor { Lock: null } or DoorGateVertical => true,
        DoorAutomaticHorizontal door => IsInside(door.Object.ToLocal(door.Runtime.Need<PlayerControllerNew>().Object.Position)),
        _ => false,
    };

    public IEnumerable Open(Collider obstacle, Pilot pilot) => obstacle.Object.GetInParents<DoorAutomaticHorizontal>() is { } door
        ? pilot.Face(door.Object.Position + Vector3.UnitY * 1.4f).Then(() => pilot.Pause(0.3f))
            .Then(() => pilot.Runtime.FramesOfPress(Key.E)).Then(() => pilot.Pause(Seconds))
        : pilot.Pause(Seconds);

    /// <summary>
    /// Measured in the door's own space: at Z 2, X 3, Y 0 he is inside; at Z -1 he isn't, and the
    /// door stays solid for the map.
    /// </summary>
    private static bool IsInside(Vector3 place) => place.Z > 0 && MathF.Abs(place.X) < 10 && MathF.Abs(place.Y) < 2;
}
