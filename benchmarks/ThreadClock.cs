using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gloamvale.Benchmarks;

/// <summary>How long the calling thread has worked, however busy the machine is. Without Linux it is the time that has passed.</summary>
internal static class ThreadClock
{
    private const int ThreadCpuClock = 3;

    public static double Milliseconds => OperatingSystem.IsLinux() && ReadClock(ThreadCpuClock, out var time) == 0
        ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ReadClock(int clock, out Time time);

    private readonly record struct Time(long Seconds, long Nanoseconds);
}
