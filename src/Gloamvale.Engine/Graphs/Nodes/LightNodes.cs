namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>The method behind a light node, and what its parameters are fed with.</summary>
internal sealed class LightMethod(Delegate method, string code, params Value[] arguments)
{
    /// <summary>Only an object that was written to be a node; the target of any other method has its services from elsewhere.</summary>
    public object? Host => method.Method.Name == "Invoke" ? method.Target : null;

    public string Title => field ??= Host?.GetType().Readable() ?? TitleOf(code);

    /// <summary>The first line of a lambda's body, or the name of a method.</summary>
    public static string TitleOf(string code) => code.Replace("() =>", "").Trim(' ', '{', '\r', '\n').Split('\n')[0].Trim();

    public void RegisterInputs(Node node)
    {
        // From the end, since a delegate of an extension method has taken the first parameter already.
        var parameters = method.Method.GetParameters()[^arguments.Length..];
        for (var i = 0; i < arguments.Length; i++)
            node.ValueIn(arguments[i], parameters[i].Name ?? $"{i}", isRequired: false);
    }
}

internal sealed class LightFunctionNode<T>(LightMethod method, Func<T> read) : Node
{
    public Value<T> Value => ValueOut(read);

    public override string Title => method.Title;

    internal override object Injected => method.Host ?? this;

    protected override void RegisterPorts()
    {
        method.RegisterInputs(this);
        base.RegisterPorts();
    }
}

internal sealed class LightActionNode(LightMethod method, Action run) : ActionNode
{
    public override string Title => method.Title;

    internal override object Injected => method.Host ?? this;

    protected override void RegisterPorts()
    {
        method.RegisterInputs(this);
        base.RegisterPorts();
    }

    protected override void Run(ref Flow flow) => run();
}

internal sealed class LightAwaitedNode(LightMethod method, Func<Task> run) : AwaitedNode
{
    public override string Title => method.Title;

    internal override object Injected => method.Host ?? this;

    protected override void RegisterPorts()
    {
        method.RegisterInputs(this);
        base.RegisterPorts();
    }

    protected override Task RunAsync(Flow flow) => run();
}
