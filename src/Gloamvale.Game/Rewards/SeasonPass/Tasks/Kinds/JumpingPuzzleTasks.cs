/*
 * Tasks about the jumping courses. The base class follows each run through its started, completed
 * and failed events, which decide whether a hint can be had, and leaves the counting to
 * OnCompleted. One subclass counts each completed run; the other gathers the ids of different
 * courses in the task's CustomData and counts when the set is full.
 */
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Minigames.Jumping;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Rewards.SeasonPass.Tasks.Kinds;

/// <summary>The hint leads to the courier who starts the runs, and there is none during a run.</summary>
public abstract class BaseJumpingPuzzleTask(EventAggregator events, Scene scene)
    : EventTask<IJumpingPuzzleCompletedEvent>(events), IJumpingPuzzleStartedEvent, IJumpingPuzzleCompletedEvent, IJumpingPuzzleFailedEvent
{
    private bool _isUnderWay;
    private TaskHint? _hint;
    private SceneObject? _courier;

    public override bool IsHintAwailable => !_isUnderWay && _courier is not null;

    public override void Initialize(TaskData taskData, Action<ITask> progressUpdated)
    {
        base.Initialize(taskData, progressUpdated);
        // The first courier found serves as the target; a scene without one has no hint.
        _courier = scene.GetAll<JumpingPuzzleInteractable>() is [var first, ..] ? first.Object : null;
        // The base class subscribes only to the completed event, so the other two are added here
        // and taken off in Dispose.
        Events.Subscribe<IJumpingPuzzleStartedEvent>(this);
        Events.Subscribe<IJumpingPuzzleFailedEvent>(this);
    }

    public override void Dispose()
    {
        base.Dispose();
        Events.UnSubscribe<IJumpingPuzzleStartedEvent>(this);
        Events.UnSubscribe<IJumpingPuzzleFailedEvent>(this);
    }

    public override TaskHint? GetHint() => _courier is null ? null : _hint ??= new TaskHint(_courier);

    /// <summary>
    /// The three events carry the same argument, so each needs an explicit implementation; one
    /// public OnEvent would answer them all alike.
    /// </summary>
    void IEvent<IJumpingPuzzleStartedEvent, ConcreteJumpingPuzzleConfig>.OnEvent(ConcreteJumpingPuzzleConfig course)
    {
        _isUnderWay = true;
        // Ends a hint that is still shown, as the player has found the courier. The next GetHint
        // makes a new one.
        _hint?.Invalidate();
        _hint = null;
    }

    void IEvent<IJumpingPuzzleCompletedEvent, ConcreteJumpingPuzzleConfig>.OnEvent(ConcreteJumpingPuzzleConfig course)
    {
        _isUnderWay = false;
        OnCompleted(course);
    }

    void IEvent<IJumpingPuzzleFailedEvent, ConcreteJumpingPuzzleConfig>.OnEvent(ConcreteJumpingPuzzleConfig course) => _isUnderWay = false;

    protected abstract void OnCompleted(ConcreteJumpingPuzzleConfig course);
}

public sealed class CompleteJumpingPuzzleTask(EventAggregator events, Scene scene) : BaseJumpingPuzzleTask(events, scene)
{
    protected override void OnCompleted(ConcreteJumpingPuzzleConfig course) => UpdateProgress();
}

/// <summary>Counts once no course is left, and remembers those that were run.</summary>
public sealed class CompleteAllJumpingPuzzlesTask(EventAggregator events,
    Scene scene, IConfigHolder records) : BaseJumpingPuzzleTask(events, scene)
{
    protected override void OnCompleted(ConcreteJumpingPuzzleConfig course)
    {
        // Without the config the list is empty, and no course gets past the check below.
        List<string?> courses = records.Get(out JumpingPuzzleConfig config) ? [.. (config.pathways ?? []).Select(each => each.id)] : [];
        var run = (TaskData.CustomData is { } saved ? Json.Read<Pathways>(saved).pathwayIds : null) ?? [];
        // A course that isn't in the config, or was run before, changes nothing.
        if (!courses.Contains(course.id) || run.Contains(course.id!))
            return;

        run.Add(course.id!);
        // With three courses, the first two runs add 0 and the third adds 1. The call is made even
        // for 0, because it also stores the list, and it would clear CustomData if given none.
        UpdateProgress(run.Count >= courses.Count ? 1 : 0, Json.Write(new Pathways { pathwayIds = run }));
    }

    public struct Pathways
    {
        public List<string>? pathwayIds;
    }
}
