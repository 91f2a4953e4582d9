using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.World.Props;

/// <summary>
/// A platform between two stops. It never comes down on the player, who would be stuck in it, and waits while he is held, as it would
/// pass through him.
/// </summary>
public sealed class Lift(float height) : Component, IFixedUpdate
{
    private const float Speed = 0.5f;
    private const float Clearance = 0.1f;

    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly PlayerStateHolder _state = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private IClipHolder? _hum;
    private Vector3 _stop;

    /// <summary>Where it is placed, and afterwards where it last arrived.</summary>
    public bool IsUp { get; set; }

    public bool IsMoving { get; private set; }

    private Body Platform => Object.Require<Body>();

    public void Ride()
    {
        if (IsMoving)
            return;

        _stop = Platform.Position + Vector3.UnitY * (IsUp ? -height : height);
        IsMoving = true;
        _hum = _audio.PlaySound3DAtTransform("event:/Interactable/Lift", Object);
    }

    // Not once a frame: the way of a long one in a single step would throw up whoever stands on it.
    public void FixedUpdate()
    {
        if (!IsMoving || _state.HasAnyState(PlayerState.IsCaught | PlayerState.IsFrozen)
            || (IsUp && IsPlayerBelow(Object.GetInChildren<BoxCollider>()!.Volume)))
            return;

        if (Platform.Position != _stop)
        {
            Platform.MoveTo(Maths.MoveTowards(Platform.Position, _stop, Speed * Clock.FixedStep));
            return;
        }

        _hum?.Stop();
        (IsUp, IsMoving) = (!IsUp, false);
    }

    protected override void OnDisable() => _hum?.Stop();

    private bool IsPlayerBelow(Volume floor) => _player.Object.Position.Y < floor.Center.Y - 0.5f
        && Runtime.Physics.Overlaps(floor with { Center = floor.Center - Vector3.UnitY * Clearance }, LayerMask.Of(Layers.Player));
}

/// <summary>One of a lift's buttons.</summary>
public sealed class Elevetor(Lift lift) : UsableObject
{
    public override void Interact()
    {
        UseElevator();
        InvokeInteractEvent();
    }

    public void UseElevator()
    {
        if (lift.IsMoving)
            return;

        AudioSystem.PlaySound(WorldSounds.Button);
        lift.Ride();
    }
}
