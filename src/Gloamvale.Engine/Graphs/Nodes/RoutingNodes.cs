namespace Gloamvale.Engine.Graphs.Nodes;

public sealed class BranchNode : FlowNode, IFlowTarget, IFlowSource
{
    public required Value<bool> Condition { get; init; }

    public FlowInput In => FlowIn(flow => (Condition.Read() ? True : False).Call(flow));

    public FlowOutput True => FlowOut();

    public FlowOutput False => FlowOut();

    public override string Title => $"If {Condition}";

    FlowOutput IFlowSource.Out => True;
}

/// <summary>Switches on an enumeration, a number or a text.</summary>
public sealed class SwitchNode<T> : FlowNode, IFlowTarget
{
    private readonly List<(T Value, FlowOutput Output)> _cases = [];

    public required Value<T> Value { get; init; }

    public FlowInput In => FlowIn(flow => (OutputFor(Value.Read()) ?? Else).Call(flow));

    public FlowOutput Else => FlowOut();

    public override string Title => $"Switch on {Value}";

    public FlowOutput Case(T value)
    {
        var output = FlowOut($"{value}", $"Case {value}");
        if (OutputFor(value) is null)
            _cases.Add((value, output));
        return output;
    }

    protected override void RegisterPorts()
    {
        base.RegisterPorts();
        _cases.ForEach(known => Case(known.Value));
    }

    private FlowOutput? OutputFor(T value)
    {
        foreach (var known in _cases)
        {
            if (EqualityComparer<T>.Default.Equals(known.Value, value))
                return known.Output;
        }

        return null;
    }
}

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

/// <summary>A meeting point that several ways lead to before what follows is written.</summary>
public sealed class MergeNode : ActionNode
{
    public override string Title => "Merge";

    protected override void Run(ref Flow flow)
    {
    }
}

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
