using Gloamvale.Engine.Interface.Painting;

namespace Gloamvale.Engine.Interface;

/// <summary>The way in which an image's fill grows.</summary>
public enum FillDirection
{
    Right,
    Left,
    Up,
    Down,
    Clockwise,
    Anticlockwise,
}

/// <summary>Artwork multiplied by a colour, or without artwork a plain rectangle of that colour.</summary>
public class Image : Element
{
    public Artwork? Artwork { get; set => Change(ref field, value); }

    public Color Color { get; set => Change(ref field, value); } = Color.White;

    /// <summary>0 leaves the artwork's colours, 1 turns them grey.</summary>
    public float Grey { get; set => Change(ref field, value); }

    /// <summary>The part that is shown, 0 to 1.</summary>
    public float Fill { get; set => Change(ref field, value); } = 1;

    public FillDirection FillDirection { get; set => Change(ref field, value); }

    /// <summary>Fits the artwork into the rectangle instead of stretching it.</summary>
    public bool KeepsAspect { get; set => Change(ref field, value); }

    /// <summary>With <see cref="KeepsAspect"/>: fills the rectangle, and what reaches beyond it is cut off.</summary>
    public bool IsCropped { get; set => Change(ref field, value); }

    internal override int Look =>
        HashCode.Combine(Artwork, Color, Grey, Fill, FillDirection, KeepsAspect, IsCropped, (Artwork as PictureArtwork)?.Picture.Version);

    internal override Rect Ink(Vector2 size) =>
        Color.A <= 0 || Fill <= 0 ? default : IsCropped ? new Rect(default, size) : Place(size).Inset(-(Artwork?.Bleed ?? 0));

    internal override void Paint(Brush brush, Vector2 size)
    {
        var place = Place(size);
        if (IsCropped)
            brush.Clip(new Rect(default, size));
        if (Fill < 1)
            ClipToFill(brush, place);

        if (Artwork is null)
            brush.Fill(place, Color);
        else
            brush.Artwork(Artwork, place, Color, Grey);
    }

    private protected override Vector2 MeasureContent(float widthLimit) =>
        Layout is null && Artwork is not null ? Artwork.Size : base.MeasureContent(widthLimit);

    private Rect Place(Vector2 size)
    {
        if (!KeepsAspect || Artwork is null)
            return new Rect(default, size);

        var (across, down) = (size.X / Artwork.Size.X, size.Y / Artwork.Size.Y);
        var fitted = Artwork.Size * (IsCropped ? Math.Max(across, down) : Math.Min(across, down));
        return new Rect((size - fitted) / 2, fitted);
    }

    private void ClipToFill(Brush brush, Rect place)
    {
        if (FillDirection is FillDirection.Clockwise or FillDirection.Anticlockwise)
        {
            brush.ClipWedge(place.Center, place.Size.Length(), Fill * (FillDirection == FillDirection.Clockwise ? 360 : -360));
            return;
        }

        var hidden = place.Size * (1 - Fill);
        brush.Clip(place.Inset(FillDirection switch
        {
            FillDirection.Right => new Insets(0, 0, hidden.X, 0),
            FillDirection.Left => new Insets(hidden.X, 0, 0, 0),
            FillDirection.Up => new Insets(0, hidden.Y, 0, 0),
            _ => new Insets(0, 0, 0, hidden.Y),
        }));
    }
}
