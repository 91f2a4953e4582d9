/*
 * Turns the stick into a level velocity along the body's own axes, which Stride fits to slopes and
 * writes to the body, and adds up the pace to time the footsteps. Walk belongs in the physics
 * step, as it measures speed over Clock.FixedStep. Animate only feeds the animations.
 */
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Movement;

/// <summary>Walking and footsteps.</summary>
public sealed class PlayerMovementMove(
    PlayerMovementSettings settings, PlayerControllerSettings controllerSettings, IPlayerStateReader state, Footing footing)
{
    private readonly Body _body = settings.Rigidbody;
    private readonly Stride _stride = new(settings.Rigidbody, footing);
    private Vector3 _lastPosition;
    private float _stepCycle;
    private float _nextStep;

    private bool IsOnFoot => state.HasState(PlayerState.IsGrounded) && !state.HasState(PlayerState.IsJumping);

    public void Animate(Vector2 stick, float tilt)
    {
        // Negative only when walking backwards: (0.6, -0.8) gives -0.8, while (0.6, 0.8) gives 1.
        controllerSettings.PlayerAnimation.SetFloat(BodyParameter.MoveSpeed, stick.Y < 0 ? stick.Y : stick.Length());
        controllerSettings.PlayerAnimation.ItemSetFloat(HandsParameter.MoveSpeed, tilt);
    }

    public void Walk(float speed, Vector2 stick)
    {
        // Taken from the way really covered, so pushing against a wall makes no footsteps.
        var actualSpeed = Vector3.Distance(_lastPosition, _body.Position) / Clock.FixedStep;
        _lastPosition = _body.Position;
        var walk = (_body.Object.Forward * stick.Y + _body.Object.Right * stick.X).Flat() * speed;
        _stride.Walk(walk, IsOnFoot);
        if (stick != Vector2.Zero && state.HasState(PlayerState.IsGrounded) && actualSpeed > 1)
            AdvanceStepCycle(actualSpeed + speed);
    }

    /// <inheritdoc cref="Stride.LeaveGround"/>
    public void LeaveGround() => _stride.LeaveGround();

    private void AdvanceStepCycle(float pace)
    {
        _stepCycle += pace * Clock.FixedStep;
        if (_stepCycle <= _nextStep)
            return;

        // At 4 metres a second the cycle grows by about 8 a second, so a step falls about every
        // 0.4 seconds. The mark moves on while crouched too, or standing up would bring an overdue
        // footstep.
        _nextStep = _stepCycle + settings.StepInterval;
        if (!state.HasState(PlayerState.IsSitting))
            controllerSettings.PlayerAudioController.PlayFootStepAudio(footing.Surface());
    }
}
