/*
 * Builds meshes by two routes. Flat shapes pass a size and face normals to Faces, which gives each
 * face four vertices of its own. Round shapes describe an outline of points with normals, which
 * Turned sweeps about the Y axis. An outline must run from top to bottom, because the triangles'
 * winding and the lathe's normals follow from that order.
 */
namespace Gloamvale.Engine.Drawing;

/// <summary>Simple meshes around the origin. Each call makes a new one: keep and share it, and its copies are drawn in one call.</summary>
public static class Shapes
{
    private const int Sides = 20;
    private const int RingsInQuarter = 5;

    /// <summary>Upright, and read by somebody who looks along +Z.</summary>
    public static Mesh Quad(float width = 1, float height = 1) =>
        Faces(new Vector3(width, height, 0), [-Vector3.UnitZ]);

    /// <summary>Flat, facing up.</summary>
    public static Mesh Plane(float width, float depth) => Faces(new Vector3(width, 0, depth), [Vector3.UnitY]);

    public static Mesh Box(Vector3 size) =>
        Faces(size, [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ]);

    public static Mesh Sphere(float radius = 0.5f) => Capsule(radius, 2 * radius);

    /// <summary>Upright; the height includes both caps.</summary>
    public static Mesh Capsule(float radius, float height)
    {
        // A height under twice the radius leaves no shaft, so the result is a sphere, taller than
        // asked.
        var shaft = MathF.Max(0, height / 2 - radius);
        var outline = new List<(Vector2, Vector2)>();
        foreach (var half in (ReadOnlySpan<int>)[0, 1])
        {
            for (var ring = 0; ring <= RingsInQuarter; ring++)
            {
                // The angle from the upper pole: half 0 runs from 0 to 90 degrees, half 1 from 90
                // to 180. The equator thus comes twice, once at each end of the shaft; in a sphere
                // the two coincide.
                var (sin, cos) = MathF.SinCos((half + (float)ring / RingsInQuarter) * MathF.PI / 2);
                outline.Add((new Vector2(sin * radius, cos * radius + (half == 0 ? shaft : -shaft)), new Vector2(sin, cos)));
            }
        }
        return Turned(outline);
    }

    public static Mesh Cylinder(float radius, float height)
    {
        Vector2 top = new(radius, height / 2), bottom = new(radius, -height / 2);
        // Rim points come twice, with the cap's normal and with the wall's, so that the edge looks
        // sharp.
        return Turned(
        [
            (top with { X = 0 }, Vector2.UnitY), (top, Vector2.UnitY),
            (top, Vector2.UnitX), (bottom, Vector2.UnitX),
            (bottom, -Vector2.UnitY), (bottom with { X = 0 }, -Vector2.UnitY),
        ]);
    }

    /// <summary>Turns a profile of (radius, height) points, from top to bottom, about the Y axis. Its corners stay sharp.</summary>
    public static Mesh Lathe(IReadOnlyList<Vector2> profile)
    {
        var outline = new List<(Vector2 Point, Vector2 Normal)>();
        for (var edge = 1; edge < profile.Count; edge++)
        {
            var (upper, lower) = (profile[edge - 1], profile[edge]);
            // Points outwards only while the profile runs downwards: from (1, 2) to (1, 0) it is
            // (2, 0), normalized to (1, 0).
            var normal = Vector2.Normalize(new Vector2(upper.Y - lower.Y, lower.X - upper.X));
            outline.Add((upper, normal));
            outline.Add((lower, normal));
        }

        return Turned(outline);
    }

    private static Mesh Faces(Vector3 size, Vector3[] normals)
    {
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        foreach (var normal in normals)
        {
            // An up parallel to the normal would make the cross product zero, so level faces take
            // Z.
            var up = normal.Y == 0 ? Vector3.UnitY : Vector3.UnitZ;
            var right = Vector3.Cross(normal, up);
            var first = vertices.Count;
            // V grows downwards. Size is applied last, so a side of zero cancels the offset along
            // the normal and the face passes through the origin.
            foreach (var uv in (ReadOnlySpan<Vector2>)[new(0, 0), new(1, 0), new(1, 1), new(0, 1)])
                vertices.Add(new Vertex((normal / 2 + right * (uv.X - 0.5f) + up * (0.5f - uv.Y)) * size, normal, uv));
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        return new Mesh([.. vertices], [.. indices]);
    }

    /// <summary>Turns an outline of (radius, height) points, from top to bottom, about the Y axis.</summary>
    private static Mesh Turned(List<(Vector2 Point, Vector2 Normal)> outline)
    {
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        for (var ring = 0; ring < outline.Count; ring++)
        {
            var (point, normal) = outline[ring];
            // Points repeated only to change the normal get no band, since its triangles would
            // have no area.
            var hasBandAbove = ring > 0 && Vector2.Distance(point, outline[ring - 1].Point) > 1e-6f;
            // One vertex more than sides: the last lies on the first but has U = 1 instead of 0,
            // or the picture would run backwards across the last side.
            for (var side = 0; side <= Sides; side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / Sides);
                var here = vertices.Count;
                var above = here - Sides - 1;
                // V counts rings, not height: a cylinder has six, so its wall spans only 0.4 to
                // 0.6.
                vertices.Add(new Vertex(
                    new Vector3(cos * point.X, point.Y, sin * point.X),
                    new Vector3(cos * normal.X, normal.Y, sin * normal.X),
                    new Vector2((float)side / Sides, ring / (outline.Count - 1f))));
                if (hasBandAbove && side < Sides)
                    indices.AddRange([above, above + 1, here + 1, above, here + 1, here]);
            }
        }
        return new Mesh([.. vertices], [.. indices]).WithFarShapes();
    }
}
