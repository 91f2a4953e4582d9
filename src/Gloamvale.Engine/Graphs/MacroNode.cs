using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Graphs;

/// <summary>
/// A graph that is used as a node. Each use builds a body of its own, whose blackboard has the outer one as its parent.
/// The macro's value inputs are used inside as they are.
/// </summary>
public abstract class MacroNode : FlowNode
{
    private readonly EntryNode _entry = new();
    private readonly ExitNode _exit = new();

    /// <summary>There once the macro is in a graph.</summary>
    public FlowGraph Body { get; private set; } = null!;

    public override bool IsBusy => Body.Nodes.Any(node => node.IsBusy);

    internal override Graph? Inner => Body;

    internal override void Join(Graph graph)
    {
        base.Join(graph);
        Body = new FlowGraph($"{graph.Name}/{Title}", body =>
        {
            body.Blackboard.Parent = graph.Blackboard;
            body.Add(_entry);
            Build(body);
            body.Add(_exit).RebuildPorts();
        });
    }

    protected abstract void Build(FlowGraph body);

    /// <summary>A flow is on its way in. An override may write into it or keep it out.</summary>
    protected virtual void Enter(FlowOutput inside, Flow flow) => inside.Call(flow);

    /// <summary>Declares a way in. A way out is a plain <c>FlowOut()</c>.</summary>
    protected FlowInput Entry([CallerMemberName] string name = "", string? id = null) =>
        FlowIn(flow => Enter(_entry.For(id ?? name), flow), name, id);

    /// <summary>Declares a value output, which <see cref="Build"/> feeds with <see cref="Give"/>.</summary>
    protected Value<T> Result<T>([CallerMemberName] string name = "", string? id = null)
    {
        _exit.Results.TryAdd(id ?? name, null);
        return ValueOut(() => ((Value<T>)_exit.Results[id ?? name]!).Read(), name, id);
    }

    /// <summary>Where the flows of this entry come out in the body.</summary>
    protected FlowOutput Inside(FlowInput entry) => _entry.For(entry.Id);

    /// <summary>Where the body sends the flows that are to leave by this output.</summary>
    protected FlowInput Inside(FlowOutput exit)
    {
        _exit.Ways[exit.Id] = exit;
        return _exit.For(exit);
    }

    protected void Give<T>(Value<T> result, Value<T> value) =>
        _exit.Results[Ports.OfType<ValuePort>().First(port => port.Kind == PortKind.ValueOut && port.Value == result).Id] = value;

    private sealed class EntryNode : FlowNode
    {
        public override string Title => "Entry";

        protected internal override bool RunsByItself => true;

        public FlowOutput For(string id) => FlowOut(id);
    }

    private sealed class ExitNode : FlowNode
    {
        public override string Title => "Exit";

        public Dictionary<string, FlowOutput> Ways { get; } = [];

        public Dictionary<string, Value?> Results { get; } = [];

        protected internal override bool RunsByItself => true;

        public FlowInput For(FlowOutput exit) => FlowIn(exit.Call, exit.Name, exit.Id);

        protected override void RegisterPorts()
        {
            foreach (var way in Ways.Values)
                For(way);
            foreach (var (id, value) in Results)
                ValueIn(value, id);
        }
    }
}
