using System.Runtime.InteropServices;

namespace Gloamvale.Engine.Drawing;

/// <summary>
/// A coarser copy of a mesh, for where its details are too small to be seen. All corners in one cell of a grid are drawn together,
/// and the triangles that shrink to nothing are left out. The others keep their paint and light, so the change doesn't show.
/// </summary>
/// <param name="Sources">For each vertex, the one of the full mesh that it was.</param>
internal sealed record FarShape(float CellSize, Mesh Mesh, int[] Sources)
{
    private const int FewestTriangles = 40;
    private const int FinestCells = 64;
    private const int CoarsestCells = 4;

    /// <summary>Each shape may cost a call of its own, so it has to save something.</summary>
    private const float MostKept = 0.7f;

    /// <summary>From fine to coarse.</summary>
    /// <param name="weights">Of a skinned mesh: what hangs on different bones stays apart.</param>
    public static FarShape[] AllOf(Mesh mesh, BoneWeights[]? weights = null)
    {
        List<FarShape> shapes = [];
        var (size, triangles) = (mesh.Bounds.Size, mesh.TriangleCount);
        var longest = MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        for (var cells = FinestCells; cells >= CoarsestCells && triangles >= FewestTriangles && longest > 0; cells /= 2)
        {
            var shape = Of(mesh, longest / cells, weights);
            if (shape.Mesh.TriangleCount == 0 || shape.Mesh.TriangleCount > triangles * MostKept)
                continue;
            shapes.Add(shape);
            triangles = shape.Mesh.TriangleCount;
        }
        return [.. shapes];
    }

    private static FarShape Of(Mesh mesh, float cellSize, BoneWeights[]? weights)
    {
        var (cellOf, middles) = Cells(mesh, cellSize, weights);
        var (sources, indices, parts) = (new List<int>(mesh.Vertices.Length), new List<int>(mesh.Indices.Length), new List<MeshPart>());
        var numbers = new int[mesh.Vertices.Length];
        Array.Fill(numbers, -1);
        foreach (var part in mesh.Parts)
        {
            var first = indices.Count;
            for (var i = part.FirstIndex; i < part.FirstIndex + part.IndexCount; i += 3)
            {
                var corners = mesh.Indices.AsSpan(i, 3);
                var (a, b, c) = (cellOf[corners[0]], cellOf[corners[1]], cellOf[corners[2]]);
                if (a == b || b == c || c == a)
                    continue;
                foreach (var corner in corners)
                {
                    if (numbers[corner] < 0)
                    {
                        numbers[corner] = sources.Count;
                        sources.Add(corner);
                    }
                    indices.Add(numbers[corner]);
                }
            }
            parts.Add(new MeshPart(first, indices.Count - first));
        }

        Vertex[] vertices = [.. sources.Select(source => mesh.Vertices[source] with { Position = middles[cellOf[source]] })];
        return new FarShape(cellSize, new Mesh(vertices, [.. indices], [.. parts]) { HasBakedLight = mesh.HasBakedLight }, [.. sources]);
    }

    private static (int[] CellOf, Vector3[] Middles) Cells(Mesh mesh, float cellSize, BoneWeights[]? weights)
    {
        var (cellOf, sums) = (new int[mesh.Vertices.Length], new Vector4[mesh.Vertices.Length]);
        Dictionary<int, int> firstIn = new(cellOf.Length / 2);
        for (var i = 0; i < cellOf.Length; i++)
        {
            var position = mesh.Vertices[i].Position;
            var place = (position - mesh.Bounds.Min) / cellSize;
            var key = (int)place.X | (int)place.Y << 8 | (int)place.Z << 16 | (weights?[i].A ?? 0) << 24;
            ref var first = ref CollectionsMarshal.GetValueRefOrAddDefault(firstIn, key, out var isKnown);
            cellOf[i] = first = isKnown ? first : i;
            sums[cellOf[i]] += new Vector4(position, 1);
        }
        return (cellOf, Array.ConvertAll(sums, sum => sum.AsVector3() / MathF.Max(sum.W, 1)));
    }
}
