/*
 * Gives the base class a capsule that stays round under uneven scaling, since the wider of X and Z
 * sets its radius.
 */
namespace Gloamvale.Engine.Physics;

/// <summary>A capsule along its object's Y axis.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius
    {
        get;
        set => Change(ref field, value);
    } = 0.5f;

    /// <summary>From tip to tip.</summary>
    public float Height
    {
        get;
        set => Change(ref field, value);
    } = 2;

    private protected override Volume Scaled(Vector3 scale)
    {
        var size = Vector3.Abs(scale);
        var radius = Radius * MathF.Max(size.X, size.Z);
        // Height includes both caps, so height 2 and radius 0.5 leave a half segment of 0.5; at 0
        // it is a sphere.
        return new Volume(Center * scale, Quaternion.Identity, new Vector3(0, MathF.Max(0, Height * size.Y / 2 - radius), 0), radius);
    }
}
