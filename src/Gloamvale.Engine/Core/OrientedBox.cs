/*
 * Describes a turned box by centre, full size and rotation; Matrix takes points from box to world,
 * while Contains brings a world point into the box's axes.
 */
namespace Gloamvale.Engine.Core;

/// <summary>A box that may be turned.</summary>
public readonly record struct OrientedBox(Vector3 Center, Vector3 Size, Quaternion Rotation)
{
    public OrientedBox(Vector3 center, Vector3 size) : this(center, size, Quaternion.Identity)
    {
    }

    /// <summary>Maps the cube from -1 to 1 onto this box.</summary>
    public Matrix4x4 Matrix =>
        Matrix4x4.CreateScale(Size / 2) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Center);

    public Bounds Bounds => new Bounds(-Vector3.One, Vector3.One).Transformed(Matrix);

    public bool Contains(Vector3 point, float margin = 0)
    {
        // The conjugate undoes a unit rotation. Faces count as inside: size 2 with margin 0.5
        // reaches 1.5 from the centre.
        var local = Vector3.Transform(point - Center, Quaternion.Conjugate(Rotation));
        return Vector3.LessThanOrEqualAll(Vector3.Abs(local), Size / 2 + new Vector3(margin));
    }
}
