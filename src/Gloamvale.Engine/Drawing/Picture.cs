using Gloamvale.Engine.Drawing.Gpu;
using SkiaSharp;

namespace Gloamvale.Engine.Drawing;

/// <summary>Pixels for a material or for the interface: from a file, painted by code, or drawn by a camera.</summary>
public sealed class Picture
{
    internal PictureTexture? Gpu;

    public Picture(SKImage image) : this(image.Width, image.Height) => Image = image;

    private Picture(int width, int height)
    {
        Width = width;
        Height = height;
    }

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>Null for what lives on the graphics card only: a camera's picture, and a world's once it has been drawn.</summary>
    public SKImage? Image { get; private set; }

    /// <summary>Rises whenever the pixels change.</summary>
    public int Version { get; internal set; }

    /// <summary>Drawn without smoothing, as a palette must be.</summary>
    public bool IsSharp { get; init; }

    /// <summary>Shown only on things in the world, so that its pixels can go once the graphics card has them.</summary>
    public bool IsForWorld { get; init; }

    internal bool IsFromCamera => Image is null && !IsForWorld;

    /// <summary>The GL texture of a camera's picture (RGBA, bottom row first); 0 until it has been drawn.</summary>
    internal uint Texture => Gpu?.Texture ?? 0;

    /// <summary>An empty picture to be a camera's <see cref="Camera.Target"/>.</summary>
    public static Picture ForCamera(int width, int height) => new(Math.Max(1, width), Math.Max(1, height));

    public static Picture Decode(ReadOnlySpan<byte> file, bool isSharp = false, bool isForWorld = false)
    {
        using var encoded = SKImage.FromEncodedData(file);
        var image = encoded?.ToRasterImage(ensurePixelData: true) ?? throw new InvalidDataException("This is no picture.");
        return new Picture(image) { IsSharp = isSharp, IsForWorld = isForWorld };
    }

    public static Picture Paint(int width, int height, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        paint(surface.Canvas);
        return new Picture(surface.Snapshot());
    }

    /// <summary>Keeps the strokes in place of the pixels: for a large picture that is only ever wanted on the graphics card.</summary>
    public static Picture Sketch(int width, int height, Action<SKCanvas> paint)
    {
        using var recorder = new SKPictureRecorder();
        paint(recorder.BeginRecording(SKRect.Create(width, height)));
        using var strokes = recorder.EndRecording();
        return new Picture(SKImage.FromPicture(strokes, new SKSizeI(width, height)));
    }

    /// <summary>What is shown in place of a missing or broken picture.</summary>
    public static Picture StandIn() => Paint(64, 64, canvas =>
    {
        using var black = new SKPaint();
        canvas.Clear(SKColors.Magenta);
        canvas.DrawRect(0, 0, 32, 32, black);
        canvas.DrawRect(32, 32, 32, 32, black);
    });

    /// <summary>Shows other pixels from now on. The old image isn't disposed: it belongs to its maker.</summary>
    public void Replace(SKImage image)
    {
        (Image, Width, Height) = (image, image.Width, image.Height);
        Version++;
    }

    internal void LetGoOfPixels()
    {
        Image?.Dispose();
        Image = null;
    }

    /// <summary>Gives the graphics memory back now instead of after the next garbage collection. The picture stays usable.</summary>
    public void Release()
    {
        Gpu?.Abandon();
        Gpu = null;
    }
}
