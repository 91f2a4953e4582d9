/*
 * Runs one list of season tasks for a scene, from the saved records to the points. When the pass
 * raises Started, the old list is disposed and InitializeTasks builds a new one, in which List and
 * CreateTask give unfinished tasks an object that counts. Those objects report to
 * OnTaskProgressUpdated, which saves progress and retires the object once its task is completed.
 * Claim then turns Completed into Claimed and adds the points. TaskData.Index ties a task to its
 * places in Configs and Saved, so those two must have the same length.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks;

/// <summary>A list of tasks, from the moment the season has started in this scene.</summary>
public abstract class TaskManager(TaskManagerInfrastructure infrastructure) : IInitializable, IDisposable
{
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

        // Set before the await, so that a second press during the ad returns at once instead of
        // being paid too.
        data.IsBeingClaimed = true;
        // The count rises with each claim, golden pass or not, and lives in the run, so claims 3,
        // 6 and 9 bring an ad even if the scene changed in between. The golden pass only skips the
        // ad.
        if (++infrastructure.Run.TaskClaims % VexelPassManager.ClaimsPerInterstitial == 0 && !Pass.IsGoldenPassActive)
            await Runtime.Log.GuardAsync(() => infrastructure.AdvertisementHandler.ShowInterstitialAsync(AdPlacement.claim_daily_task));
        data.IsBeingClaimed = false;

        // The next scene has a list of its own, in which the task still waits.
        if (infrastructure.Scene.Token.IsCancellationRequested)
            return;

        // Status and save come before the points, and the events last, so that their listeners
        // find both the task claimed and the points added.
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
        InitializeTasks();

        foreach (var data in TasksData)
            Runtime.Log.Guard(data, static data => data.Task?.Start());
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
        // A missing list differs from any length, even 0. With 5 saved entries and 6 configs, six
        // new ones replace them, with indexes 0 to 5 and no progress.
        if (Saved?.Count != Configs.Length)
            Saved = [.. Configs.Select((_, index) => new TaskSaveData { index = index, status = status })];
    }

    protected bool IsSound(DailyTaskConfig config)
    {
        if (config.count >= 1 && config.type != TaskType.None)
            return true;

        Runtime.Log.Warning(
            $"The season's task \"{config.descriptionKey}\" ({config.type}, count {config.count}) makes no sense and was passed by.");
        return false;
    }

    protected void List(TaskSaveData saved)
    {
        var config = Configs[saved.index];
        if (!IsSound(config))
            return;

        var data = new TaskData(saved.index, config)
        {
            Progress = saved.progress,
            Status = saved.status,
            CustomData = saved.customData,
        };
        // A config that is passed by leaves a gap, so the place in this list can differ from
        // Index: without config 1 of three, the last task stands at 1 but has Index 2.
        TasksData.Add(data);
        if (data.Status == TaskStatus.InProgress)
            CreateTask(data);
    }

    protected void CreateTask(TaskData data)
    {
        // Task stays null here, so the task keeps its place and progress in the list but nothing
        // counts for it.
        if (Pass.TimeLeft == 0 || !infrastructure.TaskActivators.TryGetValue(data.Config.type, out var activator))
            return;

        data.Task = activator();
        Runtime.Log.Guard(data, each => each.Task!.Initialize(each, OnTaskProgressUpdated));
    }

    protected void SaveTask(TaskData data)
    {
        var saved = Saved!;
        saved[data.Index] = saved[data.Index] with { progress = data.Progress, status = data.Status, customData = data.CustomData };
    }

    private void OnTaskProgressUpdated(ITask task)
    {
        var data = task.TaskData;
        SaveTask(data);
        if (data.Status != TaskStatus.Completed)
            return;

        // Cleared before the events, so that no listener finds a counting object on a completed
        // task, and a rebuild doesn't dispose it again.
        data.Task = null;
        task.Dispose();
        Runtime.Log.Raise(TaskCompleted);
        infrastructure.WindowHandler.OpenWindow(WindowType.PopupText, Runtime.Texts.Get(CompletedText));
        Runtime.Log.Raise(TaskCompletedWithData, data);
    }

    private void DisposeAllTasks()
    {
        foreach (var data in TasksData)
            data.Task?.Dispose();
        TasksData.Clear();
    }
}
