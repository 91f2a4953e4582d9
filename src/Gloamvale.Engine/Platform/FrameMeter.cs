/*
 * Measures time and allocations between Begin and End, and keeps them with the draw counts in a
 * ring of 16384 samples. Take condenses these into one FrameStats and starts counting anew. A
 * Begin without an End records nothing; the next Begin just sets new marks.
 */
using System.Diagnostics;

namespace Gloamvale.Engine.Platform;

/// <summary>Calls and triangles are medians; the bytes are the mean, so that a rare allocation shows.</summary>
public sealed record FrameStats(
    int Frames, double MedianMs, double P99Ms, int DrawCalls, int Triangles, double AllocatedBytesPerFrame, double MemoryMb);

/// <summary>Remembers what the latest frames cost.</summary>
public sealed class FrameMeter
{
    private readonly Sample[] _samples = new Sample[1 << 14];
    private long _count;
    private long _began;
    private long _allocatedBefore;

    /// <summary>Sums up the frames since the last call.</summary>
    public FrameStats Take()
    {
        // At least one sample, even after no frames, because Average and ElementAt throw on an
        // empty array. Beyond 16384 frames only the latest are left to rank, though Frames still
        // counts them all.
        var samples = _samples[..(int)Math.Clamp(_count, 1, _samples.Length)];
        var frames = (int)_count;
        _count = 0;
        return new FrameStats(
            frames,
            Math.Round(Rank(sample => sample.Milliseconds, 0.5), 2),
            Math.Round(Rank(sample => sample.Milliseconds, 0.99), 2),
            Rank(sample => sample.DrawCalls, 0.5),
            Rank(sample => sample.Triangles, 0.5),
            Math.Round(samples.Average(sample => sample.Bytes), 1),
            Math.Round(Environment.WorkingSet / 1048576.0));

        // Of 4 samples, 0.5 picks index 2, the upper middle one.
        T Rank<T>(Func<Sample, T> value, double share) => samples.Select(value).Order().ElementAt((int)(samples.Length * share));
    }

    internal void Begin()
    {
        _began = Stopwatch.GetTimestamp();
        _allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
    }

    internal void End(int drawCalls, int triangles)
    {
        // The counter is per thread, so Begin and End must run on the same one.
        var bytes = GC.GetAllocatedBytesForCurrentThread() - _allocatedBefore;
        _samples[_count++ % _samples.Length] = new Sample(Stopwatch.GetElapsedTime(_began).TotalMilliseconds, drawCalls, triangles, bytes);
    }

    private readonly record struct Sample(double Milliseconds, int DrawCalls, int Triangles, long Bytes);
}
