/*
 * Lets the player switch the direction of the water with a set of levers and one reversing lever.
 * A first pull marks the lever, swings it and raises its event, to which the handler listens. When
 * the whole set is pulled, or the reversing lever is, Turn pushes the opposite side back, switches
 * blockers, sprays and water, and tells its listeners. Pushing back raises no lever event, so one
 * turn cannot set off another.
 */
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.World.Sewers;

public enum TunnelDirection
{
    Forward = 0,
    Reversed = 1,
}

public enum LeverType
{
    None = 0,
    SmallLever = 1,
    BigLever = 2,
}

public sealed record TunnelObjectDirection(TunnelDirection Direction, IReadOnlyList<SceneObject> Objects);

/// <summary>Is pulled once; after that it only wiggles, until it is pushed back. It swings about its own X.</summary>
public sealed class TunnelLever(LeverType type) : UsableObject
{
    private const float Wiggle = 0.25f;

    private Quaternion _released;

    public float RotateXAngle { get; init; } = 90;

    public float TimeToInteractLever { get; init; } = 1;

    /// <summary>It is pulled.</summary>
    public bool IsInteracted { get; private set; }

    private bool IsSmall => type == LeverType.SmallLever;

    public override void Interact()
    {
        if (IsInteracted)
        {
            TryRotateLever();
            return;
        }

        // Marks the lever as pulled before the event goes out, so the handler's check of the whole
        // set already counts it.
        RotateLever(pulled: true);
        InvokeInteractEvent();
    }

    public void ResetLeverRotation()
    {
        if (IsInteracted)
            RotateLever(pulled: false);
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Each swing is measured from this rotation and not from the current one, so interrupted
        // swings add up to no drift.
        _released = Object.Rotation;
    }

    /// <summary>
    /// A share of 0 is released and 1 is fully pulled; at 90 degrees, 0.75 gives 67.5.
    /// </summary>
    private Tween SwingTo(float share, float seconds) =>
        Object.RotateTo(_released * Rotations.FromAngles(RotateXAngle * share, 0), seconds);

    private void RotateLever(bool pulled)
    {
        IsInteracted = pulled;
        PlayHere(IsSmall ? WorldSounds.Lever : "event:/Interactable/BigLeverArm");
        Runtime.Tweens.StopFor(Object);
        SwingTo(pulled ? 1 : 0, TimeToInteractLever);
    }

    private void TryRotateLever()
    {
        // Also holds back the wiggle during the first pull, whose swing would otherwise be cut
        // off.
        if (Runtime.Tweens.IsTweening(Object))
            return;

        PlayHere(IsSmall ? "event:/GeneralCity/Sewerage/TryToOpenSmallLever" : "event:/GeneralCity/Sewerage/TryToOpenBigLever");
        // With the defaults it goes from 90 back to 67.5 degrees in half a second, and to 90 again
        // in another half.
        Runtime.Tweens.Sequence(Object).Then(SwingTo(1 - Wiggle, TimeToInteractLever / 2)).Then(SwingTo(1, TimeToInteractLever / 2));
    }
}

/// <summary>The state "Interacted" of the flow pulls the lever.</summary>
public sealed class TunnelLeverInteractableFlow(InteractableFlow flow, TunnelLever lever) : Component
{
    public const string Pulled = "Interacted";

    protected override void OnWake() => flow.OnStateChange += () =>
    {
        // A lever that is already pulled only wiggles here, as it does for the player.
        if (flow.State == Pulled)
            lever.Interact();
    };
}

/// <summary>The water runs forward when all levers are pulled, and back after the reversing one.</summary>
public sealed class TunnelLeversHandler(IReadOnlyList<TunnelLever> levers, TunnelLever reversedLever) : Component
{
    /// <summary>For the ride.</summary>
    public event Action<TunnelDirection>? DirectionChanged;

    public TunnelDirection Direction { get; private set; } = TunnelDirection.Reversed;

    public IReadOnlyList<TunnelLever> Levers => levers;

    /// <summary>Each is there while the water runs the other way than its entry says.</summary>
    public List<TunnelObjectDirection> Blockers { get; } = [];

    /// <summary>Each is there while the water runs the way that its entry says.</summary>
    public List<TunnelObjectDirection> ParticleParents { get; } = [];

    public Material? Water { get; init; }

    /// <summary>Metres a second along X and Z.</summary>
    public Vector2 ForwardDrift { get; init; } = new(0, 2);

    public void UpdateAffectObjects(TunnelDirection direction)
    {
        // A blocker listed under Forward is active while the water runs Reversed, and a spray
        // listed under Forward is active while it runs Forward.
        foreach (var (own, blocker) in Blockers.SelectMany(entry => entry.Objects.Select(each => (entry.Direction, each))))
            blocker.IsActive = own != direction;
        foreach (var (own, spray) in ParticleParents.SelectMany(entry => entry.Objects.Select(each => (entry.Direction, each))))
            spray.IsActive = own == direction;
        // With the default drift, Forward sends (0, 2, 0, 0) and Reversed (0, -2, 0, 0).
        Water?.Set("_SpeedDir", new Vector4(direction == TunnelDirection.Forward ? ForwardDrift : -ForwardDrift, 0, 0));
    }

    protected override void OnStart()
    {
        foreach (var lever in levers)
            lever.OnInteracted += LeverInteracted;
        reversedLever.OnInteracted += () => Turn(TunnelDirection.Reversed, levers);
        // Brings the scene in line with the starting direction without raising DirectionChanged.
        UpdateAffectObjects(Direction);
    }

    private void LeverInteracted()
    {
        // Until the last one is pulled, the others simply stay pulled and the water keeps its
        // direction.
        if (levers.All(lever => lever.IsInteracted))
            Turn(TunnelDirection.Forward, [reversedLever]);
    }

    private void Turn(TunnelDirection direction, IReadOnlyList<TunnelLever> pushedBack)
    {
        // The reversing lever resets the set even if only some of it was pulled. The event then
        // goes out although the direction was Reversed already.
        foreach (var lever in pushedBack)
            lever.ResetLeverRotation();
        // Direction is set before the event, so a listener that reads the property sees the new
        // value.
        UpdateAffectObjects(Direction = direction);
        DirectionChanged?.Invoke(direction);
    }
}
