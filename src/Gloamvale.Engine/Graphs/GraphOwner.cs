namespace Gloamvale.Engine.Graphs;

/// <summary>
/// Runs one graph with its object as the agent: from its start, but not before the scene has loaded, and while it is enabled.
/// </summary>
public class GraphOwner(Graph graph) : Component, IUpdate
{
    [Inject(Optional = true)]
    private Container? _container = null;

    public Graph Graph => graph;

    public Blackboard Blackboard => graph.Blackboard;

    private FlowGraph FlowGraph => graph as FlowGraph ?? throw new GraphException($"{graph} is no flow graph.");

    /// <inheritdoc cref="FlowGraph.Send"/>
    public void Send(string eventName) => FlowGraph.Send(eventName);

    /// <inheritdoc cref="FlowGraph.CallFunction"/>
    public object? CallFunction(string name, params object?[] arguments) => FlowGraph.CallFunction(name, arguments);

    /// <inheritdoc cref="FlowGraph.CallFunctionAsync"/>
    public void CallFunctionAsync(string name, Action<object?> callback, params object?[] arguments) =>
        FlowGraph.CallFunctionAsync(name, callback, arguments);

    /// <summary>Gives the nodes their services now, which for a large graph would take most of its first frame.</summary>
    public void Prepare() => graph.Inject(_container ?? Runtime.Scenes.Active.Container);

    /// <summary>From the beginning, also after the graph has stopped by itself.</summary>
    public void Restart()
    {
        graph.Stop();
        StartGraph();
    }

    void IUpdate.Update() => graph.Update(Clock.Delta);

    protected override void OnStart() => StartGraph();

    protected override void OnEnable() => StartGraph();

    protected override void OnDisable()
    {
        Runtime.Scenes.Loaded -= StartInLoadedScene;
        Runtime.Graphs.Owners.Remove(this);
        graph.Stop();
    }

    protected override void OnDestroy() => graph.Destroy();

    private void StartInLoadedScene(Scene scene) => StartGraph();

    private void StartGraph()
    {
        Runtime.Scenes.Loaded -= StartInLoadedScene;
        if (!IsLive || !HasStarted)
            return;

        if (!graph.NeedsUpdates)
            Runtime.Hooks.Remove(this);
        if (Runtime.Scenes.Active.IsStarting)
        {
            Runtime.Scenes.Loaded += StartInLoadedScene;
            return;
        }

        Prepare();
        Runtime.Graphs.Announce(this);
        if (IsLive)
            graph.Start(Object);
    }
}
