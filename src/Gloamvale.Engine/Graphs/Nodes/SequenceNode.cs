namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>Calls its outputs one after the other within the call, each with a copy of the flow. It doesn't wait for any.</summary>
public sealed class SequenceNode : FlowNode, IFlowTarget
{
    private readonly List<FlowOutput> _steps = [];

    public FlowInput In => FlowIn(flow =>
    {
        foreach (var step in _steps)
            step.Call(flow);
    });

    public override string Title => "In turn";

    /// <summary>One more output.</summary>
    public FlowOutput Next()
    {
        _steps.Add(FlowOut($"{_steps.Count}"));
        return _steps[^1];
    }

    protected override void RegisterPorts()
    {
        base.RegisterPorts();
        _steps.ForEach(step => FlowOut(step.Id));
    }
}
