namespace Gloamvale.Engine.Graphs;

/// <summary>A <see cref="Value{T}"/> of any type.</summary>
public abstract class Value
{
    private protected Value()
    {
    }

    public abstract Type Type { get; }

    /// <summary>The node whose output this is. It joins the graph of the first node that reads it.</summary>
    public Node? Source { get; internal init; }

    /// <summary>A typed-in null.</summary>
    internal abstract bool IsNothing { get; }

    public abstract object? ReadBoxed();

    /// <summary>
    /// Converts between derived and base types, an object and its components, enumerations and numbers, and lists of these.
    /// </summary>
    /// <exception cref="GraphException">There is no such conversion.</exception>
    public Value<TOther> As<TOther>()
    {
        var convert = Conversions.Find(Type, typeof(TOther))
            ?? throw new GraphException($"A {Type.Readable()} can't be turned into a {typeof(TOther).Readable()}.");
        return new Value<TOther>(() => ReadBoxed() is { } value && convert(value) is TOther other ? other : default!) { Source = Source };
    }
}

/// <summary>What a value input reads: a typed-in value, a node's output, a variable or a function.</summary>
public class Value<T> : Value
{
    private readonly T _typedIn = default!;

    /// <summary>For interface types, which C# never converts by itself: <c>Worker = new(stove)</c>.</summary>
    public Value(T value) => _typedIn = value;

    /// <summary>The getter runs on every read.</summary>
    public Value(Func<T> getter) => Getter = getter;

    public override Type Type => typeof(T);

    /// <summary>It never changes, and can be read before its graph runs.</summary>
    public bool IsTypedIn => Getter is null;

    internal Func<T>? Getter { get; set; }

    internal override bool IsNothing => Getter is null && _typedIn is null;

    public static implicit operator Value<T>(T value) => new(value);

    public T Read() => Getter is null ? _typedIn : Getter();

    public override object? ReadBoxed() => Read();

    public override string ToString() => Getter is null ? $"{_typedIn}" : Source?.Title ?? "…";
}
