namespace Gloamvale.Engine.Graphs.Nodes;

/// <summary>Tests once a frame while a flow waits; a condition that holds already lets it through within the call.</summary>
public sealed class WaitUntilNode : AwaitedNode
{
    public required Value<bool> Condition { get; init; }

    public override string Title => $"Wait until {Condition}";

    protected override async Task RunAsync(Flow flow) => await Runtime.Scheduler.Until(Condition.Read, Graph.Token).Quietly();
}
