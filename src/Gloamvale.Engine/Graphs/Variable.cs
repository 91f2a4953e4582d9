namespace Gloamvale.Engine.Graphs;

public interface IVariable
{
    string Name { get; }

    Type Type { get; }

    object? ReadBoxed();

    void WriteBoxed(object? value);
}

/// <summary>A named value on a blackboard. An input that is given the variable reads what it holds at that moment.</summary>
public sealed class Variable<T> : Value<T>, IVariable
{
    private T _value;

    internal Variable(string name, T value)
        : base(value)
    {
        (Name, _value) = (name, value);
        Getter = () => _value;
    }

    public string Name { get; }

    public void Write(T value) => _value = value;

    public override string ToString() => Name;

    void IVariable.WriteBoxed(object? value) => _value = value is T || (value is null && default(T) is null)
        ? (T)value!
        : throw new GraphException($"The variable \"{Name}\" holds a {Type.Readable()}, not {value?.GetType().Readable() ?? "null"}.");
}
