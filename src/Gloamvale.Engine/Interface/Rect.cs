/*
 * Holds a rectangle as position and size, with results of negative size clamped to zero rather
 * than turned inside out.
 */
using SkiaSharp;

namespace Gloamvale.Engine.Interface;

/// <summary>A rectangle whose X runs to the right and whose Y runs down.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 position, Vector2 size) : this(position.X, position.Y, size.X, size.Y)
    {
    }

    public Vector2 Position => new(X, Y);

    public Vector2 Size => new(Width, Height);

    public Vector2 End => Position + Size;

    public Vector2 Center => Position + Size / 2;

    /// <summary>
    /// Negated this way round, so that NaN sizes count as empty too.
    /// </summary>
    public bool IsEmpty => !(Width > 0 && Height > 0);

    public static implicit operator SKRect(Rect rect) => SKRect.Create(rect.X, rect.Y, rect.Width, rect.Height);

    /// <summary>
    /// Right and bottom edges are outside, so a point on the border of two adjoining rectangles
    /// belongs to one.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < X + Width && point.Y < Y + Height;

    public Rect Inset(Insets by) => new(Position + by.TopLeft, Vector2.Max(Size - by.Total, Vector2.Zero));

    public Rect Intersect(Rect other) => Between(Vector2.Max(Position, other.Position), Vector2.Min(End, other.End));

    /// <summary>The upright rectangle around this one once it has been moved, turned and scaled.</summary>
    public Rect Transform(in Matrix3x2 matrix)
    {
        var center = Vector2.Transform(Center, matrix);
        // Absolute values keep the axes from cancelling out. A 4 by 2 rectangle under a quarter
        // turn reaches (1, 2) from its centre, so it becomes 2 wide and 4 high.
        var reach =
            (Vector2.Abs(new Vector2(matrix.M11, matrix.M12)) * Width + Vector2.Abs(new Vector2(matrix.M21, matrix.M22)) * Height) / 2;
        return Between(center - reach, center + reach);
    }

    private static Rect Between(Vector2 start, Vector2 end) => new(start, Vector2.Max(end - start, Vector2.Zero));
}
