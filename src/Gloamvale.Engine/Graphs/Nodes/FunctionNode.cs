namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>Where a function of the graph begins, which code calls by its name.</summary>
public sealed class FunctionNode(string name) : EventNode
{
    /// <summary>The flow parameter that leads a return to its caller. A node that makes a new flow inside a function copies it.</summary>
    public const string Caller = "Caller";

    private object?[] _arguments = [];
    private int _depth;

    public string Name => name;

    public override string Title => $"Function {name}";

    /// <summary>That of the call in progress; after a wait, that of the latest call.</summary>
    public Value<T> Argument<T>(int index = 0) => ValueOut(() => (T)_arguments[index]!, $"Argument {index}");

    internal void Call(object?[] arguments, Action<object?> callback)
    {
        var flow = default(Flow);
        flow.WriteParameter(Caller, callback);
        (var outer, _arguments) = (_arguments, arguments);
        _depth++;
        Out.Call(flow);
        if (--_depth > 0)
            _arguments = outer;
    }
}
