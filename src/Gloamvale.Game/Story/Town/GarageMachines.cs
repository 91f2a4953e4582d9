using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Town;

/// <summary>Once its lever has been pulled, the door rises when somebody comes near. It is placed shut.</summary>
public sealed class NeighborGarageDoorController(InteractableFlow interactable, CollisionProvider trigger) : Component
{
    public const string OpenState = "Open";

    private const float AnimationDelay = 0.5f;
    private const float DoorSeconds = 1.6f;
    private const float LeverSwing = -90;

    [Inject] private readonly IAudioSystem _audio = null!;
    private IClipHolder? _rumble;

    public bool IsOpen { get; private set; }

    private SceneObject Lever => interactable.Object;

    private Quaternion Pulled => Lever.Rotation * Rotations.FromAngles(LeverSwing, 0);

    protected override void OnWake()
    {
        interactable.OnInteracted += OnInteracted;
        interactable.OnStateChange += OnStateChanged;
    }

    private void OnInteracted()
    {
        SwitchOn();
        Lever.RotateTo(Pulled, AnimationDelay).OnComplete(() => SetDoor(true));
        interactable.State = OpenState;
        _audio.PlaySound3DAtTransform(WorldSounds.Lever, Lever);
    }

    private void OnStateChanged()
    {
        if (interactable.State != OpenState)
            return;

        SwitchOn();
        Lever.Rotation = Pulled;
    }

    private void SwitchOn()
    {
        interactable.OnInteracted -= OnInteracted;
        interactable.OnStateChange -= OnStateChanged;
        trigger.OnActiveCollidersListChanged += () => SetDoor(trigger.ActiveColliders.Count > 0);
    }

    private void SetDoor(bool isOpen)
    {
        if (isOpen == IsOpen)
            return;

        IsOpen = isOpen;
        var leaf = MovingLeaf.On(Object);
        Runtime.Tweens.StopFor(Object);
        leaf.BeginMove();
        Object.RotateTo(Rotations.FromAngles(isOpen ? -90 : 0, 0), DoorSeconds).OnComplete(() => leaf.EndMove());
        _rumble?.Stop();
        _rumble = _audio.PlaySound3DAtTransform("event:/GeneralCity/Door/GarageDoorOpen", Object);
    }
}

/// <summary>On the truck, which the state "Down" of its lever tips into the pit.</summary>
/// <param name="lift">What holds it up until then.</param>
public sealed class NeighborLeverTruckLiftController(
    InteractableFlow interactable, SceneObject lift, Vector3 truckTargetPos, Quaternion truckTargetRot) : Component
{
    public const string Down = "Down";
    public const string Disabled = "Disabled";

    private const float FallSeconds = 0.9f;

    [Inject] private readonly IAudioSystem _audio = null!;

    protected override void OnWake()
    {
        interactable.OnInteracted += OnLeverInteracted;
        interactable.OnStateChange += OnStateChanged;
    }

    private void OnLeverInteracted()
    {
        if (interactable.State is Down or Disabled)
            return;

        interactable.State = Down;
        _audio.PlaySound3DAtTransform("event:/MainRoad/Rumble", Object);
    }

    private void OnStateChanged()
    {
        if (interactable.State != Down || !lift.IsActive)
            return;

        lift.IsActive = false;
        var (lever, leaf) = (interactable.Object, MovingLeaf.On(Object));
        lever.RotateTo(lever.Rotation * Rotations.FromAngles(-130, 0), FallSeconds / 2);
        leaf.BeginMove();
        Object.RotateTo(truckTargetRot, FallSeconds);
        Object.MoveTo(truckTargetPos, FallSeconds).Eased(Ease.OutBounce).OnComplete(() => leaf.EndMove());
    }
}
