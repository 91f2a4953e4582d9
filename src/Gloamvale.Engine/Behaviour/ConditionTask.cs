using Gloamvale.Engine.Graphs;

namespace Gloamvale.Engine.Behaviour;

/// <summary>Succeeds at once if the condition holds, and fails if not.</summary>
public sealed class ConditionTask(Value<bool> condition) : BehaviourTask
{
    public Value<bool> Condition => condition;

    public override string Title => $"If {Condition}";

    protected override Status OnUpdate(float seconds) => Condition.Read() ? Status.Success : Status.Failure;
}
