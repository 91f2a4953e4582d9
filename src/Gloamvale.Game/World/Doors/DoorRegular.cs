/*
 * Swings a hinged leaf between shut and open, and keeps its lock, agent obstacles, portal and
 * sounds in step. A press goes through TryToOpen, which hands it to the lock, to Close or to Open;
 * enemies come in by Open itself or, when they touch a locked leaf in motion, by OnContactBegan.
 * Swing starts the tween and sets IsProcessOpen, and StandOpen or StandShut settles both flags
 * when it ends. SetOpen and ForceClose reach the same end states at once, through Put. OnWake must
 * run while the door is shut, since later swings are reckoned from the angles and direction it
 * records.
 */
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.World.Doors;

public enum DoorOpenAxis
{
    Forward = 0,
    Right = 1,
    Left = 2,
    Up = 3,
    Down = 4,
    Back = 5,
}

/// <summary>A hinged door. It swings away from whoever opens it, and is placed shut.</summary>
public class DoorRegular : DoorBase, IContactListener
{
    private const float SwingSeconds = 0.5f;

    private Vector3 _closedAngles;
    private Vector3 _reference;
    /// <summary>
    /// Lets Open start a new swing although the door already moves or stands open; Open clears it
    /// as it does so.
    /// </summary>
    private bool _isForceOpen;

    /// <summary>What turns, about its origin. Left out, the door's own object.</summary>
    public SceneObject Hinge
    {
        get => field ?? Object;
        init;
    }

    /// <summary>On the leaf: agents go round it while it stands open.</summary>
    public NavObstacle? OpenLeafObstacle { get; init; }

    public int OpenAngle { get; init; } = 90;

    /// <summary>For a leaf that reaches along +X from its hinge, forward; along -X, back.</summary>
    public DoorOpenAxis OpenAxis { get; init; }

    public bool IsLockedForTutorial
    {
        get => Bars.HasFlag(DoorBars.Tutorial);
        set => Bar(DoorBars.Tutorial, value);
    }

    public bool IsLockedForStory
    {
        get => Bars.HasFlag(DoorBars.Story);
        set => Bar(DoorBars.Story, value);
    }

    public string OpenDoorClip { get; set; } = "event:/GeneralCity/Door/DoorOpen";

    public string CloseDoorClip { get; init; } = "event:/GeneralCity/Door/DoorClose";

    private SceneObject Opener => InteractingEntity.OrNull()?.GetInfo().Object ?? PlayerController.Object;

    public override void Interact()
    {
        // Somebody else may stand in the doorway, but a press is always the player's.
        SetInteractingEntity(null);
        base.Interact();
    }

    public virtual void TryToOpen()
    {
        if (CheckLockLocked())
            Lock!.Interact();
        else if (IsOpened)
            Close();
        else
            Open();
    }

    public override void Open()
    {
        var opener = Opener;
        if (IsBarredToPlayerOnly && opener == PlayerController.Object)
        {
            Refuse(LockedMessageKey, WorldSounds.LockedDoor);
            return;
        }

        // An enemy with a key passes without taking the lock off, so the door is still locked for
        // the player once it has shut. Anyone else who gets this far removes it, even if the check
        // below then ends the call.
        if (!EnemiesHaveKey || !opener.IsEnemy())
            Lock = null;
        if (!_isForceOpen && (IsProcessOpen || IsOpened))
            return;

        _isForceOpen = false;
        DisableNavMeshObstacle();
        RaiseCulled(true);
        if (!opener.IsEnemy() && !IsBarredToPlayerOnly)
            PlayHere(OpenDoorClip);
        Swing(SwingAwayFrom(opener)).OnComplete(() => StandOpen(announce: !IsBarredToPlayerOnly));
    }

    public override void Close()
    {
        if (!IsOpened && !IsProcessOpen)
            return;

        var isSilent = Opener.IsEnemy();
        // Set even when an opening swing is cut short. Together with IsProcessOpen it makes both
        // flags true on the way shut, so OfferUse passes false; on the way open they are false and
        // true, and it passes true.
        IsOpened = true;
        Swing(0).OnComplete(() =>
        {
            StandShut();
            if (!isSilent)
                PlayHere(CloseDoorClip);
        });
    }

