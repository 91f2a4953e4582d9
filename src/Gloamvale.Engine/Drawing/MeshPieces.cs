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

    private readonly Mesh _mesh;
    private readonly MeshPart _part;
    private readonly Bounds[] _bounds;
    private readonly Bounds[] _neighbourhoods;
    private readonly nint[] _offsets;
    private readonly uint[] _lengths;
    private int _stretches;

    public MeshPieces(Mesh mesh, MeshPart part)
    {
        (_mesh, _part) = (mesh, part);
        _bounds = new Bounds[(part.IndexCount + Indices - 1) / Indices];
        _neighbourhoods = new Bounds[(_bounds.Length + Neighbours - 1) / Neighbours];
        (_offsets, _lengths) = (new nint[(_bounds.Length + 1) / 2], new uint[(_bounds.Length + 1) / 2]);
    }

    /// <summary>Where each chosen stretch begins among the mesh's indices, in bytes.</summary>
    public ReadOnlySpan<nint> Offsets => _offsets.AsSpan(0, _stretches);

    /// <summary>How many indices each has.</summary>
    public ReadOnlySpan<uint> Lengths => _lengths.AsSpan(0, _stretches);

    public int ChosenTriangles { get; private set; }

    public void Measure(in Matrix4x4 meshToWorld)
    {
        Array.Fill(_bounds, Bounds.Empty);
        for (var i = 0; i < _part.IndexCount; i++)
        {
            var corner = _mesh.Vertices[_mesh.Indices[_part.FirstIndex + i]].Position;
            _bounds[i / Indices] = _bounds[i / Indices].Including(Vector3.Transform(corner, meshToWorld));
        }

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
