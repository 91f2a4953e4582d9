using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Scripting.Piloting;

/// <summary>One hand on the keys and one on the mouse, and what their owner sees of the player.</summary>
public sealed class Controls(PlayerControllerNew player, IPlayerStateReader state)
{
    /// <summary>A turn shows in the walk only a step later, so he doesn't walk while he is further off than this.</summary>
    private const float WidestMiss = 12;

    /// <summary>The lowest point of his body, which is above his object's origin while he crouches.</summary>
    public Vector3 Feet => player.RigidBody.Position + Vector3.UnitY * (IsSitting ? 0.15f : 0);

    public Vector3 Eye => player.MainCamera.Object.Position;

    public bool IsSitting => state.HasState(PlayerState.IsSitting);

    public bool IsGrounded => state.HasState(PlayerState.IsGrounded);

    public bool IsCaught => state.HasState(PlayerState.IsCaught);

    private InputState Input => player.Runtime.Input;

    public void Tap(Key key)
    {
        Input.FeedKey(key, isDown: true);
        Input.FeedKey(key, isDown: false);
    }

    /// <summary>Moves the mouse so that he looks this way after the next frame. Returns by how many degrees he is off until then.</summary>
    public float Look(Vector3 direction)
    {
        var wanted = Rotations.ToAngles(Rotations.Looking(direction));
        var yaw = Rotations.Signed(wanted.Y - player.Object.Angles.Y);
        var pitch = Rotations.Signed(wanted.X - player.MainCameraContainer.LocalAngles.X);
        Input.FeedMovement(new Vector2(yaw / player.View.MouseLook.XSensitivity, pitch / player.View.MouseLook.YSensitivity));
        return MathF.Max(MathF.Abs(yaw), MathF.Abs(pitch));
    }

    /// <summary>Looks this way, and walks once he does.</summary>
    public void Head(Vector3 direction) => Input.FeedKey(Key.W, isDown: Look(direction.Flat()) < WidestMiss);

    public void Halt() => Input.FeedKey(Key.W, isDown: false);
}
