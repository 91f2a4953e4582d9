/*
 * Turns input into motion in two rhythms: Update turns the eye each frame, and FixedUpdate sets
 * the body's velocity and counts the distance for footsteps. The yaw kept in _look links them,
 * since the body never turns. OnAttach makes the body and eye, so Place can only be called after
 * it.
 */
using Gloamvale.Engine.Play;

namespace Gloamvale.Gallery.Yard;

/// <summary>The least that walks: a capsule with eyes, steered by keys and mouse or by a pad.</summary>
public sealed class Walker : Component, IUpdate, IFixedUpdate, IPlaceable
{
    private const float Speed = 3.5f;
    private const float Stride = 1.7f;
    private const float DegreesPerPixel = 0.12f;
    private const float PadDegreesPerSecond = 160;

    private Body _body = null!;
    private SceneObject _eye = null!;
    private Vector2 _look;
    private float _walked;

    private InputState Input => Runtime.Input;

    public void Place(Vector3 feet, float yaw, float pitch)
    {
        Object.Position = feet;
        Look(new Vector2(yaw, pitch));
    }

    public void Update()
    {
        // Mouse movement is already an amount per frame; the stick is a rate and needs the frame
        // time.
        if (Input.IsPointerCaught)
            Look(_look + Input.MouseMovement * DegreesPerPixel + Input.RightStick * new Vector2(1, -1) * PadDegreesPerSecond * Clock.Delta);
    }

    public void FixedUpdate()
    {
        var keys = new Vector2(Input.Axis(Key.A, Key.D), Input.Axis(Key.S, Key.W));
        var wish = Input.IsPointerCaught ? keys + Input.LeftStick : Vector2.Zero;
        // Only a wish longer than 1 is shortened: W and D together give 2.47 each way, still 3.5
        // in all, while a half-pushed stick gives 1.75.
        wish *= Speed / MathF.Max(1, wish.Length());
        _walked += _body.Velocity.Flat().Length() * Clock.FixedStep;
        // Falling speed is kept, but upward speed is cut to zero.
        _body.Velocity = Vector3.Transform(new Vector3(wish.X, MathF.Min(_body.Velocity.Y, 0), wish.Y), Rotations.FromAngles(0, _look.X));
        if (_walked < Stride)
            return;
        _walked = 0;
        // The ray starts 1 above the feet and reaches 1 below; a miss counts as grass.
        var isOnGravel = Runtime.Physics.Raycast(new Ray(Object.Position + Vector3.UnitY, -Vector3.UnitY), 2, LayerMask.All, out var ground)
            && ground.Collider.Surface == "Gravel";
        Runtime.Sounds.Play(isOnGravel ? "event:/Player/Steps/Gravel" : "event:/Player/Steps/Grass");
    }

    protected override void OnAttach()
    {
        Object.Add(new CapsuleCollider { Radius = 0.35f, Height = 1.8f, Center = new Vector3(0, 0.9f, 0), Friction = 0 });
        _body = Object.Add(new Body { Mass = 70, Frozen = FrozenAxes.Rotation });
        _eye = Object.AddChild("Eye", new Vector3(0, 1.6f, 0));
        _eye.Add(new Camera { IsMain = true });
    }

    protected override void OnStart() => Input.WantsPointerCaught = true;

    private void Look(Vector2 angles)
    {
        _look = angles with { Y = Math.Clamp(angles.Y, -85, 85) };
        _eye.LocalAngles = new Vector3(_look.Y, _look.X, 0);
    }
}
