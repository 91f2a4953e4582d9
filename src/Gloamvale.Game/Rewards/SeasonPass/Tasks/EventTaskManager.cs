/*
 * Supplies the season's configs, saves and text to TaskManager, and lists each saved task that is
 * available. Saves are matched to configs by index, so AlignSaved has to run first.
 */
using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks;

/// <summary>The tasks that last as long as the season. Some begin again once they are claimed.</summary>
public sealed class EventTaskManager(TaskManagerInfrastructure infrastructure) : TaskManager(infrastructure)
{
    protected override DailyTaskConfig[] Configs => Pass.PassConfig.eventTasks ?? [];

    protected override ref List<TaskSaveData>? Saved => ref Infrastructure.VexelPassSavesHolder.Data.eventTasks;

    protected override string CompletedText => "PASS_EVENT_TASK_COMPLETED";

    protected override void InitializeTasks()
    {
        AlignSaved(TaskStatus.InProgress);
        // The copy keeps the loop valid even if the saved list is changed on the way.
        foreach (var saved in Saved!.ToArray())
        {
            if (Infrastructure.IsAvailable(Configs[saved.index]))
                List(saved);
        }
    }

    protected override void OnTaskClaimed(TaskData data)
    {
        if (!data.Config.repeatable)
            return;

        // The reset comes before the save, so that the fresh round is stored, and a new task then
        // counts it.
        data.Reset();
        SaveTask(data);
        CreateTask(data);
        data.Task?.Start();
    }
}
