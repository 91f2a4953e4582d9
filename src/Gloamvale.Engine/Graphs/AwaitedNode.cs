namespace Gloamvale.Engine.Graphs;

/// <summary>
/// Passes the flow on when its work is done: in the same call if it is done at once, and never if it fails or the graph
/// was stopped meanwhile. Each flow has a run of its own. Work that should end with the graph takes <see cref="Graph.Token"/>.
/// </summary>
public abstract class AwaitedNode : FlowNode, IFlowTarget, IFlowSource
{
    public FlowInput In => FlowIn(async flow =>
    {
        var token = Graph.Token;
        await RunAsync(flow);
        if (!token.IsCancellationRequested)
            Out.Call(flow);
    });

    public FlowOutput Out => FlowOut();

    protected abstract Task RunAsync(Flow flow);
}
