/*
 * Builds one mesh from all primitives of a mesh in the file. Read sizes the arrays first, then
 * fills one stretch of vertices and one of indices for each primitive, with paint drawn from the
 * palettes of MaterialReader. ReadWeights is a separate pass for skinned meshes; it walks
 * primitives and vertices in the same order, so its entry i belongs to vertex i of the mesh.
 */
using System.Text.Json;

namespace Gloamvale.Engine.Models;

internal sealed class MeshReader(GlbFile file, MaterialReader materials)
{
    // Colours in a file end at 1, so lamp light is stored at half its strength.
    private static readonly Vector4 LightScale = new(2, 2, 2, 1);

    public Mesh Read(JsonElement source)
    {
        var primitives = source.List("primitives");
        // Each primitive must have indices, as GetProperty throws without them.
        var corners = Array.ConvertAll(primitives, primitive => file.Numbers(primitive.GetProperty("indices").GetInt32()));
        var vertices = new Vertex[primitives.Sum(VertexCount)];
        var indices = new int[corners.Sum(list => list.Count)];
        var parts = new MeshPart[primitives.Length];
        var (firstVertex, firstIndex) = (0, 0);
        for (var part = 0; part < parts.Length; part++)
        {
            var (list, count) = (corners[part], VertexCount(primitives[part]));
            ReadVertices(primitives[part], vertices.AsSpan(firstVertex, count));

            // Mirroring has turned the triangles, so their last two corners change places.
            for (var i = 0; i + 2 < list.Count; i += 3)
            {
                // Indices in the file count from the primitive's own first vertex. With
                // firstVertex at 100, the corners 0, 1, 2 become 100, 102, 101.
                indices[firstIndex + i] = firstVertex + list.Whole(i);
                indices[firstIndex + i + 1] = firstVertex + list.Whole(i + 2);
                indices[firstIndex + i + 2] = firstVertex + list.Whole(i + 1);
            }
            // Parts stay in the order of the primitives, which is also the order of a node's
            // materials. Primitives of 6 and 9 indices give parts starting at 0 and 6.
            parts[part] = new MeshPart(firstIndex, list.Count);
            (firstVertex, firstIndex) = (firstVertex + count, firstIndex + list.Count);
        }
        return new Mesh(vertices, indices, parts) { HasBakedLight = primitives.Any(HasBakedLight) };
    }

    public BoneWeights[] ReadWeights(JsonElement source, int boneCount)
    {
        var result = new List<BoneWeights>();
        Span<float> bones = stackalloc float[4];
        Span<float> weights = stackalloc float[4];
        foreach (var primitive in source.List("primitives"))
        {
            var (allBones, allWeights) = (Attribute(primitive, "JOINTS_0")!, Attribute(primitive, "WEIGHTS_0")!);
            for (var i = 0; i < VertexCount(primitive); i++)
            {
                allBones[i].CopyTo(bones);
                allWeights[i].CopyTo(weights);
                // Sorts the weights upwards and moves the bones along with them, so the heaviest
                // pair ends up at index 3.
                weights.Sort(bones);
                // Bones are stored as bytes, so 255 is the limit even for a larger skin. Slots
                // with no weight are checked as well.
                if (bones.ContainsAnyExceptInRange(0, Math.Min(boneCount - 1, byte.MaxValue)))
                    throw new InvalidDataException($"A vertex of {source.Text("name")} hangs on a bone that is not there.");
                var heaviestFirst = new Vector4(weights[3], weights[2], weights[1], weights[0]);
                // Shares are made to add up to 1: weights of 2, 1, 1, 0 become 0.5, 0.25, 0.25, 0.
                // If all are zero, the first bone takes everything, which avoids dividing by zero.
                var shares = weights[3] > 0 ? heaviestFirst / Vector4.Sum(heaviestFirst) : Vector4.UnitX;
                result.Add(new BoneWeights((byte)bones[3], (byte)bones[2], (byte)bones[1], (byte)bones[0], shares));
            }
        }
        return [.. result];
    }

    private GlbNumbers? Attribute(JsonElement primitive, string name) =>
        primitive.GetProperty("attributes").Whole(name) is { } index ? file.Numbers(index) : null;

    /// <summary>
    /// Positions set the count, so every other attribute of a primitive must have at least as many
    /// entries.
    /// </summary>
    private int VertexCount(JsonElement primitive) => Attribute(primitive, "POSITION")?.Count ?? 0;

    // No light can be baked into what bends, so there the first set of colours is the paint.
    private static bool HasBakedLight(JsonElement primitive) =>
        primitive.GetProperty("attributes") is var attributes && attributes.Has("COLOR_0") && !attributes.Has("JOINTS_0");

    private void ReadVertices(JsonElement primitive, Span<Vertex> vertices)
    {
        var (positions, normals) = (Attribute(primitive, "POSITION")!, Attribute(primitive, "NORMAL"));
        var (uvs, palette) = (Attribute(primitive, "TEXCOORD_0"), materials.PaletteOf(primitive));
        var lights = HasBakedLight(primitive) ? Attribute(primitive, "COLOR_0") : null;
        // When the first set of colours holds baked light, paint moves to the second.
        var paints = Attribute(primitive, lights is null ? "COLOR_0" : "COLOR_1");
        for (var i = 0; i < vertices.Length; i++)
        {
            ref var vertex = ref vertices[i];
            var normal = normals?[i].AsVector3() ?? Vector3.UnitY;
            vertex = new Vertex(FileSpace.ToGame(positions[i].AsVector3()), FileSpace.ToGame(normal), uvs?[i].AsVector2() ?? default);
            if (lights is not null)
                vertex.Light = lights[i] * LightScale;
            if (paints is not null)
                vertex.Paint = Gamma.ToColor(paints[i]);
            // Must follow the line that sets the paint, as it multiplies what is there.
            if (palette is not null)
                vertex.Paint *= palette.At(vertex.Uv);
        }
    }
}
