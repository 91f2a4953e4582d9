namespace Gloamvale.Engine.Graphs;

/// <summary>A graph's variables. They keep their values when it stops and starts again. Lookups see the parents.</summary>
public sealed class Blackboard
{
    private readonly List<IVariable> _variables = [];

    public Blackboard? Parent { get; set; }

    /// <summary>Its own, without the parents'.</summary>
    public ReadOnlyList<IVariable> Variables => new(_variables);

    public Variable<T> Add<T>(string name, T value)
    {
        var variable = new Variable<T>(name, value);
        _variables.Add(variable);
        return variable;
    }

    public IVariable? Find(string name)
    {
        foreach (var variable in _variables)
        {
            if (variable.Name == name)
                return variable;
        }

        return Parent?.Find(name);
    }

    /// <exception cref="GraphException">There is no such variable, or it has another type.</exception>
    public Variable<T> Require<T>(string name) => Find(name) as Variable<T> ?? throw Missing<T>(name);

    /// <inheritdoc cref="Require"/>
    public T Read<T>(string name) => Require<T>(name).Read();

    /// <inheritdoc cref="Require"/>
    public void Write<T>(string name, T value)
    {
        var variable = Find(name) ?? throw Missing<T>(name);
        if (variable is Variable<T> exact)
            exact.Write(value);
        else
            variable.WriteBoxed(value);
    }

    private static GraphException Missing<T>(string name) => new($"There is no variable \"{name}\" of type {typeof(T).Readable()}.");
}
