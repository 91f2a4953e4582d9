/*
 * Carries a thrown object along a path and ends it in a burst. Fly starts the tween and gives
 * LateUpdate a position to measure from. Burst shows the effect and pushes the view, and OnPush
 * clears the trail and that position for the next throw.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Turrets;

/// <summary>What an enemy throws. It points along its way, and tumbles if it has a spin.</summary>
public sealed class ProjectileView(SceneObject look, ParticleEmitter trail) : View, ILateUpdate
{
    [Inject] private readonly ViewPool _viewPool = null!;

    private Vector3 _spin;
    private Vector3? _lastPosition;

    public required float FlyDuration { get; init; }

    /// <summary>Degrees a second.</summary>
    public float MaxRotationSpeed { get; init; }

    public required string BurstEffect { get; init; }

    public Tween Fly(Vector3 apex, Vector3 target)
    {
        (_spin, _lastPosition) = (Runtime.Random.InsideUnitSphere() * MaxRotationSpeed, Object.Position);
        trail.Play();
        return Object.MoveThrough([apex, target], FlyDuration).Eased(Ease.Linear);
    }

    public void Burst()
    {
        _viewPool.PopAsync<View>(BurstEffect, Object.Position, Quaternion.Identity).Forget(Log);
        Push();
    }

    public void LateUpdate()
    {
        // Before Fly there is no last position, so a projectile in a hand keeps the hand's pose.
        // Without movement there is no direction to face.
        if (_lastPosition is not { } last || last == Object.Position)
            return;

        (Object.Rotation, _lastPosition) = (Rotations.Looking(Object.Position - last), Object.Position);
        // The spin turns only the look, which leaves the heading of the object alone. Normalizing
        // stops rounding errors from building up.
        look.LocalRotation = Quaternion.Normalize(look.LocalRotation * Rotations.FromAngles(_spin * Clock.Delta));
    }

    public override void OnPush()
    {
        _lastPosition = null;
        trail.Stop(clear: true);
        base.OnPush();
    }
}
