namespace Gloamvale.Game.Quests.Help;

/// <summary>Whether any quest has got to another task since the journal was last read or the game was started.</summary>
public sealed class JournalNews(QuestTaskStatusHolder tasks) : IInitializable
{
    private readonly Dictionary<int, TaskId> _read = [];

    public bool IsUnread => (tasks.Data.containers ?? []).Any(quest => _read.GetValueOrDefault(quest.id) != quest.data.ActiveTask);

    public void Initialize() => MarkRead();

    public void MarkRead()
    {
        _read.Clear();
        foreach (var quest in tasks.Data.containers ?? [])
            _read[quest.id] = quest.data.ActiveTask;
    }
}
