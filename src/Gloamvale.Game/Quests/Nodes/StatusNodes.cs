/*
 * Reads and writes quest statuses from a graph. The branching node looks up a quest's status and
 * calls the output made for it, and the setting node writes a value for a quest; both take the
 * flow's quest when no id is given. The remaining nodes clear all statuses and mark quest
 * initialization as finished.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Hubs;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>Branches on a quest's status. One that has no output of its own goes to <see cref="Else"/>.</summary>
public class QuestStatusSelectedNode(params QuestStatus[] selectedStatus) : FlowNode, IFlowTarget
{
    [Inject] private readonly QuestStatusHolder _statuses = null!;

    /// <summary>Left out: the flow's quest.</summary>
    public Value<int>? QuestId { get; init; }

    public FlowOutput Else => FlowOut();

    public FlowInput In => FlowIn(flow =>
    {
        var status = _statuses.GetOrDefault(QuestId?.Read() ?? flow.GetQuestId());
        (selectedStatus.Contains(status) ? When(status) : Else).Call(flow);
    });

    /// <summary>
    /// Throws for a status that was not selected, so a graph wired to an output that would never be
    /// called fails as soon as it asks for it.
    /// </summary>
    public FlowOutput When(QuestStatus status) =>
        selectedStatus.Contains(status) ? FlowOut($"{status}") : throw new GraphException($"{Title} has not selected {status}.");

    protected override void RegisterPorts()
    {
        // Asks for each selected output once, so that all of them are registered, whether or not
        // anything is connected to them.
        Array.ForEach(selectedStatus, status => When(status));
        base.RegisterPorts();
    }
}

/// <summary>
/// Selects every defined status, so Else is left for values outside the enum.
/// </summary>
public sealed class QuestStatusNode() : QuestStatusSelectedNode(Enum.GetValues<QuestStatus>());

/// <summary>
/// T picks the holder that is injected, so a subclass for another kind of quest data needs only to
/// name its type.
/// </summary>
public abstract class SetQuestDataNode<T> : ActionNode
{
    [Inject] private readonly QuestsDataHolder<T> _holder = null!;

    public required Value<T> Value { get; init; }

    /// <summary>Left out: the flow's quest.</summary>
    public Value<int>? QuestId { get; init; }

    public override string Title => $"Set {typeof(T).Name} {Value}";

    protected override void Run(ref Flow flow) => _holder.SetData(QuestId?.Read() ?? flow.GetQuestId(), Value.Read());
}

public sealed class SetQuestStatusNode : SetQuestDataNode<QuestStatus>;

/// <summary>Every quest's status is gone, and nobody is told.</summary>
public sealed class ClearQuestStatusNode : ActionNode
{
    [Inject] private readonly QuestStatusHolder _statuses = null!;

    protected override void Run(ref Flow flow) => _statuses.Clear();
}

public sealed class QuestInitializationFinishedNode : FlowNode, IFlowTarget
{
    [Inject] private readonly QuestInitializeStatus _status = null!;

    public FlowInput In => FlowIn(_ => _status.IsInit = true);
}
