namespace Gloamvale.Engine.Graphs;

public enum PortKind
{
    FlowIn,
    FlowOut,
    ValueIn,
    ValueOut,
}

/// <summary>
/// A row in one of a node's four tables. It lives as long as its node, which is how connections outlast a new registration.
/// </summary>
public abstract class Port
{
    private protected Port()
    {
    }

    public Node Node { get; internal init; } = null!;

    public PortKind Kind { get; internal init; }

    /// <summary>The name, unless another was given.</summary>
    public string Id { get; internal init; } = "";

    public string Name { get; internal set; } = "";

    /// <summary>The check of graphs names a required input that nothing feeds.</summary>
    public bool IsRequired { get; internal set; }

    public abstract bool IsConnected { get; }

    /// <summary>False when the last registration left it out.</summary>
    internal bool IsListed { get; set; }

    public override string ToString() => $"\"{Name}\" of {Node}";
}

public sealed class ValuePort : Port
{
    public Value? Value { get; internal set; }

    public override bool IsConnected => Value is { IsNothing: false };
}

/// <summary>Gives a value input another name than that of its property, or an identifier.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class PortAttribute(string name) : Attribute
{
    public string Name => name;

    public string? Id { get; init; }
}
