/*
 * Names the audio events that different objects play, so that a path is written in one place.
 */
namespace Gloamvale.Game.World;

/// <summary>The sounds that several kinds of object share.</summary>
public static class WorldSounds
{
    /// <summary>
    /// A constant is copied into the assemblies that use it, so these have to be rebuilt when a
    /// path changes.
    /// </summary>
    public const string Button = "event:/UI/Button";
    public const string Lever = "event:/Interactable/LeverArm";
    public const string Drawer = "event:/Interactable/Drawer";
    public const string Lid = "event:/Interactable/Lid";
    public const string LockedDoor = "event:/GeneralCity/Door/LockedDoor";
    /// <summary>
    /// Its path ends in Lock and is a different event from LockedDoor above.
    /// </summary>
    public const string Unlock = "event:/GeneralCity/Door/Lock";
    public const string Latch = "event:/GeneralCity/Door/Latch";
    public const string CodeCorrect = "event:/Interactable/CodeLock/CodeLockCorrect";
    public const string CodeIncorrect = "event:/Interactable/CodeLock/CodeLockIncorrect";
    /// <summary>
    /// This and the three sliding sounds share the BasementDoor folder, but each is an event of its
    /// own.
    /// </summary>
    public const string HeavyDoor = "event:/Level2/BasementDoor/BasementDoorEntrance";
    public const string SlidingOpen = "event:/Level2/BasementDoor/BasementDoorAutomaticalVerticalOpen";
    public const string SlidingClose = "event:/Level2/BasementDoor/BasementDoorAutomaticalVerticalClose";
    public const string SlidingLocked = "event:/Level2/BasementDoor/BasementDoorLocked";
    public const string Electro = "event:/General/MechanicElectroEffect";
}
