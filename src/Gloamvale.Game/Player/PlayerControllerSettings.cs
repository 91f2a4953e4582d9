using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Look;

namespace Gloamvale.Game.Player;

/// <summary>The parts of the player's object that others work with.</summary>
/// <param name="PlayerViewCamera">
/// Draws the hands and what they hold over the main camera's picture, so that they never sink into a wall.
/// </param>
/// <param name="MainCameraContainer">Takes the pitch, the crouch and the recoil of guns.</param>
public sealed record PlayerControllerSettings(
    Body Rigidbody,
    PlayerAnimation PlayerAnimation,
    PlayerView PlayerView,
    PlayerAudioController PlayerAudioController,
    PlayerAnimationEventReceiver PlayerAnimationEventReceiver,
    Camera MainCamera,
    Camera PlayerViewCamera,
    SceneObject MainCameraContainer,
    SceneObject PlayerBody);
