using Gloamvale.Game.Core.Events;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Quests.Conditions;

public sealed class IsDoorOpenedCondition(SceneObject doorObject) : FollowingCondition
{
    private readonly DoorBase _door = doorObject.Require<DoorBase>();

    protected override bool IsMet => _door.IsOpened;

    // A door is open only when it has finished moving, which is some time after it was used.
    protected override void Subscribe()
    {
        _door.OnInteracted += Refresh;
        _door.DoorOpen += Refresh;
        _door.DoorClosed += Refresh;
        _door.OnCulled += OnCulled;
    }

    protected override void StopTracking()
    {
        _door.OnInteracted -= Refresh;
        _door.DoorOpen -= Refresh;
        _door.DoorClosed -= Refresh;
        _door.OnCulled -= OnCulled;
    }

    // A hinged door has no other way of telling that it is shut.
    private void OnCulled(bool isVisible) => Refresh();
}

public sealed class IsLockOpenCondition(LockBase target) : FollowingCondition
{
    protected override bool IsMet => !target.IsLocked;

    protected override void Subscribe() => target.OnLockOpen += Refresh;

    protected override void StopTracking() => target.OnLockOpen -= Refresh;
}

public sealed class IsInteractableFlowHasStateCondition(SceneObject target, string stateName) : FollowingCondition
{
    private readonly InteractableFlow _flow = target.Require<InteractableFlow>();

    protected override bool IsMet => _flow.State == stateName;

    protected override void Subscribe() => _flow.OnStateChange += Refresh;

    protected override void StopTracking() => _flow.OnStateChange -= Refresh;
}

public sealed class IsSceneObjectInTriggerCondition(CollisionProvider? trigger, SceneObject watched) : FollowingCondition
{
    private readonly SceneObject? _bearer = watched.GetInChildren<Collider>(includeInactive: true)?.Object;

    protected override bool IsMet => trigger is not null && _bearer is not null && trigger.Contains(_bearer);

    protected override void Subscribe()
    {
        if (trigger is null)
            watched.Runtime.Log.Warning($"Start tracking does not have a trigger for the object {watched.Name}");
        trigger?.OnActiveCollidersListChanged += Refresh;
    }

    protected override void StopTracking() => trigger?.OnActiveCollidersListChanged -= Refresh;
}

public sealed class IsSceneObjectInMultiTriggerCondition(MultiTriggerZone? trigger, SceneObject watched)
    : FollowingCondition, IMultiTriggerZoneEnterEvent, IMultiTriggerZoneExitEvent
{
    [Inject] private readonly EventAggregator _events = null!;

    protected override bool IsMet => trigger?.Contains(watched) ?? false;

    public void OnEvent(MultiTriggerZone zone, SceneObject thing) => Refresh();

    protected override void Subscribe()
    {
        if (trigger is null)
            watched.Runtime.Log.Warning($"Start tracking does not have a trigger for the object {watched.Name}");
        _events.Subscribe<IMultiTriggerZoneEnterEvent>(this);
        _events.Subscribe<IMultiTriggerZoneExitEvent>(this);
    }

    protected override void StopTracking()
    {
        _events.UnSubscribe<IMultiTriggerZoneEnterEvent>(this);
        _events.UnSubscribe<IMultiTriggerZoneExitEvent>(this);
    }
}
