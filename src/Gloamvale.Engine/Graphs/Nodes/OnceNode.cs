namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>Lets one flow through, and the next only after a reset or a new start.</summary>
public sealed class OnceNode : FlowNode, IFlowTarget, IFlowSource
{
    private bool _isUsed;

    public FlowInput In => FlowIn(flow =>
    {
        if (_isUsed)
            return;

        _isUsed = true;
        Out.Call(flow);
    });

    public FlowInput Reset => FlowIn(_ => _isUsed = false);

    public FlowOutput Out => FlowOut();

    public override string Title => "Once";

    protected internal override void OnGraphStopped() => _isUsed = false;
}
