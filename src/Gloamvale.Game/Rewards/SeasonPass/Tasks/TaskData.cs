using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks;

public enum TaskStatus
{
    /// <summary>A daily task that was never given.</summary>
    None = 0,

    InProgress = 1,

    /// <summary>Done, and its points wait.</summary>
    Completed = 2,

    Claimed = 3,
}

/// <summary>A task that the player has been given.</summary>
public sealed class TaskData(int index, DailyTaskConfig config)
{
    /// <summary>In the season's list, and in the saved one.</summary>
    public int Index => index;

    public DailyTaskConfig Config => config;

    public TaskStatus Status { get; internal set; }

    public int Progress { get; internal set; }

    /// <summary>What the task's object has to remember.</summary>
    public string? CustomData { get; internal set; }

    public bool IsHintAwailable => Task is { IsHintAwailable: true };

    /// <summary>Null while nothing can count: the task is done, or its kind isn't to be had in this scene.</summary>
    internal ITask? Task { get; set; }

    /// <summary>The claim waits for an ad.</summary>
    internal bool IsBeingClaimed { get; set; }

    internal void Reset() => (Status, Progress, CustomData) = (TaskStatus.InProgress, 0, null);
}
