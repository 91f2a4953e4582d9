namespace Gloamvale.Engine.Graphs;

/// <summary>Nodes in order and their variables: built, given its services once, then started and stopped any number of times.</summary>
public abstract class Graph
{
    private readonly List<Node> _nodes = [];
    private readonly List<Node> _updated = [];
    private readonly List<Graph> _inner = [];
    private SceneObject? _agent;
    private CancellationTokenSource? _life;
    private int _injected;
    private bool _isDestroyed;

    private protected Graph(string name) => Name = name;

    /// <summary>With true for a success.</summary>
    public event Action<bool>? Stopped;

    public string Name { get; }

    public Blackboard Blackboard { get; } = new();

    public ReadOnlyList<Node> Nodes => new(_nodes);

    /// <summary>Itself, and the bodies of its macros at any depth.</summary>
    public IEnumerable<Graph> WithMacros => _inner.SelectMany(inner => inner.WithMacros).Prepend(this);

    public SceneObject Agent => _agent ?? throw new GraphException($"{this} has not been started.");

    /// <summary>The agent, for a value input.</summary>
    public Value<SceneObject> Self => field ??= new(() => Agent);

    public bool IsRunning { get; private set; }

    /// <summary>Cancelled when this run of the graph ends.</summary>
    public CancellationToken Token => IsRunning ? (_life ??= new()).Token : new(canceled: true);

    public virtual bool NeedsUpdates => _updated.Count > 0 || _inner.Exists(static inner => inner.NeedsUpdates);

    /// <summary>Rises with each start and stop, so that a walk over the nodes can tell when one of them ended its run.</summary>
    private protected int Run { get; private set; }

    /// <summary>For nodes that no flow leads to; all others join as they are wired.</summary>
    public T Add<T>(T node)
        where T : Node
    {
        if (node.IsInGraph)
            return node.Graph == this ? node : throw new GraphException($"{node} can't be in {this} as well.");
        if (_agent is not null)
            throw new GraphException($"{this} has been started and takes no more nodes.");

        _nodes.Add(node);
        node.Join(this);
        if (node is IUpdatedNode)
            _updated.Add(node);
        if (node.Inner is { } inner)
            _inner.Add(inner);
        return node;
    }

    public Variable<T> Variable<T>(string name, T value) => Blackboard.Add(name, value);

    /// <summary>The same graph built anew: with first values, no services yet, and the same scene objects.</summary>
    public abstract Graph Copy();

    /// <summary>Gives each node its services, once. After a failure the next call goes on with the node that failed.</summary>
    public void Inject(Container container)
    {
        for (; _injected < _nodes.Count; _injected++)
            container.Inject(_nodes[_injected].Injected);
        foreach (var inner in _inner)
            inner.Inject(container);
    }

    public void Start(SceneObject agent)
    {
        if (IsRunning || _isDestroyed)
            return;

        Begin(agent);
        var run = Run;
        Tell(static node => node.OnGraphStarted());
        if (run == Run)
            Tell(static node => node.OnAllStarted());
    }

    /// <summary>An owner calls this; a graph without one is updated by hand.</summary>
    public virtual void Update(float seconds)
    {
        var run = Run;
        for (var i = 0; i < _updated.Count && IsRunning && run == Run; i++)
            Guard(_updated[i], seconds, static (node, seconds) => ((IUpdatedNode)node).Update(seconds));
        for (var i = 0; i < _inner.Count && run == Run; i++)
            _inner[i].Update(seconds);
    }

    public void Stop(bool success = true)
    {
        if (!IsRunning)
            return;

        (IsRunning, var life, _life) = (false, _life, null);
        Run++;
        foreach (var inner in _inner)
            inner.Stop(success);
        Agent.Runtime.Log.Guard(life, static life => life?.Cancel());
        foreach (var node in _nodes)
            Guard(node, static node => node.OnGraphStopped());
        Agent.Runtime.Log.Raise(Stopped, success);
    }

    /// <summary>Stops it for good.</summary>
    public void Destroy()
    {
        if (_isDestroyed)
            return;

        _isDestroyed = true;
        Stop();
        if (_agent is not null)
            Tell(static node => node.OnGraphDestroyed());
    }

    public override string ToString() => _agent is null ? $"\"{Name}\"" : $"\"{Name}\" on {_agent}";

    internal int NumberOf(Node node) => _nodes.IndexOf(node) + 1;

    private static void Guard(Node node, Action<Node> hook) => Guard(node, hook, static (node, hook) => hook(node));

    private static void Guard<T>(Node node, T argument, Action<Node, T> call)
    {
        try
        {
            call(node, argument);
        }
        catch (Exception exception)
        {
            node.Report(exception);
        }
    }

    // Macros run before any hook does, since a hook may send a flow into one.
    private void Begin(SceneObject agent)
    {
        (_agent, IsRunning) = (agent, true);
        Run++;
        foreach (var node in _nodes)
            node.HasThrown = false;
        foreach (var inner in _inner)
            inner.Begin(agent);
    }

    private void Tell(Action<Node> hook)
    {
        var run = Run;
        for (var i = 0; i < _nodes.Count && run == Run; i++)
        {
            Guard(_nodes[i], hook);
            if (run == Run)
                _nodes[i].Inner?.Tell(hook);
        }
    }
}
