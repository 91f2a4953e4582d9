using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Navigation;

/// <summary>A box, ready to say what it does to a floor and to a body that stands near it.</summary>
/// <remarks>A load asks it millions of times, and precompiled code would call every step of the vector arithmetic.</remarks>
internal readonly struct NavSolid
{
    private static readonly Vector3[] Rim =
        [.. Enumerable.Range(0, 8).Select(step => new Vector3(float.SinPi(step / 4f), 0, float.CosPi(step / 4f)))];

    private readonly OrientedBox _box;
    private readonly Quaternion _toBox;
    private readonly Vector3 _up;
    private readonly bool _isUpright;

    public NavSolid(OrientedBox box)
    {
        _box = box;
        _toBox = Quaternion.Conjugate(box.Rotation);
        _up = Vector3.Transform(Vector3.UnitY, _toBox);
        _isUpright = MathF.Abs(_up.Y) > 0.9999f;
        Bounds = box.Bounds;
    }

    public Bounds Bounds { get; }

    /// <summary>Where the vertical line through a point enters and leaves the box, and the face it leaves by.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool Pierce(Vector3 point, out float bottom, out float top, out Vector3 normal)
    {
        var start = Vector3.Transform(point.Flat() - _box.Center, _toBox);
        (bottom, top, normal) = (float.MinValue, float.MaxValue, default);
        for (var axis = 0; axis < 3; axis++)
        {
            var (half, rise) = (_box.Size[axis] / 2, _up[axis]);
            if (MathF.Abs(rise) < 1e-5f)
            {
                if (MathF.Abs(start[axis]) > half + 1e-4f)
                    return false;
                continue;
            }

            var face = MathF.CopySign(half, rise);
            bottom = Math.Max(bottom, (-face - start[axis]) / rise);
            if ((face - start[axis]) / rise is var exit && exit < top)
                (top, normal) = (exit, Vector3.Zero.WithElement(axis, MathF.Sign(rise)));
        }

        normal = Vector3.Transform(normal, _box.Rotation);
        return bottom <= top;
    }

    /// <summary>Whether the box takes any of the room that a body needs above these feet.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool Hinders(Vector3 feet, NavBody body)
    {
        var (knees, head) = (feet.Y + body.Climb, feet.Y + body.Height - 0.01f);
        if (Bounds.Max.Y <= knees || Bounds.Min.Y >= head)
            return false;

        var radius = body.Radius - 0.03f;
        if (_isUpright)
        {
            var outside = Vector3.Abs(Vector3.Transform(feet - _box.Center, _toBox)) - _box.Size / 2;
            return Vector3.Max(outside, Vector3.Zero).Flat().Length() < radius;
        }

        // A tilted box is felt for on three rings, near enough to each other for a railing.
        for (var ring = 1; ring <= 3; ring++)
        {
            foreach (var side in Rim)
            {
                if (Pierce(feet + side * (radius * ring / 3), out var bottom, out var top, out _) && top > knees && bottom < head)
                    return true;
            }
        }

        return false;
    }
}
