namespace Gloamvale.Engine.Drawing.Tools;

/// <summary>A component that has something to show in the <see cref="DeveloperOverlay"/>, such as its sight rays.</summary>
public interface IOverlayDrawer
{
    /// <summary>In every frame in which the overlay is on and the component's object is active.</summary>
    void DrawOverlay(OverlayLines lines);
}

/// <summary>Lines in the world that are equally thin at any distance.</summary>
public sealed class OverlayLines : Drawable
{
    private const int CircleSides = 20;
    private const float HalfWidth = 0.0011f;

    /// <summary>A line is drawn a little nearer than it is, or it would flicker on the face whose edge it marks.</summary>
    private const float Nearer = 0.985f;

    private readonly List<(Vector3 From, Vector3 To, Color Color)> _lines = [];
    private Mesh _mesh = NewMesh(256);
    private Bounds _bounds;

    internal OverlayLines(bool showThroughWalls)
        : base([new Material(Shading.Unlit) { Blend = Blend.Alpha, IsTwoSided = true, IgnoresDepth = showThroughWalls }]) =>
        IgnoresRooms = true;

    internal override Mesh Geometry => _mesh;

    public void Line(Vector3 from, Vector3 to, Color color)
    {
        _bounds = (_lines.Count == 0 ? Bounds.Empty : _bounds).Including(from).Including(to);
        _lines.Add((from, to, color));
    }

    /// <summary>Level, unless it is turned.</summary>
    public void Circle(Vector3 center, float radius, Color color, Quaternion? rotation = null)
    {
        for (var side = 0; side < CircleSides; side++)
            Line(Corner(side), Corner(side + 1), color);

        Vector3 Corner(int index) => center + Vector3.Transform(
            Vector3.UnitZ * radius, (rotation ?? Quaternion.Identity) * Rotations.FromAngles(0, 360f * index / CircleSides));
    }

    /// <summary>The edges of a box, the outline of a sphere or a capsule.</summary>
    public void Shape(Volume volume, Color color)
    {
        var half = volume.HalfSize + new Vector3(volume.Radius, 0, volume.Radius);
        for (var turn = 0; turn < 4; turn++)
        {
            var around = Vector3.Transform(new Vector3(1, 0, volume.Radius > 0 ? 0 : 1), Rotations.FromAngles(0, 90 * turn));
            Line(At(around - Vector3.UnitY), At(around + Vector3.UnitY), color);
            for (var end = -1; end <= 1 && volume.Radius == 0; end += 2)
                Line(At(around with { Y = end }), At(new Vector3(around.Z, end, -around.X)), color);
        }

        for (var end = -1; end <= 1 && volume.Radius > 0; end += 2)
        {
            Circle(At(Vector3.UnitY * end), volume.Radius, color, volume.Rotation);
            Circle(At(Vector3.UnitY * end), volume.Radius, color, volume.Rotation * Rotations.FromAngles(90, 45 * end));
        }

        Vector3 At(Vector3 corner) => volume.Center + Vector3.Transform(corner * half, volume.Rotation);
    }

    internal void Clear() => _lines.Clear();

    internal override void Draw(DrawList list)
    {
        if (_lines.Count == 0)
            return;
        if (4 * _lines.Count > _mesh.Vertices.Length)
            _mesh = NewMesh(2 * _lines.Count);

        var eye = list.Viewpoint.Eye;
        for (var i = 0; i < _lines.Count; i++)
        {
            var (from, to, color) = _lines[i];
            var aside = Vector3.Cross(to - from, eye - from).Normalized() * HalfWidth;
            for (var corner = 0; corner < 4; corner++)
            {
                var sight = ((corner < 2 ? from : to) - eye) * Nearer;
                var position = eye + sight + aside * (corner % 2 == 0 ? sight.Length() : -sight.Length());
                _mesh.Vertices[4 * i + corner] = new Vertex(position, Vector3.UnitY, default) { Paint = color };
            }
        }

        _mesh.Parts[0] = new MeshPart(0, 6 * _lines.Count);
        _mesh.MarkChanged(LastBounds);
        list.Add(this, _mesh, Matrix4x4.Identity, Tint);
    }

    private protected override Bounds Measure() => _bounds.Grown(1);

    private protected override bool HasChangedShape() => true;

    private static Mesh NewMesh(int lines) => new(
        new Vertex[4 * lines],
        [.. Enumerable.Range(0, lines).SelectMany(i => new[] { 4 * i, 4 * i + 2, 4 * i + 3, 4 * i, 4 * i + 3, 4 * i + 1 })]);
}
