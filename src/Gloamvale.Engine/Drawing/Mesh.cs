using Gloamvale.Engine.Drawing.Gpu;

namespace Gloamvale.Engine.Drawing;

/// <summary>The run of a mesh's indices that one material covers.</summary>
public readonly record struct MeshPart(int FirstIndex, int IndexCount);

/// <summary>Triangles whose corners run clockwise when seen from the front. Many renderers may share one mesh.</summary>
public sealed class Mesh
{
    internal MeshBuffers? Buffers;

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

    /// <summary>May be written in place; call <see cref="MarkChanged()"/> afterwards.</summary>
    public Vertex[] Vertices { get; }

    public int[] Indices { get; }
    public MeshPart[] Parts { get; }
    public Bounds Bounds { get; private set; }
    public int TriangleCount => Indices.Length / 3;

    /// <summary>The vertices already hold the light of every baked lamp.</summary>
    public bool HasBakedLight { get; init; }

    internal int Version { get; private set; }

    /// <summary>From fine to coarse. A mesh that is changed loses them.</summary>
    internal FarShape[] FarShapes { get; private set; } = [];

    /// <summary>From afar it will be drawn with fewer triangles.</summary>
    internal Mesh WithFarShapes(BoneWeights[]? weights = null)
    {
        FarShapes = FarShape.AllOf(this, weights);
        return this;
    }

    /// <summary>Itself at step 0.</summary>
    internal Mesh AtStep(int step) => step == 0 ? this : FarShapes[step - 1].Mesh;

    public void MarkChanged()
    {
        var bounds = Vertices.Length > 0 ? Bounds.Empty : default;
        foreach (ref var vertex in Vertices.AsSpan())
            bounds = bounds.Including(vertex.Position);
        MarkChanged(bounds);
    }

    internal void MarkChanged(Bounds bounds)
    {
        (Bounds, FarShapes) = (bounds, []);
        Version++;
    }
}
