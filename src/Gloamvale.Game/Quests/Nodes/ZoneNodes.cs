/*
 * Connects trigger zones to quest graphs, with one query and several nodes that call their outputs
 * when something enters, leaves or stays. Where a node offers the collider or object as a value,
 * it stores it before it calls the output, so that nodes downstream read the one that belongs to
 * the event. ObjectTriggerNode listens from the graph's start to its stop. The checkpoint and zone
 * nodes attach their handlers in Listen and return the action that takes them off, while
 * TriggerNode subscribes once for each flow that enters.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class IsObjectInTriggerNode : CallableFunctionNode<bool>
{
    public required Value<SceneObject> Trigger { get; init; }

    public required Value<string> ObjectName { get; init; }

    /// <summary>
    /// Only enabled colliders count, and the name must match exactly, upper and lower case
    /// included.
    /// </summary>
    protected override bool Invoke() =>
        Trigger.Read().Require<CollisionProvider>()
            .ActiveColliders.Exists(inside => inside.Enabled && inside.Object.Name == ObjectName.Read());
}

/// <summary>Starts an empty flow for each collider that enters or leaves, while its graph runs.</summary>
public sealed class ObjectTriggerNode : FlowNode
{
    private CollisionProvider? _provider;
    /// <summary>
    /// The collider of the latest event, entering or leaving, and null before the first. It is kept
    /// after the flow has ended.
    /// </summary>
    private Collider? _currentCollider;

    public FlowOutput OnColliderEnter => FlowOut();

    public FlowOutput OnColliderExit => FlowOut();

    public required Value<CollisionProvider> CollisionProvider { get; init; }

    public Value<SceneObject> Other => ValueOut(() => _currentCollider?.Object!);

    public Value<List<SceneObject>> CurrentColliders =>
        ValueOut(() => CollisionProvider.Read().ActiveColliders.ConvertAll(collider => collider.Object));

    protected override void OnAllStarted()
    {
        // Kept in a field, so that OnGraphStopped takes the handlers off the provider that got
        // them, even if the port gives another by then.
        _provider = CollisionProvider.Read();
        _provider.OnColliderEnterHandler += OnEnter;
        _provider.OnColliderExitHandler += OnExit;
    }

    protected override void OnGraphStopped()
    {
        _provider?.OnColliderEnterHandler -= OnEnter;
        _provider?.OnColliderExitHandler -= OnExit;
    }

    private void OnEnter(Collider collider) => Fire(collider, OnColliderEnter);

    private void OnExit(Collider collider) => Fire(collider, OnColliderExit);

    private void Fire(Collider collider, FlowOutput output)
    {
        _currentCollider = collider;
        output.Call();
    }
}

/// <summary>Leads the player through zones, of which only the next one is active.</summary>
public sealed class CheckpointListNode : ListeningNode, IFlowSource
{
    private List<CollisionProvider> _checkpoints = [];
    private int _index;
    private Flow _flow;

    public required Value<List<CollisionProvider>> Checkpoints { get; init; }

    public FlowOutput OnCheckpointReached => FlowOut("On Checkpoint Reached");

    /// <summary>The one to reach next; null after the last.</summary>
    public Value<CollisionProvider?> Current => ValueOut(() => Next);

    FlowOutput IFlowSource.Out => OnCheckpointReached;

    /// <summary>
    /// Null once _index has reached the count, which ends the list without a special case: with
    /// three zones _index runs from 0 to 3, and at 3 AwaitNext does nothing.
    /// </summary>
    private CollisionProvider? Next => _checkpoints.ElementAtOrDefault(_index);

    protected override Action Listen(Flow flow)
    {
        (_flow, _index, _checkpoints) = (flow, 0, Checkpoints.Read());
        AwaitNext();
        // Next is looked up when this action runs, not when it is made, since the handler moves
        // from zone to zone and sits on the current one only.
        return () => Next?.OnColliderEnterHandler -= OnEntered;
    }

    protected override void OnStop()
    {
        base.OnStop();
        _checkpoints.ForEach(checkpoint => checkpoint.Object.IsActive = false);
    }

    private void AwaitNext()
    {
        // Only the zone at _index is switched on; the later ones are left as they are.
        Next?.Object.IsActive = true;
        Next?.OnColliderEnterHandler += OnEntered;
    }

    private void OnEntered(Collider collider)
    {
        if (!collider.Object.IsPlayer() || Next is not { } reached)
            return;

        // The node moves on before it calls the output, so Current already gives the following
        // zone there: the second after the first of three, and null after the third. Taking the
        // handler off first keeps a reached zone from counting twice.
        reached.OnColliderEnterHandler -= OnEntered;
        reached.Object.IsActive = false;
        _index++;
        AwaitNext();
        OnCheckpointReached.Call(_flow);
    }
}

/// <summary>Its zone is active from "Start" to "Stop". What is in it at the start enters it then.</summary>
public sealed class ZoneTriggerNode(ZoneTriggerNode.Type type) : ListeningNode, IFlowSource
{
    private ZoneTrigger? _zone;
    /// <summary>
    /// Set only for Type.QuestObject; a node that watches the player leaves it null.
    /// </summary>
    private QuestObject? _captured;

    public enum Type
    {
        Player = 0,
        QuestObject = 1,
    }

    public required Value<ZoneTrigger> Target { get; init; }

    public FlowOutput OnEnter => FlowOut("On Enter");

    public FlowOutput OnExit => FlowOut("On Exit");

    public Value<QuestObject> CapturedObject => ValueOut(() => _captured!);

    FlowOutput IFlowSource.Out => OnEnter;

    protected override Action Listen(Flow flow)
    {
        var zone = _zone = Target.Read();
        zone.Object.ReportAnew();
        if (type == Type.Player)
        {
            zone.OnPlayerInZone += Enter;
            zone.OnPlayerExitZone += Exit;
        }
        else
        {
            zone.OnObjectInZone += ObjectIn;
            zone.OnObjectExitZone += ObjectOut;
        }

        // All four are removed whatever the type, since removing a handler that was never added
        // does nothing. The local zone still points to the right object after OnStop has set _zone
        // to null.
        return () =>
        {
            zone.OnPlayerInZone -= Enter;
            zone.OnPlayerExitZone -= Exit;
            zone.OnObjectInZone -= ObjectIn;
            zone.OnObjectExitZone -= ObjectOut;
        };

        void Enter() => OnEnter.Call(flow);
        void Exit() => OnExit.Call(flow);
        void ObjectIn(QuestObject thing) => Capture(thing, OnEnter, flow);
        void ObjectOut(QuestObject thing) => Capture(thing, OnExit, flow);
    }

    protected override void OnStop()
    {
        base.OnStop();
        _zone.OrNull()?.Object.IsActive = false;
        _zone = null;
    }

    private void Capture(QuestObject thing, FlowOutput output, Flow flow)
    {
        _captured = thing;
        output.Call(flow);
    }
}

/// <summary>Each flow that enters adds a listener of its own, which stays as long as the trigger.</summary>
public abstract class TriggerNode<TTrigger> : FlowNode, IFlowTarget, IFlowSource
{
    private Collider? _collider;

    public required Value<TTrigger> Trigger { get; init; }

    public Value<Collider> Collider => ValueOut(() => _collider!);

    public FlowOutput Out => FlowOut();

    /// <summary>
    /// Each listener holds the flow that added it, but they share _collider. After two flows have
    /// entered, one collider calls Out twice, once with each flow.
    /// </summary>
    public FlowInput In => FlowIn(flow => Subscribe(Trigger.Read(), collider =>
    {
        _collider = collider;
        Out.Call(flow);
    }));

    /// <summary>
    /// Attaches the handler to the event of the subclass's trigger type, which is all that the
    /// subclasses differ in.
    /// </summary>
    protected abstract void Subscribe(TTrigger trigger, Action<Collider> handler);
}

public sealed class TriggerEnterNode : TriggerNode<ITriggerEnter>
{
    protected override void Subscribe(ITriggerEnter trigger, Action<Collider> handler) => trigger.TriggerEnterEvent += handler;
}

public sealed class TriggerExitNode : TriggerNode<ITriggerExit>
{
    protected override void Subscribe(ITriggerExit trigger, Action<Collider> handler) => trigger.TriggerExitEvent += handler;
}

public interface ITriggerStay
{
    event Action<Collider>? TriggerStayEvent;
}

public sealed class TriggerStayNode : TriggerNode<ITriggerStay>
{
    protected override void Subscribe(ITriggerStay trigger, Action<Collider> handler) => trigger.TriggerStayEvent += handler;
}
