using SkiaSharp;

namespace Gloamvale.Engine.Interface.Painting;

/// <summary>Keeps artwork as ready images, so that paths and blurred shadows are paid for once and not in every frame.</summary>
internal sealed class ArtworkImages(GRContext? context) : IDisposable
{
    private const long BudgetInPixels = 32_000_000;
    private const int LargestSide = 8192;
    private const int MostHalvings = 6;
    private const int PixelsPerBand = 400_000;
    private const uint Texture2D = 0x0DE1;

    private readonly Dictionary<(DrawnArtwork, int Width, int Height, float Density), SKImage> _drawn = [];
    private readonly Dictionary<(Picture, int Version, int Times), SKImage> _halved = [];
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

    /// <param name="share">Of its size, at which it is shown.</param>
    public SKImage? Get(Picture picture, float share)
    {
        if (picture.Image is not null)
            return Halved(picture, times: (int)Math.Clamp(-MathF.Log2(share) - 0.01f, 0, MostHalvings));
        if (context is null || picture.Texture == 0)
            return null;

        var key = (picture.Texture, picture.Width, picture.Height);
        if (_borrowed.TryGetValue(key, out var image))
            return image;

        using var texture = Borrow(picture.Texture, picture.Width, picture.Height);
        return _borrowed[key] = SKImage.FromTexture(context, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    /// <summary>A texture that stays its maker's, such as a camera's picture.</summary>
    public static GRBackendTexture Borrow(uint texture, int width, int height) =>
        new(width, height, false, new GRGlTextureInfo(Texture2D, texture, SKColorType.Rgba8888.ToGlSizedFormat()));

    public static int BleedInPixels(Artwork artwork, float density) => (int)MathF.Ceiling(artwork.Bleed * density);

    public void Dispose()
    {
        foreach (var image in _drawn.Values.Concat(_halved.Values).Concat(_borrowed.Values))
            image.Dispose();
        _drawn.Clear();
        _halved.Clear();
        _borrowed.Clear();
        _pixels = 0;
    }

    /// <summary>Shown at less than half its size a picture would lose pixels, so a smaller copy is shown.</summary>
    private SKImage Halved(Picture picture, int times)
    {
        if (times == 0)
            return picture.Image!;
        if (_halved.TryGetValue((picture, picture.Version, times), out var image))
            return image;
        if (_pixels > BudgetInPixels)
            Dispose();

        var larger = Halved(picture, times - 1);
        using var half = new SKBitmap((larger.Width + 1) / 2, (larger.Height + 1) / 2);
        using var pixels = half.PeekPixels();
        larger.ScalePixels(pixels, new SKSamplingOptions(SKFilterMode.Linear));
        half.SetImmutable();
        _pixels += half.Width * half.Height;
        return _halved[(picture, picture.Version, times)] = SKImage.FromBitmap(half);
    }

    /// <summary>In the platform's own pixel format, which is the fast one, and a large image in bands side by side.</summary>
    private static SKImage ToImage(SKPicture drawing, int width, int height)
    {
        using var bitmap = new SKBitmap(width, height);
        var bands = Math.Clamp(width * height / PixelsPerBand, 1, Environment.ProcessorCount);
        InBands(bands, band =>
        {
            using var surface = SKSurface.Create(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes);
            surface.Canvas.ClipRect(new SKRect(0, height * band / bands, width, height * (band + 1) / bands));
            surface.Canvas.Clear();
            surface.Canvas.DrawPicture(drawing);
        });
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    /// <summary>
    /// Paints on this thread, and on others as far as they are free. A parallel loop would wait for its helpers even while all of them read
    /// a level's files.
    /// </summary>
    private static void InBands(int bands, Action<int> paint)
    {
        var (next, painted) = (-1, 0);
        for (var helper = 1; helper < bands; helper++)
            Task.Run(PaintNext);
        PaintNext();
        SpinWait.SpinUntil(() => Volatile.Read(ref painted) == bands);

        void PaintNext()
        {
            while (Interlocked.Increment(ref next) is var band && band < bands)
            {
                try
                {
                    paint(band);
                }
                finally
                {
                    Interlocked.Increment(ref painted);
                }
            }
        }
    }
}
