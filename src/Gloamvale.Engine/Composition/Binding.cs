namespace Gloamvale.Engine.Composition;

/// <summary>How one service is made, and the contracts under which it is found. Single and lazy unless told otherwise.</summary>
public sealed class Binding
{
    private readonly List<Type> _contracts = [];

    internal Binding(Container owner, Type type, int order)
    {
        Owner = owner;
        Type = type;
        Order = order;
    }

    internal Container Owner { get; }

    internal Type Type { get; }

    internal int Order { get; }

    internal Func<Container, object>? Function { get; init; }

    internal object? Instance { get; set; }

    internal object[] Arguments { get; private set; } = [];

    internal string? Id { get; private set; }

    internal bool IsEager { get; private set; }

    internal bool IsTransient { get; private set; }

    internal bool IsCreatedAtStart =>
        IsEager || IsUnder(typeof(IInitializable)) || IsUnder(typeof(ITickable)) || IsUnder(typeof(IDisposable));

    /// <summary>Also found under this contract, as the same instance.</summary>
    public Binding As<TContract>() => As(typeof(TContract));

    /// <inheritdoc cref="As{TContract}"/>
    public Binding As(params IEnumerable<Type> contracts)
    {
        foreach (var contract in contracts)
        {
            if (!contract.IsAssignableFrom(Type))
                throw new CompositionException($"{Type.Readable()} is no {contract.Readable()}.");
            if (IsUnder(contract))
                continue;

            _contracts.Add(contract);
            Owner.File(this, contract);
        }

        return this;
    }

    /// <summary>Also found under all its interfaces, which is how it comes to be initialised and ticked.</summary>
    public Binding AndInterfaces() => As(Type.GetInterfaces());

    /// <summary>Created when the container starts, in binding order.</summary>
    public Binding Eager()
    {
        IsEager = true;
        return this;
    }

    /// <summary>A new instance for everybody who asks.</summary>
    public Binding Transient()
    {
        IsTransient = true;
        return this;
    }

    /// <summary>Values for the constructor and the injection methods, matched by type before any binding is looked up.</summary>
    public Binding WithArguments(params object[] arguments)
    {
        // A lone array of a class would otherwise be taken for the argument list itself.
        Arguments = arguments.GetType() == typeof(object[]) ? arguments : [arguments];
        return this;
    }

    /// <summary>Found only by those who ask with this identifier.</summary>
    public Binding WithId(string id)
    {
        Id = id;
        return this;
    }

    internal bool IsUnder(Type contract) => _contracts.Contains(contract);
}
