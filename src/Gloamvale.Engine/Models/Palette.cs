using SkiaSharp;

namespace Gloamvale.Engine.Models;

/// <summary>A picture of which each face shows one point. Its colours go into the vertices, sparing every pixel a lookup.</summary>
internal sealed class Palette
{
    private readonly SKColor[] _pixels;
    private readonly int _width;
    private readonly int _height;

    public Palette(Picture picture)
    {
        using var bitmap = SKBitmap.FromImage(picture.Image);
        (_pixels, _width, _height) = (bitmap.Pixels, bitmap.Width, bitmap.Height);
    }

    public Color At(Vector2 uv) => Gamma.ToColor(_pixels[Wrap(uv.Y, _height) * _width + Wrap(uv.X, _width)]);

    private static int Wrap(float share, int size) => Math.Clamp((int)((share - MathF.Floor(share)) * size), 0, size - 1);
}
