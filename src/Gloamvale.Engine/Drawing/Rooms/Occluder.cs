namespace Gloamvale.Engine.Drawing.Rooms;

/// <summary>The solid core of a building: seen from outdoors, what stands wholly behind it is not drawn.</summary>
/// <param name="From">From nearer than this one might look in at one door and out at another.</param>
public readonly record struct Occluder(Bounds Core, float From)
{
    public bool IsFarFrom(Vector3 eye) => Vector3.DistanceSquared(Core.ClosestPoint(eye), eye) >= From * From;

    /// <summary>What a box hides is convex, so it is enough that it hides all eight corners.</summary>
    public bool Hides(in Bounds part, Vector3 eye)
    {
        if (Core.Intersects(part))
            return false;

        for (var corner = 0; corner < 8; corner++)
        {
            var share = new Vector3(corner & 1, (corner >> 1) & 1, corner >> 2);
            if (!IsBetween(eye, Vector3.Lerp(part.Min, part.Max, share)))
                return false;
        }
        return true;
    }

    private bool IsBetween(Vector3 eye, Vector3 point)
    {
        var sharePerMetre = Vector3.One / (point - eye);
        var (toMin, toMax) = ((Core.Min - eye) * sharePerMetre, (Core.Max - eye) * sharePerMetre);
        var (enters, leaves) = (Vector3.Min(toMin, toMax), Vector3.Max(toMin, toMax));
        var entry = MathF.Max(enters.X, MathF.Max(enters.Y, enters.Z));
        return entry > 0 && entry < MathF.Min(1, MathF.Min(leaves.X, MathF.Min(leaves.Y, leaves.Z)));
    }
}
