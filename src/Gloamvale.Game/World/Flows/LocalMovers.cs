/*
 * A usable object that toggles between an open and a closed pose by a tween, while its subclasses
 * supply the movement and the sound. A press goes to the lock as long as that is locked, and to
 * Toggle otherwise. IsOpen changes when a movement begins, not when it ends.
 */
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.World.Flows;

/// <summary>Opens and closes without a graph. A lock may guard it.</summary>
public abstract class LocalMover : UsableObject, ILockTarget
{
    private Tween? _tween;

    public bool OpenByDefault { get; init; }

    public float OpenDuration { get; init; } = 0.4f;

    public float OpenDelay { get; init; }

    public float CloseDuration { get; init; } = 0.4f;

    public float CloseDelay { get; init; }

    public LockBase? Lock { get; set; }

    /// <summary>The pose that it is heading for.</summary>
    public bool IsOpen { get; private set; }

    protected abstract string Sound { get; }

    public override void Interact()
    {
        if (Lock is { IsLocked: true })
            Lock.Interact();
        else
            Toggle();
    }

    public override void UpdateHud()
    {
        if (Lock is { IsLocked: true })
            Lock.UpdateHud();
        else
            base.UpdateHud();
    }

    /// <summary>
    /// Doesn't ask the lock, and does nothing if the object is open or already opening.
    /// </summary>
    public void Open()
    {
        if (!IsOpen)
            Toggle();
    }

    void ILockTarget.SetLocked()
    {
    }

    void ILockTarget.SetUnlocked()
    {
    }

    protected abstract Tween Move(bool open, float seconds);

    protected override void OnWake()
    {
        base.OnWake();
        // No pose is applied here, so the flag has to agree with how the object is placed, or the
        // first press would move it to where it already is.
        IsOpen = OpenByDefault;
    }

    private void Toggle()
    {
        // The old tween has to stop, or two of them would pull the object to different poses. A
        // press halfway through opening thus turns it back, with the closing duration and delay.
        _tween?.Stop();
        IsOpen = !IsOpen;
        _tween = Move(IsOpen, IsOpen ? OpenDuration : CloseDuration).Delayed(IsOpen ? OpenDelay : CloseDelay);
        PlayHere(Sound);
    }
}

public sealed class LocalMovementDrawer : LocalMover
{
    public Vector3 OpenPosition { get; init; }

    public Vector3 ClosePosition { get; init; }

    protected override string Sound => WorldSounds.Drawer;

    protected override Tween Move(bool open, float seconds) => Object.MoveLocalTo(open ? OpenPosition : ClosePosition, seconds);
}

public sealed class LocalRotationDoor : LocalMover
{
    public Vector3 OpenRotation { get; init; } = new(0, -90, 0);

    public Vector3 CloseRotation { get; init; }

    protected override string Sound => WorldSounds.Lid;

    protected override Tween Move(bool open, float seconds) => Object.RotateLocalTo(open ? OpenRotation : CloseRotation, seconds);
}
