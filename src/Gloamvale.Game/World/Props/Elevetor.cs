using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.World.Props;

/// <summary>A platform between two stops. It waits rather than squeeze the player, or leave without one who is caught on it.</summary>
public sealed class Lift(float height) : Component
{
    private const float Speed = 0.5f;
    private const float Clearance = 0.1f;

    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly PlayerStateHolder _state = null!;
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
            if (_state.HasState(PlayerState.IsCaught) || (IsUp ? IsPlayerBelow(floor.Volume) : IsPlayerCaughtAbove(floor.Volume)))
                continue;

            place.Y = Maths.MoveTowards(place.Y, stop, Speed * Clock.Delta);
            body.MoveTo(place);
        }

        _hum?.Stop();
        (IsUp, IsMoving) = (!IsUp, false);
    }

    private bool Touches(Volume floor, float rise) =>
        Runtime.Physics.Overlaps(floor with { Center = floor.Center + Vector3.UnitY * rise }, LayerMask.Of(Layers.Player));

    private bool IsPlayerBelow(Volume floor) => _player.Object.Position.Y < floor.Center.Y - 0.5f && Touches(floor, -Clearance);

    private bool IsPlayerCaughtAbove(Volume floor)
    {
        var crown = _player.Object.Position + Vector3.UnitY * (PlayerTemplate.Height - PlayerTemplate.Radius + Clearance);
        return Touches(floor, Clearance)
            && Runtime.Physics.Overlaps(Volume.Sphere(crown, PlayerTemplate.Radius - 0.04f), LayerMask.Of(Layers.Default));
    }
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
