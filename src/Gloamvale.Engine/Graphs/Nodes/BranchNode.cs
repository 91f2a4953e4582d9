/*
 * Sends each flow to one of two outputs, by a condition read as the flow arrives.
 */
namespace Gloamvale.Engine.Graphs.Nodes;

public sealed class BranchNode : FlowNode, IFlowTarget, IFlowSource
{
    public required Value<bool> Condition { get; init; }

    public FlowInput In => FlowIn(flow => (Condition.Read() ? True : False).Call(flow));

    public FlowOutput True => FlowOut();

    public FlowOutput False => FlowOut();

    public override string Title => $"If {Condition}";

    /// <summary>
    /// What is chained to the node as a whole follows True; False must be led on by name.
    /// </summary>
    FlowOutput IFlowSource.Out => True;
}
