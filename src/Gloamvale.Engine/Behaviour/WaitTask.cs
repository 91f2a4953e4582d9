using Gloamvale.Engine.Graphs;

namespace Gloamvale.Engine.Behaviour;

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
