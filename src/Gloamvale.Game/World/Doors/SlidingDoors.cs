/*
 * Moves doors whose leaves slide along a fixed travel, and sets their flags, portal, lamps and
 * obstacle to match. Each SlidingLeaf runs its own tween, while SlidingDoor keeps one timer,
 * started by Arrive, that settles the flags and portal for the whole door. SelfOpeningDoor counts
 * visitors in its trigger and calls Open and Close, which both go through the overridable Move.
 * The entity must be taken before a move, because the sound and, in DoorAutomatic, the order of
 * the leaves depend on it.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.World.Doors;

public enum InteractSide
{
    ForwardSide = 0,
    BackSide = 1,
}

/// <summary>A leaf that is placed shut, and opens by moving so far in its parent's space.</summary>
public sealed class SlidingLeaf(SceneObject leaf, Vector3 travel)
{
    /// <summary>
    /// Read when the object is built, so the leaf must stand shut at that moment.
    /// </summary>
    private readonly Vector3 _closed = leaf.LocalPosition;

    public Tween Slide(bool open, float delay = 0)
    {
        var moving = MovingLeaf.On(leaf);
        leaf.Runtime.Tweens.StopFor(leaf);
        moving.BeginMove();
        // The goal is reckoned from the shut position, so a slide turned round halfway still ends
        // exactly at one of the two ends.
        return leaf.MoveLocalTo(open ? _closed + travel : _closed, SlidingDoor.Seconds).Delayed(delay).OnComplete(() => moving.EndMove());
    }
}

/// <summary>What the doors with sliding leaves share. They sit on their trigger.</summary>
public abstract class SlidingDoor : DoorBase
{
    public const float Seconds = 1;

    private Tween? _arrival;

    public required IReadOnlyList<SlidingLeaf> Leaves { get; init; }

    /// <summary>Makes the door something to press while it is locked.</summary>
    public Collider? ColliderInteractable { get; init; }

    public IReadOnlyList<Drawable> Lamps { get; init; } = [];

    protected void Slide(bool open)
    {
        foreach (var leaf in Leaves)
            leaf.Slide(open);
        Arrive(open, Seconds);
    }

    protected void Arrive(bool open, float seconds)
    {
        // A door that turns round before the time is up would otherwise be marked by the earlier
        // timer: opened at 0 s and shut at 0.6 s, it would count as open at 1 s while its leaves
        // still close.
        _arrival?.Stop();
        // On opening, the portal must show the room before the gap appears; on shutting, it waits
        // for the timer, when the leaves have met.
        if (open)
            RaiseCulled(true);
        _arrival = Runtime.Tweens.After(seconds, () =>
        {
            (IsOpened, IsProcessOpen) = (open, false);
            RaiseCulled(open);
        }).For(this);
    }

    protected void ShowLocked(bool isLocked)
    {
        // While locked, the obstacle keeps agents out and the extra collider gives the player
        // something to press; both go when the door is unlocked.
        NavMeshObstacle?.Enabled = isLocked;
        ColliderInteractable?.Enabled = isLocked;
        Lamps.Show(isLocked ? SignalLamp.Red : SignalLamp.Green);
    }

    protected void PlayForPlayer(string sound)
    {
        // Goes by the entity taken last, so a door that moves for an enemy makes no sound here.
        if (InteractingEntity is PlayerControllerNew)
            PlayHere(sound);
    }

    protected void TakeEntity(Collider other)
    {
        if (other.Object.Get<IInteractingEntity>() is { } entity)
            SetInteractingEntity(entity);
    }
}

/// <summary>Opens for whoever comes near, once it is unlocked, and shuts behind the last of them.</summary>
public abstract class SelfOpeningDoor : SlidingDoor, ITriggerListener
{
    private readonly HashSet<SceneObject> _visitors = [];

    public void OnTriggerEntered(Collider other)
    {
        if (!Serves(other.Object))
            return;

        _visitors.Add(other.Object);
        // Comes before Open so that Move already knows who came and from which side.
        Notice(other);
        if (Lock is null)
            Open();
        else
            OnOpenFailed();
    }

    public void OnTriggerLeft(Collider other)
    {
        if (!_visitors.Remove(other.Object))
            return;

        Notice(other);
        // Others still inside keep the door open; only the departure that empties the set shuts
        // it.
        if (Lock is null && _visitors.Count == 0)
            Close();
    }

    public override void Open() => Move(open: true);

    public override void Close() => Move(open: false);

    public override void UpdateHud()
    {
        if (Lock is { IsLocked: true })
            Offer(SpecialButtonStates.Locked);
    }

    protected virtual bool Serves(SceneObject visitor) => visitor.IsPlayer() || visitor.IsEnemy();

    protected virtual void Notice(Collider other) => TakeEntity(other);

    protected virtual void OnOpenFailed()
    {
    }

    protected virtual void Move(bool open)
    {
        PlayForPlayer(open ? WorldSounds.SlidingOpen : WorldSounds.SlidingClose);
        Slide(open);
    }

    protected override void OnStart() => ShowLocked(Lock is not null);
}

/// <summary>Its side leaves and its upper and lower ones move one pair after the other, by the side from which one comes.</summary>
public class DoorAutomatic : SelfOpeningDoor
{
    private const float Stagger = 0.4f;
    private const string Sound = "event:/Level2/BasementDoor/BasementDoorAutomaticalDefault";

    /// <summary><see cref="SlidingDoor.Leaves"/> are the left and the right one.</summary>
    public IReadOnlyList<SlidingLeaf> UpperAndLower { get; init; } = [];

    public InteractSide InteractSide { get; private set; }

    public override void UpdateHud() => Lock?.UpdateHud();

    public override void SetUnlocked()
    {
        // With no lock left, the next visitor to enter gets Open instead of OnOpenFailed.
        Lock = null;
        ShowLocked(false);
    }

    protected override bool Serves(SceneObject visitor) => base.Serves(visitor) || visitor.Tag == "Drone";

    protected override void Notice(Collider other)
    {
        if (other.Object.Get<IInteractingEntity>() is null)
            return;

        TakeEntity(other);
        var place = Object.ToLocal(other.Object.Position);
        var far = Vector3.Abs(place);
        // The axis on which the visitor is farthest from the door's centre decides. At (-2, 0, 1)
        // X wins and is negative, which means back; at (0.5, 0, -3) Z wins and is not positive,
        // which means forward. A tie between X and Z falls to Z if that exceeds Y, and otherwise Y
        // decides, with 0 counting as back.
        var isBack = far.X > far.Y && far.X > far.Z ? place.X < 0 : far.Z > far.Y ? place.Z > 0 : place.Y <= 0;
        InteractSide = isBack ? InteractSide.BackSide : InteractSide.ForwardSide;
    }

    protected override void Move(bool open)
    {
        PlayForPlayer(open ? $"{Sound}Open" : $"{Sound}Close");
        // Opening from the forward side, the side leaves wait 0.4 s and the upper and lower ones
        // go first; from the back it is the other way round. Shutting reverses the order for the
        // same side, and that side is the one by which the last visitor left.
        var sidesWait = open == (InteractSide == InteractSide.ForwardSide);
        foreach (var leaf in Leaves)
            leaf.Slide(open, sidesWait ? Stagger : 0);
        foreach (var leaf in UpperAndLower)
            leaf.Slide(open, sidesWait ? 0 : Stagger);
        // The later pair starts after 0.4 s and takes 1 s, so the door has arrived only at 1.4 s.
        Arrive(open, Seconds + Stagger);
    }
}

/// <summary>Has two leaves, and says so when it is locked.</summary>
public sealed class DoorAutomaticVertical : DoorAutomatic
{
    public override void UpdateHud()
    {
        if (Lock is { IsLocked: true })
            Offer(SpecialButtonStates.Locked);
    }

    protected override void OnOpenFailed()
    {
        // The words are for the player alone, but the sound below is heard for enemies too.
        if (InteractingEntity is PlayerControllerNew)
            Say(LockedMessageKey);
        PlayHere(WorldSounds.SlidingLocked);
    }

    protected override void Move(bool open)
    {
        PlayForPlayer(open ? WorldSounds.SlidingOpen : WorldSounds.SlidingClose);
        Slide(open);
    }
}

public sealed class DoorSecretBasement : SelfOpeningDoor
{
    /// <summary>Shown once it is unlocked.</summary>
    public SceneObject? Particle { get; init; }

    public override void Interact()
    {
        base.Interact();
        if (Lock is { IsLocked: true })
            Refuse("DRAGON_TEXT", WorldSounds.SlidingLocked);
    }

    public override void SetUnlocked()
    {
        base.SetUnlocked();
        ShowLocked(false);
        Particle?.IsActive = true;
    }
}

/// <summary>Opens only through its lock, and shuts and locks when somebody leaves its trigger.</summary>
public sealed class DoorAutomaticHorizontal : SlidingDoor, ITriggerListener
{
    public void OnTriggerEntered(Collider other) => TakeEntity(other);

    public void OnTriggerLeft(Collider other)
    {
        // Whoever leaves shuts the door, even if others are still inside: nobody is counted here.
        Close();
        SetLocked();
    }

    public override void Open()
    {
        IsProcessOpen = true;
        Slide(open: true);
        // Told at the start of the slide, while IsOpened turns true only when the timer ends.
        RaiseOpen();
    }

    public override void Close()
    {
        Slide(open: false);
        RaiseClosed();
    }

    public override void SetLocked()
    {
        ShowLocked(true);
        // A lock already opened shows green, yet the obstacle and the collider stay on, so the
        // door can be pressed again.
        if (Lock is { IsLocked: false })
            Lamps.Show(SignalLamp.Green);
    }

    public override void SetUnlocked() => ShowLocked(false);

    public void PlaySoundDoor() => PlayHere(WorldSounds.SlidingClose);

    protected override void OnStart() => SetLocked();

    // Its lock stays open for good and answers no further press, so the door opens again by itself.
    protected override void DoInteract()
    {
        // A door without a lock takes this branch too, for the pattern needs a lock that exists
        // and is open.
        if (Lock is not { IsLocked: false })
        {
            base.DoInteract();
            return;
        }

        SetUnlocked();
        Open();
    }
}

/// <summary>Opens when the player walks up to it, whatever its lock says, and never shuts.</summary>
public sealed class DoorGateVertical : SlidingDoor, ITriggerListener
{
    public void OnTriggerEntered(Collider other)
    {
        if (other.Object.IsPlayer())
            Open();
    }

    public override void Open()
    {
        // Goes straight to the leaves, so neither the flags nor the portal change. Entering again
        // only slides them to the same end.
        foreach (var leaf in Leaves)
            leaf.Slide(open: true);
    }

    public override void Close()
    {
    }
}
