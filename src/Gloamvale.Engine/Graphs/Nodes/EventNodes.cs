namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>Fires at each start of its graph, once all nodes have started.</summary>
public sealed class StartNode : EventNode
{
    public override string Title => "On start";

    protected internal override void OnAllStarted() => Out.Call();
}

public sealed class ReceiveEventNode(string name) : EventNode
{
    public string Name => name;

    public override string Title => $"On {name}";
}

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
