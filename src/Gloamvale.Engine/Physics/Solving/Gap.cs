using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Gloamvale.Engine.Physics.Solving;

/// <summary>The shortest way from a volume to a shape.</summary>
/// <param name="Point">On the other shape.</param>
/// <param name="Direction">From the volume into the other shape.</param>
/// <param name="Width">Negative where they overlap.</param>
internal readonly record struct Gap(ConvexShape Other, Vector3 Point, Vector3 Direction, float Width)
{
    /// <summary>Cores as close as this may just as well overlap.</summary>
    private const float Touching = 0.001f;

    /// <summary>Round shapes are measured from their cores, which is exact where sampling their skin gives normals that wobble.</summary>
    public static Gap Between(Volume volume, ConvexShape other)
    {
        var (core, padding) = (other.Local with { Radius = 0 }, other.Local.Radius);
        ref var pose = ref other.RigidBody.Data;
        var own = volume with { Center = Vector3.Zero, Radius = 0 };
        var offset = (Vector3)pose.Position - volume.Center;
        var isApart = NarrowPhase.Distance(own, core, pose.Orientation, offset, out _, out var point, out var direction, out var width);
        if ((!isApart || width < Touching)
            && NarrowPhase.MprEpa(own, core, pose.Orientation, offset, out _, out var deepest, out var inward, out var depth))
        {
            (point, direction, width) = (deepest, inward, -depth);
        }

        // Cores that only just touch, such as a ball's centre that lies in a floor, have no direction between them.
        if (direction == JVector.Zero)
        {
            var swollen = own with { Radius = volume.Radius + padding + 0.01f };
            NarrowPhase.MprEpa(swollen, core, pose.Orientation, offset, out _, out _, out direction, out _);
        }

        return new Gap(other, volume.Center + (Vector3)(point - direction * padding), direction, width - volume.Radius - padding);
    }

    /// <summary>Whether there is none: far cheaper than to find out how deep they lie in each other.</summary>
    public static bool IsClosed(Volume volume, ConvexShape other)
    {
        var (core, padding) = (other.Local with { Radius = 0 }, other.Local.Radius);
        ref var pose = ref other.RigidBody.Data;
        var own = volume with { Center = Vector3.Zero, Radius = 0 };
        var offset = (Vector3)pose.Position - volume.Center;
        return !NarrowPhase.Distance(own, core, pose.Orientation, offset, out _, out _, out _, out var width)
            || width - volume.Radius - padding <= 0
            || (width < Touching && NarrowPhase.MprEpa(own, core, pose.Orientation, offset, out _, out _, out _, out _));
    }

    /// <summary>
    /// Whether it can close while the volume travels the way. The shapes lie on two sides of a slab as wide as the gap, and never meet
    /// unless the way leads through it. That is far cheaper than to follow the way.
    /// </summary>
    public bool MayClose(Vector3 way, float touching = Touching) => Width - Vector3.Dot(way, Direction) <= touching;

    /// <summary>
    /// The gap that closes first when the volume travels the way, and the share of the way that this takes (0 if they overlap).
    /// </summary>
    public static bool Ahead(Volume volume, Vector3 way, ConvexShape other, out Gap gap, out float share)
    {
        var own = volume with { Center = Vector3.Zero };
        var hits = other.Sweep(own, JQuaternion.Identity, volume.Center, way, out _, out var point, out var direction, out share);
        gap = new Gap(other, point, direction, share * Vector3.Dot(way, direction));
        return hits && share <= 1;
    }
}
