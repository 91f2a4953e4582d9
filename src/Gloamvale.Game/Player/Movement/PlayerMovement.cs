/*
 * Reads the stick and hands it to the walk, the jump, the crouch and the head bob, which don't
 * call each other but learn of one another through the shared player state. OnUpdate runs the
 * animation, the ground test and the bob in frame time, while OnFixedUpdate sets velocity and
 * friction in physics steps. Start must come before OnUpdate, since it gives the bob its camera.
 */
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Movement;

/// <summary>The front of walking, jumping, crouching and the head bob.</summary>
public sealed class PlayerMovement(
    PlayerMovementSettings settings,
    PlayerControllerSettings controllerSettings,
    PlayerStateHolder state,
    InputSystem input,
    DifficultyDataHolder difficulty,
    PlayerMovementMove move,
    PlayerMovementJump jump,
    PlayerMovementSit sit,
    PlayerMovementCamera headBob)
{
    private const float StandingFriction = 0.6f;

    public Slowing Slowing { get; } = new();

    public float SpeedMultiplier => Slowing.SpeedMultiplier;

    private float Speed => settings.Speed * SpeedMultiplier * sit.SittingSpeedMultiplier;

    private Vector2 Stick => new(input.JoystickX, input.JoystickY);

    public void Start(Camera mainCamera)
    {
        headBob.Start(mainCamera);
        sit.Start();
        jump.Start();
        // The setting is in percent: 25 gives a step of 0.25.
        Slowing.SpeedDebuffStep = difficulty.GetCurrentDifficultySettings.speedDebuff / 100f;
    }

    public void OnUpdate()
    {
        var stick = Stick;
        var tilt = MathF.Max(MathF.Abs(stick.X), MathF.Abs(stick.Y));
        move.Animate(stick, tilt);
        // Comes before the bob, which reads the IsGrounded that this refreshes.
        jump.Update();
        // At speed 4 and with a full stick this passes 2.8 and 1, which makes (2.8 + 1) / 1.52 =
        // 2.5 bobs a second.
        headBob.Update(Speed * stick.Length() * settings.RunStepLength, stick.Length());
    }

    public void OnFixedUpdate()
    {
        var stick = Stick;
        move.Walk(Speed, stick);
        jump.FixedUpdate();

        // Friction keeps a standing player from sliding down ramps. A walking one would only stick to walls and door frames.
        var isStanding = stick == Vector2.Zero && state.HasState(PlayerState.IsGrounded) && !state.HasState(PlayerState.IsJumping);
        settings.Collider.Friction = isStanding ? StandingFriction : 0;
    }

    /// <summary>The physics step of a player without control: friction stops him.</summary>
    public void Coast() => settings.Collider.Friction = StandingFriction;

    public void Jump()
    {
        if (!jump.TryJump())
            return;

        // Must follow TryJump, which sets the upward velocity that is noted here.
        move.LeaveGround();
        if (state.HasState(PlayerState.IsSitting))
            sit.Toggle();
    }

    public void Sit() => sit.Toggle();

    public void Swim(bool isSwimming) => controllerSettings.PlayerAnimation.SetBool(BodyParameter.Swim, isSwimming);
}
