using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Quests.Help;

/// <summary>What the HUD tells of the tasks: the current one, and those that were just done.</summary>
public sealed class TaskNews : IQuestDataObserver<QuestTaskStatuses>, IQuestDataObserver<QuestStatus>, IDisposable
{
    private readonly QuestTaskStatusHolder _tasks;
    private readonly QuestStatusHolder _statuses;
    private readonly QuestViewDataBase _catalogue;
    private readonly Clock _clock;
    private readonly int _level;
    private readonly Dictionary<int, (TaskId Task, long SinceFrame)> _active = [];
    private readonly List<int> _followed = []; // The latest last.
    private int _takenAside;
    private bool _isOver;

    public TaskNews(
        QuestTaskStatusHolder tasks, QuestStatusHolder statuses, QuestViewDataBase catalogue, Clock clock, SceneController scenes)
    {
        _tasks = tasks;
        _statuses = statuses;
        _catalogue = catalogue;
        _clock = clock;
        _level = scenes.ActiveLevelIndex;
        tasks.Attach(this);
        statuses.Attach(this);
    }

    /// <summary>
    /// The active task of the open quest in which the player made progress last; else of the first that he has taken; else of the first on
    /// offer. Taking another quest is no progress yet, since that happens by a word in passing.
    /// </summary>
    public QuestTaskStatuses.Status Current { get; private set; }

    /// <summary>The quest of <see cref="Current"/>, or 0.</summary>
    public int CurrentQuest { get; private set; }

    /// <summary>Tasks that were just done, and the first ones of quests that were taken beside the current one.</summary>
    public Queue<(TaskId Task, bool IsDone)> ToTell { get; } = [];

    /// <summary>For a task that only waits for that quest.</summary>
    public void Follow(int questId)
    {
        Prefer(questId);
        Choose();
    }

    /// <summary>The story leads out of the level: no errand is to take its place.</summary>
    public void End()
    {
        _isOver = true;
        Choose();
    }

    public void Update(int questId, QuestTaskStatuses data)
    {
        var (before, since) = _active.GetValueOrDefault(questId);
        if (before != data.ActiveTask)
        {
            // One that was active for less than a frame was only run through.
            if (data.Find(before).status == TaskStatus.Complete && since < _clock.Frame)
            {
                ToTell.Enqueue((before, IsDone: true));
                if (IsTakenAside(questId, before))
                    _takenAside = questId;
                else
                    Prefer(questId);
            }

            if (questId == _takenAside && data.ActiveTask != TaskId.Default)
            {
                ToTell.Enqueue((data.ActiveTask, IsDone: false));
                _takenAside = 0;
            }

            _active[questId] = (data.ActiveTask, _clock.Frame);
        }

        Choose();
    }

    public void Update(int questId, QuestStatus data) => Choose();

    public void Dispose()
    {
        _tasks.Detach(this);
        _statuses.Detach(this);
    }

    private bool IsTakenAside(int questId, TaskId done)
    {
        if (_catalogue.Find(questId)?.taskViewInfo is not [var first, ..] || first.id != done
            || _catalogue.QuestOf(Current.id) is not { } followed || followed.id == questId
            || _statuses.GetOrDefault(followed.id) != QuestStatus.Accepted)
        {
            return false;
        }

        Prefer(followed.id);
        return true;
    }

    private void Prefer(int questId)
    {
        _followed.Remove(questId);
        _followed.Add(questId);
    }

    private void Choose()
    {
        Current = _isOver ? default : FindCurrent();
        CurrentQuest = _catalogue.QuestOf(Current.id)?.id ?? 0;
    }

    private QuestTaskStatuses.Status FindCurrent() => _catalogue.GetAll()
        .Where(quest => _level == 0 || quest.availableOnLevel == _level)
        .Select(quest => (quest.id, quest.npcType, Status: _statuses.GetOrDefault(quest.id), Tasks: _tasks.GetOrDefault(quest.id)))
        .Where(quest => quest.Status is QuestStatus.Available or QuestStatus.Accepted)

        // Between two of its tasks a quest has none. Nothing is shown then rather than an errand's, for a moment.
        .Where(quest => quest.id == _followed.LastOrDefault()
            || quest.npcType == NpcType.Neighbor || quest.Tasks.ActiveTask != TaskId.Default)
        .OrderBy(quest => (-_followed.IndexOf(quest.id), quest.Status != QuestStatus.Accepted))
        .Select(quest => quest.Tasks.Find(quest.Tasks.ActiveTask))
        .FirstOrDefault();
}
