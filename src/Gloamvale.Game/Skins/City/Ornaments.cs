using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins.City;

/// <summary>
/// Draws the ornaments of the whole town in as few calls as a single house would take: those that are seen from afar are one mesh,
/// and the small ones another.
/// </summary>
internal sealed class Ornaments(Scene scene)
{
    private const float NearReach = 28;

    private readonly Group _far = new(float.PositiveInfinity);
    private readonly Group _near = new(NearReach);

    public void Show(IReadOnlyDictionary<(QuarterId Quarter, CategoryId Category), ModelNode?> looks)
    {
        Show(_far, [.. looks.Where(look => look.Key.Category != CategoryId.Decor).Select(look => look.Value).OfType<ModelNode>()]);
        Show(_near, [.. looks.Where(look => look.Key.Category == CategoryId.Decor).Select(look => look.Value).OfType<ModelNode>()]);
    }

    private void Show(Group group, ModelNode[] looks)
    {
        if (group.Looks.SequenceEqual(looks))
            return;

        var old = group.Object;
        (group.Looks, group.Object) = (looks, looks.Any(look => look.Mesh is not null) ? Add(looks, group.Reach) : null);
        old?.Destroy();
    }

    private SceneObject Add(ModelNode[] looks, float reach)
    {
        // All bundles take their paints from one palette, so materials of one name are alike.
        var byMaterial = looks.Where(look => look.Mesh is not null).SelectMany(Parts).GroupBy(piece => piece.Material.Name).ToArray();
        var thing = scene.Add(nameof(Ornaments));
        thing.Add(new MeshRenderer(Merge(byMaterial), Array.ConvertAll(byMaterial, pieces => pieces.First().Material))
        {
            // A new shadow would have all others of the town drawn again.
            CastsShadow = false,
            IsStill = true,
            IsCulledInPieces = true,
            Reach = reach,
            Rooms = [scene.Runtime.Drawing.Rooms.Outside],
        });
        return thing;
    }

    private static IEnumerable<Piece> Parts(ModelNode look) =>
        look.Mesh!.Parts.Zip(look.Materials, (part, material) => Piece.Of(look.Mesh, part, material));

    private static Mesh Merge(IEnumerable<Piece>[] byMaterial)
    {
        var all = byMaterial.SelectMany(pieces => pieces).ToList();
        var vertices = new Vertex[all.Sum(piece => piece.VertexCount)];
        var indices = new int[all.Sum(piece => piece.Part.IndexCount)];
        var parts = new List<MeshPart>(byMaterial.Length);
        var (vertex, index) = (0, 0);
        foreach (var pieces in byMaterial)
        {
            var first = index;
            foreach (var (mesh, part, _, firstVertex, vertexCount) in pieces)
            {
                mesh.Vertices.AsSpan(firstVertex, vertexCount).CopyTo(vertices.AsSpan(vertex));
                foreach (var corner in mesh.Indices.AsSpan(part.FirstIndex, part.IndexCount))
                    indices[index++] = corner - firstVertex + vertex;
                vertex += vertexCount;
            }
            parts.Add(new MeshPart(first, index - first));
        }

        return new Mesh(vertices, indices, [.. parts]) { HasBakedLight = true };
    }

    private sealed class Group(float reach)
    {
        public float Reach => reach;
        public ModelNode[] Looks { get; set; } = [];
        public SceneObject? Object { get; set; }
    }

    /// <summary>A part of a mesh, and the run of vertices that it uses.</summary>
    private readonly record struct Piece(Mesh Mesh, MeshPart Part, Material Material, int FirstVertex, int VertexCount)
    {
        public static Piece Of(Mesh mesh, MeshPart part, Material material)
        {
            var (least, most) = (mesh.Vertices.Length, -1);
            foreach (var index in mesh.Indices.AsSpan(part.FirstIndex, part.IndexCount))
                (least, most) = (Math.Min(least, index), Math.Max(most, index));
            return new Piece(mesh, part, material, least, Math.Max(most - least + 1, 0));
        }
    }
}
