/*
 * Ends a function's flow by handing the result, or null without one, to the callback that
 * FunctionNode.Call wrote into the flow.
 */
namespace Gloamvale.Engine.Graphs.Nodes;

public sealed class ReturnNode : FlowNode, IFlowTarget
{
    public Value? Result { get; init; }

    public FlowInput In => FlowIn(flow =>
    {
        var caller = flow.ReadParameter<Action<object?>>(FunctionNode.Caller)
            ?? throw new GraphException("The flow comes from no function.");
        caller(Result?.ReadBoxed());
    });

    public override string Title => $"Return {Result}";
}
