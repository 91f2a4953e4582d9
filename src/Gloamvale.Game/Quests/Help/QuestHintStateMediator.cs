using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Quests.Help;

public interface IQuestHintStateMediator : IDisposable
{
    /// <summary>Another task, or another hint.</summary>
    event Action<IQuestHintStateMediator>? OnHintStateChanged;

    bool IsNextHintAvailable { get; }

    /// <summary>The term of the hint that was bought; null when there was none left.</summary>
    string? PurchaseNextHint();

    /// <summary>Those of the hint that was bought last.</summary>
    object[]? GetHintParameters();
}

/// <summary>Opens the free hints of every active task, and sells the next one of the quest whose tasks have changed last.</summary>
public sealed class QuestHintStateMediator : IQuestHintStateMediator, IQuestDataObserver<QuestHints>, IQuestDataObserver<QuestTaskStatuses>
{
    private readonly QuestHintHolder _hints;
    private readonly QuestTaskStatusHolder _tasks;
    private readonly QuestViewDataBase _catalogue;
    private readonly Log _log;
    private QuestInfo? _currentQuest;
    private TaskId _currentTaskId;

    public QuestHintStateMediator(QuestHintHolder hints, QuestTaskStatusHolder tasks, QuestViewDataBase catalogue, Log log)
    {
        _hints = hints;
        _tasks = tasks;
        _catalogue = catalogue;
        _log = log;
        hints.Attach(this);
        tasks.Attach(this);
    }

    public event Action<IQuestHintStateMediator>? OnHintStateChanged;

    public bool IsNextHintAvailable => Bought < Hints.Length;

    private HintData[] Hints => _currentTaskId == TaskId.Default ? [] : _currentQuest?.GetHints(_currentTaskId) ?? [];

    private int Bought => _currentQuest is null ? 0 : _hints.BoughtCount(_currentQuest.id, _currentTaskId);

    public string? PurchaseNextHint()
    {
        if (!IsNextHintAvailable)
            return null;

        var hint = Hints[Bought];
        _hints.SetState(_currentQuest!.id, new HintState(_currentTaskId, Bought + 1));
        return hint.body;
    }

    public object[]? GetHintParameters() =>
        Bought > 0 && Bought <= Hints.Length ? _hints.ParametersOf(_currentQuest!, _currentTaskId, Hints[Bought - 1], Bought - 1) : null;

    public void Update(int questId, QuestTaskStatuses data)
    {
        (_currentQuest, _currentTaskId) = (_catalogue.Find(questId), data.ActiveTask);

        // Hints that were bought stay open.
        var free = Hints.Count(hint => hint.Has(HintAttribute.OpenByDefault));
        if (free > Bought)
            _hints.SetState(questId, new HintState(_currentTaskId, free));
        _log.Raise(OnHintStateChanged, this);
    }

    public void Update(int questId, QuestHints data)
    {
        if (questId == _currentQuest?.id)
            _log.Raise(OnHintStateChanged, this);
    }

    public void Dispose()
    {
        _hints.Detach(this);
        _tasks.Detach(this);
    }
}
