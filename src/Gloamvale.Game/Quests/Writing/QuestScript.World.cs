/*
 * Builds endings that wait on zones, doors, locks and props, and steps that change them. Each
 * method only makes nodes; the names it is given become values that are looked up when a node
 * reads them, so writing a quest touches nothing in the level. About also hands the name on as the
 * ending's target for the arrow or the marker, whereas In sets no target.
 */
using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Writing;

// Zones, doors, locks, and things with a state.
public abstract partial class QuestScript
{
    /// <summary>The player is in the zone.</summary>
    public static Ending At(Value<string> zone) =>
        About(zone, new IsSceneObjectInTriggerConditionNode { Trigger = Sensor<CollisionProvider>(zone), SceneObject = ThePlayer });

    /// <summary>The player is in the area of several zones that is bound under this id.</summary>
    public static Ending In(string area) => new IsSceneObjectInMultiTriggerConditionNode
    {
        Trigger = new GetServiceWithIdNode<MultiTriggerZone>(area).Result,
        SceneObject = ThePlayer,
    };

    /// <summary>
    /// The condition gets the LockBase itself, from the named object or one of its children, active
    /// ones first. If there is none, reading the value throws a GraphException.
    /// </summary>
    public static Ending Unlocked(Value<string> name) => About(name, new IsLockOpenConditionNode { Target = Named<LockBase>(name) });

    public static Ending Opened(Value<string> door) => About(door, new IsDoorOpenedConditionNode { DoorObject = BearerOf<DoorBase>(door) });

    public static Ending InState(Value<string> name, string state) =>
        About(name,
            new IsInteractableFlowHasStateConditionNode { InteractObject = BearerOf<InteractableFlow>(name), ConditionState = state });

    public static Ending Activated(Value<string> name) =>
        About(name, new IsObjectActivatedConditionNode { Target = BearerOf<Conditions.IQuestActivatingObject>(name) });

    public static Step SetState(Value<string> name, string state) =>
        new InteractableFlowSetStateNode { Target = Named<InteractableFlow>(name), State = state };

    public static Step Unlock(Value<string> door, bool andOpen = false) =>
        new UnlockDoorNode { Target = Named<DoorBase>(door), Open = andOpen };

    /// <summary>As the player would.</summary>
    public static Step OpenDoor(Value<string> name, bool isOpen = true) =>
        new SetDoorOpenStateNode { Target = BearerOf<IInteractable>(name), IsOpened = isOpen };

    /// <summary>Sets an appliance going; meanwhile, for as long as the task is active.</summary>
    public static Step Work(Value<string> name) =>
        ((Step)new WorkerStartNode { Worker = Named<IViewWorker>(name) }).UndoneBy(StopWork(name));

    /// <summary>
    /// Work hangs this same step on itself as its undoing, so a quest needs it only to stop the
    /// appliance earlier than that.
    /// </summary>
    public static Step StopWork(Value<string> name) => new WorkerStopNode { Worker = Named<IViewWorker>(name) };
}
