/*
 * Sends each flow to the output of the first case equal to the value, or to Else.
 */
namespace Gloamvale.Engine.Graphs.Nodes;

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
        // The prefix keeps identifiers apart: a case for the text "Else" gets "Case Else", not the
        // identifier of the Else port. Asking again for a known value finds the same port.
        var output = FlowOut($"{value}", $"Case {value}");
        if (OutputFor(value) is null)
            _cases.Add((value, output));
        return output;
    }

    protected override void RegisterPorts()
    {
        base.RegisterPorts();
        // A rebuild unlists the case ports, so they are declared again. Each value is known
        // already, so Case adds nothing to the list during the loop.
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
