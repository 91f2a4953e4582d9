/*
 * Quest nodes that read, open and unlock doors and locks in the scene. The plain ones hand a
 * single call to the door or lock that their input gives at that moment. Two keep something
 * between calls: IsDoorOpenedNode remembers the door it found, and OnLockOpenedNode holds a
 * subscription until the lock opens or the graph stops.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class IsDoorOpenedNode : CallableFunctionNode<bool>
{
    private DoorBase? _door;

    public required Value<SceneObject> InputTarget { get; init; }

    /// <summary>
    /// The door is looked up on the first read and kept; a later change of InputTarget counts only
    /// once OrNull gives null for the kept one.
    /// </summary>
    protected override bool Invoke() => (_door = _door.OrNull() ?? InputTarget.Read().Require<DoorBase>()).IsOpened;
}

/// <summary>Opens or closes a door, or a thing that opens like one, as the player would; and then waits.</summary>
public sealed class SetDoorOpenStateNode : AwaitedNode
{
    public required Value<SceneObject> Target { get; init; }

    public required Value<bool> IsOpened { get; init; }

    public Value<float> DurationSeconds { get; init; } = 0;

    protected override async Task RunAsync(Flow flow)
    {
        var (target, opens) = (Target.Read(), IsOpened.Read());
        if (target?.Get<DoorBase>() is { } door)
        {
            // Interact turns the door over, so it is called only when the door isn't yet as
            // wanted.
            if (door.IsOpened != opens)
                door.Interact();
        }
        else if (target?.Get<InteractableFlow>() is { } thing && thing.State == InteractableFlowStateNames.Opened != opens)
        {
            // The state is set to the opposite of what is wanted, and Interact then turns it over.
            // A thing to be opened becomes Closed first, whatever state other than Opened it was
            // in.
            thing.State = opens ? InteractableFlowStateNames.Closed : InteractableFlowStateNames.Opened;
            thing.Initialize();
            thing.Interact();
        }

        if (DurationSeconds.Read() is > 0 and var seconds)
            await Runtime.Scheduler.Delay(seconds, Graph.Token);
    }
}

/// <summary>The door stands open at once.</summary>
public sealed class SetOpenDoorNode : ActionNode
{
    public required Value<DoorBase> Target { get; init; }

    protected override void Run(ref Flow flow) => Target.Read().SetOpen();
}

public sealed class UnlockDoorNode : ActionNode
{
    public required Value<DoorBase> Target { get; init; }

    public Value<bool> Open { get; init; } = false;

    protected override void Run(ref Flow flow)
    {
        if (Open.Read())
            Target.Read().ForceUnlockAndOpen();
        else
            Target.Read().ForceUnlock();
    }
}

/// <summary>Says at each start of its graph how the lock stands, and once when it opens.</summary>
public sealed class OnLockOpenedNode : FlowNode
{
    private LockBase? _lock;

    public FlowOutput Unlocked => FlowOut();

    public FlowOutput StartLocked => FlowOut("Start Locked");

    public FlowOutput StartUnlocked => FlowOut();

    public required Value<LockBase> Lock { get; init; }

    protected override void OnAllStarted()
    {
        _lock = Lock.Read();
        // Subscribed before the output is called, so that an opening caused by that very flow is
        // heard too.
        if (_lock.IsLocked)
            _lock.OnLockOpen += OnOpened;
        (_lock.IsLocked ? StartLocked : StartUnlocked).Call();
    }

    protected override void OnGraphStopped() => _lock?.OnLockOpen -= OnOpened;

    private void OnOpened()
    {
        // Unsubscribes first, so that Unlocked is called once for each start of the graph.
        OnGraphStopped();
        Unlocked.Call();
    }
}

public sealed class GetLockCodeNode : CallableFunctionNode<string>
{
    public required Value<LockCode> CodeLock { get; init; }

    protected override string Invoke() => string.Concat(CodeLock.Read().Code);
}
