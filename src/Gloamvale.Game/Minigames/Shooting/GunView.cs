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
    private static readonly Color HitColor = Color.Hex(0xFF3020, 0.95f);
    private static readonly Color DeadColor = Color.Hex(0x8A0A14, 0.8f);

    private Vector3 _eyeRest;

    public required SceneObject RotationRoot { get; init; }

    public required Camera Camera { get; init; }

    public required SceneObject BulletSpawnPoint { get; init; }

    /// <summary>What jumps back at a shot.</summary>
    public SceneObject? Barrel { get; init; }

    /// <summary>Signed degrees from the gun's own forward; a positive tilt looks down.</summary>
    public required (float Least, float Most) TurnLimits { get; init; }

    public required (float Least, float Most) TiltLimits { get; init; }

    public float RestingTilt { get; init; }

    /// <summary>The turn and the tilt.</summary>
    public Vector2 Aim
    {
        get;
        set
        {
            field = Vector2.Clamp(value, new(TurnLimits.Least, TiltLimits.Least), new(TurnLimits.Most, TiltLimits.Most));
            RotationRoot.LocalRotation = Rotations.FromAngles(field.Y, field.X);
        }
    }

    public bool IsOnEnemy
    {
        get
        {
            var sight = new Ray(Camera.Object.Position, Camera.Object.Forward);
            return Runtime.Physics.Raycast(sight, RaycastRange, Enemies, out var enemy, triggers: true)
                && !Runtime.Physics.Raycast(sight, enemy.Distance, Walls, out _);
        }
    }

    [Inject]
    protected ViewPool ViewPool { get; private set; } = null!;

    [Inject]
    protected IAudioSystem AudioSystem { get; private set; } = null!;

    public void Shoot()
    {
        Launch().Forget(Log);
        if (Barrel is null)
            return;

        Runtime.Tweens.StopFor(Barrel);
        Barrel.LocalPosition = Vector3.UnitZ * -0.14f;
        Barrel.MoveLocalTo(Vector3.Zero, 0.18f);
    }

    /// <summary>The picture shakes and its edges flash; they stay the redder, the less health is left.</summary>
    public void ShowDamage(int health, int fullHealth)
    {
        Runtime.Tweens.StopFor(Camera);
        Runtime.Tweens.StopFor(Camera.Object);
        Camera.Object.LocalPosition = _eyeRest;
        Camera.Object.Shake(0.09f, 0.4f);

        var lasting = Color.Lerp(DeadColor, Color.Clear, Math.Clamp((float)health / fullHealth, 0, 1));
        Runtime.Tweens.Sequence(Camera).Then(Fade(HitColor, 0.08f).Eased(Ease.OutCirc)).Then(Fade(lasting, 0.7f));

        Tween Fade(Color to, float seconds) => Runtime.Tweens.To(Camera, () => Camera.Vignette, now => Camera.Vignette = now, to, seconds);
    }

    public override void OnPop()
    {
        base.OnPop();
        (Aim, Camera.Vignette, Camera.Object.LocalPosition) = (new Vector2(0, RestingTilt), Color.Clear, _eyeRest);
        Barrel?.LocalPosition = Vector3.Zero;
    }

    protected override void OnAttach() => _eyeRest = Camera.Object.LocalPosition;

    protected abstract Task Launch();
}
