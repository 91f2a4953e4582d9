using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Quests.Help;

public interface IQuestHintStateMediator : IDisposable
{
    /// <summary>Another task, another hint, or a count that has gone up.</summary>
    event Action<IQuestHintStateMediator>? OnHintStateChanged;

    bool IsNextHintAvailable { get; }

    /// <summary>The term of the hint that was bought; null when there was none left.</summary>
    string? PurchaseNextHint();

    /// <summary>Those of the hint that was bought last.</summary>
    object[]? GetHintParameters();
}

/// <summary>Opens the free hints of every active task, and sells the next one of the task that the HUD shows.</summary>
public sealed class QuestHintStateMediator : IQuestHintStateMediator, IQuestDataObserver<QuestHints>, IQuestDataObserver<QuestTaskStatuses>
{
    private readonly QuestHintHolder _hints;
    private readonly QuestTaskStatusHolder _tasks;
    private readonly QuestStatusHolder _statuses;
    private readonly QuestViewDataBase _catalogue;
    private readonly TaskNews _news;
    private readonly Log _log;
    private QuestInfo? _currentQuest;
    private TaskId _currentTaskId;
    private CountProgress? _counter;
    private int _count;

    public QuestHintStateMediator(
        QuestHintHolder hints, QuestTaskStatusHolder tasks, QuestStatusHolder statuses, QuestViewDataBase catalogue, TaskNews news,
        Log log)
    {
        (_hints, _tasks, _statuses, _catalogue, _news, _log) = (hints, tasks, statuses, catalogue, news, log);
        hints.Attach(this);
        tasks.Attach(this);
        news.Chosen += FollowNews;
        FollowNews();
    }

    public event Action<IQuestHintStateMediator>? OnHintStateChanged;

    public bool IsNextHintAvailable => Bought < Hints.Length;

    private HintData[] Hints => _currentQuest?.GetHints(_currentTaskId) ?? [];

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
        var free = _catalogue.Find(questId)?.GetTask(data.ActiveTask)?.hints.Count(hint => hint.Has(HintAttribute.OpenByDefault)) ?? 0;
        if (free > _hints.BoughtCount(questId, data.ActiveTask))
            _hints.SetState(questId, new HintState(data.ActiveTask, free));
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
        _news.Chosen -= FollowNews;
        Watch(null);
    }

    private void FollowNews()
    {
        var (task, quest) = (_news.Current, _catalogue.QuestOf(_news.Current.id));

        // Nobody is stuck in a quest that is only on offer.
        var isTaken = quest is not null && _statuses.GetOrDefault(quest.id) == QuestStatus.Accepted;
        (_currentQuest, _currentTaskId) = (isTaken ? quest : null, task.id);
        Watch(task.progress?.OfType<CountProgress>().FirstOrDefault());
        _log.Raise(OnHintStateChanged, this);
    }

    private void Watch(CountProgress? counter)
    {
        _counter?.ProgressEvent -= OnCounted;
        (_counter, _count) = (counter, counter?.Count ?? 0);
        _counter?.ProgressEvent += OnCounted;
    }

    // A counter also tells of writes that change nothing, and of the one that has just ended its task.
    private void OnCounted()
    {
        (var before, _count) = (_count, _counter?.Count ?? 0);
        if (_count > before)
            _log.Raise(OnHintStateChanged, this);
    }
}
