using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Quests.Hubs;

/// <summary>Wires the steps of one quest between its way in and its way out. It runs once for each wrapper.</summary>
public delegate void QuestMacro(FlowGraph body, FlowOutput entry, FlowInput exit);

/// <summary>
/// One quest in a level's chain. Every write of the quest's status, even of the same one, clears the hub that led here with all
/// hubs before and after it.
/// </summary>
public sealed class QuestMacroNodeWrapper(int id, string name, QuestMacro macro)
    : MacroNode, IFlowTarget, IFlowSource, IQuestDataObserver<QuestStatus>
{
    [Inject] private readonly QuestStatusHolder _statuses = null!;
    private IConditionHubChain? _link;

    public FlowInput In => Entry();

    public FlowOutput Out => FlowOut();

    public override string Title => name;

    void IQuestDataObserver<QuestStatus>.Update(int questId, QuestStatus data)
    {
        _link?.ConditionAction(HubActionAttribute.StopTrackingNext);
        _link?.ConditionAction(HubActionAttribute.StopTrackingPrevious);
        Body.Blackboard.Write(nameof(QuestStatus), data);
    }

    protected override void Build(FlowGraph body)
    {
        body.Variable(QuestHelper.QuestId, id);

        // For the overlay, which lists a graph's variables.
        body.Variable(nameof(QuestStatus), QuestStatus.None);
        macro(body, Inside(In), Inside(Out));
    }

    protected override void Enter(FlowOutput inside, Flow flow)
    {
        if (_statuses.GetOrDefault(id) == QuestStatus.Dead)
            return;

        flow.WriteParameter(QuestHelper.QuestId, id);
        _link = flow.GetConditionHub();
        _statuses.Detach(id, this);
        _statuses.Attach(id, this);
        inside.Call(flow);
    }

    protected override void OnGraphStopped() => _statuses.Detach(id, this);
}
