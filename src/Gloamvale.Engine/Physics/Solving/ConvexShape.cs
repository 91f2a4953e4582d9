/*
 * Lets the solver use a box, sphere or capsule as a collision shape. Local is held in the body's
 * space, and support points, centre and ray hits are given there too, while InWorld and the
 * bounding box place it by a pose. A ray is turned into the volume's own axes, met as a box if
 * there is no radius and else as a capsule, and its normal is turned back.
 */
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Gloamvale.Engine.Physics.Solving;

/// <summary>A <see cref="Volume"/> as the solver sees it.</summary>
internal sealed class ConvexShape(Collider collider) : RigidBodyShape
{
    public Collider Collider => collider;

    /// <summary>In the space of the solver's body.</summary>
    public Volume Local { get; set; }

    public Volume InWorld => Local.Placed(RigidBody.Position, RigidBody.Orientation);

    public override void SupportMap(in JVector direction, out JVector result) => result = Local.FarthestPoint(direction);

    public override void GetCenter(out JVector point) => point = Local.Center;

    public override void CalculateBoundingBox(in JQuaternion orientation, in JVector position, out JBoundingBox box)
    {
        var (min, max) = Local.Placed(position, orientation).Bounds;
        box = new JBoundingBox(min, max);
    }

    /// <summary>A ray that starts inside misses.</summary>
    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        var back = Quaternion.Conjugate(Local.Rotation);
        // Turning keeps lengths, so the distance found here, in multiples of the direction's
        // length, also holds for the caller's ray.
        var from = Vector3.Transform((Vector3)origin - Local.Center, back);
        var along = Vector3.Transform(direction, back);
        (lambda, var outward) = Local.Radius > 0 ? EnterCapsule(from, along) : EnterBox(from, along);
        normal = Vector3.Transform(outward, Local.Rotation);
        return lambda > 0;
    }

    private (float Distance, Vector3 Normal) EnterBox(Vector3 from, Vector3 along)
    {
        // Starting at 0 makes a ray from inside return 0, which the caller takes as a miss.
        var (enter, leave, normal) = (0f, float.MaxValue, Vector3.Zero);
        for (var axis = 0; axis < 3; axis++)
        {
            var half = Local.HalfSize[axis];
            if (along[axis] == 0)
            {
                // A ray parallel to these two faces never crosses them, and dividing by zero is
                // avoided.
                if (MathF.Abs(from[axis]) > half)
                    return default;
                continue;
            }

            var sign = MathF.Sign(along[axis]);
            // With half 1, from -3 and along 2, it enters at 1 and leaves at 2.
            var near = (-sign * half - from[axis]) / along[axis];
            leave = MathF.Min(leave, (sign * half - from[axis]) / along[axis]);
            if (near > enter)
                (enter, normal) = (near, Vector3.Zero.WithElement(axis, -sign));
        }

        return enter <= leave ? (enter, normal) : default;
    }

    /// <summary>Enters the endless tube around the axis first; beyond the ends of the axis, the ball at that end decides.</summary>
    private (float Distance, Vector3 Normal) EnterCapsule(Vector3 from, Vector3 along)
    {
        var half = Local.HalfSize.Y;
        var flat = new Vector3(1, 0, 1);
        // Inside the tube the height is judged at the start itself.
        var distance = (from * flat).Length() <= Local.Radius ? 0 : EnterBall(from * flat, along * flat);
        var height = from.Y + along.Y * distance;
        if (MathF.Abs(height) > half)
            distance = EnterBall(from - new Vector3(0, MathF.CopySign(half, height), 0), along);
        // Written this way round, it also turns away not-a-number, which a plain "distance <= 0"
        // would let pass.
        if (!(distance > 0))
            return default;

        var point = from + along * distance;
        return (distance, Vector3.Normalize(point - new Vector3(0, Math.Clamp(point.Y, -half, half), 0)));
    }

    /// <summary>Not a number for a miss, negative from inside or behind.</summary>
    private float EnterBall(Vector3 from, Vector3 along)
    {
        var nearest = -Vector3.Dot(from, along) / along.LengthSquared();
        // Negative if the line passes outside the ball, so the root below is not a number.
        var depth = Local.Radius * Local.Radius - (from + along * nearest).LengthSquared();
        return nearest - MathF.Sqrt(depth / along.LengthSquared());
    }
}
