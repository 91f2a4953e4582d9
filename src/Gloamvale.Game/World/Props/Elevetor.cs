using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.World.Props;

/// <summary>A platform between two stops. It never comes down on the player, who would be stuck in it.</summary>
public sealed class Lift(float height) : Component
{
    private const float Speed = 0.5f;
    private const float Clearance = 0.1f;

    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private IClipHolder? _hum;

    /// <summary>Where it is placed, and afterwards where it last arrived.</summary>
    public bool IsUp { get; set; }

    public bool IsMoving { get; private set; }

    public void Ride()
    {
        if (!IsMoving)
            Routines.Start(Travel());
    }

    protected override void OnDisable() => _hum?.Stop();

    private IEnumerator<Wait> Travel()
    {
        var (body, floor) = (Object.Require<Body>(), Object.GetInChildren<BoxCollider>()!);
        var place = body.Position;
        var stop = place.Y + (IsUp ? -height : height);
        IsMoving = true;
        _hum = _audio.PlaySound3DAtTransform("event:/Interactable/Lift", Object);
        while (place.Y != stop)
        {
            yield return Wait.NextFrame;
            if (IsUp && IsPlayerBelow(floor.Volume))
                continue;

            place.Y = Maths.MoveTowards(place.Y, stop, Speed * Clock.Delta);
            body.MoveTo(place);
        }

        _hum?.Stop();
        (IsUp, IsMoving) = (!IsUp, false);
    }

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
