/*
 * Wraps quest conditions as graph nodes whose output a hub can use. Most follow one pattern: a
 * ConditionNode subclass declares its inputs, and Create reads them and builds the condition. Such
 * inputs are fixed from then on, and later changes in the graph do not reach the condition.
 * Exceptions are the custom trigger, which owns its condition and is set off by a flow, and the
 * polled condition, which keeps reading its input.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Quests.Hubs;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>True from the first flow into it on, also when that came before any hub asked.</summary>
public sealed class CustomTriggerConditionNode : FlowNode, IFlowTarget
{
    /// <summary>
    /// Made together with the node and not on demand, so that In and Condition work on one object
    /// and an early trigger is kept.
    /// </summary>
    private readonly CustomTriggerCondition _condition = new();

    public Value<QuestCondition> Condition => ValueOut<QuestCondition>(() => _condition);

    public FlowInput In => FlowIn(_ => _condition.Trigger(), "Trigger");
}

public sealed class TimeConditionNode : ConditionNode<TimerCondition>
{
    public required Value<float> Time { get; init; }

    protected override TimerCondition Create() => new(Time.Read());
}

public sealed class HasPropertyConditionNode : ConditionNode<HasPropertyCondition>
{
    public required Value<string> PropertyName { get; init; }

    protected override HasPropertyCondition Create() => new(PropertyName.Read());
}

public sealed class HadPropertyConditionNode : ConditionNode<HadPropertyCondition>
{
    public required Value<string> PropertyName { get; init; }

    protected override HadPropertyCondition Create() => new(PropertyName.Read());
}

/// <summary>Reads what a hub of the same quest has saved.</summary>
public sealed class ConditionHubSavedStatusConditionNode(string hubUid) : ConditionNode<ConditionHubSavedStatusCondition>
{
    public Value<bool> TargetState { get; init; } = true;

    /// <summary>
    /// The hub is looked for by its id among the nodes of this graph only. If it is missing, that
    /// is the one mistake reported; the base checks run only when it is found.
    /// </summary>
    public override IEnumerable<string> MistakesIn(Scene scene) =>
        Graph.Nodes.Any(node => node is ConditionHubNode && node.Id == hubUid) ? base.MistakesIn(scene) : [$"finds no hub \"{hubUid}\""];

    /// <summary>
    /// The quest's id comes from the graph's blackboard, so it has to be there before the condition
    /// is created.
    /// </summary>
    protected override ConditionHubSavedStatusCondition Create() =>
        new(Graph.Blackboard.Read<int>(QuestHelper.QuestId), hubUid, TargetState.Read());
}

public sealed class IsQuestCompletedConditionNode : ConditionNode<IsQuestCompletedCondition>
{
    public required Value<int> QuestId { get; init; }

    protected override IsQuestCompletedCondition Create() => new(QuestId.Read());
}

public sealed class HasTaskStatusConditionNode : ConditionNode<HasTaskStatusCondition>
{
    public required Value<TaskId> Task { get; init; }

    public required Value<TaskStatus> Status { get; init; }

    protected override HasTaskStatusCondition Create() => new(Task.Read(), Status.Read());
}

public sealed class GroupConditionNode(IReadOnlyList<ConditionEntity> entities) : ConditionNode<GroupCondition>
{
    /// <summary>
    /// Pairs each condition with its sign, in the order of the list. Both are read here, so the
    /// group's make-up is settled at creation.
    /// </summary>
    protected override GroupCondition Create() => new([.. entities.Select(entity => (entity.Sign.Read(), entity.Condition.Read()))]);

    protected override void RegisterPorts()
    {
        // The conditions sit in a list and not in properties of the node, so their inputs are
        // registered by hand. The names follow the position: two entities give Condition0 and
        // Condition1, and reordering the list renames the ports.
        foreach (var (index, entity) in entities.Index())
            ValueIn(entity.Condition, $"Condition{index}");
        base.RegisterPorts();
    }
}

public sealed class PolledConditionNode : ConditionNode<PolledCondition>
{
    public required Value<bool> IsMet { get; init; }

    /// <summary>
    /// Hands over the Read method and not its result, so the condition can ask again and again.
    /// With IsMet.Read() the answer would be frozen at creation.
    /// </summary>
    protected override PolledCondition Create() => new(IsMet.Read);
}

public sealed class IsPlayerHasStateConditionNode : ConditionNode<IsPlayerHasStateCondition>
{
    public required Value<PlayerState> State { get; init; }

    protected override IsPlayerHasStateCondition Create() => new(State.Read());
}

public sealed class InputAxisChangedConditionNode : ConditionNode<InputAxisChangedCondition>
{
    public required Value<InputManagerAxis> Axis { get; init; }

    protected override InputAxisChangedCondition Create() => new(Axis.Read());
}

public sealed class IsPreviousSceneConditionNode : ConditionNode<IsPreviousSceneCondition>
{
    public required Value<string> SceneName { get; init; }

    protected override IsPreviousSceneCondition Create() => new(SceneName.Read());
}

public sealed class IsWindowOpenConditionNode : ConditionNode<IsWindowOpenCondition>
{
    public required Value<WindowType> WindowType { get; init; }

    protected override IsWindowOpenCondition Create() => new(WindowType.Read());
}
