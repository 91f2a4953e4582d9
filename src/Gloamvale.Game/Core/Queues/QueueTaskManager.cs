namespace Gloamvale.Game.Core.Queues;

/// <param name="executeFunc">Starts the work, which calls <see cref="Complete"/> when it is done.</param>
public sealed class QueueTask(Action<QueueTask>? executeFunc)
{
    public event Action? OnComplete;

    public void Complete() => OnComplete?.Invoke();

    internal void Execute() => executeFunc?.Invoke(this);
}

/// <summary>Runs tasks one after another. The first starts within the call that adds it, the next within the completion.</summary>
public sealed class QueueTaskManager
{
    private readonly Queue<QueueTask> _queueTasks = [];

    public bool HasTasks => _queueTasks.Count > 0;

    /// <summary>The running one included.</summary>
    public int GetTasksCount() => _queueTasks.Count;

    public QueueTask GetTask() => _queueTasks.Peek();

    public void AddQueueTask(Action<QueueTask> execute) => AddQueueTask(new QueueTask(execute));

    public void AddQueueTask(QueueTask task)
    {
        _queueTasks.Enqueue(task);
        if (_queueTasks.Count == 1)
            ExecuteHead();
    }

    /// <summary>A task that completes afterwards is no longer heard.</summary>
    public void ClearTasks()
    {
        if (_queueTasks.TryPeek(out var running))
            running.OnComplete -= OnTaskComplete;
        _queueTasks.Clear();
    }

    private void ExecuteHead()
    {
        GetTask().OnComplete += OnTaskComplete;
        GetTask().Execute();
    }

    private void OnTaskComplete()
    {
        _queueTasks.Dequeue().OnComplete -= OnTaskComplete;
        if (HasTasks)
            ExecuteHead();
    }
}
