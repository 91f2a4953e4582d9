/*
 * Keeps the IsGrounded and IsJumping flags that walking, friction and the head bob go by. TryJump
 * raises IsJumping and sets the upward speed. Update compares the ground test with IsGrounded and
 * handles the landing, and FixedUpdate runs down the pause between jumps.
 */
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Movement;

/// <summary>The ground test, the jump and the landing.</summary>
public sealed class PlayerMovementJump(
    PlayerMovementSettings settings, PlayerControllerSettings controllerSettings, PlayerStateHolder state, Footing footing,
    PhysicsWorld physics)
{
    private const float SecondsBetweenJumps = 1;
    private const float ImpulseAboveJumpHeight = 1.2f;

    private readonly Body _body = settings.Rigidbody;
    private float _startHeight;
    private float _jumpTimer;

    private bool IsGrounded => state.HasState(PlayerState.IsGrounded);

    public void Start()
    {
        state.SetState(PlayerState.IsGrounded, false);
        state.SetState(PlayerState.IsJumping, false);
    }

    public void Update()
    {
        // Goes on only when the ground test has changed, so a landing sounds once and not in every
        // frame on the ground.
        if (footing.IsGrounded() == IsGrounded)
            return;

        state.ToggleState(PlayerState.IsGrounded);
        if (!IsGrounded)
            return;

        state.SetState(PlayerState.IsJumping, false);
        controllerSettings.PlayerAudioController.PlayLandingSound();
    }

    public void FixedUpdate()
    {
        // Stops at exactly 0, which the test for equality below relies on.
        _jumpTimer = MathF.Max(0, _jumpTimer - Clock.FixedStep);

        // Under a low ceiling a jump never leaves the ground, and so never lands.
        if (_jumpTimer == 0 && state.HasState(PlayerState.IsGrounded | PlayerState.IsJumping))
            state.SetState(PlayerState.IsJumping, false);
        if (!IsGrounded && _body.Position.Y - _startHeight > settings.MaxJumpHeight)
            _body.AddImpulse(-Vector3.UnitY * ImpulseAboveJumpHeight);
    }

    public bool TryJump()
    {
        // IsGrounded may lag until the next Update, so the timer also bars a second jump right
        // after take-off.
        if (!IsGrounded || _jumpTimer > 0)
            return false;

        state.SetState(PlayerState.IsJumping, true);
        _jumpTimer = SecondsBetweenJumps;
        _startHeight = _body.Position.Y;
        // The speed that just reaches the height: 1 metre under a gravity of -9.81 needs 4.43
        // metres a second. Gravity must point down, or the root is NaN.
        _body.Velocity = _body.Velocity with { Y = MathF.Sqrt(settings.MaxJumpHeight * -2 * physics.Gravity.Y) };
        controllerSettings.PlayerAudioController.PlayJumpSound();
        controllerSettings.PlayerAnimation.SetTrigger(BodyParameter.Jump);
        return true;
    }
}
