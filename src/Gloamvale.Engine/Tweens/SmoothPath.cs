/*
 * Turns a share of the curve's length into a point, so that equal shares cover nearly equal
 * distances however unevenly the points lie. The constructor measures the curve once into a table
 * of running distances, and At searches that table.
 */
namespace Gloamvale.Engine.Tweens;

/// <summary>A Catmull-Rom curve through points, walked by the share of its length.</summary>
public sealed class SmoothPath
{
    private const int SamplesInSegment = 10;

    private readonly Vector3[] _points;
    private readonly float[] _distances;

    public SmoothPath(Vector3[] points)
    {
        _points = points;
        _distances = new float[(points.Length - 1) * SamplesInSegment + 1];
        for (var i = 1; i < _distances.Length; i++)
            _distances[i] = _distances[i - 1] + Vector3.Distance(AtSample(i - 1), AtSample(i));
    }

    public float Length => _distances[^1];

    public Vector3 At(float share)
    {
        var distance = Maths.Clamp01(share) * _distances[^1];
        var found = Array.BinarySearch(_distances, distance);
        // A missed search gives the complement of the first larger entry. With distances 0, 1, 3
        // and a distance of 2, that entry is 2, so the sample is 1 + 0.5 = 1.5.
        return AtSample(found >= 0 ? found : ~found - 1 + Maths.Fraction(_distances[~found - 1], _distances[~found], distance));
    }

    private Vector3 AtSample(float sample)
    {
        var segment = (int)(sample / SamplesInSegment);
        var t = sample / SamplesInSegment - segment;
        var a = Point(segment - 1);
        var b = Point(segment);
        var c = Point(segment + 1);
        var d = Point(segment + 2);
        return b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
    }

    private Vector3 Point(int index) => _points[Math.Clamp(index, 0, _points.Length - 1)];
}
