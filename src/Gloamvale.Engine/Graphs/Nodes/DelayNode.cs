/*
 * Holds flows for a time read on arrival, then sends them on, unless Cancel or the stop of the
 * graph drops them first.
 */
namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>Holds each flow for its own time.</summary>
public sealed class DelayNode : FlowNode, IFlowTarget, IFlowSource
{
    private CancellationTokenSource? _waits;

    public required Value<float> Seconds { get; init; }

    public TimeKind Time { get; init; }

    public FlowInput In => FlowIn(async flow =>
    {
        // All waiting flows share this source, so one cancellation drops them together.
        _waits ??= new CancellationTokenSource();
        if (await Runtime.Scheduler.Delay(Seconds.Read(), Time, _waits.Token).Quietly())
            Out.Call(flow);
    });

    /// <summary>Drops the flows that are waiting.</summary>
    public FlowInput Cancel => FlowIn(_ => DropFlows());

    public FlowOutput Out => FlowOut();

    public override string Title => $"Wait {Seconds} s";

    protected internal override void OnGraphStopped() => DropFlows();

    private void DropFlows()
    {
        _waits?.Cancel();
        // A cancelled source stays cancelled, so the next flow needs a new one.
        _waits = null;
    }
}
