/*
 * Bounds can be grown from None with Including and cut with Within, whose result is empty where
 * the two don't overlap.
 */
namespace Gloamvale.Engine.Drawing;

/// <summary>A part of a picture whose sides run from -1 to 1.</summary>
internal readonly record struct ViewRect(Vector2 Min, Vector2 Max)
{
    public static ViewRect Whole => new(-Vector2.One, Vector2.One);

    /// <summary>
    /// Min lies above Max, so the first point included becomes both corners.
    /// </summary>
    public static ViewRect None => new(new Vector2(float.MaxValue), new Vector2(float.MinValue));

    /// <summary>
    /// No width or no height is enough.
    /// </summary>
    public bool IsEmpty => !Vector2.LessThanAll(Min, Max);

    public ViewRect Including(Vector2 point) => new(Vector2.Min(Min, point), Vector2.Max(Max, point));

    public ViewRect Including(ViewRect other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    public ViewRect Within(ViewRect other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));
}
