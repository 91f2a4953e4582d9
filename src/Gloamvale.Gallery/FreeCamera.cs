using Gloamvale.Engine.Play;

namespace Gloamvale.Gallery;

/// <summary>Flies with W, A, S, D, E and Q, faster with Shift, and looks around while the right mouse button is held.</summary>
public sealed class FreeCamera : Component, IUpdate, IPlaceable
{
    private const float EyeHeight = 1.6f;
    private const float DegreesPerPixel = 0.15f;

    /// <summary>Gives the scene its main camera, at a point and looking at another.</summary>
    public static Camera AddTo(Scene scene, Vector3 position, Vector3 lookAt)
    {
        var eye = scene.Add("Camera", position);
        eye.LookAt(lookAt);
        eye.Add<FreeCamera>();
        return eye.Add(new Camera { IsMain = true });
    }

    public void Place(Vector3 feet, float yaw, float pitch) =>
        Object.SetPose(feet + Vector3.UnitY * EyeHeight, Rotations.FromAngles(pitch, yaw));

    public void Update()
    {
        var input = Runtime.Input;
        input.WantsPointerCaught = input.IsHeld(Key.MouseRight);
        if (input.WantsPointerCaught)
        {
            var (angles, turn) = (Object.Angles, input.MouseMovement * DegreesPerPixel);
            Object.Angles = new Vector3(Math.Clamp(Rotations.Signed(angles.X) + turn.Y, -89, 89), angles.Y + turn.X, 0);
        }
        var way = Object.Forward * input.Axis(Key.S, Key.W) + Object.Right * input.Axis(Key.A, Key.D)
            + Vector3.UnitY * input.Axis(Key.Q, Key.E);
        Object.Position += way * (input.IsHeld(Key.LeftShift) ? 16 : 4) * Clock.UnscaledDelta;
    }
}
