namespace Gloamvale.Engine.Graphs;

/// <summary>Starts empty flows by itself, with <c>Out.Call()</c>.</summary>
public abstract class EventNode : FlowNode, IFlowSource
{
    public FlowOutput Out => FlowOut();

    protected internal override bool RunsByItself => true;
}
