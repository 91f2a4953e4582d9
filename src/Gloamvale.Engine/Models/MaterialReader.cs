/*
 * Turns a primitive's material index into an engine material, and decides how its base colour
 * texture reaches the screen. Read and PaletteOf both go through Entry, which keeps the pair by
 * index, so either may be called first. A texture becomes a palette, for MeshReader to multiply
 * into vertex paint, when the faces that use the material each show a single point of it;
 * otherwise the material carries a shared picture.
 */
using System.Text.Json;

namespace Gloamvale.Engine.Models;

/// <summary>Reads each material of one file once.</summary>
internal sealed class MaterialReader(GlbFile file, SharedPictures pictures)
{
    private const float GlassOpacity = 0.3f;
    private const int Nearest = 9728;

    private readonly JsonElement[] _materials = file.Root.List("materials");
    private readonly JsonElement[] _textures = file.Root.List("textures");
    private readonly JsonElement[] _samplers = file.Root.List("samplers");
    private readonly JsonElement[] _images = file.Root.List("images");
    /// <summary>
    /// Taken from all meshes of the file, because a material can be used by several of them and the
    /// choice in Entry has to suit each one.
    /// </summary>
    private readonly JsonElement[] _primitives = [.. file.Root.List("meshes").SelectMany(mesh => mesh.List("primitives"))];
    private readonly Dictionary<int, (Material Material, Palette? Palette)> _read = [];
    private readonly Dictionary<int, Palette> _palettes = [];
    private readonly Material _plain = new();

    public Material Read(JsonElement primitive) => primitive.Whole("material") is { } index ? Entry(index).Material : _plain;

    public Palette? PaletteOf(JsonElement primitive) => primitive.Whole("material") is { } index ? Entry(index).Palette : null;

    private (Material Material, Palette? Palette) Entry(int index)
    {
        if (_read.TryGetValue(index, out var entry))
            return entry;
        var surface = _materials[index].Part("pbrMetallicRoughness");
        var material = ReadLook(_materials[index], surface?.Vector("baseColorFactor") ?? Vector4.One);
        // Without a texture, or a texture without a source, the base colour is the whole look.
        if (surface?.Part("baseColorTexture")?.Whole("index") is not { } texture || _textures[texture].Whole("source") is not { } image)
            return _read[index] = (material, null);

        // One primitive that spreads a face over the texture is enough to keep the picture for
        // all, since vertex paint cannot show detail inside a face. With a palette the material
        // gets no picture; the colour would otherwise be applied twice.
        if (_primitives.Where(primitive => primitive.Whole("material") == index).All(HasOneColourAFace))
            return _read[index] = (material, ReadPalette(image));

        var isSharp = _textures[texture].Whole("sampler") is { } sampler && _samplers[sampler].Whole("magFilter") == Nearest;
        material.Picture = pictures.Decode(PictureFile(image), isSharp);
        return _read[index] = (material, null);
    }

    private static Material ReadLook(JsonElement source, Vector4 color)
    {
        var (extras, alpha) = (source.Extras, source.Text("alphaMode"));
        // Water wins over emissive, so a material flagged as both gets no brightness below.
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
        // Comes after the cutout test, so a material that asks for both ends up blended.
        if (extras.Flag("transparent") || alpha == "BLEND")
            material.Blend = Blend.Alpha;
        // An alpha other than 1 in the file's colour is kept. Otherwise 0.4 gives an opacity of
        // 0.4, while 1 or more would hide nothing and gives GlassOpacity.
        if (extras.Number("transparent") is > 0 and var opacity && material.Color.A == 1)
            material.Color = material.Color with { A = opacity < 1 ? opacity : GlassOpacity };
        return material;
    }

    // Not a shared picture, whose pixels may have gone to the graphics card already.
    private Palette ReadPalette(int image) =>
        _palettes.TryGetValue(image, out var palette) ? palette : _palettes[image] = new Palette(Picture.Decode(PictureFile(image)));

    private ReadOnlySpan<byte> PictureFile(int image) => file.View(_images[image].Whole("bufferView") ?? -1).Span;

    private bool HasOneColourAFace(JsonElement primitive)
    {
        var attributes = primitive.GetProperty("attributes");
        // Without coordinates MeshReader gives each vertex the same default one, so every face has
        // one colour.
        if (attributes.Whole("TEXCOORD_0") is not { } index)
            return true;
        var (uvs, corners) = (file.Numbers(index), file.Numbers(primitive.GetProperty("indices").GetInt32()));
        for (var i = 0; i + 2 < corners.Count; i += 3)
        {
            // Coordinates must be exactly equal: two different points fail even where the picture
            // has the same colour at both.
            var first = uvs[corners.Whole(i)];
            if (uvs[corners.Whole(i + 1)] != first || uvs[corners.Whole(i + 2)] != first)
                return false;
        }
        return true;
    }
}
