namespace Gloamvale.Engine.Drawing;

/// <summary>
/// The bounds of short runs of the triangles in one part of a large mesh. What an artist merged to save calls is mostly out of sight,
/// and what was modelled together lies together, so a call can list the stretches that are seen and pass over the rest.
/// </summary>
internal sealed class MeshPieces
{
    private const int Indices = 3 * 32;

    // Where none of so many neighbours is in sight, they aren't asked one by one.
    private const int Neighbours = 8;

    private readonly MeshPart _part;
    private readonly Bounds[] _inMesh;
    private readonly Bounds[] _bounds;
    private readonly Bounds[] _neighbourhoods;
    private readonly nint[] _offsets;
    private readonly uint[] _lengths;
    private int _stretches;

    public MeshPieces(MeshPart part, Bounds[] inMesh)
    {
        (_part, _inMesh) = (part, inMesh);
        _bounds = new Bounds[inMesh.Length];
        _neighbourhoods = new Bounds[(_bounds.Length + Neighbours - 1) / Neighbours];
        (_offsets, _lengths) = (new nint[(_bounds.Length + 1) / 2], new uint[(_bounds.Length + 1) / 2]);
    }

    /// <summary>Where each chosen stretch begins among the mesh's indices, in bytes.</summary>
    public ReadOnlySpan<nint> Offsets => _offsets.AsSpan(0, _stretches);

    /// <summary>How many indices each has.</summary>
    public ReadOnlySpan<uint> Lengths => _lengths.AsSpan(0, _stretches);

    public int ChosenTriangles { get; private set; }

    /// <summary>In the mesh's own space.</summary>
    public static Bounds[] BoundsIn(Mesh mesh, MeshPart part)
    {
        var bounds = new Bounds[(part.IndexCount + Indices - 1) / Indices];
        Array.Fill(bounds, Bounds.Empty);
        for (var i = 0; i < part.IndexCount; i++)
            bounds[i / Indices] = bounds[i / Indices].Including(mesh.Vertices[mesh.Indices[part.FirstIndex + i]].Position);
        return bounds;
    }

    public void Place(in Matrix4x4 meshToWorld)
    {
        for (var piece = 0; piece < _bounds.Length; piece++)
            _bounds[piece] = _inMesh[piece].Transformed(meshToWorld);

        Array.Fill(_neighbourhoods, Bounds.Empty);
        for (var piece = 0; piece < _bounds.Length; piece++)
            _neighbourhoods[piece / Neighbours] = _neighbourhoods[piece / Neighbours].Including(_bounds[piece]);
    }

    /// <summary>The choice holds until the next camera makes its own. False if nothing is in sight.</summary>
    public bool Choose(Drawable owner, CameraView view)
    {
        (_stretches, ChosenTriangles) = (0, 0);
        var lastChosen = int.MinValue;
        for (var piece = 0; piece < _bounds.Length; piece++)
        {
            if (piece % Neighbours == 0 && !view.ShowsNearby(owner, _neighbourhoods[piece / Neighbours]))
            {
                piece += Neighbours - 1;
                continue;
            }

            if (!view.ShowsNearby(owner, _bounds[piece]))
                continue;
            if (piece != lastChosen + 1)
                (_offsets[_stretches], _lengths[_stretches++]) = ((_part.FirstIndex + piece * Indices) * sizeof(int), 0);
            var length = Math.Min(Indices, _part.IndexCount - piece * Indices);
            _lengths[_stretches - 1] += (uint)length;
            ChosenTriangles += length / 3;
            lastChosen = piece;
        }
        return _stretches > 0;
    }
}
