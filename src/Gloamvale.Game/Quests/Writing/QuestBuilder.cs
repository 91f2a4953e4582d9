namespace Gloamvale.Game.Quests.Writing;

/// <summary>A quest as it is written down: its tasks in order, and what runs beside them.</summary>
public sealed class QuestBuilder
{
    private readonly List<TaskBuilder> _tasks = [];

    public IReadOnlyList<TaskBuilder> Tasks => _tasks;

    internal Ending? Unlocking { get; private set; }

    internal List<Step[]> Branches { get; } = [];

    internal List<(Ending Ending, Step[] Steps)> Reactions { get; } = [];

    internal bool IsAcceptedAtOnce { get; private set; }

    public TaskBuilder Task(TaskId id)
    {
        _tasks.Add(new TaskBuilder(id));
        return _tasks[^1];
    }

    /// <summary>Without this it begins with its level. The condition must hold again after every load.</summary>
    public void UnlockedBy(Ending ending) => Unlocking = ending;

    /// <summary>Although its first task is a talk.</summary>
    public void StartsAccepted() => IsAcceptedAtOnce = true;

    /// <summary>A branch that starts at every load of the unlocked quest, also of the completed one.</summary>
    public void OnLoad(params Step[] steps) => Branches.Add(steps);

    /// <summary>Each time the condition turns true, whichever task is active.</summary>
    public void Whenever(Ending ending, params Step[] steps) => Reactions.Add((ending, steps));
}
