using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Gloamvale.Engine.Interface.Typography;

/// <summary>One typeface, ready both to be shaped and to be drawn.</summary>
internal sealed class FontFace : IDisposable
{
    /// <summary>Text is shaped once, in these units to the em, and scaled to whatever size it is shown at.</summary>
    public const int ShapingUnits = 1024;

    private readonly SKFont _font;

    public FontFace(SKTypeface typeface)
    {
        _font = new SKFont(typeface) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, BaselineSnap = false };
        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new Face(blob, index);
        Shaper = new Font(face);
        Shaper.SetScale(ShapingUnits, ShapingUnits);
        Shaper.SetFunctionsOpenType();
    }

    public Font Shaper { get; }

    public bool Has(int codePoint) => Shaper.TryGetNominalGlyph(codePoint, out _);

    public SKFont AtSize(float size, float slant = 0)
    {
        (_font.Size, _font.SkewX) = (size, -slant);
        return _font;
    }

    public void Dispose()
    {
        Shaper.Dispose();
        _font.Dispose();
    }
}
