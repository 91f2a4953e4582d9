using Gltf = SharpGLTF.Schema2;

namespace Gloamvale.Engine.Models;

internal static class MeshReader
{
    // Colours in a file end at 1, so lamp light is stored at half its strength.
    private static readonly Vector4 LightScale = new(2, 2, 2, 1);

    public static Mesh Read(Gltf.Mesh source, MaterialReader materials)
    {
        var vertices = new Vertex[source.Primitives.Sum(VertexCount)];
        var indices = new List<int>();
        var parts = new List<MeshPart>();
        var first = 0;
        foreach (var primitive in source.Primitives)
        {
            ReadVertices(primitive, materials.PaletteOf(primitive.Material), vertices.AsSpan(first, VertexCount(primitive)));
            var firstIndex = indices.Count;
            foreach (var (a, b, c) in primitive.GetTriangleIndices())
                indices.AddRange([first + a, first + c, first + b]);
            parts.Add(new MeshPart(firstIndex, indices.Count - firstIndex));
            first += VertexCount(primitive);
        }
        var hasBakedLight = source.Primitives.Any(HasBakedLight);
        return new Mesh(vertices, [.. indices], [.. parts]) { HasBakedLight = hasBakedLight };
    }

    public static BoneWeights[] ReadWeights(Gltf.Mesh source, int boneCount)
    {
        var result = new List<BoneWeights>();
        Span<float> bones = stackalloc float[4];
        Span<float> weights = stackalloc float[4];
        foreach (var primitive in source.Primitives)
        {
            var allBones = primitive.GetVertexAccessor("JOINTS_0").AsVector4Array();
            var allWeights = primitive.GetVertexAccessor("WEIGHTS_0").AsVector4Array();
            for (var i = 0; i < VertexCount(primitive); i++)
            {
                allBones[i].CopyTo(bones);
                allWeights[i].CopyTo(weights);
                weights.Sort(bones);
                if (bones.ContainsAnyExceptInRange(0, Math.Min(boneCount - 1, byte.MaxValue)))
                    throw new InvalidDataException($"A vertex of {source.Name} hangs on a bone that is not there.");
                var heaviestFirst = new Vector4(weights[3], weights[2], weights[1], weights[0]);
                var shares = weights[3] > 0 ? heaviestFirst / Vector4.Sum(heaviestFirst) : Vector4.UnitX;
                result.Add(new BoneWeights((byte)bones[3], (byte)bones[2], (byte)bones[1], (byte)bones[0], shares));
            }
        }
        return [.. result];
    }

    private static int VertexCount(Gltf.MeshPrimitive primitive) => primitive.GetVertexAccessor("POSITION").Count;

    // No light can be baked into what bends, so there the first set of colours is the paint.
    private static bool HasBakedLight(Gltf.MeshPrimitive primitive) =>
        primitive.GetVertexAccessor("COLOR_0") is not null && primitive.GetVertexAccessor("JOINTS_0") is null;

    private static void ReadVertices(Gltf.MeshPrimitive primitive, Palette? palette, Span<Vertex> vertices)
    {
        var positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        var normals = primitive.GetVertexAccessor("NORMAL")?.AsVector3Array();
        var uvs = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        var lights = HasBakedLight(primitive) ? primitive.GetVertexAccessor("COLOR_0").AsColorArray() : null;
        var paints = primitive.GetVertexAccessor(lights is null ? "COLOR_0" : "COLOR_1")?.AsColorArray();
        for (var i = 0; i < vertices.Length; i++)
        {
            ref var vertex = ref vertices[i];
            vertex = new Vertex(FileSpace.ToGame(positions[i]), FileSpace.ToGame(normals?[i] ?? Vector3.UnitY), uvs?[i] ?? default);
            if (lights is not null)
                vertex.Light = lights[i] * LightScale;
            if (paints is not null)
                vertex.Paint = Gamma.ToColor(paints[i]);
            if (palette is not null)
                vertex.Paint *= palette.At(vertex.Uv);
        }
    }
}
