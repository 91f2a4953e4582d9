using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using TaskStatus = Gloamvale.Game.Rewards.SeasonPass.Tasks.TaskStatus;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>The player's season. Its start date, as the season's record writes it, says which one that is.</summary>
public struct VexelPassSaveData : IHasBookkeeping
{
    public string? startDate;
    public string? endDate; // Not read.
    public int points;
    public bool completed;
    public int lastDailyBonusDay; // Days of a season count from 1.
    public bool tutorialCompleted;
    public List<AnchorSaveData>? anchors;
    public List<TaskSaveData>? dailyTasks;
    public List<TaskSaveData>? eventTasks;
    public List<VexelPassEndedData>? endedPasses; // Those that still owe something, the oldest first.
    public List<VexelPassSaveData>? leftSeasons; // As they were left, for a clock that was wrong; the latest last.

    /// <summary>A start begins the season, and gives the day's tasks.</summary>
    public readonly object? GetProgress()
    {
        List<TaskSaveData> begun = [.. (eventTasks ?? []).Where(task => task.progress > 0 || task.status > TaskStatus.InProgress)];
        return points > 0 || begun.Count > 0 || endedPasses is [_, ..] || leftSeasons is [_, ..]
            ? new VexelPassSaveData
            {
                startDate = startDate,
                points = points,
                anchors = anchors,
                eventTasks = begun,
                endedPasses = endedPasses,
                leftSeasons = leftSeasons,
            }
            : null;
    }
}

public struct AnchorSaveData
{
    public bool freeClaimed;
    public bool goldenClaimed;
}

public struct TaskSaveData
{
    public int index; // In the season's list of such tasks, as in this one.
    public int progress;
    public TaskStatus status;
    public int day; // On which a daily task was last given; 0 for never.
    public int order; // Among the tasks of its day.
    public string? customData;
}

/// <summary>What a season that is over still owes the player.</summary>
public struct VexelPassEndedData
{
    public string? passStartDate;
    public string? eventOverTextKey;
    public string? goldenPassProductId;
    public List<ProductPayout>? freeRewards;
    public List<ProductPayout>? goldenRewards;

    // What the season's record holds once these are paid.
    public int pointsAfterwards;
    public List<AnchorSaveData>? anchorsAfterwards;

    public readonly bool HasRewards => freeRewards is [_, ..] || goldenRewards is [_, ..];
}

public sealed class VexelPassSavesHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<VexelPassSaveData>(files, registry)
{
    protected override VexelPassSaveData CreateDefault() => new() { anchors = [], dailyTasks = [] };
}
