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
