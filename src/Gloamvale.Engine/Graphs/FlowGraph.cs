using Gloamvale.Engine.Graphs.Nodes;

namespace Gloamvale.Engine.Graphs;

/// <summary>
/// Nodes that hand flows to each other. The function that builds it runs again for each copy, so it makes its nodes itself.
/// </summary>
public class FlowGraph : Graph
{
    private readonly Action<FlowGraph> _build;

    public FlowGraph(string name, Action<FlowGraph> build)
        : base(name)
    {
        _build = build;
        build(this);
    }

    public StartNode OnStart() => Add(new StartNode());

    public ReceiveEventNode On(string eventName) => Add(new ReceiveEventNode(eventName));

    public FunctionNode Function(string name) => Add(new FunctionNode(name));

    public override FlowGraph Copy() => new(Name, _build);

    /// <summary>Fires every receiver of the event, those in macros too, in the order of the nodes.</summary>
    public void Send(string eventName)
    {
        foreach (var node in Nodes)
        {
            if (node is ReceiveEventNode receiver && receiver.Name == eventName)
                receiver.Out.Call();
            (node.Inner as FlowGraph)?.Send(eventName);
        }
    }

    /// <summary>Null when the function returns nothing, or only later.</summary>
    public object? CallFunction(string name, params object?[] arguments)
    {
        object? result = null;
        CallFunctionAsync(name, returned => result = returned, arguments);
        return result;
    }

    /// <summary>The callback comes when the flow reaches a return, however much later.</summary>
    public void CallFunctionAsync(string name, Action<object?> callback, params object?[] arguments)
    {
        var function = Nodes.OfType<FunctionNode>().FirstOrDefault(function => function.Name == name);
        (function ?? throw new GraphException($"{this} has no function \"{name}\".")).Call(arguments, callback);
    }
}
