namespace Gloamvale.Game.Skins.City;

/// <summary>
/// How an element repaints what stands in its quarter. A texture tells what it is on; of flat colours, green is leaves and pale is trim.
/// The rest keeps its own, and so does all that glows.
/// </summary>
internal sealed class CityPaints(Extras look, Lazy<Shelter> shelter)
{
    private const float Upwards = 0.45f;
    private const float PatchSize = 2.3f;

    /// <summary>On top of all that looks upwards, but for the ground. Several lie in patches, like powder.</summary>
    private readonly Color[] _cover = [.. (look.Text("cover") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Read)];

    private readonly Color? _leaf = Read(look, "leaf");
    private readonly Color? _trim = Read(look, "trim");

    public Painter On(MeshRenderer thing)
    {
        var surfaces = Array.ConvertAll(thing.Materials, SurfaceOf);

        // Copies share their paints, wherever they stand.
        var isOnlyOne = thing.IsCulledInPieces;
        return (in vertex, part) => surfaces[Math.Min(part, surfaces.Length - 1)] switch
        {
            { Keeps: true } => vertex.Paint,
            { IsGround: false } when _cover.Length > 0 && vertex.Normal.Y > Upwards
                && !(isOnlyOne && shelter.Value.Covers(thing.Object.ToWorld(vertex.Position))) => CoverAt(vertex.Position),
            { IsFlat: true } => Flat(vertex.Paint),
            var surface => surface.Paint ?? vertex.Paint,
        };
    }

    private static Color Read(string hex) => Color.TryParse(hex, out var color) ? color : Color.White;

    private static Color? Read(Extras look, string name) => Color.TryParse(look.Text(name), out var color) ? color : null;

    private Surface SurfaceOf(Material material) => material.Name switch
    {
        "Shingles" => new(Read(look, "roof")),
        "Bricks" => new(Read(look, "bricks")),
        "Planks" => new(Read(look, "planks")),
        "Plaster" => new(Read(look, "plaster")),
        "Turf" => new(Read(look, "turf"), IsGround: true),
        "Gravel" or "Cobbles" => new(Read(look, "path"), IsGround: true),
        "Palette" => new(null, IsFlat: true),
        _ => new(null, Keeps: true),
    };

    private Color CoverAt(Vector3 place)
    {
        var (x, z) = ((int)MathF.Floor(place.X / PatchSize), (int)MathF.Floor(place.Z / PatchSize));
        return _cover[(x * 7 + z * 3 & 0xFFFF) % _cover.Length];
    }

    private Color Flat(Color own)
    {
        var (most, least) = (MathF.Max(own.R, MathF.Max(own.G, own.B)), MathF.Min(own.R, MathF.Min(own.G, own.B)));
        if (own.G >= most - 0.01f && most - least > 0.12f)
            return _leaf ?? own;
        return least > 0.62f ? _trim ?? own : own;
    }

    private readonly record struct Surface(Color? Paint, bool IsGround = false, bool IsFlat = false, bool Keeps = false);
}
