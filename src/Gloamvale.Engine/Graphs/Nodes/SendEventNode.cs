namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>The receivers run before the flow goes on.</summary>
public sealed class SendEventNode(string name) : ActionNode
{
    /// <summary>Without one, the event goes to the node's own graph.</summary>
    public Value<GraphOwner>? Target { get; init; }

    public override string Title => $"Send {name}";

    protected override void Run(ref Flow flow)
    {
        if (Target is null)
            ((FlowGraph)Graph).Send(name);
        else
            Target.Read().Send(name);
    }
}
