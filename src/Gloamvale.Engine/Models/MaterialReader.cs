using Gltf = SharpGLTF.Schema2;

namespace Gloamvale.Engine.Models;

/// <summary>Reads each material and picture of one file once.</summary>
internal sealed class MaterialReader(Gltf.ModelRoot file)
{
    private const string BaseColor = "BaseColor";
    private const float GlassOpacity = 0.3f;

    private readonly Dictionary<Gltf.Material, (Material Material, Palette? Palette)> _read = [];
    private readonly Dictionary<Gltf.Image, Picture> _pictures = [];
    private readonly Material _plain = new();

    public Material Read(Gltf.Material? source) => source is null ? _plain : Entry(source).Material;

    public Palette? PaletteOf(Gltf.Material? source) => source is null ? null : Entry(source).Palette;

    private (Material Material, Palette? Palette) Entry(Gltf.Material source)
    {
        if (_read.TryGetValue(source, out var entry))
            return entry;
        var material = ReadLook(source);
        var picture = ReadPicture(source.FindChannel(BaseColor)?.Texture);
        var users = file.LogicalMeshes.SelectMany(mesh => mesh.Primitives).Where(primitive => primitive.Material == source);
        if (picture is not null && users.All(HasOneColourAFace))
            return _read[source] = (material, new Palette(picture));
        material.Picture = picture;
        return _read[source] = (material, null);
    }

    private static Material ReadLook(Gltf.Material source)
    {
        var extras = new Extras(source.Extras);
        var shading = extras.Flag("water") ? Shading.Water : extras.Flag("emissive") ? Shading.Unlit : Shading.Lit;
        var material = new Material(Gamma.ToColor(source.FindChannel(BaseColor)?.Color ?? Vector4.One), shading)
        {
            Name = source.Name ?? "",
            IsTwoSided = extras.Flag("two_sided"),
        };
        if (shading == Shading.Unlit)
            material.Set("_Brightness", extras.Number("emissive"));
        if (extras.Has("mirrors_from"))
            material.Set("_MirrorsFrom", extras.Number("mirrors_from"));
        if (extras.Flag("cutout") || source.Alpha == Gltf.AlphaMode.MASK)
            material.Blend = Blend.Cutout;
        if (extras.Flag("transparent") || source.Alpha == Gltf.AlphaMode.BLEND)
            material.Blend = Blend.Alpha;
        if (extras.Number("transparent") is > 0 and var opacity && material.Color.A == 1)
            material.Color = material.Color with { A = opacity < 1 ? opacity : GlassOpacity };
        return material;
    }

    private Picture? ReadPicture(Gltf.Texture? texture)
    {
        if (texture?.PrimaryImage is not { } image)
            return null;
        var isSharp = texture.Sampler?.MagFilter == Gltf.TextureInterpolationFilter.NEAREST;
        if (!_pictures.TryGetValue(image, out var picture))
            picture = _pictures[image] = Picture.Decode(image.Content.Content.Span, isSharp);
        return picture;
    }

    private static bool HasOneColourAFace(Gltf.MeshPrimitive primitive) =>
        primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array() is not { } uvs
        || primitive.GetTriangleIndices().All(face => uvs[face.A] == uvs[face.B] && uvs[face.A] == uvs[face.C]);
}
