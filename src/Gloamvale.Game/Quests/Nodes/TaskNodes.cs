/*
 * Writes a quest's task list from within a quest graph. Both nodes take the quest from the flow,
 * read the stored list from QuestTaskStatusHolder and hand back a new one. Setting a status writes
 * an entry without progress, and progress can only be noted on an entry that exists, so the status
 * node has to run first.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Core;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Hubs;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>Sets a task's status and forgets every task after it. An active task travels on with the flow.</summary>
public sealed class SetTaskViewStatusNode : ActionNode
{
    [Inject] private readonly QuestTaskStatusHolder _tasks = null!;
    [Inject] private readonly QuestViewDataBase _catalogue = null!;

    [Port("Id")]
    public required Value<TaskId> Task { get; init; }

    public required Value<TaskStatus> Status { get; init; }

    public override string Title => $"{Status}: {Task}";

    protected override void Run(ref Flow flow)
    {
        var (questId, task, status) = (flow.GetQuestId(), Task.Read(), Status.Read());
        // GreaterThan keeps the entries that the task comes after: with 1, 2 and 3 stored in that
        // order, setting 2 leaves 1 and a new 2.
        var earlier = (_tasks.GetOrDefault(questId).data ?? []).Where(entry => _catalogue.GreaterThan(task, entry.id));
        _tasks.SetData(questId, new QuestTaskStatuses { data = [.. earlier, new() { id = task, status = status }] });
        if (status == TaskStatus.Active)
            flow.WriteParameter(Const.FlowParamQuestTaskId, task);
    }
}

/// <summary>Notes the progress of the last hub's conditions against a task.</summary>
public sealed class QuestTaskNode : ActionNode
{
    [Inject] private readonly QuestTaskStatusHolder _tasks = null!;

    [Port("Id")]
    public required Value<TaskId> Task { get; init; }

    protected override void Run(ref Flow flow)
    {
        var (questId, task) = (flow.GetQuestId(), Task.Read());
        var progress = flow.ReadParameter<IProgress[]>(QuestHelper.ProgressionConditions) ?? [];
        var entries = _tasks.GetOrDefault(questId).data ?? [];
        // A task without an entry is not added, and with no progress the entries are copied
        // unchanged; the list is written back in either case.
        _tasks.SetData(questId, new QuestTaskStatuses
        {
            data = entries.ConvertAll(entry => entry.id == task && progress.Length > 0 ? entry with { progress = progress } : entry),
        });
    }
}
