using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Quests.Help;

/// <summary>Asks for the arrow to a task's target while the task is open and its arrow hint has been bought.</summary>
public sealed class QuestHelpArrowWrapper : IQuestDataObserver<QuestHints>, IQuestDataObserver<QuestTaskStatuses>, IDisposable
{
    private readonly HelpArrowMediator _arrow;
    private readonly QuestHintHolder _hints;
    private readonly QuestTaskStatusHolder _tasks;
    private readonly QuestViewDataBase _catalogue;
    private readonly DifficultyMode _difficulty;
    private readonly List<Entry> _arrowList = [];

    public QuestHelpArrowWrapper(
        HelpArrowMediator arrow, QuestHintHolder hints, QuestTaskStatusHolder tasks, QuestViewDataBase catalogue,
        DifficultyDataHolder difficulty)
    {
        _arrow = arrow;
        _hints = hints;
        _tasks = tasks;
        _catalogue = catalogue;
        _difficulty = difficulty.GetCurrentDifficultyMode;
        hints.Attach(this);
        tasks.Attach(this);
    }

    public void SetQuestArrowHint(int questId, TaskId taskId, SceneObject? target, int priority)
    {
        RemoveQuestArrowHint(questId, taskId);
        if (target is null || _tasks.GetData(questId, taskId) == TaskStatus.Complete)
            return;

        _arrowList.Add(new Entry(questId, taskId, target, priority));
        Update(questId, _hints.GetOrDefault(questId));
    }

    public void RemoveQuestArrowHint(int questId, TaskId taskId) => Remove(entry => entry.QuestId == questId && entry.TaskId == taskId);

    public void Update(int questId, QuestHints data)
    {
        foreach (var entry in _arrowList.Where(entry => entry.QuestId == questId))
        {
            var hints = _catalogue.Get(questId).GetHints(entry.TaskId);
            var arrow = Array.FindIndex(hints, hint => hint.Has(HintAttribute.Arrow) && hint.AppliesTo(_difficulty));
            Request(entry, arrow >= 0 && arrow < data.GetStates(entry.TaskId).boughtCount);
        }
    }

    public void Update(int questId, QuestTaskStatuses data) => Remove(entry => entry.QuestId == questId
        && (data.Find(entry.TaskId).status == TaskStatus.Complete || _catalogue.GreaterThan(data.ActiveTask, entry.TaskId)));

    public void Dispose()
    {
        _hints.Detach(this);
        _tasks.Detach(this);
    }

    private void Remove(Predicate<Entry> matches)
    {
        _arrowList.FindAll(matches).ForEach(entry => Request(entry, false));
        _arrowList.RemoveAll(matches);
    }

    // Only an own request is withdrawn: somebody else may want the same target.
    private void Request(Entry entry, bool isWanted)
    {
        if (entry.CurrentlyActive == isWanted)
            return;

        entry.CurrentlyActive = isWanted;
        if (isWanted)
            _arrow.ShowArrowHint(entry.Target, entry.Priority);
        else
            _arrow.HideArrowHint(entry.Target);
    }

    private sealed record Entry(int QuestId, TaskId TaskId, SceneObject Target, int Priority)
    {
        public bool CurrentlyActive { get; set; }
    }
}
