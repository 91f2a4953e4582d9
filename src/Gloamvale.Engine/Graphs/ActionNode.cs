namespace Gloamvale.Engine.Graphs;

/// <summary>Does one thing, and passes the flow on.</summary>
public abstract class ActionNode : FlowNode, IFlowTarget, IFlowSource
{
    public FlowInput In => FlowIn(flow =>
    {
        Run(ref flow);
        Out.Call(flow);
    });

    public FlowOutput Out => FlowOut();

    protected abstract void Run(ref Flow flow);
}
