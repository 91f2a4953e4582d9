using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks;

/// <summary>Counts what the player does for a task that is under way.</summary>
public interface ITask : IDisposable
{
    TaskData TaskData { get; }

    bool IsHintAwailable { get; }

    void Initialize(TaskData taskData, Action<ITask> progressUpdated);

    /// <summary>Called once all tasks of the list are there.</summary>
    void Start();

    /// <summary>Null when there is nowhere to point.</summary>
    TaskHint? GetHint();
}

/// <summary>Where a hint points, for as long as that helps.</summary>
public sealed class TaskHint(SceneObject target)
{
    public SceneObject Target => target;

    public bool IsValid { get; private set; } = true;

    public void Invalidate() => IsValid = false;
}

public abstract class BaseTask : ITask
{
    private readonly CancellationTokenSource _life = new();
    private Action<ITask>? _progressUpdated;

    public TaskData TaskData { get; private set; } = null!;

    public virtual bool IsHintAwailable => false;

    protected DailyTaskConfig Config => TaskData.Config;

    protected CancellationToken Token => _life.Token;

    protected bool IsDisposed { get; private set; }

    public virtual void Initialize(TaskData taskData, Action<ITask> progressUpdated) =>
        (TaskData, _progressUpdated) = (taskData, progressUpdated);

    public virtual void Start()
    {
    }

    public virtual TaskHint? GetHint() => null;

    public virtual void Dispose()
    {
        IsDisposed = true;
        _life.Cancel();
        _life.Dispose();
    }

    protected void UpdateProgress(int ammount = 1, string? customData = null)
    {
        if (IsDisposed)
            return;

        TaskData.CustomData = customData;
        TaskData.Progress = Math.Clamp(TaskData.Progress + ammount, 0, Config.count);
        TaskData.Status = TaskData.Progress >= Config.count ? TaskStatus.Completed : TaskStatus.InProgress;
        _progressUpdated?.Invoke(this);
    }

    /// <summary>Its zero value for a text that is empty or names none.</summary>
    protected static T Parse<T>(string? text) where T : struct, Enum => Enum.TryParse(text, out T value) ? value : default;
}
