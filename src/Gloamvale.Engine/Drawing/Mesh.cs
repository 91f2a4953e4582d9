using Gloamvale.Engine.Drawing.Gpu;

namespace Gloamvale.Engine.Drawing;

/// <summary>The run of a mesh's indices that one material covers.</summary>
public readonly record struct MeshPart(int FirstIndex, int IndexCount);

/// <summary>Chooses the paint of a corner that has its own one.</summary>
public delegate Color Painter(in Vertex vertex, int part);

/// <summary>Triangles whose corners run clockwise when seen from the front. Many renderers may share one mesh.</summary>
public sealed class Mesh
{
    internal MeshBuffers? Buffers;

    private Vertex.PackedPaint[]? _ownPaints;
    private bool _sharesVertices;
    private Bounds[][]? _pieces;

    public Mesh(Vertex[] vertices, int[] indices, MeshPart[]? parts = null)
    {
        // The graphics driver would read beyond its buffer instead of complaining.
        if (indices.AsSpan().ContainsAnyExceptInRange(0, vertices.Length - 1) || (vertices.Length == 0 && indices.Length > 0))
            throw new ArgumentException("An index names no vertex.", nameof(indices));
        Vertices = vertices;
        Indices = indices;
        Parts = parts is [_, ..] ? parts : [new MeshPart(0, indices.Length)];
        MarkChanged();
    }

    /// <summary>May be written in place; call <see cref="MeshRenderer.MarkReshaped"/> afterwards.</summary>
    public Vertex[] Vertices { get; private set; }

    public int[] Indices { get; }
    public MeshPart[] Parts { get; }
    public Bounds Bounds { get; private set; }
    public int TriangleCount => Indices.Length / 3;

    /// <summary>The vertices already hold the light of every baked lamp.</summary>
    public bool HasBakedLight { get; init; }

    /// <summary>Rises when its shape may have changed.</summary>
    internal int Version { get; private set; }

    /// <summary>Rises when anything has changed, and the graphics card needs it again.</summary>
    internal int Revision { get; private set; }

    /// <summary>From fine to coarse. A mesh that is changed loses them.</summary>
    internal FarShape[] FarShapes { get; private set; } = [];

    /// <summary>From afar it will be drawn with fewer triangles.</summary>
    internal Mesh WithFarShapes(BoneWeights[]? weights = null)
    {
        FarShapes = FarShape.AllOf(this, weights);
        return this;
    }

    /// <summary>For each part. A level's take long, so its file's reader measures them ahead.</summary>
    internal Bounds[][] MeasurePieces() => _pieces ??= Array.ConvertAll(Parts, part => MeshPieces.BoundsIn(this, part));

    /// <summary>Itself at step 0.</summary>
    internal Mesh AtStep(int step) => step == 0 ? this : FarShapes[step - 1].Mesh;

    /// <summary>For another game in this process. Both have the same vertices until the copy is painted.</summary>
    internal Mesh Copy()
    {
        var copy = (Mesh)MemberwiseClone();
        copy._sharesVertices = true;
        copy.FarShapes = Array.ConvertAll(FarShapes, static far => far with { Mesh = far.Mesh.Copy() });
        return copy;
    }

    internal void MarkChanged()
    {
        var bounds = Vertices.Length > 0 ? Bounds.Empty : default;
        foreach (ref var vertex in Vertices.AsSpan())
            bounds = bounds.Including(vertex.Position);
        MarkChanged(bounds);
    }

    internal void MarkChanged(Bounds bounds)
    {
        (Bounds, FarShapes, _pieces) = (bounds, [], null);
        Version++;
        Revision++;
    }

    /// <summary>
    /// Gives corners other paints, in place: all that shows the mesh changes with it, and its shape, shadow and far shapes stay.
    /// It is always painted over its own paints, which come back with null.
    /// </summary>
    public void Repaint(Painter? painter)
    {
        if (painter is null && _ownPaints is null)
            return;

        var own = _ownPaints ??= Array.ConvertAll(Vertices, vertex => vertex.Packed);
        var paints = (Vertex.PackedPaint[])own.Clone();
        if (painter is null)
            _ownPaints = null;
        else
            Paint(painter, own, paints);

        if (!Write(paints))
            return;
        foreach (var far in FarShapes)
            far.Mesh.Write(Array.ConvertAll(far.Sources, source => paints[source]));
    }

    private void Paint(Painter painter, Vertex.PackedPaint[] own, Vertex.PackedPaint[] paints)
    {
        var isDone = new bool[Vertices.Length];
        for (var part = 0; part < Parts.Length; part++)
        {
            foreach (var index in Indices.AsSpan(Parts[part].FirstIndex, Parts[part].IndexCount))
            {
                if (isDone[index])
                    continue;
                isDone[index] = true;
                var vertex = Vertices[index] with { Packed = own[index] };
                vertex.Paint = painter(vertex, part);
                paints[index] = vertex.Packed;
            }
        }
    }

    private bool Write(Vertex.PackedPaint[] paints)
    {
        if (_sharesVertices)
            (Vertices, _sharesVertices) = ([.. Vertices], false);

        var hasChanged = false;
        for (var i = 0; i < paints.Length; i++)
        {
            hasChanged |= Vertices[i].Packed != paints[i];
            Vertices[i].Packed = paints[i];
        }

        if (hasChanged)
            Revision++;
        return hasChanged;
    }
}
