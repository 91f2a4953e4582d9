using Jitter2.LinearMath;

namespace Gloamvale.Engine.Physics.Solving;

internal static class MassSpread
{
    /// <summary>Spreads a mass evenly over the solid colliders. Round ones count as the box around them.</summary>
    public static (Vector3 Center, JSymmetricMatrix Inertia) Of(List<Collider> colliders, float mass)
    {
        var center = Vector3.Zero;
        var inertia = JSymmetricMatrix.Zero;
        var total = 0f;
        foreach (var collider in colliders)
        {
            if (collider.IsTrigger)
                continue;

            var volume = collider.Fitted;
            var half = volume.HalfSize + new Vector3(volume.Radius);
            half = Vector3.Max(half, new Vector3(0.005f));
            var share = half.X * half.Y * half.Z;
            var square = half * half / 3;
            var own = JSymmetricMatrix.Identity;
            (own.M11, own.M22, own.M33) = (square.Y + square.Z, square.X + square.Z, square.X + square.Y);
            inertia += share * (JSymmetricMatrix.Transform(own, JMatrix.CreateFromQuaternion(volume.Rotation)) + OffCenter(volume.Center));
            center += share * volume.Center;
            total += share;
        }

        if (total == 0)
            return (center, mass * JSymmetricMatrix.Identity);

        center /= total;
        return (center, mass * (1 / total * inertia - OffCenter(center)));
    }

    private static JSymmetricMatrix OffCenter(JVector offset) =>
        offset.LengthSquared() * JSymmetricMatrix.Identity - JSymmetricMatrix.Outer(offset);
}