    public override void SetOpen()
    {
        Lock = null;
        Put(SwingAwayFrom(PlayerController.Object));
        DisableNavMeshObstacle();
        RaiseCulled(true);
        StandOpen(announce: true);
    }

    public override void ForceClose()
    {
        Put(0);
        StandShut();
    }

    public override void SetLocked()
    {
        // An open or moving door is left alone here; StandShut sets the obstacle by the lock when
        // the leaf arrives.
        if (!IsOpened && !IsProcessOpen && !EnemiesHaveKey)
            EnableNavMeshObstacle();
    }

    public override void SetUnlocked()
    {
        base.SetUnlocked();
        // A door kept shut for the story still blocks agents after its lock has gone.
        if (!CustomLocked)
            DisableNavMeshObstacle();
    }

    public override void ForceUnlock()
    {
        IsLockedForTutorial = false;
        base.ForceUnlock();
    }

    public void OnContactBegan(Contact contact)
    {
        if (!IsProcessOpen || Lock is null || contact.Other.Object.Get<IEnemy>() is null)
            return;

        _isForceOpen = true;
        Open();
    }

    /// <summary>
    /// A lock whose object is inactive does not count, so TryToOpen then opens the door and Open
    /// drops the lock.
    /// </summary>
    protected bool CheckLockLocked() => Lock is { IsLocked: true, Object.IsActive: true };

    protected override void DoInteract() => TryToOpen();

    // While it moves, the word is already that of its next move.
    protected override void OfferUse() => OfferOpenOrClose(IsOpened != IsProcessOpen);

    protected override void OnWake()
    {
        base.OnWake();
        _closedAngles = Hinge.Angles;
        // Taken once, in world space: when the hinge is the door's own object its axes turn with
        // the leaf, and an axis read later would send the swing to the wrong side.
        _reference = OpenAxis switch
        {
            DoorOpenAxis.Right => Object.Right,
            DoorOpenAxis.Left => -Object.Right,
            DoorOpenAxis.Up => Object.Up,
            DoorOpenAxis.Down => -Object.Up,
            DoorOpenAxis.Back => -Object.Forward,
            _ => Object.Forward,
        };
    }

    protected override void OnStart() => BlockAgentsIfLocked();

    private void BlockAgentsIfLocked() => NavMeshObstacle?.Enabled = (CheckLockLocked() && !EnemiesHaveKey) || CustomLocked;

    /// <summary>
    /// With the reference along +Z and the door at z = 5, an opener at z = 3 gives 2, so the leaf
    /// turns by -90; one at z = 7 gives -2, and it turns by +90. Exactly beside the door, 0 also
    /// gives +90.
    /// </summary>
    private float SwingAwayFrom(SceneObject opener) =>
        Vector3.Dot(Object.Position - opener.Position, _reference) > 0 ? -OpenAngle : OpenAngle;

    /// <summary>
    /// Counts from the shut angles and not from the present ones, so swings that are broken off do
    /// not add up: shut at 30 degrees, a swing of -90 ends at -60.
    /// </summary>
    private Quaternion Turned(float swing) => Rotations.FromAngles(_closedAngles + Vector3.UnitY * swing);

    private Tween Swing(float swing)
    {
        IsProcessOpen = true;
        BeginMove();
        return Hinge.RotateTo(Turned(swing), SwingSeconds);
    }

    private void Put(float swing)
    {
        BeginMove();
        Hinge.Rotation = Turned(swing);
    }

    private void BeginMove()
    {
        Runtime.Tweens.StopFor(Hinge);
        MovingLeaf.On(Hinge).BeginMove();
        OpenLeafObstacle?.Enabled = false;
    }

    private void StandOpen(bool announce)
    {
        (IsOpened, IsProcessOpen) = (true, false);
        MovingLeaf.On(Hinge).EndMove(() => OpenLeafObstacle?.Enabled = true);
        if (announce)
            RaiseOpen();
    }

    private void StandShut()
    {
        (IsOpened, IsProcessOpen) = (false, false);
        BlockAgentsIfLocked();
        // The portal closes only when the leaf is solid again, so the room beyond stays drawn
        // while somebody stands in the leaf.
        MovingLeaf.On(Hinge).EndMove(() => RaiseCulled(false));
    }
}

public sealed class DoorRefrigerator : DoorRegular;

public sealed class DoorWithVent : DoorRegular;
