namespace Gloamvale.Engine.Interface;

/// <summary>Where and how one element stands in a frame. Painting and pointing both work from a list of these.</summary>
internal struct Placement
{
    public Element Element;

    /// <summary>From the element's own space to pixels.</summary>
    public Matrix3x2 Matrix;
    public Vector2 Size;

    /// <summary>Pixels to a unit of the canvas, before any element's own scale.</summary>
    public float Density;
    public Rect Clip;

    /// <summary>The pixels it paints on; empty when it shows nothing.</summary>
    public Rect Ink;
    public Color Tint;
    public int Look;
    public int Order;
    public bool CatchesPointer;

    public readonly Rect Bounds => new Rect(default, Size).Transform(Matrix);

    public readonly bool Contains(Vector2 pixel) =>
        Clip.Contains(pixel) && Matrix3x2.Invert(Matrix, out var inverse)
            && new Rect(default, Size).Contains(Vector2.Transform(pixel, inverse));

    public readonly bool LooksLike(in Placement other) =>
        Element == other.Element && Look == other.Look && Matrix == other.Matrix && Size == other.Size && Ink == other.Ink
            && Tint == other.Tint;
}
