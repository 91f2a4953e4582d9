/*
 * Graph nodes that listen to an InteractableFlow, read or set its state, and initialize or
 * interact with it. All but the state change event, which requires a target, find their flow
 * through FlowOr and so can work on the graph's own object. The two nodes that raise events
 * subscribe when the graph starts and unsubscribe when it stops; the others look the flow up at
 * each use.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.World.Flows;

/// <summary>Follows a flow: its target, or else the one on the graph's own object.</summary>
public sealed class InteractableFlowNode : FlowNode
{
    [Inject] private readonly PlayerControllerNew _player = null!;
    private InteractableFlow? _flow;

    public FlowOutput OnInitialize => FlowOut("On Initialize");

    public FlowOutput OnInteract => FlowOut("On Interact");

    public Value<InteractableFlow>? Target { get; init; }

    /// <summary>
    /// With the axis (0, 0, 1), a user 2 units ahead gives a dot product of 2 and true, and one 2
    /// units behind gives -2 and false. Exactly beside counts as forward.
    /// </summary>
    public Value<bool> IsForwardInteraction => ValueOut(
        () => _flow is not null
            && Vector3.Dot((_flow.InteractionSource ?? _player.Object).Position - _flow.Object.Position, _flow.GetInteractionAxis()) >= 0,
        "Is Forward Interaction");

    protected override void OnAllStarted()
    {
        if ((_flow = Target.FlowOr(Agent)) is null)
            return;

        _flow.OnInteracted += Interacted;
        _flow.OnInitialized += Initialized;
        // A flow that started before this subscription has already raised its event, so it is
        // replayed here, or the graph would miss it.
        if (_flow.StartCalled)
            Initialized();
    }

    protected override void OnGraphStopped()
    {
        _flow?.OnInteracted -= Interacted;
        _flow?.OnInitialized -= Initialized;
    }

    private void Initialized() => OnInitialize.Call();

    private void Interacted() => OnInteract.Call();
}

public sealed class InteractableFlowGetStateNode : Node
{
    public Value<string> State => ValueOut(() => Target.FlowOr(Agent)?.State ?? "");

    public Value<InteractableFlow>? Target { get; init; }
}

public sealed class InteractableFlowSetStateNode : ActionNode
{
    public required Value<string> State { get; init; }

    public Value<InteractableFlow>? Target { get; init; }

    protected override void Run(ref Flow flow) => Target.FlowOr(Agent)?.State = State.Read();
}

public sealed class InteractableFlowInitializeNode : ActionNode
{
    public Value<InteractableFlow>? Target { get; init; }

    protected override void Run(ref Flow flow) => Target.FlowOr(Agent)?.Initialize();
}

public sealed class InteractableFlowInteractNode : ActionNode
{
    public Value<InteractableFlow>? Target { get; init; }

    protected override void Run(ref Flow flow) => Target.FlowOr(Agent)?.Interact();
}

public sealed class InteractableFlowOnStateChange : EventNode
{
    private InteractableFlow? _flow;

    public Value<string> State => ValueOut(() => _flow?.State ?? "");

    public required Value<InteractableFlow> Target { get; init; }

    /// <summary>
    /// The target is read once, so a value that changes later doesn't move the subscription.
    /// </summary>
    protected override void OnGraphStarted() => (_flow = Target.Read().OrNull())?.OnStateChange += Changed;

    protected override void OnGraphStopped() => _flow?.OnStateChange -= Changed;

    private void Changed() => Out.Call();
}

file static class FlowTarget
{
    /// <summary>
    /// The result is null if neither the target nor the agent has a flow, so callers have to allow
    /// for that.
    /// </summary>
    public static InteractableFlow? FlowOr(this Value<InteractableFlow>? target, SceneObject agent) =>
        target?.Read().OrNull() ?? agent.Get<InteractableFlow>();
}
