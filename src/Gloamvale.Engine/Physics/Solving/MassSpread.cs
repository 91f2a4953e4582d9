using Jitter2.LinearMath;

namespace Gloamvale.Engine.Physics.Solving;

internal static class MassSpread
{
    /// <summary>Spreads a mass evenly over the solid colliders. Round ones count as the box around them.</summary>
    public static (Vector3 Center, JSymmetricMatrix Inertia) Of(List<Collider> colliders, float mass)
    {
        var (center, total) = (Vector3.Zero, 0f);
        foreach (var collider in colliders)
        {
            center += RoomOf(collider) * collider.Fitted.Center;
            total += RoomOf(collider);
        }

        if (total == 0)
            return (Vector3.Zero, mass * JSymmetricMatrix.Identity);

        // About the centre from the start: a small thing that is far from its body's origin would else be lost in the rounding.
        center /= total;
        var inertia = JSymmetricMatrix.Zero;
        foreach (var collider in colliders)
        {
            var square = HalfSizeOf(collider) * HalfSizeOf(collider) / 3;
            var own = JSymmetricMatrix.Identity;
            (own.M11, own.M22, own.M33) = (square.Y + square.Z, square.X + square.Z, square.X + square.Y);
            own = JSymmetricMatrix.Transform(own, JMatrix.CreateFromQuaternion(collider.Fitted.Rotation));
            inertia += mass * RoomOf(collider) / total * (own + OffCenter(collider.Fitted.Center - center));
        }

        return (center, inertia);
    }

    private static Vector3 HalfSizeOf(Collider collider) =>
        Vector3.Max(collider.Fitted.HalfSize + new Vector3(collider.Fitted.Radius), new Vector3(0.005f));

    /// <summary>A trigger weighs nothing.</summary>
    private static float RoomOf(Collider collider) =>
        HalfSizeOf(collider) is var half && !collider.IsTrigger ? half.X * half.Y * half.Z : 0;

    private static JSymmetricMatrix OffCenter(JVector offset) =>
        offset.LengthSquared() * JSymmetricMatrix.Identity - JSymmetricMatrix.Outer(offset);
}
