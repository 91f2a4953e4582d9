using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Hubs;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>Sends each flow one of two ways.</summary>
public abstract class QuestionNode : FlowNode, IFlowTarget, IFlowSource
{
    public FlowOutput True => FlowOut();

    public FlowOutput False => FlowOut();

    public FlowInput In => FlowIn(flow => (Ask(flow) ? True : False).Call(flow));

    FlowOutput IFlowSource.Out => True;

    protected abstract bool Ask(Flow flow);
}

/// <summary>Tells a flow out of a hub that was restored from one out of a hub that has just decided.</summary>
public sealed class FromSavedStateNode : QuestionNode
{
    protected override bool Ask(Flow flow) => flow.GetConditionHub() is { FromSavedState: true };
}

/// <summary>Calls its outputs in order, each with a new flow of the same quest, task and link.</summary>
public sealed class SplitQuest(int portCount = 4) : FlowNode, IFlowTarget
{
    public FlowInput In => FlowIn(flow =>
    {
        for (var i = 0; i < portCount; i++)
            Out(i).Call(QuestHelper.NewFlow(flow, flow.GetConditionHub()));
    });

    public FlowOutput Out(int index) => index < portCount ? FlowOut($"{index}") : throw new GraphException($"{Title} has no way {index}.");

    protected override void RegisterPorts()
    {
        for (var i = 0; i < portCount; i++)
            Out(i);
        base.RegisterPorts();
    }
}

/// <summary>Once every input has had a flow, each further one passes.</summary>
public sealed class WaitAll(int inputPortsCount) : FlowNode, IFlowSource
{
    private readonly bool[] _portStatuses = new bool[inputPortsCount];

    public FlowOutput Out => FlowOut();

    public FlowInput In(int index) => FlowIn(flow => Arrive(index, flow), $"In{index}", isRequired: true);

    protected override void RegisterPorts()
    {
        for (var i = 0; i < inputPortsCount; i++)
            In(i);
        base.RegisterPorts();
    }

    private void Arrive(int index, Flow flow)
    {
        _portStatuses[index] = true;
        if (!_portStatuses.Contains(false))
            Out.Call(flow);
    }
}

public sealed class IfEqualsNode : FlowNode, IFlowTarget, IFlowSource
{
    public FlowOutput Out => FlowOut();

    public required Value<bool> Bool1 { get; init; }

    public required Value<bool> Bool2 { get; init; }

    public FlowInput In => FlowIn(flow =>
    {
        if (Bool1.Read() == Bool2.Read())
            Out.Call(flow);
    });
}

/// <summary>Recognises values that come one after another. A wrong one starts it anew, and doesn't count as a first.</summary>
public sealed class FlowConditionSequence : FlowNode, IFlowTarget
{
    private int _conditionCount;

    public IReadOnlyList<string>? Conditions { get; init; }

    public required Value<string?> CurrentValue { get; init; }

    public FlowInput In => FlowIn(Compare, "Flow");

    public FlowInput Reset => FlowIn(_ => _conditionCount = 0);

    public FlowOutput ConditionMet => FlowOut();

    public FlowOutput ConditionNotMet => FlowOut();

    public FlowOutput Finish => FlowOut();

    private void Compare(Flow flow)
    {
        if (Conditions is null)
            ConditionMet.Call(flow);
        else if (CurrentValue.Read() is not { } value)
            ConditionNotMet.Call(flow);
        else if (_conditionCount < Conditions.Count)
            Advance(value == Conditions[_conditionCount], flow);
    }

    private void Advance(bool isMet, Flow flow)
    {
        (isMet ? ConditionMet : ConditionNotMet).Call(flow);
        _conditionCount = isMet ? _conditionCount + 1 : 0;
        if (_conditionCount == Conditions!.Count)
            Finish.Call(flow);
    }
}

/// <summary>Asks whether any or all objects of a checklist, or one object, are in a list.</summary>
public sealed class ObjectComparerNode(ObjectComparerNode.CheckMode checkMode) : QuestionNode
{
    public enum CheckMode
    {
        Any = 0,
        All = 1,
    }

    /// <summary>In place of the checklist.</summary>
    public Value<SceneObject>? CheckOject { get; init; }

    public Value<List<SceneObject>>? Checklist { get; init; }

    public required Value<List<SceneObject>> InputList { get; init; }

    protected override bool Ask(Flow flow)
    {
        var wanted = CheckOject is null ? Checklist?.Read() ?? [] : [CheckOject.Read()];
        return InputList.Read() is { } present
            && (checkMode == CheckMode.All ? wanted.All(present.Contains) : wanted.Any(present.Contains));
    }
}
