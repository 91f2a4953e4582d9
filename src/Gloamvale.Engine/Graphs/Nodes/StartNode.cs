namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>Fires at each start of its graph, once all nodes have started.</summary>
public sealed class StartNode : EventNode
{
    public override string Title => "On start";

    protected internal override void OnAllStarted() => Out.Call();
}
