namespace Gloamvale.Engine.Graphs;

/// <summary>A flow output, or a node with one that is the plain way on.</summary>
public interface IFlowSource
{
    FlowOutput Out { get; }
}

public sealed class FlowOutput : Port, IFlowSource
{
    public FlowInput? Target { get; private set; }

    public override bool IsConnected => Target is not null;

    FlowOutput IFlowSource.Out => this;

    /// <summary>Runs all that follows inside this call. Without a flow it starts an empty one.</summary>
    public void Call(Flow flow = default)
    {
        if (!IsListed || !Node.Graph.IsRunning)
            return;

        Node.MarkActive();
        Target?.Call(flow);
    }

    internal void Connect(FlowInput target)
    {
        if (Target is not null)
            throw new GraphException($"{this} leads to {Target.Node.Title} already. Use a sequence for several ways.");

        Node.Graph.Add(target.Node);
        Target = target;
        target.MarkConnected();
    }
}
