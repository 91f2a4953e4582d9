/*
 * Reads quest progress from the status holders for the solver and for script conditions.
 * ActiveTasks goes through the catalogue and skips completed quests, while StatusOf searches the
 * stored containers directly. So a task that is active again in a completed quest is missing from
 * the list, yet StatusOf still reports it as Active.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Scripting.Solving;

/// <summary>The tasks as the journal shows them.</summary>
public static class Tasks
{
    extension(Runtime runtime)
    {
        /// <summary>In the catalogue's order.</summary>
        public List<TaskId> ActiveTasks() =>
        [
            .. runtime.Need<QuestViewDataBase>().GetAll()
                .Where(quest => runtime.Need<QuestStatusHolder>().GetOrDefault(quest.id) < QuestStatus.Completed)
                .Select(quest => runtime.Need<QuestTaskStatusHolder>().GetOrDefault(quest.id).ActiveTask)
                .Where(task => task != TaskId.Default),
        ];

        /// <summary>Also in a scene whose catalogue doesn't have it.</summary>
        public TaskStatus StatusOf(TaskId task) => (runtime.Need<QuestTaskStatusHolder>().Data.containers ?? [])
            .Select(quest => quest.data.Find(task).status).DefaultIfEmpty().Max();

        // Both lambdas read the state when they are called, so the text tells the status of that
        // moment.
        public ScriptCondition TaskIs(TaskId task, TaskStatus status) => new(
            () => runtime.StatusOf(task) == status,
            () => $"it is {runtime.StatusOf(task)}, and active is {string.Join(", ", runtime.ActiveTasks().DefaultIfEmpty())}");
    }
}
