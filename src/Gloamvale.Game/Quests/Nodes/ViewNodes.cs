using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Interaction;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class SpawnViewsNode : CallableFunctionNodeAsync<IReadOnlyList<View>>
{
    [Inject] private readonly SpawnProvider _spawner = null!;
    private Task<List<View>>? _spawn;

    public required Value<SpawnType> SpawnType { get; init; }

    /// <summary>Later flows only wait for what the first one spawned.</summary>
    public bool IsOnce { get; init; }

    public override string Title => $"Spawn {SpawnType}";

    protected override async Task<IReadOnlyList<View>> Invoke() =>
        await (_spawn = (IsOnce ? _spawn : null) ?? _spawner.SpawnAsync(SpawnType.Read()));
}

public sealed class DespawnViewsNode : AwaitedNode
{
    private const int FramesToLeave = 3;

    [Inject] private readonly SpawnProvider _spawner = null!;

    public required Value<SpawnType> SpawnType { get; init; }

    protected override async Task RunAsync(Flow flow)
    {
        _spawner.Despawn(SpawnType.Read());
        await Runtime.Scheduler.Frames(FramesToLeave, Graph.Token);
    }
}

public sealed class PopViewNode : CallableFunctionNodeAsync<View?>
{
    [Inject] private readonly ViewPool _pool = null!;

    public required Value<string> ViewName { get; init; }

    public Value<Vector3> Position { get; init; } = Vector3.Zero;

    public Value<Quaternion> Rotation { get; init; } = Quaternion.Identity;

    public Value<SceneObject>? Parent { get; init; }

    public Value<string>? AdditionalData { get; init; }

    protected override Task<View?> Invoke() =>
        _pool.PopAsync<View>(ViewName.Read(), Position.Read(), Rotation.Read(), Parent?.Read(), AdditionalData?.Read());
}

/// <summary>A view that is missing, or in its pool already, is passed by.</summary>
public sealed class PushView : ActionNode
{
    public required Value<View> View { get; init; }

    protected override void Run(ref Flow flow)
    {
        if (View.Read() is { Object.IsActive: true } view)
            view.Push();
    }
}

public sealed class SetInteractableEnableStateNode : ActionNode
{
    public required Value<SceneObject> Target { get; init; }

    public required Value<bool> EnableState { get; init; }

    protected override void Run(ref Flow flow) => ((Component)Target.Read().Require<IInteractable>()).Enabled = EnableState.Read();
}

public sealed class SetOutlineActiveNode : ActionNode
{
    public required Value<SceneObject> Target { get; init; }

    public required Value<bool> State { get; init; }

    protected override void Run(ref Flow flow)
    {
        var outline = Target.Read()?.Get<OutlineToggler>();
        if (State.Read())
            outline?.OutlineOn();
        else
            outline?.OutlineOff();
    }
}

public sealed class OnInteractedNode : ListeningNode, IFlowSource
{
    public required Value<IInteractable> Target { get; init; }

    public FlowOutput Out => FlowOut();

    protected override Action Listen(Flow flow)
    {
        var target = Target.Read();
        target.OnInteracted += Fire;
        return () => target.OnInteracted -= Fire;

        void Fire() => Out.Call(flow);
    }
}

/// <summary>Its zone is active from "Start" to "Stop". Whoever is in it at the start enters it then.</summary>
public sealed class ZoneTriggerNode(ZoneTriggerNode.Type type) : ListeningNode, IFlowSource
{
    private ZoneTrigger? _zone;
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

    public FlowInput In => FlowIn(flow => Subscribe(Trigger.Read(), collider =>
    {
        _collider = collider;
        Out.Call(flow);
    }));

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
