using Gloamvale.Engine.Graphs;

namespace Gloamvale.Game.Quests.Nodes;

/// <summary>A node without flows, whose one result is worked out on every read.</summary>
public abstract class CallableFunctionNode<T> : Node
{
    public Value<T> Result => ValueOut(Invoke);

    protected abstract T Invoke();
}

/// <summary>Does its work when a flow comes, and keeps what the last run that ended has brought.</summary>
public abstract class CallableFunctionNodeAsync<T> : AwaitedNode
{
    private T _result = default!;

    public Value<T> Result => ValueOut(() => _result);

    protected abstract Task<T> Invoke();

    protected sealed override async Task RunAsync(Flow flow) => _result = await Invoke();
}

/// <summary>Listens from one flow until another, or until the graph stops, and sends the first flow on for all that it hears.</summary>
public abstract class ListeningNode : FlowNode, IFlowTarget
{
    private Action? _unsubscribe;

    public FlowInput In => FlowIn(
        flow =>
        {
            OnGraphStopped();
            _unsubscribe = Listen(flow);
        },
        "Start");

    public FlowInput Stop => FlowIn(_ => OnStop());

    public override bool IsBusy => _unsubscribe is not null;

    /// <summary>Subscribes, and returns what undoes that.</summary>
    protected abstract Action Listen(Flow flow);

    protected virtual void OnStop() => OnGraphStopped();

    protected override void OnGraphStopped()
    {
        _unsubscribe?.Invoke();
        _unsubscribe = null;
    }
}
