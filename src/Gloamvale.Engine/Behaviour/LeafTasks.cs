using System.Runtime.CompilerServices;
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Nodes;

namespace Gloamvale.Engine.Behaviour;

/// <summary>Succeeds at once if the condition holds, and fails if not.</summary>
public sealed class ConditionTask(Value<bool> condition) : BehaviourTask
{
    public Value<bool> Condition => condition;

    public override string Title => $"If {Condition}";

    protected override Status OnUpdate(float seconds) => Condition.Read() ? Status.Success : Status.Failure;
}

/// <summary>The time is read when the wait begins, so it may be drawn by chance.</summary>
public sealed class WaitTask(Value<float> seconds) : BehaviourTask
{
    private double _left;
    private bool _isFirstFrame;

    public Value<float> Seconds => seconds;

    public override string Title => $"Wait {Seconds} s";

    protected override void OnStart() => (_left, _isFirstFrame) = (Seconds.Read(), true);

    protected override Status OnUpdate(float elapsed)
    {
        // The time of the first frame had passed before the wait began.
        _left -= _isFirstFrame ? 0 : elapsed;
        _isFirstFrame = false;
        return _left > 1e-5 ? Status.Running : Status.Success;
    }
}

/// <summary>Calls code, and succeeds.</summary>
public sealed class DoTask(Action action, [CallerArgumentExpression(nameof(action))] string title = "") : BehaviourTask
{
    public override string Title => field ??= LightMethod.TitleOf(title);

    protected override Status OnUpdate(float seconds)
    {
        action();
        return Status.Success;
    }
}
