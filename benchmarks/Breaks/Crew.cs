namespace Gloamvale.Benchmarks.Breaks;

/// <summary>Threads that take jobs from one queue. A job may add others.</summary>
internal sealed class Crew
{
    private readonly PriorityQueue<Action, bool> _jobs = new();
    private int _busy;

    /// <param name="canWait">Whether all jobs that can't wait go first.</param>
    public void Add(Action job, bool canWait)
    {
        lock (_jobs)
        {
            _jobs.Enqueue(job, canWait);
            Monitor.Pulse(_jobs);
        }
    }

    /// <summary>Returns when nothing is left to do.</summary>
    public void Work(int threads)
    {
        var workers = Enumerable.Range(0, threads).Select(_ => new Thread(Work)).ToList();
        workers.ForEach(worker => worker.Start());
        workers.ForEach(worker => worker.Join());
    }

    private void Work()
    {
        while (Next() is { } job)
        {
            job();
            lock (_jobs)
            {
                _busy--;
                Monitor.PulseAll(_jobs);
            }
        }
    }

    private Action? Next()
    {
        lock (_jobs)
        {
            while (_jobs.Count == 0)
            {
                if (_busy == 0)
                    return null;
                Monitor.Wait(_jobs);
            }

            _busy++;
            return _jobs.Dequeue();
        }
    }
}
