/*
 * Ties the subscription to the task's life: Initialize subscribes it and Dispose unsubscribes it.
 */
using Gloamvale.Game.Core.Events;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;

/// <summary>Counts one of the scene's events, which the subclass implements.</summary>
public abstract class EventTask<TEvent>(EventAggregator events) : BaseTask
    where TEvent : class, IEventBase
{
    protected EventAggregator Events => events;

    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        // The compiler can't tell that a subclass implements TEvent, hence the cast through
        // object. One that doesn't fails here, when it is initialized.
        events.Subscribe((TEvent)(object)this);
    }

    public override void Dispose()
    {
        base.Dispose();
        events.UnSubscribe((TEvent)(object)this);
    }
}
