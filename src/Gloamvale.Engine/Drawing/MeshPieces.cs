namespace Gloamvale.Engine.Drawing;

/// <summary>
/// The bounds of short runs of a large mesh's triangles. What an artist merged to save calls is mostly out of sight, and what
/// was modelled together lies together, so a call can begin at the first run that is seen and end with the last.
/// </summary>
internal sealed class MeshPieces
{
    private const int Indices = 3 * 32;

    private readonly Dictionary<MeshPart, Bounds[]> _bounds = [];

    public MeshPieces(Mesh mesh, Matrix4x4 meshToWorld)
    {
        foreach (var part in mesh.Parts)
        {
            var pieces = _bounds[part] = new Bounds[(part.IndexCount + Indices - 1) / Indices];
            Array.Fill(pieces, Bounds.Empty);
            for (var i = 0; i < part.IndexCount; i++)
            {
                var corner = mesh.Vertices[mesh.Indices[part.FirstIndex + i]].Position;
                pieces[i / Indices] = pieces[i / Indices].Including(Vector3.Transform(corner, meshToWorld));
            }
        }
    }

    public MeshPart Trim(MeshPart part, Drawable owner, CameraView view)
    {
        var pieces = _bounds[part];
        var (first, end) = (0, pieces.Length);
        while (first < end && !view.ShowsNearby(owner, pieces[first]))
            first++;
        while (first < end && !view.ShowsNearby(owner, pieces[end - 1]))
            end--;
        var count = Math.Min(end * Indices, part.IndexCount) - first * Indices;
        return first == end ? default : new MeshPart(part.FirstIndex + first * Indices, count);
    }
}
