using SkiaSharp;

namespace Gloamvale.Engine.Interface.Typography;

/// <summary>Finds a face for each character: the packaged font first, then the content's, then the system's.</summary>
public sealed class FontSet : IDisposable
{
    private readonly Dictionary<FontWeight, FontFace> _packaged = [];
    private readonly Dictionary<(string Family, int Weight), FontFace> _system = [];
    private readonly Dictionary<(string? Family, FontWeight Weight, int CodePoint), FontFace?> _matches = [];

    /// <summary>The language code that decides between system fonts for characters which several scripts share.</summary>
    public string Language
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _matches.Clear();
            Version++;
        }
    } = "en";

    /// <summary>For what the packaged font lacks. The first that has a character draws it.</summary>
    public IReadOnlyList<FallbackFont> Fallbacks
    {
        get;
        set
        {
            field = value;
            Version++;
        }
    } = [];

    /// <summary>Goes up whenever shaped text is out of date.</summary>
    internal int Version { get; private set; }

    internal HarfBuzzSharp.Buffer Buffer => field ??= new HarfBuzzSharp.Buffer();

    /// <summary>The text, or as much of its beginning as fits into the width, a multiple of the font's size.</summary>
    public string Cut(string text, float width)
    {
        var block = new TextBlock();
        block.Set(RichText.Literal(text), TextStyle.Plain, this);
        var length = text.Length;
        while (length > 0 && block.DistanceTo(length) > width)
            length--;
        return text[..length];
    }

    internal FontFace FaceFor(int codePoint, FontWeight weight, string? family)
    {
        if (!_packaged.TryGetValue(weight, out var packaged))
            _packaged[weight] = packaged = new FontFace(PackagedFont.Load(weight));

        if (codePoint < ' ' || (family is null && packaged.Has(codePoint)))
            return packaged;

        for (var i = 0; family is null && i < Fallbacks.Count; i++)
        {
            if (Fallbacks[i].Face.Has(codePoint))
                return Fallbacks[i].Face;
        }

        if (!_matches.TryGetValue((family, weight, codePoint), out var match))
            _matches[(family, weight, codePoint)] = match = MatchInSystem(codePoint, weight, family);
        return match ?? packaged;
    }

    public void Dispose()
    {
        foreach (var face in _packaged.Values.Concat(_system.Values))
            face.Dispose();
        _packaged.Clear();
        _system.Clear();
        _matches.Clear();
    }

    private FontFace? MatchInSystem(int codePoint, FontWeight weight, string? family)
    {
        var typeface = SKFontManager.Default.MatchCharacter(
            family, (int)weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright, [Language], codePoint);
        if (typeface is null)
            return null;

        var key = (typeface.FamilyName, typeface.FontWeight);
        if (!_system.TryGetValue(key, out var face))
            _system[key] = face = new FontFace(typeface);
        return face;
    }
}
