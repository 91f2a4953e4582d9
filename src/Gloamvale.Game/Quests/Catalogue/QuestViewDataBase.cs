namespace Gloamvale.Game.Quests.Catalogue;

/// <summary>The quests as the journal shows them. A task comes after another by its place here, never by its number.</summary>
public sealed class QuestViewDataBase
{
    private readonly Dictionary<int, QuestInfo> _quests = [];
    private readonly Dictionary<TaskId, int> _taskIndexCache = new() { [TaskId.Default] = 0 };
    private readonly QuestInfo[] _questViewInfo;

    /// <exception cref="ArgumentException">A quest or a task is listed twice.</exception>
    public QuestViewDataBase(IEnumerable<QuestInfo> questViewInfo)
    {
        _questViewInfo = [.. questViewInfo];
        foreach (var quest in _questViewInfo)
        {
            _quests.Add(quest.id, quest);
            foreach (var task in quest.taskViewInfo)
                _taskIndexCache.Add(task.id, _taskIndexCache.Count);
        }
    }

    public IReadOnlyList<QuestInfo> GetAll() => _questViewInfo;

    public QuestInfo Get(int questId) => _quests[questId];

    /// <summary>Null for a quest that a save knows and this version of the story doesn't.</summary>
    public QuestInfo? Find(int questId) => _quests.GetValueOrDefault(questId);

    public QuestInfo? QuestOf(TaskId taskId) => Array.Find(_questViewInfo, quest => quest.GetTask(taskId) is not null);

    public int GetInternalTaskIndex(TaskId taskId) => _taskIndexCache[taskId];

    /// <summary>False also when one of the two is in no quest.</summary>
    public bool GreaterThan(TaskId task, TaskId other) =>
        _taskIndexCache.TryGetValue(task, out var index) && _taskIndexCache.TryGetValue(other, out var otherIndex) && index > otherIndex;
}
