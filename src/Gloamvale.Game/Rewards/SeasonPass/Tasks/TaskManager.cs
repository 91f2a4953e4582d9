using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>A list of tasks, from the moment the season has started in this scene.</summary>
public abstract class TaskManager(TaskManagerInfrastructure infrastructure) : IInitializable, IDisposable
{
    private readonly Dictionary<TaskData, ITask> _tasks = [];

    /// <summary>The list was built anew.</summary>
    public event Action? TasksChanged;

    public event Action? TaskCompleted;
    public event Action? TaskClaimed;
    public event Action<TaskData>? TaskCompletedWithData;
    public event Action<TaskData>? TaskClaimedWithData;

    public bool IsInitialized => Pass.IsInitizlized;

    public List<TaskData> TasksData { get; } = [];

    protected TaskManagerInfrastructure Infrastructure => infrastructure;

    protected VexelPassManager Pass => infrastructure.VexelPassManager;

    protected Runtime Runtime => infrastructure.Scene.Runtime;

    /// <summary>The season's tasks of this sort.</summary>
    protected abstract DailyTaskConfig[] Configs { get; }

    /// <summary>One for each of the season's tasks, at the same index.</summary>
    protected abstract ref List<TaskSaveData>? Saved { get; }

    protected abstract string CompletedText { get; }

    public virtual void Initialize() => Pass.Started += InitializeAndStartTasks;

    public virtual void Dispose()
    {
        Pass.Started -= InitializeAndStartTasks;
        DisposeAllTasks();
    }

    /// <summary>Gives the points of a completed task, once.</summary>
    /// <exception cref="InvalidOperationException">The task isn't completed.</exception>
    public async Task Claim(TaskData data)
    {
        if (data.IsBeingClaimed)
            return;
        if (data.Status != TaskStatus.Completed)
            throw new InvalidOperationException("Cannot claim not completed task");

        data.IsBeingClaimed = true;
        if (++infrastructure.Run.TaskClaims % VexelPassManager.ClaimsPerInterstitial == 0 && !Pass.IsGoldenPassActive)
            await Runtime.Log.GuardAsync(() => infrastructure.AdvertisementHandler.ShowInterstitialAsync(AdPlacement.claim_daily_task));
        data.IsBeingClaimed = false;

        // The next scene has a list of its own, in which the task still waits.
        if (infrastructure.Scene.Token.IsCancellationRequested)
            return;

        data.Status = TaskStatus.Claimed;
        SaveTask(data);
        Pass.AddPoints(data.Config.points);
        OnTaskClaimed(data);
        Runtime.Log.Raise(TaskClaimed);
        Runtime.Log.Raise(TaskClaimedWithData, data);
    }

    protected void InitializeAndStartTasks()
    {
        DisposeAllTasks();
        TasksData.Clear();
        InitializeTasks();

        // One that completes in its start leaves the list of objects.
        foreach (var task in _tasks.Values.ToArray())
        {
            if (_tasks.ContainsKey(task.TaskData))
                Runtime.Log.Guard(task, static task => task.Start());
        }

        Runtime.Log.Raise(TasksChanged);
    }

    /// <summary>Lists the tasks.</summary>
    protected abstract void InitializeTasks();

    protected virtual void OnTaskClaimed(TaskData data)
    {
    }

    /// <summary>A season whose list has changed begins it anew, since nobody knows which task was which.</summary>
    protected void AlignSaved(TaskStatus status)
    {
        if (Saved?.Count != Configs.Length)
            Saved = [.. Configs.Select((_, index) => new TaskSaveData { index = index, status = status })];
    }

    protected bool IsSound(DailyTaskConfig config)
    {
        if (config.count >= 1 && config.type != TaskType.None)
            return true;

        Runtime.Log.Warning($"The season's task \"{config.descriptionKey}\" ({config.type}, count {config.count}) makes no sense and was passed by.");
        return false;
    }

    protected ITask? List(TaskSaveData saved)
    {
        var data = new TaskData(saved.index, Configs[saved.index])
        {
            Progress = saved.progress,
            Status = saved.status,
            CustomData = saved.customData,
        };
        TasksData.Add(data);
        return data.Status == TaskStatus.InProgress ? CreateTask(data) : null;
    }

    /// <summary>Null when the task can't count in this scene, or no more.</summary>
    protected ITask? CreateTask(TaskData data)
    {
        if (Pass.TimeLeft == 0 || !infrastructure.TaskActivators.TryGetValue(data.Config.type, out var activator))
            return null;

        var task = _tasks[data] = activator();
        Runtime.Log.Guard(task, each => each.Initialize(data, OnTaskProgressUpdated));
        return task;
    }

    protected ITask? GetTask(TaskData data) => _tasks.GetValueOrDefault(data);

    protected void SaveTask(TaskData data)
    {
        var saved = Saved!;
        saved[data.Index] = saved[data.Index] with { progress = data.Progress, status = data.Status, customData = data.CustomData };
    }

    private void OnTaskProgressUpdated(ITask task)
    {
        var data = task.TaskData;
        SaveTask(data);
        if (data.Status != TaskStatus.Completed || !_tasks.Remove(data))
            return;

        task.Dispose();
        Runtime.Log.Raise(TaskCompleted);
        infrastructure.WindowHandler.OpenWindow(WindowType.PopupText, Runtime.Texts.Get(CompletedText));
        Runtime.Log.Raise(TaskCompletedWithData, data);
    }

    private void DisposeAllTasks()
    {
        foreach (var task in _tasks.Values)
            task.Dispose();
        _tasks.Clear();
    }
}
