/*
 * Reads the level's player for the piloting code: position and view from his body and camera,
 * posture and footing from his state flags. Legs steers by these values, and Pilot aims from Eye.
 */
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Scripting.Piloting;

/// <summary>The hands of a level's player.</summary>
public sealed class StoryControls(PlayerControllerNew player, IPlayerStateReader state) : Controls(player.Runtime)
{
    /// <summary>While the player crouches, his feet are above his object's origin.</summary>
    public override Vector3 Feet => player.RigidBody.Position + Vector3.UnitY * (IsSitting ? 0.15f : 0);

    public override Vector3 Eye => player.MainCamera.Object.Position;

    public override bool IsSitting => state.HasState(PlayerState.IsSitting);

    public override bool IsGrounded => state.HasState(PlayerState.IsGrounded);

    public bool IsCaught => state.HasState(PlayerState.IsCaught);

    /// <summary>
    /// The turn comes from the body and the tilt from the camera's container, so neither object
    /// alone gives the whole view.
    /// </summary>
    protected override Vector2 View => new(player.Object.Angles.Y, player.MainCameraContainer.LocalAngles.X);

    protected override Vector2 Sensitivity => new(player.View.MouseLook.XSensitivity, player.View.MouseLook.YSensitivity);
}
