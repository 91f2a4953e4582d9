namespace Gloamvale.Engine.Graphs;

/// <summary>
/// What flow graphs and behaviour trees are made of. Services come by <see cref="InjectAttribute"/>, once, before the first start.
/// A hook that throws is logged.
/// </summary>
public abstract partial class Node
{
    private Graph? _graph;

    public Graph Graph => _graph ?? throw new GraphException($"{Title} is in no graph yet: add it, or lead a flow to it, first.");

    /// <summary>For nodes that something is stored under or that are looked up. No two in a graph may have the same.</summary>
    public string? Id { get; init; }

    /// <summary>What the log, the check and the overlay call it.</summary>
    public virtual string Title => Id is null ? GetType().Readable() : $"{GetType().Readable()} {Id}";

    /// <summary>It is waiting or at work over several frames.</summary>
    public virtual bool IsBusy => false;

    /// <summary>The real time at which a flow last entered or left it.</summary>
    public double LastActive { get; private set; } = double.NegativeInfinity;

    /// <summary>It has thrown since its graph was started.</summary>
    public bool HasThrown { get; internal set; }

    internal bool IsInGraph => _graph is not null;

    /// <summary>A graph inside it, which is injected, started, updated and stopped with its own.</summary>
    internal virtual Graph? Inner => null;

    /// <summary>What is given the services.</summary>
    internal virtual object Injected => this;

    /// <summary>It needs no flow to come to it, so the check counts it as reached.</summary>
    protected internal virtual bool RunsByItself => false;

    /// <summary>The object that the graph was started with.</summary>
    protected SceneObject Agent => Graph.Agent;

    protected Runtime Runtime => Agent.Runtime;

    public override string ToString() => _graph is null ? Title : $"node {_graph.NumberOf(this)} ({Title}) in {_graph}";

    internal virtual void Join(Graph graph)
    {
        _graph = graph;
        RebuildPorts();
    }

    internal void MarkActive() => LastActive = Runtime.Clock.RealTime;

    internal void Report(Exception exception, Flow? flow = null)
    {
        HasThrown |= exception is not OperationCanceledException;
        Runtime.Log.Exception(exception, flow is null ? $"In {this}" : $"In {this} with the flow {flow}");
    }

    protected internal virtual void OnGraphStarted()
    {
    }

    /// <summary>Every node, those of macros too, has had <see cref="OnGraphStarted"/>: the time to send the first flows.</summary>
    protected internal virtual void OnAllStarted()
    {
    }

    /// <summary>Outputs lead nowhere any more.</summary>
    protected internal virtual void OnGraphStopped()
    {
    }

    /// <summary>Only in a graph that has run.</summary>
    protected internal virtual void OnGraphDestroyed()
    {
    }
}

/// <summary>A node that is called in each frame of its graph. A graph without one costs nothing in a frame.</summary>
public interface IUpdatedNode
{
    void Update(float seconds);
}
