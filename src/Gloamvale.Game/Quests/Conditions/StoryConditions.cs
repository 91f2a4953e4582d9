/*
 * Lets quests wait for the story itself: a trigger, a delay, a property, a saved quest record, or
 * several conditions taken as one. Record conditions attach to the store of their record type and
 * judge each record it hands them. GroupCondition observes its terms and is observed in turn, so a
 * change in a term travels up through it. PolledCondition asks each frame and reports only a
 * changed answer.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Hubs;

namespace Gloamvale.Game.Quests.Conditions;

/// <summary>
/// Needs no tracking: Trigger also works while nobody observes, and the state is kept for whoever
/// attaches later.
/// </summary>
public sealed class CustomTriggerCondition : QuestCondition
{
    public void Trigger() => SetState(true);

    protected override void StartTracking()
    {
    }

    protected override void StopTracking()
    {
    }
}

public sealed class TimerCondition(float time) : QuestCondition
{
    [Inject] private readonly Scene _scene = null!;
    private Routine? _routine;

    /// <summary>
    /// Observing again after everybody has left starts the whole time anew; what had already passed
    /// is lost.
    /// </summary>
    protected override void StartTracking() => _routine = _scene.Routines.Start(Count());

    protected override void StopTracking() => _routine?.Stop();

    private IEnumerator<Wait> Count()
    {
        // A time of zero or less skips the wait.
        if (time > 0)
            yield return Wait.Seconds(time);
        SetState(true);
    }
}

/// <summary>
/// Follows the property as it comes and goes, whereas HadPropertyCondition looks only when
/// observation starts.
/// </summary>
public sealed class HasPropertyCondition(string propertyName) : FollowingCondition
{
    [Inject] private readonly QuestPropertyDataHolder _properties = null!;

    protected override bool IsMet => _properties.HasProperty(propertyName);

    protected override void Subscribe() => _properties.OnUpdate += Refresh;

    protected override void StopTracking() => _properties.OnUpdate -= Refresh;
}

/// <summary>The property was there before anybody waited for it: what it marks was done in an earlier visit.</summary>
public sealed class HadPropertyCondition(string propertyName) : QuestCondition
{
    [Inject] private readonly QuestPropertyDataHolder _properties = null!;

    /// <summary>
    /// Read once and without a subscription, so a property set a moment later leaves the state
    /// false.
    /// </summary>
    protected override void StartTracking() => SetState(_properties.HasProperty(propertyName));

    protected override void StopTracking()
    {
    }
}

/// <summary>Follows one quest's record in one of the stores.</summary>
public abstract class QuestRecordCondition<T> : QuestCondition, IQuestDataObserver<T>
{
    [Inject] private readonly QuestsDataHolder<T> _holder = null!;

    protected abstract int QuestId { get; }

    /// <summary>
    /// The store calls this with the quest's record, and only a changed answer reaches the
    /// observers.
    /// </summary>
    void IQuestDataObserver<T>.Update(int questId, T data) => SetState(IsMet(data));

    protected abstract bool IsMet(T record);

    protected override void StartTracking() => _holder.Attach(QuestId, this);

    protected override void StopTracking() => _holder.Detach(QuestId, this);
}

public sealed class ConditionHubSavedStatusCondition(int questId, string hubUid, bool targetState)
    : QuestRecordCondition<ConditionHubStatus>
{
    protected override int QuestId => questId;

    /// <summary>
    /// A hub without a saved result meets neither target. Waiting for false therefore needs a saved
    /// false, not just a missing entry.
    /// </summary>
    protected override bool IsMet(ConditionHubStatus record) =>
        record.data?.Exists(hub => hub.uid == hubUid && hub.invokeStatus == targetState) ?? false;
}

public sealed class IsQuestCompletedCondition(int questId) : QuestRecordCondition<QuestStatus>
{
    protected override int QuestId => questId;

    /// <summary>
    /// Claimed counts too, or the condition would turn false again when a completed quest moves on
    /// to it.
    /// </summary>
    protected override bool IsMet(QuestStatus record) => record is QuestStatus.Completed or QuestStatus.Claimed;
}

public sealed class HasTaskStatusCondition(TaskId task, TaskStatus status) : QuestRecordCondition<QuestTaskStatuses>
{
    [Inject] private readonly QuestViewDataBase _catalogue = null!;

    /// <summary>
    /// The quest is looked up through its task when tracking starts, so a task that is in no quest
    /// throws there.
    /// </summary>
    protected override int QuestId => _catalogue.QuestOf(task)?.id ?? throw new InvalidOperationException($"No quest has the task {task}.");

    protected override bool IsMet(QuestTaskStatuses record) => record.Find(task).status == status;
}

/// <summary>A pair of brackets in a hub's list, which is otherwise folded strictly from left to right.</summary>
public sealed class GroupCondition(IReadOnlyList<(ConditionSign Sign, QuestCondition Condition)> terms)
    : FollowingCondition, IConditionObserver
{
    /// <summary>
    /// False while the terms are being attached or detached, when a fold would mix followed and
    /// unfollowed terms.
    /// </summary>
    private bool _isAttached;

    protected override bool IsMet => QuestHelper.Fold(terms);

    void IConditionObserver.Update()
    {
        // A term may report as soon as it is attached. That is passed over here, because
        // StartTracking refreshes once when Subscribe is done.
        if (_isAttached)
            Refresh();
    }

    protected override void Subscribe()
    {
        foreach (var term in terms)
            term.Condition.Attach(this);
        _isAttached = true;
    }

    protected override void StopTracking()
    {
        // Cleared first, so that nothing a term reports during the loop changes the group's state.
        _isAttached = false;
        foreach (var term in terms)
            term.Condition.Detach(this);
    }
}

/// <summary>For what raises no event: asked once a frame.</summary>
public sealed class PolledCondition(Func<bool> isMet) : FollowingCondition, ITickable
{
    [Inject] private readonly Scene _scene = null!;

    protected override bool IsMet => isMet();

    void ITickable.Tick() => Refresh();

    /// <summary>
    /// Asked only while somebody observes, so a costly check costs nothing before and after.
    /// </summary>
    protected override void Subscribe() => _scene.Container.Tickables.Add(this);

    protected override void StopTracking() => _scene.Container.Tickables.Remove(this);
}
