namespace Gloamvale.Engine.Graphs;

/// <summary>What is handed from node to node. It is a value: a write is seen only by those who get this copy afterwards.</summary>
public struct Flow
{
    // Shared between copies, so a write makes a new array.
    private (string Name, object? Value)[]? _parameters;

    /// <summary>The default when the flow has no such parameter.</summary>
    public readonly T? ReadParameter<T>(string name) => IndexOf(name) is >= 0 and var index && _parameters![index].Value is { } value
        ? (T)value
        : default;

    public void WriteParameter(string name, object? value)
    {
        var index = IndexOf(name);
        _parameters = index < 0 ? [.. _parameters ?? [], default] : [.. _parameters!];
        _parameters[index < 0 ? ^1 : index] = (name, value);
    }

    public override readonly string ToString() =>
        $"{{{string.Join(", ", (_parameters ?? []).Select(entry => $"{entry.Name} = {entry.Value}"))}}}";

    private readonly int IndexOf(string name)
    {
        for (var i = 0; i < _parameters?.Length; i++)
        {
            if (_parameters[i].Name == name)
                return i;
        }

        return -1;
    }
}
