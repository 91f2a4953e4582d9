using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Graphs;

/// <summary>A flow input, or a node with one that is the plain way in.</summary>
public interface IFlowTarget
{
    FlowInput In { get; }
}

/// <summary>Any number of outputs may lead here.</summary>
public sealed class FlowInput : Port, IFlowTarget
{
    private bool _isConnected;
    private long _overflowFrame = -1;

    public override bool IsConnected => _isConnected;

    FlowInput IFlowTarget.In => this;

    internal Action<Flow> Handler { get; set; } = null!;

    /// <summary>Does nothing while the graph isn't running. What the node throws is logged, and the caller goes on.</summary>
    public void Call(Flow flow = default)
    {
        if (!IsListed || !Node.Graph.IsRunning || _overflowFrame == Node.Graph.Agent.Runtime.Clock.Frame)
            return;

        Node.MarkActive();
        try
        {
            // A circle of nodes without a wait must not take the process down.
            RuntimeHelpers.EnsureSufficientExecutionStack();
            Handler(flow);
        }
        catch (Exception exception)
        {
            // Nor freeze it: each other way back would go round again, so the circle stays cut for this frame.
            if (exception is InsufficientExecutionStackException)
                _overflowFrame = Node.Graph.Agent.Runtime.Clock.Frame;
            Node.Report(exception, flow);
        }
    }

    internal void MarkConnected() => _isConnected = true;
}
