/*
 * Turns several incoming quest flows into one, and can take that back. Arrive puts each flow's
 * link in its input's slot and listens to it; CheckAll then compares the slots with State and acts
 * only on a change. When a link sends StopTrackingNext its slot is emptied, so the join falls back
 * to false until a new flow arrives there. Actions from the hubs after it go the other way,
 * through ConditionAction to the held links.
 */
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Game.Quests.Hubs;

/// <summary>Joins branches of hubs, and is itself a link: it drops an input when the hub before that changes its mind.</summary>
public sealed class WaitAllQuestNode(int inputPortsCount) : FlowNode, IFlowSource, IConditionHubChain
{
    private readonly Held?[] _held = new Held?[inputPortsCount];

    public event Action<HubActionAttribute>? ConditionActionEvent;

    public FlowOutput Out => FlowOut();

    public ConditionHubAttribute Attribute => ConditionHubAttribute.None;

    public bool FromSavedState => false;

    public bool? State { get; private set; }

    private HubObservers Observers => field ??= new HubObservers(Runtime.Log);

    public FlowInput In(int index) => FlowIn(flow => Arrive(index, flow), $"In{index}", isRequired: true);

    public void Attach(IConditionHubStateObserver observer) => Observers.Add(observer, this);

    public void DeAttach(IConditionHubStateObserver observer) => Observers.Remove(observer);

    public void ConditionAction(HubActionAttribute action) => Array.ForEach(_held, held => held?.Link?.ConditionAction(action));

    protected override void RegisterPorts()
    {
        base.RegisterPorts();
        for (var i = 0; i < inputPortsCount; i++)
            In(i);
    }

    private void Arrive(int index, Flow flow)
    {
        // Unsubscribes from the link of an earlier flow at this input, which could otherwise still
        // empty the slot.
        Drop(index);
        var held = _held[index] = new Held(flow.GetConditionHub(), action =>
        {
            if (action == HubActionAttribute.StopTrackingNext)
            {
                Drop(index);
                CheckAll(flow);
            }

            ConditionActionEvent?.Invoke(action);
        });
        held.Link?.ConditionActionEvent += held.Handler;
        CheckAll(flow);
    }

    private void Drop(int index)
    {
        if (_held[index] is { Link: { } link } held)
            link.ConditionActionEvent -= held.Handler;
        _held[index] = null;
    }

    /// <summary>
    /// With two inputs, the first arrival takes State from null to false, and the second takes it
    /// to true and calls Out. A repeat at a filled input changes nothing, as Arrive refills the
    /// slot before this runs.
    /// </summary>
    private void CheckAll(Flow flow)
    {
        var areAllIn = !_held.Contains(null);
        if (State == areAllIn)
            return;

        ConditionActionEvent?.Invoke(HubActionAttribute.StopTrackingNext);
        State = areAllIn;
        Observers.Notify(areAllIn);
        if (areAllIn)
            Out.Call(QuestHelper.NewFlow(flow, this));
    }

    private sealed record Held(IConditionHubChain? Link, Action<HubActionAttribute> Handler);
}
