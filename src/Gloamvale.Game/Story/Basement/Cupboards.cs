/*
 * Opens and shuts cupboards whose doors swing together. Using any door runs the view's Interact,
 * whose event lets CupboardController close the others.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Game.Story.Basement;

/// <summary>A cupboard that is placed shut.</summary>
/// <param name="doors">Each turns about its origin, by so many degrees.</param>
public sealed class CupboardView(IReadOnlyList<(DoorHelper Door, float Swing)> doors) : Component
{
    private const float Seconds = 0.5f;

    [Inject] private readonly IAudioSystem _audio = null!;

    private Vector3[] _closedAngles = [];

    public event Action<CupboardView>? OnInteracted;

    public bool IsOpen { get; private set; }

    public void Interact()
    {
        Log.Raise(OnInteracted, this);
        Swing(!IsOpen);
        _audio.PlaySound3DAtPosition("event:/GeneralCity/Door/DoorOpen", Object.Position);
    }

    public void Close() => Swing(open: false);

    protected override void OnWake()
    {
        // The angles at waking count as shut, so the doors must not be open yet.
        _closedAngles = [.. doors.Select(each => each.Door.Object.LocalAngles)];
        foreach (var (door, _) in doors)
            door.OnInteracted += Interact;
    }

    private void Swing(bool open)
    {
        IsOpen = open;
        foreach (var (index, (door, swing)) in doors.Index())
        {
            // Stops a swing still under way, so that two don't pull at the same door. The target
            // is worked out from the shut angle, so interrupted swings don't add up.
            Runtime.Tweens.StopFor(door.Object);
            door.Object.RotateLocalTo(_closedAngles[index] + Vector3.UnitY * (open ? swing : 0), Seconds);
        }
    }
}

/// <summary>Of its cupboards, at most one stands open.</summary>
public sealed class CupboardController(IReadOnlyList<CupboardView> cupboards) : Component
{
    public void CloseOtherCupboards(CupboardView used)
    {
        // Close doesn't raise OnInteracted, so closing the others can't set off another round.
        // IsOpen changes at once, without waiting for the doors.
        foreach (var other in cupboards.Where(cupboard => cupboard != used && cupboard.IsOpen))
            other.Close();
    }

    protected override void OnWake()
    {
        foreach (var cupboard in cupboards)
            cupboard.OnInteracted += CloseOtherCupboards;
    }
}
