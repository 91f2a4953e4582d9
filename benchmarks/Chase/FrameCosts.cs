namespace Gloamvale.Benchmarks.Chase;

/// <summary>What each frame costs the thread that runs it.</summary>
public sealed class FrameCosts
{
    private readonly List<double> _milliseconds = [];
    private readonly List<long> _chaseBytes = [];

    /// <summary>The share of a chase's frames that allocate, from 0 to 1. Doors, cries and hits do so when they happen.</summary>
    public double ChaseFramesWithGarbage => _chaseBytes.Count(bytes => bytes > 0) / Math.Max(_chaseBytes.Count, 1.0);

    public double Milliseconds(int percentile) => _milliseconds.Order().ElementAtOrDefault(_milliseconds.Count * percentile / 100);

    public void Step(Runtime runtime, bool isChase)
    {
        var (began, bytes) = (ThreadClock.Milliseconds, GC.GetAllocatedBytesForCurrentThread());
        runtime.Step(Clock.FixedStep);
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        _milliseconds.Add(ThreadClock.Milliseconds - began);
        if (isChase)
            _chaseBytes.Add(bytes);
    }
}
