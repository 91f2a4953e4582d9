/*
 * Holds the camera view, the spawner that borrows it for a run, and the raycaster that tells what
 * it looks at. The camera handler sets the view's limits and turn, then passes its position and
 * direction to Raycast. Others read CurrentTarget or wait for OnTargetChange.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.PoliceCameras;

/// <summary>The one eye that goes from mount to mount.</summary>
public sealed class PoliceCameraView(Camera cameraComponent) : View
{
    public static readonly Color ScanModeColor = Color.Hex(0x1FC46A, 0.5f);

    private static readonly Color ShockModeColor = Color.Hex(0x2F6BFF, 0.55f);

    private Vector2 _least;
    private Vector2 _most;

    /// <summary>Pitch and yaw from the mount's own.</summary>
    public Vector2 Turn
    {
        get;
        set
        {
            // Until SetLimits is called both limits are zero, and so is any turn.
            field = Vector2.Clamp(value, _least, _most);
            Object.LocalRotation = Rotations.FromAngles(field.X, field.Y);
        }
    }

    /// <summary>
    /// Swaps the ranges into pitch and yaw order. Horizontal -60 to 60 and vertical -20 to 35 give
    /// a least of (-20, -60) and a most of (35, 60), so a turn of (50, -70) becomes (35, -60). The
    /// present turn isn't clamped again until it is next assigned.
    /// </summary>
    public void SetLimits(Vector2 horizontal, Vector2 vertical) =>
        (_least, _most) = (new Vector2(vertical.X, horizontal.X), new Vector2(vertical.Y, horizontal.Y));

    public void ShowMode(bool isShock) => cameraComponent.Vignette = isShock ? ShockModeColor : ScanModeColor;

    public void PlayShakeAnimation() => cameraComponent.Object.Shake(0.08f, 0.7f);

    public void StopShakeAnimation()
    {
        // Stopping the tween halfway could leave the camera off its place, so its position is put
        // back too.
        Runtime.Tweens.StopFor(cameraComponent.Object);
        cameraComponent.Object.LocalPosition = default;
    }
}

public sealed class PoliceCameraSpawner(ViewPool pool)
{
    /// <summary>Null outside a run.</summary>
    public PoliceCameraView? Camera { get; private set; }

    public async Task Spawn(CancellationToken run)
    {
        Camera = await pool.Borrow<PoliceCameraView>(PoliceCamerasTemplates.CameraView, default, Quaternion.Identity, run);
        // Once the view is pushed back, callers find null here and leave it alone.
        Camera.Pushed += _ => Camera = null;
    }
}

/// <summary>Tells what is in the middle of the picture.</summary>
public sealed class PoliceCameraRaycaster(Runtime runtime)
{
    private const float RaycastRange = 30;

    /// <summary>
    /// Objects on other layers neither count as a target nor block the ray.
    /// </summary>
    private static readonly LayerMask RaycastLayers = LayerMask.Of(Layers.Default, Layers.Enemy, Layers.RaycastOnly);

    public event Action<SceneObject?>? OnTargetChange;

    public SceneObject? CurrentTarget { get; private set; }

    public bool IsOnEnemy => CurrentTarget?.IsEnemy() == true;

    public void Raycast(Vector3 origin, Vector3 direction)
    {
        var isHit = runtime.Physics.Raycast(new Ray(origin, direction), RaycastRange, RaycastLayers, out var hit);
        var target = isHit ? hit.Collider.Object : null;
        if (target == CurrentTarget)
            return;

        // The target is stored before the event, because the glyph handler ignores the argument
        // and reads CurrentTarget.
        CurrentTarget = target;
        OnTargetChange?.Invoke(target);
    }

    /// <summary>
    /// No event is raised here. The next ray that hits something reports a change, even if it is
    /// the same object as before.
    /// </summary>
    public void Reset() => CurrentTarget = null;
}
