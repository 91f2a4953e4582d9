using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Gloamvale.Engine.Physics;

/// <summary>A box, sphere or capsule. All three are one figure: a box, which may be a line or a point, padded by a radius.</summary>
public readonly record struct Volume(Vector3 Center, Quaternion Rotation, Vector3 HalfSize, float Radius) : ISupportMappable
{
    public static Volume Box(Vector3 center, Vector3 size, Quaternion rotation) => new(center, rotation, Vector3.Abs(size) / 2, 0);

    public static Volume Sphere(Vector3 center, float radius) => new(center, Quaternion.Identity, Vector3.Zero, radius);

    /// <summary>The capsule around the line between two points.</summary>
    public static Volume Capsule(Vector3 from, Vector3 to, float radius) =>
        new((from + to) / 2, Rotations.FromTo(Vector3.UnitY, to - from), new Vector3(0, Vector3.Distance(from, to) / 2, 0), radius);

    /// <summary>This volume, given in the space of something that stands at the position, in the space around that.</summary>
    public Volume Placed(Vector3 position, Quaternion rotation) =>
        this with { Center = position + Vector3.Transform(Center, rotation), Rotation = rotation * Rotation };

    public Bounds Bounds
    {
        get
        {
            var reach = Vector3.Abs(Vector3.Transform(Vector3.UnitX, Rotation)) * HalfSize.X
                + Vector3.Abs(Vector3.Transform(Vector3.UnitY, Rotation)) * HalfSize.Y
                + Vector3.Abs(Vector3.Transform(Vector3.UnitZ, Rotation)) * HalfSize.Z
                + new Vector3(Radius);
            return new Bounds(Center - reach, Center + reach);
        }
    }

    internal Vector3 FarthestPoint(Vector3 direction)
    {
        var corner = Vector3.CopySign(HalfSize, Vector3.Transform(direction, Quaternion.Conjugate(Rotation)));
        var point = Center + Vector3.Transform(corner, Rotation);
        return Radius > 0 && direction.Length() is > 0 and var length ? point + direction * (Radius / length) : point;
    }

    void ISupportMappable.SupportMap(in JVector direction, out JVector result) => result = FarthestPoint(direction);

    void ISupportMappable.GetCenter(out JVector point) => point = Center;
}
