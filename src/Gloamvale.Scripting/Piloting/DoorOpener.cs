/*
 * Gets closed doors out of a walker's way. CanOpen decides from the collider's parents whether a
 * press will do, and Open, which relies on that answer, faces the leaf, presses the key and waits
 * for the swing.
 */
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Scripting.Piloting;

/// <summary>Opens the doors and gates that nothing locks.</summary>
public sealed class DoorOpener : IWayOpener
{
    private const float SwingSeconds = 1.2f;

    /// <summary>
    /// The excluded types come first, since they could also fit the second pattern. An obstacle
    /// without a door gives null and falls through to false.
    /// </summary>
    public bool CanOpen(Collider obstacle) =>
        (obstacle.Object.GetInParents<DoorHelper>()?.Door ?? obstacle.Object.GetInParents<DoorRegular>()) switch
        {
            MetalDoor or DoorRefrigerator => false,
            { IsOpened: false, Bars: DoorBars.None, Lock: null or { IsLocked: false } } => true,
            _ => false,
        };

    public IEnumerable Open(Collider obstacle, Pilot pilot)
    {
        var leaf = (obstacle.Object.GetInParents<DoorHelper>() as Component ?? obstacle.Object.GetInParents<DoorRegular>())!.Object;
        // A leaf that carries the door itself gets half the wait, 0.6 seconds.
        var seconds = leaf.Get<DoorRegular>() is null ? SwingSeconds : SwingSeconds / 2;
        return pilot.Face(leaf).Then(() => pilot.Runtime.FramesOfPress(Key.E)).Then(() => pilot.Pause(seconds));
    }
}
