using System.Reflection;
using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Graphs;

// The methods that declare ports find the port when it is there already, so a port is one property without a field.
public abstract partial class Node
{
    private readonly List<Port> _ports = [];
    private List<Port>? _doubledPorts;
    private bool _isRegistering;

    /// <summary>All four tables, in the order of registration.</summary>
    public IEnumerable<Port> Ports => _ports.Where(port => port.IsListed);

    internal IEnumerable<Port> DoubledPorts => _doubledPorts ?? [];

    /// <summary>Builds the tables anew. Connections stay, by identifier.</summary>
    public void RebuildPorts()
    {
        foreach (var port in _ports)
            port.IsListed = false;
        (_doubledPorts, _isRegistering) = (null, true);
        try
        {
            RegisterPorts();
        }
        finally
        {
            _isRegistering = false;
        }
    }

    /// <summary>
    /// Registers the public properties that are ports, as they are written: a <see cref="Value"/> from elsewhere is an input.
    /// Override it for ports whose number varies.
    /// </summary>
    protected virtual void RegisterPorts()
    {
        foreach (var (property, isValue, name, id, isRequired) in PortProperty.AllOf(GetType()))
        {
            var port = property.GetValue(this, BindingFlags.DoNotWrapExceptions, null, null, null);
            if (isValue && (port as Value)?.Source != this)
                ValueIn((Value?)port, name, id, isRequired);
        }
    }

    /// <summary>For <see cref="RegisterPorts"/>: an input that is no property.</summary>
    protected internal void ValueIn(Value? value, string name, string? id = null, bool isRequired = true)
    {
        var port = Declare(PortKind.ValueIn, name, id, static (node, kind, id) => new ValuePort { Node = node, Kind = kind, Id = id });
        (port.Value, port.IsRequired) = (value, isRequired);
        if (value?.Source is { IsInGraph: false } source)
            _graph?.Add(source);
    }

    /// <summary>The getter runs on every read.</summary>
    protected Value<T> ValueOut<T>(Func<T> getter, [CallerMemberName] string name = "", string? id = null)
    {
        var port = Declare(PortKind.ValueOut, name, id, static (node, kind, id) => new ValuePort { Node = node, Kind = kind, Id = id });
        if (port.Value is not Value<T> value)
            port.Value = value = new Value<T>(getter) { Source = this };
        value.Getter = getter;
        return value;
    }

    private protected TPort Declare<TPort>(PortKind kind, string name, string? id, Func<Node, PortKind, string, TPort> make)
        where TPort : Port
    {
        var port = Find(kind, id ?? name) ?? make(this, kind, id ?? name);
        if (!port.IsListed)
        {
            _ports.Remove(port);
            _ports.Add(port);
            (port.Name, port.IsListed) = (name, true);
        }
        else if (_isRegistering)
        {
            (_doubledPorts ??= []).Add(port);
        }

        return (TPort)port;
    }

    private Port? Find(PortKind kind, string id)
    {
        foreach (var port in _ports)
        {
            if (port.Kind == kind && port.Id == id)
                return port;
        }

        return null;
    }
}
