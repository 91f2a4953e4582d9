using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Movement;

/// <summary>Walking and footsteps.</summary>
public sealed class PlayerMovementMove(
    PlayerMovementSettings settings, PlayerControllerSettings controllerSettings, IPlayerStateReader state, Footing footing)
{
    /// <summary>Taken from the vertical speed in each step of a walk, to hold the feet on the ground.</summary>
    private const float GroundPull = 0.2f;

    private readonly Body _body = settings.Rigidbody;
    private Vector3 _lastPosition;
    private float _lastRise;
    private float _stepCycle;
    private float _nextStep;

    private bool IsOnFoot => state.HasState(PlayerState.IsGrounded) && !state.HasState(PlayerState.IsJumping);

    public void Animate(Vector2 stick, float tilt)
    {
        controllerSettings.PlayerAnimation.SetFloat(BodyParameter.MoveSpeed, stick.Y < 0 ? stick.Y : stick.Length());
        controllerSettings.PlayerAnimation.ItemSetFloat(HandsParameter.MoveSpeed, tilt);
    }

    public void Walk(float speed, Vector2 stick)
    {
        var actualSpeed = Vector3.Distance(_lastPosition, _body.Position) / Clock.FixedStep;
        var rise = _body.Velocity.Y;
        _lastPosition = _body.Position;
        if (stick != Vector2.Zero)
        {
            Stride((_body.Object.Forward * stick.Y + _body.Object.Right * stick.X).Flat() * speed, rise);
            if (state.HasState(PlayerState.IsGrounded) && actualSpeed > 1)
                AdvanceStepCycle(actualSpeed + speed);
        }
        else if (_body.Velocity.Flat().LengthSquared() > 1e-6f)
        {
            // Who stops on the way up a ramp doesn't hop.
            _body.Velocity = new Vector3(0, IsOnFoot ? MathF.Min(rise, 0) : rise, 0);
        }

        _lastRise = _body.Velocity.Y;
    }

    /// <summary>A jump rises by itself, also while he leans on a rail or a kerb.</summary>
    public void LeaveGround() => _lastRise = _body.Velocity.Y;

    /// <summary>
    /// The walk is forced on the body in every step, so every slope and edge would become a launching ramp if it were let.
    /// </summary>
    private void Stride(Vector3 walk, float rise)
    {
        walk = footing.AlongSteepFaces(walk, out var isClimbing);
        if (IsOnFoot)
            rise = MathF.Min(rise, footing.RiseOfGround(walk)) - GroundPull;
        else if (isClimbing)
            rise = MathF.Min(rise, MathF.Max(_lastRise, 0));

        _body.Velocity = walk with { Y = rise };
    }

    private void AdvanceStepCycle(float pace)
    {
        _stepCycle += pace * Clock.FixedStep;
        if (_stepCycle <= _nextStep)
            return;

        _nextStep = _stepCycle + settings.StepInterval;
        if (!state.HasState(PlayerState.IsSitting))
            controllerSettings.PlayerAudioController.PlayFootStepAudio(footing.Surface());
    }
}
