/*
 * Turns a written quest into a flow graph. Build starts the load branches and the reactions, then
 * leads one flow through the tasks, between the writes of the quest's status. For each task, Run
 * plays the opening, UntilDone waits at a condition hub, and Run plays the closing. The memory
 * node keeps, under each task's Uid, which steps for once are still owed, and every such step asks
 * it before it runs.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Nodes;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Migrations;
using Gloamvale.Game.Quests.Hubs;
using Gloamvale.Game.Quests.Nodes;

namespace Gloamvale.Game.Quests.Writing;

/// <summary>Makes the hubs and nodes of one written quest.</summary>
internal sealed class QuestWiring(QuestScript script, QuestBuilder quest)
{
    private readonly QuestMemoryNode _memory = new(script);

    private Value<bool> IsCompleted => Light.Function(_memory.IsCompleted, "the quest is completed");

    public void Build(FlowGraph body, FlowOutput entry, FlowInput exit)
    {
        // No flow leads to this node: it is reached only through the values and actions that call
        // it, so it is added by hand.
        body.Add(_memory);

        // A write of the status clears every hub behind the link that led here, so the quest's own hubs begin a chain of their own.
        var start = entry.Then(new NewChainNode()).InTurn();
        foreach (var branch in quest.Branches)
            Step.Chain(start.Next(), branch);
        foreach (var (index, (ending, steps)) in quest.Reactions.Index())
        {
            Step.Chain(start.Next().Then(new ConditionHubNode { Uid = $"Whenever {index}", Conditions = ending.Entities }).True, steps);
            foreach (var helper in ending.Helpers)
                Step.Chain(start.Next(), helper);
        }

        // Only a quest that opens with a talk is offered first, and it becomes accepted once that
        // talk is done. One without tasks doesn't match the pattern and is accepted at once.
        var isOffered = quest is { IsAcceptedAtOnce: false, Tasks: [{ IsTalk: true }, ..] };
        var last = Advance(start.Next(), isOffered ? QuestStatus.Available : QuestStatus.Accepted);
        foreach (var task in quest.Tasks)
        {
            last = UntilDone(Run(last, $"{UidOf(task)}/first", task.Opening, IsAhead(task)), task);
            if (isOffered && task == quest.Tasks[0])
                last = Advance(last, QuestStatus.Accepted);
            last = Run(last, $"{UidOf(task)}/then", task.Closing);
        }

        Advance(last, QuestStatus.Completed).Then(exit);
    }

    /// <summary>Writes the status unless the quest is that far already.</summary>
    internal static IFlowSource Advance(IFlowSource from, QuestStatus status)
    {
        QuestStatus[] earlier = [.. new[] { QuestStatus.None, QuestStatus.Available, QuestStatus.Accepted }.Where(stage => stage < status)];
        var asked = from.Then(new QuestStatusSelectedNode(earlier));
        var write = new SetQuestStatusNode { Value = status };
        // Each status below the wanted one leads to the write, and any other goes through Else
        // past it. Both paths meet in the one merge node, so the flow goes on either way.
        Array.ForEach(earlier, stage => asked.When(stage).Then(write));
        return write.Then(asked.Else.Then(new MergeNode()));
    }

    /// <summary>
    /// The hub, the saved state and the owed steps all go by this name, so changing it cuts a task
    /// off from what was remembered under it.
    /// </summary>
    private string UidOf(TaskBuilder task) => task.OldNumber is { } number ? StoryUids.ConditionHub(script.Id, number) : $"{task.Id}";

    private Value<bool> IsAhead(TaskBuilder task) => Light.Function(() => !_memory.IsSaved(UidOf(task)), "it is not done") & !IsCompleted;

    private IFlowSource UntilDone(IFlowSource from, TaskBuilder task)
    {
        var done = new MergeNode();
        var hub = new ConditionHubNode
        {
            Uid = UidOf(task),
            Label = $"{task.Id}",
            Conditions = EndingOf(task).Entities,
            Attribute = task.Kept switch
            {
                Memory.ForGood => ConditionHubAttribute.SaveOnTrue,
                Memory.UntilReload => ConditionHubAttribute.FixedOnTrue,
                _ => ConditionHubAttribute.None,
            },
        };
        // In a completed quest the flow passes by the hub straight to done, except for a task kept
        // until reload, whose condition is waited for again.
        var isOpen = from.Then(new IsChainUnbrokenNode()).If(task.Kept == Memory.UntilReload ? true : !IsCompleted);
        isOpen.True.Then(hub);
        isOpen.False.Then(done);

        var life = hub.False
            .Then(new SetTaskViewStatusNode { Task = task.Id, Status = TaskStatus.Active })
            .Then(new QuestTaskNode { Task = task.Id })
            .Then(new TaskLifeNode(task));
        // Only the task's own helpers run here, although its hub also listens for the endings of
        // later tasks. EndingOf has thrown by now if Ending is null.
        Step[][] branches = [.. task.Ending!.Helpers, .. task.Branches, .. QuestScript.PointersOf(task, life.IsActive)];
        Step.Beside(branches, life.Began, life.Ended, life.IsActive);

        var isRestored = hub.True.Then(new FromSavedStateNode());
        isRestored.True.Then(done);
        // The closing steps become owed only when the condition is met in play. A hub restored
        // from a save skips this, so Run plays just those that memory still counts as owed.
        isRestored.False.Do(() => _memory.Open($"{UidOf(task)}/then", anew: task.Kept == Memory.UntilReload), "Owe its steps").Then(done);

        // Writing it again would forget the tasks after it.
        var isNews = Light.Function(() => !_memory.IsTicked(task.Id), "it is not ticked");
        return Only(done, isNews, news => news.Then(new SetTaskViewStatusNode { Task = task.Id, Status = TaskStatus.Complete }));
    }

    private Ending EndingOf(TaskBuilder task)
    {
        var later = quest.Tasks.SkipWhile(each => each != task).Skip(1).ToList();
        var others = task.LaterTasks.Select(id => later.Find(each => each.Id == id));
        // Joins the later endings by Or, and theirs in turn: if A and B both end with the next
        // task, A waits for A, B or C. On the last task, EndsWithNext finds nothing to lean on and
        // throws.
        return (task.EndsWithNext ? others.Append(later.FirstOrDefault()) : others).Aggregate(
            task.Ending ?? throw new GraphException($"Nothing ends {task.Id}."),
            (ending, other) => ending | EndingOf(other ?? throw new GraphException($"{task.Id} leans on no later task.")));
    }

    /// <param name="opens">Whether the steps for once are owed now, for those that no hub's decision opens.</param>
    private IFlowSource Run(IFlowSource from, string uid, List<Stretch> stretches, Value<bool>? opens = null)
    {
        if (opens is not null && stretches.Exists(stretch => stretch.Occasion == Occasion.Once))
            from = Only(from, opens, owed => owed.Do(() => _memory.Open(uid), "Owe its steps"));

        var count = 0;
        foreach (var (occasion, steps) in stretches)
        {
            // The count runs on across stretches: two steps for once, a stretch of another kind
            // and one more for once get 0, 1 and 2. Inserting a step therefore shifts the numbers
            // that memory knows the later ones by.
            from = occasion switch
            {
                Occasion.Once => steps.Aggregate(from, (last, step) => Once(last, step, uid, count++)),
                Occasion.UntilCompleted => Only(from, !IsCompleted, open => Step.Chain(open, steps)),
                _ => Step.Chain(from, steps),
            };
        }

        return count == 0 ? from : from.Do(() => _memory.Finish(uid), "Owe none of its steps");
    }

    private MergeNode Once(IFlowSource from, Step step, string uid, int number) => Only(
        from,
        Light.Function(() => _memory.IsOwed(uid, number), $"step {number} is owed"),
        owed => step.After(owed, () => _memory.Begin(uid, number)));

    /// <summary>
    /// What wire returns and the False branch end in the same merge node, so whatever follows runs
    /// whether or not the condition held.
    /// </summary>
    private static MergeNode Only(IFlowSource from, Value<bool> condition, Func<IFlowSource, IFlowSource> wire)
    {
        var branch = from.If(condition);
        return wire(branch.True).Then(branch.False.Then(new MergeNode()));
    }
}
