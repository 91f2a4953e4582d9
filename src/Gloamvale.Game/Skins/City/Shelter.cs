/*
 * Lays a grid of square cells over the ground plan of the given meshes, and keeps for a cell the
 * height of the highest triangle over its centre. The constructor sizes the grid and feeds the
 * triangles to Add; Covers then reads a single cell. Both go through Column and Row, so they agree
 * on which cell a place belongs to.
 */
namespace Gloamvale.Game.Skins.City;

/// <summary>Knows what stands under a roof or a tree, where neither snow nor powder falls. It is a map of the highest surfaces.</summary>
internal sealed class Shelter
{
    private const float Cell = 0.4f;
    private const float Headroom = 1.4f;

    /// <summary>In square metres: strings and leaves keep nothing dry.</summary>
    private const float SmallestRoof = 0.15f;

    private readonly Bounds _bounds;
    private readonly int _width;
    private readonly float[] _heights;

    public Shelter(IReadOnlyList<MeshRenderer> things)
    {
        _bounds = things.Aggregate(Bounds.Empty, static (all, thing) => all.Including(thing.Bounds));
        // The extra cell holds the far edge: 9 m make 22.5 cells, so columns 0 to 22 are needed,
        // which is 23.
        _width = (int)(_bounds.Size.X / Cell) + 1;
        _heights = new float[_width * ((int)(_bounds.Size.Z / Cell) + 1)];
        Array.Fill(_heights, float.NegativeInfinity);
        foreach (var thing in things)
        {
            var corners = Array.ConvertAll(thing.Mesh.Vertices, vertex => thing.Object.ToWorld(vertex.Position));
            for (var i = 0; i + 2 < thing.Mesh.Indices.Length; i += 3)
                Add(corners[thing.Mesh.Indices[i]], corners[thing.Mesh.Indices[i + 1]], corners[thing.Mesh.Indices[i + 2]]);
        }
    }

    /// <summary>
    /// The bounds are tested first, as they keep the index inside the array. A cell without a roof
    /// holds negative infinity and so covers nothing.
    /// </summary>
    public bool Covers(Vector3 place) =>
        _bounds.Contains(place) && _heights[Column(place.X) + Row(place.Z) * _width] > place.Y + Headroom;

    private int Column(float x) => (int)((x - _bounds.Min.X) / Cell);

    private int Row(float z) => (int)((z - _bounds.Min.Z) / Cell);

    private void Add(Vector3 a, Vector3 b, Vector3 c)
    {
        // Seen from above, twice as large as it is.
        var area = (b.X - a.X) * (c.Z - a.Z) - (c.X - a.X) * (b.Z - a.Z);
        // Drops walls too, which have no area from above, and so keeps zero out of the divisions
        // below.
        if (MathF.Abs(area) < 2 * SmallestRoof)
            return;

        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (var row = Row(min.Z); row <= Row(max.Z); row++)
        {
            for (var column = Column(min.X); column <= Column(max.X); column++)
            {
                var (x, z) = (_bounds.Min.X + (column + 0.5f) * Cell, _bounds.Min.Z + (row + 0.5f) * Cell);
                // The shares of b and c in the cell's centre. Dividing by the signed area makes
                // them come out alike for either winding.
                var (toB, toC) = (((x - a.X) * (c.Z - a.Z) - (c.X - a.X) * (z - a.Z)) / area,
                    ((b.X - a.X) * (z - a.Z) - (x - a.X) * (b.Z - a.Z)) / area);
                if (toB < 0 || toC < 0 || toB + toC > 1)
                    continue;
                ref var height = ref _heights[column + row * _width];
                height = MathF.Max(height, a.Y + (b.Y - a.Y) * toB + (c.Y - a.Y) * toC);
            }
        }
    }
}
