using Gloamvale.Engine.Graphs;

namespace Gloamvale.Engine.Behaviour;

/// <summary>Starts its child again in the frame after each outcome, whichever that was.</summary>
public sealed class RepeatTask(BehaviourTask child) : BehaviourTask(child)
{
    private int _done;

    /// <summary>Without it, for ever.</summary>
    public Value<int>? Times { get; init; }

    public override string Title => "Repeat";

    private bool IsDone => _done >= Times?.Read();

    protected override void OnStart() => _done = 0;

    protected override Status OnUpdate(float seconds)
    {
        if (!IsDone && Tick(Children[0], seconds) != Status.Running)
            _done++;
        return IsDone ? Status.Success : Status.Running;
    }
}

public sealed class InvertTask(BehaviourTask child) : BehaviourTask(child)
{
    public override string Title => "Invert";

    protected override Status OnUpdate(float seconds) => Tick(Children[0], seconds) switch
    {
        Status.Success => Status.Failure,
        Status.Failure => Status.Success,
        _ => Status.Running,
    };
}

/// <summary>Runs its child as long as the condition holds, and fails in the first frame in which it doesn't.</summary>
public sealed class WhileTask(Value<bool> condition, BehaviourTask child) : BehaviourTask(child)
{
    private bool _held;

    public Value<bool> Condition => condition;

    public override string Title => $"While {Condition}";

    /// <summary>Only a change counts: a child that fails while the condition holds must not cut its successors short in every frame.</summary>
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
