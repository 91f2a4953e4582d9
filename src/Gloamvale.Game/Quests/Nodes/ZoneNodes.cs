using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class IsObjectInTriggerNode : CallableFunctionNode<bool>
{
    public required Value<SceneObject> Trigger { get; init; }

    public required Value<string> ObjectName { get; init; }

    protected override bool Invoke() =>
        Trigger.Read().Require<CollisionProvider>()
            .ActiveColliders.Exists(inside => inside.Enabled && inside.Object.Name == ObjectName.Read());
}

/// <summary>Starts an empty flow for each collider that enters or leaves, while its graph runs.</summary>
public sealed class ObjectTriggerNode : FlowNode
{
    private CollisionProvider? _provider;
    private Collider? _currentCollider;

    public FlowOutput OnColliderEnter => FlowOut();

    public FlowOutput OnColliderExit => FlowOut();

    public required Value<CollisionProvider> CollisionProvider { get; init; }

    public Value<SceneObject> Other => ValueOut(() => _currentCollider?.Object!);

    public Value<List<SceneObject>> CurrentColliders =>
        ValueOut(() => CollisionProvider.Read().ActiveColliders.ConvertAll(collider => collider.Object));

    protected override void OnAllStarted()
    {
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

    private CollisionProvider? Next => _checkpoints.ElementAtOrDefault(_index);

    protected override Action Listen(Flow flow)
    {
        (_flow, _index, _checkpoints) = (flow, 0, Checkpoints.Read());
        AwaitNext();
        return () => Next?.OnColliderEnterHandler -= OnEntered;
    }

    protected override void OnStop()
    {
        base.OnStop();
        _checkpoints.ForEach(checkpoint => checkpoint.Object.IsActive = false);
    }

    private void AwaitNext()
    {
        Next?.Object.IsActive = true;
        Next?.OnColliderEnterHandler += OnEntered;
    }

    private void OnEntered(Collider collider)
    {
        if (!collider.Object.IsPlayer() || Next is not { } reached)
            return;

        reached.OnColliderEnterHandler -= OnEntered;
        reached.Object.IsActive = false;
        _index++;
        AwaitNext();
        OnCheckpointReached.Call(_flow);
    }
}
