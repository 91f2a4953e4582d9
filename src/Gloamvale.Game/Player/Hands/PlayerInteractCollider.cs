/*
 * Uses a box that grows forward from the arm to find obstacles where a held thing would reach.
 * Enabling it starts a tween of its scale, and IsBlocked tests the box as it is at that moment.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Inventory.Holding;

namespace Gloamvale.Game.Player.Hands;

/// <summary>Stretches the throw collider along with the arm, and so knows whether the arm has room.</summary>
public sealed class PlayerInteractCollider(PlayerInteractSystemSettings settings)
{
    private SceneObject Arm => settings.ThrowCollider.Object;

    /// <summary>
    /// The size is multiplied by the arm's present scale, so the answer follows the tween: a small
    /// thing's box ends at 2.65 times its length. A disabled arm is never blocked.
    /// </summary>
    public bool IsBlocked => Arm.IsActiveInHierarchy && Arm.Runtime.Physics.Overlaps(
        Volume.Box(Arm.ToWorld(settings.ThrowCollider.Center), settings.ThrowCollider.Size * Arm.Scale, Arm.Rotation),
        Layers.StaticObstacleLayerMask);

    /// <summary>As a multiple of its own length.</summary>
    public static float GetThrowColliderSize(ItemSize size) => size switch
    {
        ItemSize.None => 1,
        ItemSize.Big => 3.25f,
        ItemSize.Middle => 3,
        ItemSize.Small => 2.65f,
        ItemSize.Pistol => 3.55f,
        _ => 0,
    };

    public void EnableThrowCollider(ItemSize size, float seconds)
    {
        // Stops a tween that may still run, which would otherwise pull the scale towards the
        // former size.
        DisableThrowCollider();
        Arm.LocalScale = Vector3.One;
        Arm.IsActive = true;
        Arm.ScaleTo(new Vector3(1, 1, GetThrowColliderSize(size)), seconds);
    }

    public void DisableThrowCollider()
    {
        Arm.Runtime.Tweens.StopFor(Arm);
        Arm.IsActive = false;
    }
}
