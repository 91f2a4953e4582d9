/*
 * Holds what the guns of the shooting games have in common: aiming within limits, sighting an
 * enemy, recoil and the jolt of being hit. Gunner sets Aim and calls Shoot, which leaves the
 * actual shot to the subclass's Launch. OnAttach records the camera's resting place, and it has to
 * run before ShowDamage or OnPop, since both put the camera back there.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>A gun that turns on the spot, with the camera through which the player aims it.</summary>
public abstract class GunView : View
{
    private const float RaycastRange = 45;

    private static readonly LayerMask Enemies = LayerMask.Of(Layers.Enemy);
    private static readonly LayerMask Walls = LayerMask.Of(Layers.Default);

    private Vector3 _eyeRest;

    public required SceneObject RotationRoot { get; init; }

    public required Camera Camera { get; init; }

    public required SceneObject BulletSpawnPoint { get; init; }

    /// <summary>What jumps back at a shot.</summary>
    public SceneObject? Barrel { get; init; }

    /// <summary>Signed degrees from the gun's own forward; a positive tilt looks down.</summary>
    public required (float Least, float Most) TurnLimits { get; init; }

    public required (float Least, float Most) TiltLimits { get; init; }

    /// <summary>Where it looks when it is manned.</summary>
    public Vector2 RestingAim { get; init; }

    /// <summary>The turn and the tilt.</summary>
    public Vector2 Aim
    {
        get;
        set
        {
            // X is the turn and Y the tilt, while FromAngles takes the tilt first. With turns of
            // -75 to 75 and tilts of -5 to 70, a value of (80, -10) becomes (75, -5).
            field = Vector2.Clamp(value, new(TurnLimits.Least, TiltLimits.Least), new(TurnLimits.Most, TiltLimits.Most));
            RotationRoot.LocalRotation = Rotations.FromAngles(field.Y, field.X);
        }
    }

    public bool IsOnEnemy
    {
        get
        {
            // The second ray goes only as far as the enemy, so a wall behind it does not count: an
            // enemy at 20 is sighted with a wall at 30, but not with one at 10. An enemy with no
            // health left is passed over, whereas a collider on the enemy layer without an
            // IWaveEnemy still counts.
            var sight = new Ray(Camera.Object.Position, Camera.Object.Forward);
            return Runtime.Physics.Raycast(sight, RaycastRange, Enemies, out var enemy, triggers: true)
                && enemy.Collider.Object.Get<IWaveEnemy>() is not { HealthShare: 0 }
                && !Runtime.Physics.Raycast(sight, enemy.Distance, Walls, out _);
        }
    }

    [Inject]
    protected ViewPool ViewPool { get; private set; } = null!;

    [Inject]
    protected IAudioSystem AudioSystem { get; private set; } = null!;

    public void Shoot()
    {
        // Not awaited: the recoil goes on without waiting for the shot to finish, and the log is
        // handed over for the task.
        Launch().Forget(Log);
        if (Barrel is null)
            return;

        // A quick second shot would otherwise have two tweens moving the barrel. The barrel's rest
        // is local zero, to which it returns from 0.14 behind.
        Runtime.Tweens.StopFor(Barrel);
        Barrel.LocalPosition = Vector3.UnitZ * -0.14f;
        Barrel.MoveLocalTo(Vector3.Zero, 0.18f);
    }

    public void ShowDamage(int health, int fullHealth)
    {
        // A shake that is cut short can leave the camera off its place, so it is set back before
        // the next one; otherwise repeated hits would make it drift.
        Runtime.Tweens.StopFor(Camera.Object);
        Camera.Object.LocalPosition = _eyeRest;
        Camera.Object.Shake(0.09f, 0.4f);
        Camera.ShowDamage(health, fullHealth);
    }

    public override void OnPop()
    {
        // Clears what the last use left behind: the aim, the red edges, the shaken camera and a
        // barrel still in recoil.
        base.OnPop();
        (Aim, Camera.Vignette, Camera.Object.LocalPosition) = (RestingAim, Color.Clear, _eyeRest);
        Barrel?.LocalPosition = Vector3.Zero;
    }

    protected override void OnAttach() => _eyeRest = Camera.Object.LocalPosition;

    protected abstract Task Launch();
}
