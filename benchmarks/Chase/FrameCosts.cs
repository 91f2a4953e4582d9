using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gloamvale.Benchmarks.Chase;

/// <summary>What frames cost their own thread, however busy the machine is. Away from Linux the clock on the wall must do.</summary>
public sealed class FrameCosts
{
    private const int ThreadCpuClock = 3;

    private readonly List<double> _milliseconds = [];
    private readonly List<long> _chaseBytes = [];

    /// <summary>Of the frames in the middle of a chase, from 0 to 1. Doors, cries and hits do allocate when they happen.</summary>
    public double ChaseFramesWithGarbage => _chaseBytes.Count(bytes => bytes > 0) / Math.Max(_chaseBytes.Count, 1.0);

    public double Milliseconds(int percentile) => _milliseconds.Order().ElementAtOrDefault(_milliseconds.Count * percentile / 100);

    public void Step(Runtime runtime, bool isChase)
    {
        var (began, bytes) = (Now(), GC.GetAllocatedBytesForCurrentThread());
        runtime.Step(Clock.FixedStep);
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        _milliseconds.Add(Now() - began);
        if (isChase)
            _chaseBytes.Add(bytes);
    }

    private static double Now() => OperatingSystem.IsLinux() && ReadClock(ThreadCpuClock, out var time) == 0
        ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ReadClock(int clock, out Time time);

    private readonly record struct Time(long Seconds, long Nanoseconds);
}
