using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Quests.Conditions;

namespace Gloamvale.Game.Quests.Hubs;

public sealed record ConditionEntity(Value<ConditionSign> Sign, Value<QuestCondition> Condition);

/// <summary>
/// Folds conditions into one result. When that changes, the hubs after it are cleared; when it becomes fixed, those before it.
/// A result that was saved in an earlier run is given at once, and no condition is looked at.
/// </summary>
public sealed class ConditionHub : IConditionObserver, IConditionHubChain
{
    private readonly Value<bool> _resetProgress;
    private readonly IConditionHubChain? _previous;
    private readonly IReadOnlyList<ConditionEntity> _entities;
    private readonly int _questId;
    private readonly string _hubUid;
    private readonly ConditionHubHolder _holder;
    private readonly HubObservers _observers;
    private (ConditionSign Sign, QuestCondition Condition)[] _terms = [];
    private bool _isBuilt;
    private bool _isAttached;
    private bool? _state;

    private ConditionHub(
        ConditionHubAttribute attribute, Value<bool> resetProgress, IConditionHubChain? previous, IReadOnlyList<ConditionEntity> entities,
        int questId, string hubUid, ConditionHubHolder holder, Log log)
    {
        Attribute = attribute;
        _resetProgress = resetProgress;
        _previous = previous;
        _entities = entities;
        _questId = questId;
        _hubUid = hubUid;
        _holder = holder;
        _observers = new HubObservers(log);
        FromSavedState = holder.Contains(questId, hubUid);
        previous?.ConditionActionEvent += ConditionAction;
    }

    public event Action<HubActionAttribute>? ConditionActionEvent;

    public ConditionHubAttribute Attribute { get; }

    public bool FromSavedState { get; }

    public bool? State => _isBuilt ? _state : null;

    public bool IsTracking => _isAttached;

    public IEnumerable<IProgress> Progress =>
        _terms.Select(term => term.Condition).OfType<IQuestConditionProgress>().Select(c => c.Progress);

    public void Attach(IConditionHubStateObserver observer) => _observers.Add(observer, this);

    public void DeAttach(IConditionHubStateObserver observer) => _observers.Remove(observer);

    public void Invoke()
    {
        if (!_isBuilt)
            Build();
        Update();
    }

    public void Update()
    {
        // A condition notifies a copy of its observers, among which may be a hub that has just been detached.
        if (_isBuilt && (_isAttached || _state is null))
            CacheState(FromSavedState ? _holder.GetData(_questId, _hubUid) : QuestHelper.Fold(_terms));
    }

    public void ConditionAction(HubActionAttribute action)
    {
        if (action.HasFlag(HubActionAttribute.Save) && _state is { } state)
        {
            _holder.SetData(_questId, _hubUid, state);
            _previous?.ConditionAction(HubActionAttribute.Save);
        }

        if (action.HasFlag(HubActionAttribute.StopTrackingPrevious))
        {
            Detach();
            _previous?.ConditionAction(HubActionAttribute.StopTrackingPrevious);
            Clear();
        }

        if (action.HasFlag(HubActionAttribute.StopTrackingNext))
        {
            Detach();
            ConditionActionEvent?.Invoke(HubActionAttribute.StopTrackingNext);
            Clear();
        }
    }

    /// <summary>The graph has stopped.</summary>
    public void OnDeSpawn()
    {
        Detach();
        Clear();
    }

    private void Build()
    {
        _state = null;
        if (!FromSavedState)
        {
            _terms = [.. _entities.Select(entity => (entity.Sign.Read(), entity.Condition.Read()))];
            if (_resetProgress.Read())
                Array.ForEach(_terms, term => term.Condition.Reset());
            _isAttached = true;
            Array.ForEach(_terms, term => term.Condition.Attach(this));
        }

        _isBuilt = true;
    }

    private void CacheState(bool result)
    {
        if (_state == result)
            return;

        ConditionActionEvent?.Invoke(HubActionAttribute.StopTrackingNext);
        _state = result;
        if (!FromSavedState)
            FixedHandle(result);
        _observers.Notify(result);
    }

    private void FixedHandle(bool result)
    {
        if (!Attribute.HasFlag(result ? ConditionHubAttribute.FixedOnTrue : ConditionHubAttribute.FixedOnFalse))
            return;

        Detach();
        var action = HubActionAttribute.StopTrackingPrevious;
        if (Attribute.HasFlag(result ? ConditionHubAttribute.SaveOnTrue : ConditionHubAttribute.SaveOnFalse))
        {
            _holder.SetData(_questId, _hubUid, result);
            action |= HubActionAttribute.Save;
        }

        _previous?.ConditionAction(action);
    }

    private void Detach()
    {
        if (!_isAttached)
            return;

        _isAttached = false;
        Array.ForEach(_terms, term => term.Condition.Detach(this));
    }

    private void Clear()
    {
        _isBuilt = false;
        _observers.Notify(null);
        _observers.Clear();
    }

    public sealed class Factory(ConditionHubHolder holder, Log log)
    {
        public ConditionHub Create(
            ConditionHubAttribute attribute, Value<bool> resetProgress, IConditionHubChain? previous,
            IReadOnlyList<ConditionEntity> entities,
            int questId, string hubUid) => new(attribute, resetProgress, previous, entities, questId, hubUid, holder, log);
    }
}
