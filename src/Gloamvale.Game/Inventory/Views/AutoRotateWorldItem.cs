/*
 * Each Update sets the body's mass by whether the thing is in the hands, then times how long it
 * has lain still and tilted by more than ResetAngle. At ResetTime it is lifted by ResetHeight and
 * set upright.
 */
using Gloamvale.Game.Inventory.Holding;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>For a thing to climb on: heavy where it stands, light enough to throw, and it gets up again when it has fallen over.</summary>
public sealed class AutoRotateWorldItem : Component, IUpdate
{
    private const float StillSpeed = 0.05f;
    private const float StillSpin = 3;

    [Inject] private readonly IHands _hands = null!;
    private float _lyingSeconds;

    public float ResetTime { get; init; } = 2;

    public float ResetHeight { get; init; } = 0.5f;

    public float ResetAngle { get; init; } = 45;

    public float MassInWorld { get; init; } = 15;

    public float MassInHands { get; init; } = 2;

    public void Update()
    {
        if (Object.Get<Body>() is not { } body)
            return;

        var isHeld = _hands.ItemInHands == Object;
        var mass = isHeld ? MassInHands : MassInWorld;
        if (body.Mass != mass)
            body.Mass = mass;

        var isStill = !isHeld && body.Velocity.Length() < StillSpeed && body.AngularVelocity.Length() < StillSpin;
        // The time must be unbroken: a nudge after 1.5 seconds starts the count again. Standing
        // upright also clears it, so one reset does not lead straight to another.
        _lyingSeconds = isStill && Rotations.Between(Object.Up, Vector3.UnitY) > ResetAngle ? _lyingSeconds + Clock.Delta : 0;
        if (_lyingSeconds >= ResetTime)
            Object.SetPose(Object.Position + Vector3.UnitY * ResetHeight, Quaternion.Identity);
    }
}
