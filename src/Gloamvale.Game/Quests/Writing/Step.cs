using Gloamvale.Engine.Graphs;

namespace Gloamvale.Game.Quests.Writing;

/// <summary>One thing that a quest does. Any node with a plain way in is one; the next step follows when its flow goes on.</summary>
/// <param name="wire">Hangs the step on a flow, and says where that goes on. Null if it doesn't.</param>
public sealed class Step(Func<IFlowSource, IFlowSource?> wire)
{
    /// <summary>Takes the step back when its task is no longer active. Only for what runs meanwhile.</summary>
    public Step? Undo { get; init; }

    /// <summary>A wait for the right moment. Until that has come, the step doesn't count as begun.</summary>
    public Step? Wait { get; init; }

    public static implicit operator Step(FlowNode node) => node is IFlowTarget target
        ? Through(target.In, (node as IFlowSource)?.Out)
        : throw new GraphException($"{node.Title} has no plain way in: use {nameof(Step)}.{nameof(Through)}.");

    /// <summary>Into a node by one port, and on by another.</summary>
    public static Step Through(FlowInput input, FlowOutput? output = null) => new(from =>
    {
        from.Then(input);
        return output;
    });

    public Step UndoneBy(Step undo) => new(wire) { Undo = undo, Wait = Wait };

    /// <summary>The steps one after another, each only while the guard holds.</summary>
    internal static IFlowSource Chain(IFlowSource from, IEnumerable<Step> steps, Value<bool>? guard = null) =>
        steps.Aggregate(from, (last, step) => step.After(guard is null ? last : last.If(guard)));

    /// <summary>A branch for each list of steps, which begins and is taken back with two flows.</summary>
    internal static void Beside(IEnumerable<Step[]> branches, IFlowSource began, IFlowSource ended, Value<bool>? isActive)
    {
        var (start, end) = (began.InTurn(), ended.InTurn());
        foreach (var branch in branches)
        {
            Chain(start.Next(), branch, isActive);
            foreach (var undo in branch.Select(step => step.Undo).OfType<Step>())
                undo.After(end.Next());
        }
    }

    internal IFlowSource After(IFlowSource from, Action? begun = null)
    {
        from = Wait?.After(from) ?? from;
        if (begun is not null)
            from = from.Do(begun, "Count the step");

        // A step that leads nowhere is a side branch.
        var fork = new DeadEndNode();
        return wire(from.Then(fork).Out) is { } next ? next : fork.Instead;
    }

    private sealed class DeadEndNode : FlowNode, IFlowTarget
    {
        public FlowInput In => FlowIn(flow =>
        {
            Out.Call(flow);
            Instead.Call(flow);
        });

        public FlowOutput Out => FlowOut();

        public FlowOutput Instead => FlowOut();

        public override string Title => "Step";
    }
}
