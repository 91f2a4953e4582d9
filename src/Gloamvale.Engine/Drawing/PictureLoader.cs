using SkiaSharp;

namespace Gloamvale.Engine.Drawing;

/// <summary>A picture with twice the window's width and height is read at half its size, in a quarter of the memory.</summary>
internal sealed class PictureLoader(IDesktop desktop) : IContentLoader<Picture>
{
    public IReadOnlyList<string> Extensions { get; } = [".png", ".jpg", ".webp"];

    public Picture StandIn => Picture.StandIn();

    public Picture Load(string key, Stream file)
    {
        using var bytes = SKData.Create(file);
        using var codec = SKCodec.Create(bytes);
        var screen = desktop.ScreenSize;
        if (codec is null || codec.Info.Width < 2 * screen.X || codec.Info.Height < 2 * screen.Y)
            return Picture.Decode(bytes.AsSpan());

        using var half = SKBitmap.Decode(codec, codec.Info.WithSize(codec.GetScaledDimensions(0.5f)).WithAlphaType(SKAlphaType.Premul))
            ?? throw new InvalidDataException("This is no picture.");
        half.SetImmutable();
        return new Picture(SKImage.FromBitmap(half));
    }
}
