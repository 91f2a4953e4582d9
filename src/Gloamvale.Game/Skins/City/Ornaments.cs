using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins.City;

/// <summary>
/// Draws the ornaments of the whole town in as few calls as a single house would take: those that are seen from afar are one mesh,
/// and the small ones one for each quarter.
/// </summary>
internal sealed class Ornaments(Scene scene)
{
    private const float NearReach = 28;

    private readonly Dictionary<QuarterId, (ModelNode[] Looks, SceneObject? Object)> _shown = [];

    public void Show(IReadOnlyDictionary<(QuarterId Quarter, CategoryId Category), ModelNode?> looks)
    {
        var groups = looks.ToLookup(
            look => look.Key.Category == CategoryId.Decor ? look.Key.Quarter : QuarterId.None,
            look => look.Value is { Mesh: not null } node ? node : null);
        foreach (var group in groups)
            Show(group.Key, [.. group.OfType<ModelNode>()]);
    }

    private void Show(QuarterId group, ModelNode[] looks)
    {
        var old = _shown.GetValueOrDefault(group);
        if (old.Looks is not null && old.Looks.SequenceEqual(looks))
            return;

        _shown[group] = (looks, looks is [] ? null : Add(group, looks));
        old.Object?.Destroy();
    }

    private SceneObject Add(QuarterId group, ModelNode[] looks)
    {
        // All bundles take their paints from one palette, so materials of one name are alike.
        var pieces = looks.SelectMany(look => look.Materials.Zip(look.Mesh!.Parts), (look, part) => (look.Mesh, Material: part.First, Part: part.Second))
            .ToLookup(piece => piece.Material.Name);
        var (vertices, indices, parts) = (new List<Vertex>(), new List<int>(), new List<MeshPart>());
        foreach (var pieceGroup in pieces)
        {
            var first = indices.Count;
            foreach (var (mesh, _, part) in pieceGroup)
                Append(mesh!, part, vertices, indices);
            parts.Add(new MeshPart(first, indices.Count - first));
        }

        var merged = new Mesh([.. vertices], [.. indices], [.. parts]) { HasBakedLight = true };
        var thing = scene.Add($"Ornaments_{group}");
        thing.Add(new MeshRenderer(merged, [.. pieces.Select(each => each.First().Material)])
        {
            // A new shadow would have all others of the town drawn again.
            CastsShadow = false,
            IsStill = true,
            IsCulledInPieces = true,
            Reach = group == QuarterId.None ? float.PositiveInfinity : NearReach,
            Rooms = [scene.Runtime.Drawing.Rooms.Outside],
        });
        return thing;
    }

    // The corners of one part lie together in a file.
    private static void Append(Mesh mesh, MeshPart part, List<Vertex> vertices, List<int> indices)
    {
        var run = mesh.Indices.AsSpan(part.FirstIndex, part.IndexCount);
        if (run.IsEmpty)
            return;

        var (least, most) = (int.MaxValue, 0);
        foreach (var index in run)
            (least, most) = (Math.Min(least, index), Math.Max(most, index));
        var moved = vertices.Count - least;
        foreach (var index in run)
            indices.Add(index + moved);
        vertices.AddRange(mesh.Vertices.AsSpan(least, most - least + 1));
    }
}
