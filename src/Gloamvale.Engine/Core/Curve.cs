/*
 * Evaluates a cubic Hermite spline: At finds the two points around a time and blends their values,
 * with the tangents that SlopeAt gives, so neighbouring segments meet without a kink.
 */
namespace Gloamvale.Engine.Core;

/// <summary>A smooth line through points of rising time; before the first and after the last it stays level.</summary>
public sealed class Curve(params (float Time, float Value)[] points)
{
    public float Length => points[^1].Time;

    public float At(float time)
    {
        // Ends as the index of the first point later than the time, so the span below is above
        // zero.
        var next = 0;
        while (next < points.Length && points[next].Time <= time)
            next++;
        if (next == 0 || next == points.Length)
            return points[Math.Max(next - 1, 0)].Value;

        var (from, to) = (points[next - 1], points[next]);
        var span = to.Time - from.Time;
        var t = (time - from.Time) / span;
        // Adds the tangents' share, which vanishes at t 0 and 1, so the curve still passes through
        // its points.
        var bend = span * t * (1 - t) * (SlopeAt(next - 1) * (1 - t) - SlopeAt(next) * t);
        return float.Lerp(from.Value, to.Value, t * t * (3 - 2 * t)) + bend;
    }

    private float SlopeAt(int index)
    {
        // An end point has one neighbour and stands in for the other.
        var (before, after) = (points[Math.Max(index - 1, 0)], points[Math.Min(index + 1, points.Length - 1)]);
        return (after.Value - before.Value) / (after.Time - before.Time);
    }
}
