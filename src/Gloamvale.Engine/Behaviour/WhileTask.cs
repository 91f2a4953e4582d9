using Gloamvale.Engine.Graphs;

namespace Gloamvale.Engine.Behaviour;

/// <summary>Runs its child as long as the condition holds, and fails in the first frame in which it doesn't.</summary>
public sealed class WhileTask(Value<bool> condition, BehaviourTask child) : BehaviourTask(child)
{
    private bool _held;

    public Value<bool> Condition => condition;

    public override string Title => $"While {Condition}";

    /// <summary>
    /// Only a change counts: a child that fails while the condition holds must not cut its successors short in every frame.
    /// </summary>
    internal bool HasComeToHold()
    {
        (var before, _held) = (_held, Condition.Read());
        return _held && !before;
    }

    protected override Status OnUpdate(float seconds)
    {
        _held = Condition.Read();
        return _held ? Tick(Children[0], seconds) : Status.Failure;
    }
}
