namespace Gloamvale.Engine.Graphs;

/// <summary>Knows the owners that have started their graphs and are still enabled.</summary>
public sealed class GraphRegistry(Log log)
{
    /// <summary>Before each start; the graph is built and has its services.</summary>
    public event Action<GraphOwner>? Starting;

    public WalkList<GraphOwner> Owners { get; } = new();

    internal void Announce(GraphOwner owner)
    {
        Owners.Add(owner);
        log.Raise(Starting, owner);
    }
}
