using SkiaSharp;

namespace Gloamvale.Engine.Interface.Typography;

/// <summary>One shaped glyph or inline picture. Lengths are fractions of the font size; Index is its place in the text.</summary>
internal readonly record struct Glyph(
    FontFace Face, ushort Id, float Advance, Vector2 Offset, int Index, char Character, byte Level, SKColor? Color, Artwork? Picture)
{
    /// <summary>Latin, Greek and Cyrillic letters stand alone, so they can be spaced and tilted.</summary>
    public bool StandsAlone => Character < '\u0530';
}
