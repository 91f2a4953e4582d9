/*
 * Lets quest graphs spawn, pool and mark things in the scene, and hear of interactions. The nodes
 * don't depend on each other: each takes its input from its ports and passes the work to the
 * spawner, the view pool or a component of the target. Spawning and popping give back views for
 * later nodes, while OnInteractedNode calls its output whenever its target reports an interaction.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class SpawnViewsNode : CallableFunctionNodeAsync<IReadOnlyList<View>>
{
    [Inject] private readonly SpawnProvider _spawner = null!;
    private Task<List<View>>? _spawn;

    public required Value<SpawnType> SpawnType { get; init; }

    /// <summary>Later flows only wait for what the first one spawned.</summary>
    public bool IsOnce { get; init; }

    public override string Title => $"Spawn {SpawnType}";

    /// <summary>
    /// With IsOnce the stored task is awaited again, finished or not, so a second call gets the
    /// same list and SpawnType isn't read again. Without it, null takes the stored task's place and
    /// each call spawns anew.
    /// </summary>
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
        // The task ends only after these frames, so whatever awaits it doesn't go on in the frame
        // of the despawn. Graph.Token binds the wait to the graph.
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

    /// <summary>
    /// Parent and AdditionalData are optional: a port that was left out reaches the pool as null.
    /// </summary>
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

    /// <summary>
    /// Enabled belongs to Component, so whatever implements IInteractable on the target must be a
    /// component too; otherwise the cast throws.
    /// </summary>
    protected override void Run(ref Flow flow) => ((Component)Target.Read().Require<IInteractable>()).Enabled = EnableState.Read();
}

public sealed class SetOutlineActiveNode : ActionNode
{
    public required Value<SceneObject> Target { get; init; }

    public required Value<bool> State { get; init; }

    protected override void Run(ref Flow flow)
    {
        // A missing target, or one without an OutlineToggler, is passed over whichever state is
        // asked for.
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
        // Kept in a local, so that the handler is taken off the same object it was put on,
        // whatever the port gives by then.
        var target = Target.Read();
        target.OnInteracted += Fire;
        return () => target.OnInteracted -= Fire;

        void Fire() => Out.Call(flow);
    }
}
