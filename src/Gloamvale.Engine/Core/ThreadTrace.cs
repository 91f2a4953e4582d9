using System.Diagnostics;

namespace Gloamvale.Engine.Core;

/// <summary>
/// Which thread did what, and when, since the process began. Any thread may add to it; when it is full, nothing more is noted.
/// </summary>
public sealed class ThreadTrace
{
    private const int MostSteps = 4096;

    private readonly Entry[] _entries = new Entry[MostSteps];
    private readonly long _created = Stopwatch.GetTimestamp();
    private readonly TimeSpan _before;
    private int _count;

    public ThreadTrace()
    {
        using var process = Process.GetCurrentProcess();
        _before = DateTime.Now - process.StartTime;
        Add(new Entry("Program", Environment.CurrentManagedThreadId, TimeSpan.Zero, _before));
    }

    /// <summary>In the order in which they ended.</summary>
    public IReadOnlyList<Entry> Entries => [.. _entries.Take(Volatile.Read(ref _count))];

    private TimeSpan Now => _before + Stopwatch.GetElapsedTime(_created);

    /// <summary>Begins a step, which the same thread ends by disposing of it.</summary>
    public Step Begin(string name) => new(this, name, Now);

    private void Add(in Entry entry)
    {
        var place = Interlocked.Increment(ref _count) - 1;
        if (place < MostSteps)
            _entries[place] = entry;
    }

    public readonly record struct Entry(string Name, int Thread, TimeSpan Began, TimeSpan Ended);

    public readonly record struct Step(ThreadTrace Trace, string Name, TimeSpan Began) : IDisposable
    {
        public void Dispose() => Trace.Add(new Entry(Name, Environment.CurrentManagedThreadId, Began, Trace.Now));
    }
}
