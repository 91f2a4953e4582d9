/*
 * Gives the base class a box scaled with its object; a new size is fitted at the next catch-up.
 */
namespace Gloamvale.Engine.Physics;

public sealed class BoxCollider : Collider
{
    public Vector3 Size
    {
        get;
        set => Change(ref field, value);
    } = Vector3.One;

    private protected override Volume Scaled(Vector3 scale) => Volume.Box(Center * scale, Size * scale, Quaternion.Identity);
}
