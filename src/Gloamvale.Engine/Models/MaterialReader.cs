using System.Text.Json;

namespace Gloamvale.Engine.Models;

/// <summary>Reads each material and picture of one file once.</summary>
internal sealed class MaterialReader(GlbFile file)
{
    private const float GlassOpacity = 0.3f;
    private const int Nearest = 9728;

    private readonly JsonElement[] _materials = file.Root.List("materials");
    private readonly JsonElement[] _textures = file.Root.List("textures");
    private readonly JsonElement[] _samplers = file.Root.List("samplers");
    private readonly JsonElement[] _images = file.Root.List("images");
    private readonly JsonElement[] _primitives = [.. file.Root.List("meshes").SelectMany(mesh => mesh.List("primitives"))];
    private readonly Dictionary<int, (Material Material, Palette? Palette)> _read = [];
    private readonly Dictionary<int, Picture> _pictures = [];
    private readonly Material _plain = new();

    public Material Read(JsonElement primitive) => primitive.Whole("material") is { } index ? Entry(index).Material : _plain;

    public Palette? PaletteOf(JsonElement primitive) => primitive.Whole("material") is { } index ? Entry(index).Palette : null;

    private (Material Material, Palette? Palette) Entry(int index)
    {
        if (_read.TryGetValue(index, out var entry))
            return entry;
        var surface = _materials[index].Part("pbrMetallicRoughness");
        var material = ReadLook(_materials[index], surface?.Vector("baseColorFactor") ?? Vector4.One);
        var picture = ReadPicture(surface?.Part("baseColorTexture")?.Whole("index"));
        if (picture is not null && _primitives.Where(primitive => primitive.Whole("material") == index).All(HasOneColourAFace))
            return _read[index] = (material, new Palette(picture));
        material.Picture = picture;
        return _read[index] = (material, null);
    }

    private static Material ReadLook(JsonElement source, Vector4 color)
    {
        var (extras, alpha) = (source.Extras, source.Text("alphaMode"));
        var shading = extras.Flag("water") ? Shading.Water : extras.Flag("emissive") ? Shading.Unlit : Shading.Lit;
        var material = new Material(Gamma.ToColor(color), shading)
        {
            Name = source.Text("name") ?? "",
            IsTwoSided = extras.Flag("two_sided"),
        };
        if (shading == Shading.Unlit)
            material.Set("_Brightness", extras.Number("emissive"));
        if (extras.Has("mirrors_from"))
            material.Set("_MirrorsFrom", extras.Number("mirrors_from"));
        if (extras.Flag("cutout") || alpha == "MASK")
            material.Blend = Blend.Cutout;
        if (extras.Flag("transparent") || alpha == "BLEND")
            material.Blend = Blend.Alpha;
        if (extras.Number("transparent") is > 0 and var opacity && material.Color.A == 1)
            material.Color = material.Color with { A = opacity < 1 ? opacity : GlassOpacity };
        return material;
    }

    private Picture? ReadPicture(int? texture)
    {
        if (texture is not { } index || _textures[index].Whole("source") is not { } image)
            return null;
        var isSharp = _textures[index].Whole("sampler") is { } sampler && _samplers[sampler].Whole("magFilter") == Nearest;
        if (!_pictures.TryGetValue(image, out var picture))
            picture = _pictures[image] = Picture.Decode(file.View(_images[image].Whole("bufferView") ?? -1).Span, isSharp, isForWorld: true);
        return picture;
    }

    private bool HasOneColourAFace(JsonElement primitive)
    {
        var attributes = primitive.GetProperty("attributes");
        if (attributes.Whole("TEXCOORD_0") is not { } index)
            return true;
        var (uvs, corners) = (file.Numbers(index), file.Numbers(primitive.GetProperty("indices").GetInt32()));
        for (var i = 0; i + 2 < corners.Count; i += 3)
        {
            var first = uvs[corners.Whole(i)];
            if (uvs[corners.Whole(i + 1)] != first || uvs[corners.Whole(i + 2)] != first)
                return false;
        }
        return true;
    }
}
