using Gloamvale.Engine.Graphs;

namespace Gloamvale.Game.Quests.Hubs;

/// <summary>Fires one of its outputs each time the result of its conditions changes.</summary>
public sealed class ConditionHubNode : FlowNode, IFlowTarget, IConditionHubStateObserver
{
    [Inject] private readonly ConditionHub.Factory _factory = null!;
    private ConditionHub? _hub;
    private Flow _flow;

    /// <summary>What its result is stored under. No two hubs of a quest may have the same.</summary>
    public required string Uid { get => Id!; init => Id = value; }

    public required IReadOnlyList<ConditionEntity> Conditions { get; init; }

    public ConditionHubAttribute Attribute { get; init; }

    /// <summary>What the overlay calls it, where the uid says nothing.</summary>
    public string? Label { get; init; }

    public Value<bool> IsResetProgress { get; init; } = false;

    /// <summary>With <see cref="ConditionHubAttribute.AlwaysOn"/>: the output whose hubs can't stop this one.</summary>
    public Value<bool> AlwaysOnOut { get; init; } = false;

    public FlowOutput True => FlowOut();

    public FlowOutput False => FlowOut();

    public FlowInput In => FlowIn(flow =>
    {
        _flow = flow;
        _hub ??= _factory.Create(Attribute, IsResetProgress, flow.GetConditionHub(), Conditions, flow.GetQuestId(), Uid);
        _hub.Attach(this);
        _hub.Invoke();
    });

    public override string Title => $"Hub {Label ?? Uid}{(_hub?.State is { } state ? $": {state}" : "")}";

    public override bool IsBusy => _hub is { IsTracking: true };

    void IConditionHubStateObserver.HubStateHandle(bool? state)
    {
        if (state is not { } result)
            return;

        var isAlwaysOn = Attribute.HasFlag(ConditionHubAttribute.AlwaysOn) && AlwaysOnOut.Read() == result;
        var flow = QuestHelper.NewFlow(_flow, isAlwaysOn ? new AlwaysOnChainWrapper(_hub!) : _hub);
        flow.WriteParameter(QuestHelper.ProgressionConditions, _hub!.Progress.ToArray());
        (result ? True : False).Call(flow);
    }

    protected override void RegisterPorts()
    {
        foreach (var (index, entity) in Conditions.Index())
        {
            ValueIn(entity.Sign, "Sign", $"Sign{index}");
            ValueIn(entity.Condition, $"Condition{index}");
        }

        base.RegisterPorts();
    }

    protected override void OnGraphStopped() => _hub?.OnDeSpawn();
}
