using Gloamvale.Game.Contracts;
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Quests.Help;

public interface IQuestHintStateMediator : IDisposable
{
    event Action<IQuestHintStateMediator>? OnHintStateChanged;

    bool IsNextHintAvailable { get; }

    /// <summary>The term of the hint that was bought; null when there was none left.</summary>
    string? PurchaseNextHint();

    /// <summary>Those of the hint that was bought last.</summary>
    object[]? GetHintParameters();
}

/// <summary>Follows the quest whose tasks changed last, opens its free hints and sells the next one.</summary>
public sealed class QuestHintStateMediator : IQuestHintStateMediator, IQuestDataObserver<QuestHints>, IQuestDataObserver<QuestTaskStatuses>
{
    private readonly QuestHintHolder _hints;
    private readonly QuestTaskStatusHolder _tasks;
    private readonly QuestStatusHolder _statuses;
    private readonly QuestViewDataBase _catalogue;
    private QuestInfo? _currentQuest;
    private TaskId _currentTaskId;

    public QuestHintStateMediator(
        QuestHintHolder hints, QuestTaskStatusHolder tasks, QuestStatusHolder statuses, QuestViewDataBase catalogue)
    {
        (_hints, _tasks, _statuses, _catalogue) = (hints, tasks, statuses, catalogue);
        hints.Attach(this);
        tasks.Attach(this);
    }

    public event Action<IQuestHintStateMediator>? OnHintStateChanged;

    public bool IsNextHintAvailable => Bought < Hints.Length;

    private HintData[] Hints => _currentQuest is null || _currentTaskId == TaskId.Default ? [] : _currentQuest.GetHints(_currentTaskId);

    private int Bought => _currentQuest is null ? 0 : _hints.BoughtCount(_currentQuest.id, _currentTaskId);

    public string? PurchaseNextHint()
    {
        if (!IsNextHintAvailable)
            return null;

        var hint = Hints[Bought];
        _hints.SetState(_currentQuest!.id, new HintState(_currentTaskId, Bought + 1));
        return hint.body;
    }

    public object[]? GetHintParameters() => Bought > 0 && Bought <= Hints.Length
        ? _hints.ParametersOf(_currentQuest!, _currentTaskId, Hints[Bought - 1], Bought - 1)
        : null;

    public void Update(int questId, QuestTaskStatuses data)
    {
        // Else every load would leave the reminder with the last quest on offer, which has nothing to sell.
        if (questId != _currentQuest?.id && _statuses.GetOrDefault(questId) is not (QuestStatus.Accepted or QuestStatus.None))
            return;

        (_currentQuest, _currentTaskId) = (_catalogue.Find(questId), data.ActiveTask);
        var free = Hints.Count(hint => hint.Has(HintAttribute.OpenByDefault));
        if (free > Bought)
            _hints.SetState(questId, new HintState(_currentTaskId, free));
        OnHintStateChanged?.Invoke(this);
    }

    public void Update(int questId, QuestHints data)
    {
        if (questId == _currentQuest?.id)
            OnHintStateChanged?.Invoke(this);
    }

    public void Dispose()
    {
        _hints.Detach(this);
        _tasks.Detach(this);
    }
}
