/*
 * Gives a sphere whose radius follows the largest absolute scale: 0.5 at (1, -3, 2) becomes 1.5.
 */
namespace Gloamvale.Engine.Physics;

public sealed class SphereCollider : Collider
{
    public float Radius
    {
        get;
        set => Change(ref field, value);
    } = 0.5f;

    private protected override Volume Scaled(Vector3 scale)
    {
        var size = Vector3.Abs(scale);
        return Volume.Sphere(Center * scale, Radius * MathF.Max(size.X, MathF.Max(size.Y, size.Z)));
    }
}
