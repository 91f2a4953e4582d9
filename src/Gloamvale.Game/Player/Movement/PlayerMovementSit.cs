/*
 * Switches between standing and crouching in Toggle, which changes the state, the animation, the
 * collider, the speed factor and the height of the eyes together. The standing height and eye are
 * read when the object is built, so that must happen while the player stands.
 */
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Movement;

/// <summary>The crouch.</summary>
public sealed class PlayerMovementSit(
    PlayerMovementSettings settings, PlayerControllerSettings controllerSettings, PlayerStateHolder state, Footing footing)
{
    private const float CrouchCameraOffset = 0.3f;
    private const float CrouchedHeight = 1;
    private const float CrouchedCenter = 0.65f;
    private const float Seconds = 0.3f;

    private readonly float _standingHeight = settings.Collider.Height;
    private readonly Vector3 _standingEye = controllerSettings.MainCameraContainer.LocalPosition;
    private Tween? _eyeTween;

    public float SittingSpeedMultiplier { get; private set; } = 1;

    public void Start() => state.SetState(PlayerState.IsSitting, false);

    /// <summary>Refuses to stand up where there is no room: the ceiling would press the player through the floor.</summary>
    public void Toggle()
    {
        var sits = !state.HasState(PlayerState.IsSitting);
        // Only standing up can be refused, and at this point nothing has been changed yet.
        if (!sits && !footing.HasHeadroom(_standingHeight))
            return;

        state.SetState(PlayerState.IsSitting, sits);
        controllerSettings.PlayerAnimation.SetBool(BodyParameter.Sit, sits);
        settings.Collider.Height = sits ? CrouchedHeight : _standingHeight;
        // Standing, the capsule begins at the body's origin; crouched, it reaches from 0.15 to
        // 1.15 above it.
        settings.Collider.Center = Vector3.UnitY * (sits ? CrouchedCenter : _standingHeight / 2);
        SittingSpeedMultiplier = sits ? 0.5f : 1;
        var eye = _standingEye - Vector3.UnitY * (sits ? CrouchCameraOffset : 0);
        // An older tween still under way would pull the eye towards the other height.
        _eyeTween?.Stop();
        _eyeTween = controllerSettings.MainCameraContainer.MoveLocalTo(eye, Seconds);
    }
}
