/*
 * Runs a melee attack from the button press to the struck targets. Use starts the Swing routine,
 * which begins the gesture, waits HitDelay so that the blow lands with it, and then lets Hit
 * collect nearby colliders, PointOn confirm each by ray, and Strike pass the blow on in the form
 * the target can take. _lastUseTime governs the cooldown, while _isSwinging mirrors the player's
 * IsItemInUse state. Settings and Trail start out null and have to be assigned before use. The
 * bats, the hammer and the saber are distinct types without behaviour of their own.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Glass;

namespace Gloamvale.Game.Weapons.Melee;

public abstract class Weapon : Armament, ISpecialButtonStateHandler, IMeleeWeapon
{
    public abstract bool CanUse();

    public abstract void Use();

    public void GetSpecialButtonParameters(SceneObject? target, out SpecialButtonStates state, ref Color highlight) =>
        state = CanUse() ? SpecialButtonStates.UseWeapon : SpecialButtonStates.Inactive;
}

/// <param name="HitEffect">The key of a pooled view.</param>
public sealed record MeleeSettings(
    StunType HitStunType, float HitStunDuration, float Cooldown, UseGesture Gesture, string AttackSound, string HitSound, string HitEffect)
{
    public float HitDelay { get; init; } = 0.24f;

    public float HitRadius { get; init; } = 2.3f;

    /// <summary>The whole width of the arc.</summary>
    public float HitAngle { get; init; } = 90;
}

/// <summary>Strikes every enemy, pane and stunnable thing in an arc before the player that nothing solid hides.</summary>
public class MeleeWeapon : Weapon
{
    private const float IterationStep = 0.45f;
    private const float PlayerHeight = 1.6f;
    private const float StrokeSeconds = 0.2f;

    [Inject] private readonly PlayerStateHolder _state = null!;

    private readonly List<Collider> _hitResults = [];
    private double _lastUseTime = double.NegativeInfinity;
    private bool _isSwinging;

    public MeleeSettings Settings { get; set; } = null!;

    public SwordTrailRenderer Trail { get; set; } = null!;

    /// <summary>
    /// Counts from the start of the swing, so the delay adds to the cooldown. With a cooldown of 1
    /// and a delay of 0.24, a swing at 10 leaves 0.74 at 10.5, and the weapon is ready from 11.24.
    /// Before the first swing the value is negative infinity, which also means ready.
    /// </summary>
    public double NextUseTimeLeft => _lastUseTime + Settings.Cooldown + Settings.HitDelay - Clock.Time;

    public override bool CanUse() => NextUseTimeLeft <= 0;

    public override void Use()
    {
        if (CanUse())
            Routines.Start(Swing());
    }

    protected override void OnEnable() => Routines.Start(RefreshHudWhenReady());

    protected override void OnDisable()
    {
        // A weapon switched off in mid-swing must not leave IsItemInUse set on the player.
        SetSwinging(false);
        Trail.IsDisabled = true;
    }

    private IEnumerator<Wait> Swing()
    {
        _lastUseTime = Clock.Time;
        SetSwinging(true);
        PlayerController.Animation.OnAttack(Settings.Gesture);
        Audio.PlaySound(Settings.AttackSound);
        Routines.Start(DrawTrail());
        yield return Wait.Seconds(Settings.HitDelay);
        if (IsInHands && Hit())
            Audio.PlaySound(Settings.HitSound);
        yield return Wait.While(() => PlayerController.Animation.IsAttacking);
        SetSwinging(false);
        yield return Wait.For(RefreshHudWhenReady());
    }

    // Only the stroke itself leaves one, not the way there and back.
    private IEnumerator<Wait> DrawTrail()
    {
        // Centres the trail on the moment of the hit: with a delay of 0.24 it shows from 0.14 to
        // 0.34 seconds into the swing.
        yield return Wait.Seconds(Settings.HitDelay - StrokeSeconds / 2);
        Trail.IsDisabled = false;
        yield return Wait.Seconds(StrokeSeconds);
        Trail.IsDisabled = true;
    }

    private IEnumerator<Wait> RefreshHudWhenReady()
    {
        yield return Wait.Until(CanUse);
        if (IsInHands)
            PlayerInteractSystem.UpdateHud();
    }

    private void SetSwinging(bool isSwinging)
    {
        // Writes only on a change, so disabling a weapon that isn't swinging leaves the shared
        // player state alone.
        if (isSwinging != _isSwinging)
            _state.SetState(PlayerState.IsItemInUse, _isSwinging = isSwinging);
    }

    private bool Hit()
    {
        var feet = PlayerController.Object.Position;
        var reach = Volume.Capsule(feet, feet + Vector3.UnitY * PlayerHeight, Settings.HitRadius);
        // The capsule only gathers candidates, on all sides of the player; the arc and the line of
        // sight are checked later, in PointOn.
        Runtime.Physics.Overlap(reach, Layers.MeleeWeaponHitMask, _hitResults);
        var hasHit = false;
        foreach (var target in _hitResults)
        {
            if (PointOn(target) is not { } point)
                continue;

            Strike(target.Object);
            ViewPool.PopAsync<View>(Settings.HitEffect, point, Quaternion.Identity).Forget(Log);
            hasHit = true;
        }
        return hasHit;
    }

    /// <summary>Tries places across the target's width, each with a ray at the pitch of the view.</summary>
    private Vector3? PointOn(Collider target)
    {
        var (eye, box) = (PlayerController.MainCamera.Object, target.Bounds);
        var width = box.Size.Flat().Length();

        // An odd count, so that the middle is among them: the ends of a round body's box are air.
        var steps = 2 * (int)MathF.Ceiling(width / IterationStep / 2);
        // A width of 2 gives 6 steps, so 7 places, of which step 3 is the middle; the first that
        // passes ends the search.
        for (var step = 0; step <= steps; step++)
        {
            var way = box.Center + PlayerController.Object.Right * width * ((float)step / steps - 0.5f) - eye.Position;
            var angle = Rotations.Signed(float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)) - eye.Angles.Y);
            var ray = new Ray(eye.Position, Vector3.Transform(eye.Forward, Rotations.FromAngles(0, angle)));
            // With a HitAngle of 90, a place may lie just under 45 degrees to either side.
            // Obstacles belong in the mask: a wall in front is then hit first, and its collider
            // isn't the target.
            if (MathF.Abs(angle) < Settings.HitAngle / 2
                && Runtime.Physics.Raycast(ray, Settings.HitRadius, Layers.StaticObstacleLayerMask | Layers.MeleeWeaponHitMask, out var hit)
                && hit.Collider == target)
            {
                return hit.Point;
            }
        }
        return null;
    }

    private void Strike(SceneObject target)
    {
        // The first match wins, so an enemy that is also stunnable gets only Beat. The parents are
        // searched for IStunnable alone.
        if (target.Get<IBeatable>() is { } enemy)
            enemy.Beat(Settings.HitStunType, Settings.HitStunDuration);
        else if (target.Get<BrokenGlass>() is { } pane)
            pane.Break();
        else
            target.GetInParents<IStunnable>()?.Stun(Settings.HitStunType);
    }
}

public sealed class ChickenBat : MeleeWeapon;

public sealed class DuckBat : MeleeWeapon;

public sealed class VornGamesBat : MeleeWeapon;

public sealed class ThorsHammer : MeleeWeapon;

public sealed class UnicornBat : MeleeWeapon;

public sealed class LightSaber : MeleeWeapon;
