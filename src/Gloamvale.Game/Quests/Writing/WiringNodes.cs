using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Conditions;
using Gloamvale.Game.Quests.Hubs;
using Gloamvale.Game.Quests.Nodes;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Quests.Writing;

/// <summary>What the stores know of one quest. Of the steps that happen once, it counts how many have been begun.</summary>
internal sealed class QuestMemoryNode(QuestScript script) : Node, ICheckedNode
{
    [Inject] private readonly QuestStatusHolder _statuses = null!;
    [Inject] private readonly QuestTaskStatusHolder _tasks = null!;
    [Inject] private readonly ConditionHubHolder _hubs = null!;
    [Inject] private readonly QuestProgressHolder _progress = null!;

    public override string Title => $"Quest {script.Id}";

    protected override bool RunsByItself => true;

    public bool IsCompleted() => _statuses.GetOrDefault(script.Id) is QuestStatus.Completed or QuestStatus.Claimed;

    public bool IsSaved(string hubUid) => _hubs.Contains(script.Id, hubUid);

    public bool IsTicked(TaskId task) => _tasks.GetData(script.Id, task) == TaskStatus.Complete;

    /// <summary>From now on the steps are owed. They never are where a save has only brought the task along as done.</summary>
    public void Open(string uid, bool anew = false)
    {
        if (anew || !_progress.Contains(script.Id, uid))
            _progress.SetData(script.Id, uid, new CountProgress());
    }

    public bool IsOwed(string uid, int step) =>
        _progress.Contains(script.Id, uid) && _progress.GetData<CountProgress>(script.Id, uid)?.Count <= step;

    public void Begin(string uid, int step) => _progress.SetData(script.Id, uid, new CountProgress(step + 1, 0));

    /// <summary>Whoever has done the steps is owed none that an update adds, wherever it puts them.</summary>
    public void Finish(string uid)
    {
        const int Last = int.MaxValue - 1;
        if (IsOwed(uid, Last))
            Begin(uid, Last);
    }

    public IEnumerable<string> MistakesIn(Scene scene) => scene.MissingTerms(script.TitleKey, script.DescriptionKey);
}

internal sealed class NewChainNode : ActionNode
{
    protected override void Run(ref Flow flow) => flow = QuestHelper.NewFlow(flow, null);
}

/// <summary>Drops a flow whose hub has changed its mind while the flow was waiting on its way here.</summary>
internal sealed class IsChainUnbrokenNode : QuestionNode
{
    protected override bool Ask(Flow flow) => flow.GetConditionHub() is null or { State: true };
}

/// <summary>Follows a task from the flow that makes it active until it no longer is.</summary>
internal sealed class TaskLifeNode(TaskBuilder task) : FlowNode, IFlowTarget, IQuestDataObserver<QuestTaskStatuses>, ICheckedNode
{
    [Inject] private readonly QuestTaskStatusHolder _tasks = null!;
    private Flow? _flow;

    public FlowInput In => FlowIn(flow =>
    {
        if (_flow is not null)
            return;

        _flow = flow;
        _tasks.Attach(flow.GetQuestId(), this);
        Began.Call(flow);
    });

    public FlowOutput Began => FlowOut();

    public FlowOutput Ended => FlowOut();

    public Value<bool> IsActive => ValueOut(() => _flow is not null);

    public override string Title => $"{task.Id} is active";

    public void Update(int questId, QuestTaskStatuses data)
    {
        if (_flow is not { } flow || data.Find(task.Id).status == TaskStatus.Active)
            return;

        OnGraphStopped();
        Ended.Call(flow);
    }

    public IEnumerable<string> MistakesIn(Scene scene) => scene.MissingTerms($"{task.Id}", $"{task.Id}_HINT1")
        .Concat(task is { TargetName: null, IsAnywhere: false } ? ["has no target: name one, or say that it is done anywhere"] : []);

    protected override void OnGraphStopped()
    {
        if (_flow is { } flow)
            _tasks.Detach(flow.GetQuestId(), this);
        _flow = null;
    }
}

/// <summary>
/// Holds a flow until a condition is true. Unlike a hub it joins no chain, saves nothing and changes nothing in the flow.
/// </summary>
internal sealed class WaitForConditionNode : FlowNode, IFlowTarget, IFlowSource, IConditionObserver
{
    private Flow? _flow;

    public required Value<QuestCondition> Condition { get; init; }

    public FlowInput In => FlowIn(flow =>
    {
        _flow = flow;
        Condition.Read().Attach(this);
        Update();
    });

    public FlowInput Cancel => FlowIn(_ => OnGraphStopped());

    public FlowOutput Out => FlowOut();

    public Value<bool> IsWaiting => ValueOut(() => IsBusy);

    public override bool IsBusy => _flow is not null;

    public void Update()
    {
        if (_flow is not { } flow || !Condition.Read().State)
            return;

        OnGraphStopped();
        Out.Call(flow);
    }

    protected override void OnGraphStopped()
    {
        if (_flow is not null)
            Condition.Read().Detach(this);
        _flow = null;
    }
}

/// <summary>
/// Waits until an object has gone, is carried or is no longer the one that is meant, and a moment more for the next one to be there.
/// </summary>
internal sealed class WaitUntilGoneNode : AwaitedNode
{
    private const float Pause = 1;
    private int _run;

    public required Value<SceneObject> Target { get; init; }

    public required Value<string> Name { get; init; }

    public required Value<bool> Matters { get; init; }

    protected override async Task RunAsync(Flow flow)
    {
        var (target, name, run) = (Target.Read(), Name.Read(), ++_run);
        await Runtime.Scheduler.While(
            () => target is { IsActiveInHierarchy: true } && !LevelObjects.IsCarried(target) && Matters.Read() && Name.Read() == name,
            Graph.Token);
        await Runtime.Scheduler.Delay(Pause, Graph.Token);
        if (run != _run)
            throw new OperationCanceledException();
    }
}
