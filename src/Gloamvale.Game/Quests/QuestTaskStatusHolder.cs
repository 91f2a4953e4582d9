/*
 * Keeps the status of each quest's tasks as a list, with the progress of a task's conditions
 * beside it. The methods that take a TaskId work on a single entry, and those that change one pass
 * the resulting list to the SetData of the base class. A task without an entry reads as None, so
 * only Contains tells it from one stored with that status.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Quests;

public enum TaskStatus
{
    None = 0,
    Active = 1,
    Complete = 2,
}

public struct QuestTaskStatuses
{
    public List<Status>? data;

    /// <summary>The task that the player is at, or <see cref="TaskId.Default"/>.</summary>
    public readonly TaskId ActiveTask => data?.FindLast(static task => task.status == TaskStatus.Active).id ?? TaskId.Default;

    /// <summary>
    /// No match gives a default Status, whose status is None because that is 0.
    /// </summary>
    public readonly Status Find(TaskId id) => data?.Find(task => task.id == id) ?? default;

    public struct Status
    {
        public TaskId id;
        public TaskStatus status;
        public IProgress[]? progress;
    }
}

public sealed class QuestTaskStatusHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : QuestsDataHolder<QuestTaskStatuses>(files, registry)
{
    public bool Contains(int questId, TaskId taskId) => GetOrDefault(questId).data?.Exists(task => task.id == taskId) ?? false;

    public TaskStatus GetData(int questId, TaskId taskId) => GetOrDefault(questId).Find(taskId).status;

    /// <summary>
    /// The other entries stay, later tasks included, and the new entry starts without progress.
    /// </summary>
    public void SetData(int questId, TaskId taskId, TaskStatus status) => SetData(questId, new QuestTaskStatuses
    {
        data = GetOrDefault(questId).data.Put(new() { id = taskId, status = status }, task => task.id == taskId),
    });

    public void Remove(int questId, TaskId taskId)
    {
        // Nothing is written if the task isn't there. FindAll makes a new list, so the stored one
        // isn't changed in place.
        if (GetData(questId).data is { } tasks && Contains(questId, taskId))
            SetData(questId, new QuestTaskStatuses { data = tasks.FindAll(task => task.id != taskId) });
    }
}
