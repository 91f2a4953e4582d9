using SkiaSharp;

namespace Gloamvale.Engine.Interface.Painting;

/// <summary>Keeps artwork as ready images, so that paths and blurred shadows are paid for once and not in every frame.</summary>
internal sealed class ArtworkImages(GRContext? context) : IDisposable
{
    private const long BudgetInPixels = 32_000_000;
    private const int LargestSide = 8192;
    private const int PixelsPerBand = 400_000;
    private const uint Texture2D = 0x0DE1;

    private readonly Dictionary<(DrawnArtwork, int Width, int Height, float Density), SKImage> _drawn = [];
    private readonly Dictionary<(uint Texture, int Width, int Height), SKImage> _borrowed = [];
    private long _pixels;

    /// <summary>The artwork with its bleed, at so many pixels to a unit.</summary>
    public SKImage Get(DrawnArtwork artwork, Vector2 size, float density)
    {
        var pixels = Vector2.Clamp(Vector2.Round(size * density), Vector2.One, new Vector2(LargestSide));
        var key = (artwork, (int)pixels.X, (int)pixels.Y, density);
        if (_drawn.TryGetValue(key, out var image))
            return image;

        // What is still shown is simply drawn again, which is rare enough not to keep track of use.
        if (_pixels > BudgetInPixels)
            Dispose();

        var bleed = BleedInPixels(artwork, density);
        var (width, height) = ((int)pixels.X + 2 * bleed, (int)pixels.Y + 2 * bleed);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(width, height));
        canvas.Translate(bleed, bleed);
        canvas.Scale(density);
        artwork.Draw(canvas, pixels / density);
        using var drawing = recorder.EndRecording();
        image = _drawn[key] = ToImage(drawing, width, height);
        _pixels += (long)image.Width * image.Height;
        return image;
    }

    public SKImage? Get(Picture picture)
    {
        if (picture.Image is not null || context is null || picture.Texture == 0)
            return picture.Image;

        var key = (picture.Texture, picture.Width, picture.Height);
        if (_borrowed.TryGetValue(key, out var image))
            return image;

        using var texture = Borrow(picture);
        return _borrowed[key] = SKImage.FromTexture(context, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    /// <summary>The texture of a camera's picture, which stays the renderer's.</summary>
    public static GRBackendTexture Borrow(Picture picture) =>
        new(picture.Width, picture.Height, false, new GRGlTextureInfo(Texture2D, picture.Texture, SKColorType.Rgba8888.ToGlSizedFormat()));

    public static int BleedInPixels(Artwork artwork, float density) => (int)MathF.Ceiling(artwork.Bleed * density);

    public void Dispose()
    {
        foreach (var image in _drawn.Values.Concat(_borrowed.Values))
            image.Dispose();
        _drawn.Clear();
        _borrowed.Clear();
        _pixels = 0;
    }

    /// <summary>In the platform's own pixel format, which is the fast one, and a large image in bands side by side.</summary>
    private static SKImage ToImage(SKPicture drawing, int width, int height)
    {
        using var bitmap = new SKBitmap(width, height);
        var bands = Math.Clamp(width * height / PixelsPerBand, 1, Environment.ProcessorCount);
        Parallel.For(0, bands, band =>
        {
            using var surface = SKSurface.Create(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes);
            surface.Canvas.ClipRect(new SKRect(0, height * band / bands, width, height * (band + 1) / bands));
            surface.Canvas.Clear();
            surface.Canvas.DrawPicture(drawing);
        });
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }
}
