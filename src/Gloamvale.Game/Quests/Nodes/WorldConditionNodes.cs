/*
 * Offers checks of the world as condition nodes for quest graphs: doors, locks, the state of an
 * interactable's flow, and objects in triggers. The nodes share one form: Create reads the ports
 * and builds the condition from their values, and the checking itself is left to the condition.
 * The condition gets values, not ports, so a port that gives something else later doesn't change a
 * condition already made.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class IsDoorOpenedConditionNode : ConditionNode<IsDoorOpenedCondition>
{
    public required Value<SceneObject> DoorObject { get; init; }

    protected override IsDoorOpenedCondition Create() => new(DoorObject.Read());
}

public sealed class IsLockOpenConditionNode : ConditionNode<IsLockOpenCondition>
{
    public required Value<LockBase> Target { get; init; }

    protected override IsLockOpenCondition Create() => new(Target.Read());
}

public sealed class IsInteractableFlowHasStateConditionNode : ConditionNode<IsInteractableFlowHasStateCondition>
{
    public required Value<SceneObject> InteractObject { get; init; }

    public required Value<string> ConditionState { get; init; }

    protected override IsInteractableFlowHasStateCondition Create() => new(InteractObject.Read(), ConditionState.Read());
}

/// <summary>
/// Takes a single CollisionProvider as its trigger; the multi-trigger node differs only in taking a
/// MultiTriggerZone.
/// </summary>
public sealed class IsSceneObjectInTriggerConditionNode : ConditionNode<IsSceneObjectInTriggerCondition>
{
    public required Value<CollisionProvider> Trigger { get; init; }

    public required Value<SceneObject> SceneObject { get; init; }

    protected override IsSceneObjectInTriggerCondition Create() => new(Trigger.Read(), SceneObject.Read());
}

public sealed class IsSceneObjectInMultiTriggerConditionNode : ConditionNode<IsSceneObjectInMultiTriggerCondition>
{
    public required Value<MultiTriggerZone> Trigger { get; init; }

    public required Value<SceneObject> SceneObject { get; init; }

    protected override IsSceneObjectInMultiTriggerCondition Create() => new(Trigger.Read(), SceneObject.Read());
}
