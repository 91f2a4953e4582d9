using SkiaSharp;

namespace Gloamvale.Engine.Interface;

/// <summary>What an image shows. It never changes, so one can be shared by any number of images and games.</summary>
public abstract class Artwork
{
    private protected Artwork()
    {
    }

    /// <summary>The size it has when nothing stretches it.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>How far it may paint beyond its rectangle, for a shadow or a glow.</summary>
    public float Bleed { get; init; }
}

/// <summary>A picture from a file or a camera. With a border it is cut in nine, and its corners keep their size.</summary>
public sealed class PictureArtwork(Picture picture, Insets border = default) : Artwork
{
    public Picture Picture => picture;

    public Insets Border => border;

    public override Vector2 Size => new(picture.Width, picture.Height);
}

/// <summary>Shapes drawn by code for the size asked for. They are sharp on any screen, and are drawn once for each size.</summary>
public sealed class DrawnArtwork(Vector2 size, Action<SKCanvas, Vector2> draw) : Artwork
{
    public override Vector2 Size => size;

    internal void Draw(SKCanvas canvas, Vector2 shownSize) => draw(canvas, shownSize);
}
