/*
 * Builds a camera-facing strip of triangles on the processor, anew in each Draw because its shape
 * depends on the eye. A subclass supplies only PointCount and PointAt, in world space, and both
 * Draw and Measure read them. The mesh is kept between calls and replaced only when the points
 * outgrow it.
 */
namespace Gloamvale.Engine.Drawing.Effects;

/// <summary>A band through points that turns its face to the viewer; width and colour change from its start to its end.</summary>
public abstract class Ribbon(Material material) : Drawable([material])
{
    private Mesh _mesh = NewMesh(32);

    public float StartWidth { get; set; } = 0.05f;
    public float EndWidth { get; set; } = 0.05f;
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White;

    internal override Mesh Geometry => _mesh;

    private protected abstract int PointCount { get; }

    internal override void Draw(DrawList list)
    {
        var count = PointCount;
        if (count < 2)
            return;
        // Makes room for twice the points, so a growing band seldom needs a new mesh: 33 points
        // exceed the first 64 vertices and get 132.
        if (2 * count > _mesh.Vertices.Length)
            _mesh = NewMesh(2 * count);
        for (var i = 0; i < count; i++)
        {
            var (point, share) = PointAt(i);
            var toEye = (list.Viewpoint.Eye - point).Normalized();
            // The direction between both neighbours smooths the bends; at the ends the point
            // itself stands in for the missing one.
            var along = PointAt(Math.Min(i + 1, count - 1)).Point - PointAt(Math.Max(i - 1, 0)).Point;
            var aside = Vector3.Cross(along, toEye).Normalized() * float.Lerp(StartWidth, EndWidth, share) / 2;
            var paint = Color.Lerp(StartColor, EndColor, share);
            _mesh.Vertices[2 * i] = new Vertex(point + aside, toEye, new Vector2(share, 0)) { Paint = paint };
            _mesh.Vertices[2 * i + 1] = new Vertex(point - aside, toEye, new Vector2(share, 1)) { Paint = paint };
        }
        // The indices cover the full capacity, so only the segments in use are drawn: 3 points
        // make 12 indices.
        _mesh.Parts[0] = new MeshPart(0, 6 * (count - 1));
        _mesh.MarkChanged(LastBounds);
        list.Add(this, _mesh, Matrix4x4.Identity, Tint);
    }

    /// <summary>A point in the world, and how far along the band it lies, 0 to 1.</summary>
    private protected abstract (Vector3 Point, float Share) PointAt(int index);

    private protected override Bounds Measure()
    {
        var bounds = Bounds.Around(PointCount > 0 ? PointAt(0).Point : Object.Position, Vector3.Zero);
        for (var i = 1; i < PointCount; i++)
            bounds = bounds.Including(PointAt(i).Point);
        // The points are only the middle line, so the box grows by the larger width.
        return bounds.Grown(MathF.Max(StartWidth, EndWidth));
    }

    private protected override bool HasChangedShape() => true;

    private protected static Material PlainMaterial() => new(Shading.Unlit) { Blend = Blend.Alpha, IsTwoSided = true };

    private static Mesh NewMesh(int points) => new(
        new Vertex[2 * points],
        [.. Enumerable.Range(0, points - 1).SelectMany(i => new[] { 2 * i, 2 * i + 2, 2 * i + 3, 2 * i, 2 * i + 3, 2 * i + 1 })]);
}
