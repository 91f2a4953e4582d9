using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Graphs;

/// <summary>
/// A node with flow ports of its own choice. For one way in and one way on there are <see cref="ActionNode"/> and
/// <see cref="AwaitedNode"/>.
/// </summary>
public abstract class FlowNode : Node
{
    private int _waits;

    public override bool IsBusy => _waits > 0;

    protected internal override bool RunsByItself =>
        Ports.All(port => port is not FlowInput) && (Inner is not null || Ports.Any(port => port is FlowOutput));

    protected FlowInput FlowIn(Action<Flow> handler, [CallerMemberName] string name = "", string? id = null, bool isRequired = false)
    {
        var port = Declare(PortKind.FlowIn, name, id, static (node, kind, id) => new FlowInput { Node = node, Kind = kind, Id = id });
        (port.Handler, port.IsRequired) = (handler, isRequired);
        return port;
    }

    /// <summary>An input whose handler goes on over frames; its failure is logged like any other.</summary>
    protected FlowInput FlowIn(Func<Flow, Task> handler, [CallerMemberName] string name = "", string? id = null, bool isRequired = false) =>
        FlowIn(flow => { _ = WatchAsync(handler, flow); }, name, id, isRequired);

    protected FlowOutput FlowOut([CallerMemberName] string name = "", string? id = null) =>
        Declare(PortKind.FlowOut, name, id, static (node, kind, id) => new FlowOutput { Node = node, Kind = kind, Id = id });

    private async Task WatchAsync(Func<Flow, Task> handler, Flow flow)
    {
        _waits++;
        try
        {
            await handler(flow);
        }
        catch (Exception exception)
        {
            Report(exception, flow);
        }
        finally
        {
            _waits--;
        }
    }
}
