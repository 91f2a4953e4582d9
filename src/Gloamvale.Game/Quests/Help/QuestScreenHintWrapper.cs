using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Quests.Help;

/// <summary>Keeps a hint on the HUD for as long as its task is active. A slot holds one.</summary>
public sealed class QuestScreenHintWrapper : IQuestDataObserver<QuestTaskStatuses>, IDisposable
{
    private readonly QuestTaskStatusHolder _tasks;
    private readonly ScreenHintsHandler _handler;
    private readonly Dictionary<ScreenHintType, (int QuestId, TaskId TaskId)> _hints = [];

    public QuestScreenHintWrapper(QuestTaskStatusHolder tasks, ScreenHintsHandler handler)
    {
        (_tasks, _handler) = (tasks, handler);
        tasks.Attach(this);
    }

    public void ShowScreenHint(int questId, TaskId taskId, ScreenHintType type, string localizationKey)
    {
        if (_tasks.GetData(questId, taskId) == TaskStatus.Complete)
            return;

        _hints[type] = (questId, taskId);
        _handler.ScreenHints[type].SetTextKey(localizationKey);
        _handler.ScreenHints[type].ShowHint();
    }

    /// <summary>What somebody else shows in the slot is left alone.</summary>
    public void RemoveScreenHint(ScreenHintType type)
    {
        if (_hints.Remove(type))
            _handler.ScreenHints.GetValueOrDefault(type)?.HideHint();
    }

    // A task that has left the list, since an earlier one became active again, is no longer active either.
    public void Update(int questId, QuestTaskStatuses data)
    {
        foreach (var (type, hint) in _hints.ToArray())
        {
            if (hint.QuestId == questId && hint.TaskId != TaskId.Default && data.Find(hint.TaskId).status != TaskStatus.Active)
                RemoveScreenHint(type);
        }
    }

    public void Dispose() => _tasks.Detach(this);
}
