using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Quests.Nodes;

namespace Gloamvale.Game.Quests.Writing;

/// <summary>One task of a quest. What happens before it and after it happens in the order in which it is written.</summary>
public sealed class TaskBuilder(TaskId id)
{
    public TaskId Id => id;

    internal List<Stretch> Opening { get; } = [];

    internal List<Stretch> Closing { get; } = [];

    internal List<Step[]> Branches { get; } = [];

    internal List<TaskId> LaterTasks { get; } = [];

    internal Ending? Ending { get; private set; }

    internal Value<string>? TargetName => IsAnywhere ? null : ChosenTarget ?? Ending?.Target;

    internal int? OldNumber { get; private set; }

    internal bool IsAnywhere { get; private set; }

    internal bool IsMarked { get; private set; }

    internal bool IsTalk { get; private set; }

    internal bool HasAnswer { get; private set; }

    internal bool EndsWithNext { get; private set; }

    internal Memory Kept { get; private set; }

    internal Value<string>? ChosenTarget { get; private set; }

    /// <summary>Called again, either will do.</summary>
    public TaskBuilder EndsWhen(Ending ending) => Set(() => Ending = Ending is null ? ending : Ending | ending);

    /// <summary>
    /// Ends when the player speaks to the person, who is marked until then and answers with the task's <c>_SAY1</c>, <c>_SAY2</c> …
    /// A quest that begins so is only available until then.
    /// </summary>
    public TaskBuilder Talk(Value<string> person) =>
        Set(() => IsTalk = true).EndsWhen(QuestScript.SpeakTo(person)).Marked()
            .Then(QuestScript.LookInTheFaceOf(person), QuestScript.Say($"{id}_SAY", person));

    /// <summary>In this task the person who gave the quest says something new. In others he repeats himself.</summary>
    public TaskBuilder Answers() => Set(() => HasAnswer = true);

    /// <summary>It also ends when the condition of that later task holds, so that a player who is ahead is not sent back.</summary>
    public TaskBuilder Or(TaskId laterTask) => Set(() => LaterTasks.Add(laterTask));

    /// <inheritdoc cref="Or"/>
    public TaskBuilder OrNext() => Set(() => EndsWithNext = true);

    /// <summary>It is active again whenever its condition stops holding, until a later task has been saved.</summary>
    public TaskBuilder Reopens() => Set(() => Kept = Memory.UntilLost);

    /// <summary>
    /// It is saved only with a later task that is: until then it can be done again after every load, with all that follows, also in a
    /// completed quest.
    /// </summary>
    public TaskBuilder Repeats() => Set(() => Kept = Memory.UntilReload);

    /// <summary>The number under which old saves knew this step.</summary>
    public TaskBuilder Old(int number) => Set(() => OldNumber = number);

    /// <summary>Where the arrow of the last hint points. Without this, at what the ending is about.</summary>
    public TaskBuilder Target(Value<string> name) => Set(() => ChosenTarget = name);

    /// <summary>The target has a marker from the start, and so no arrow to buy.</summary>
    public TaskBuilder Marked() => Set(() => IsMarked = true);

    /// <summary>There is no place to point at.</summary>
    public TaskBuilder Anywhere() => Set(() => IsAnywhere = true);

    /// <summary>Fills <c>{0}</c> of <c>_HINT1</c>, <c>_HINT2</c> … with the text of a term.</summary>
    public TaskBuilder FillHint(int number, Value<string> term) =>
        Meanwhile(new SetHintParametersNode([term]) { HintId = number - 1 });

    /// <summary>Before the task, and again at every load until the quest is completed.</summary>
    public TaskBuilder Spawns(params Value<SpawnType>[] groups) => Prepares([.. groups.Select(QuestScript.Spawn)]);

    /// <inheritdoc cref="Spawns"/>
    public TaskBuilder Prepares(params Step[] steps) => Set(() => Opening.Add(new(Occasion.UntilCompleted, steps)));

    /// <summary>Before the task, once in the story.</summary>
    public TaskBuilder First(params Step[] steps) => Set(() => Opening.Add(new(Occasion.Once, steps)));

    /// <summary>
    /// A branch beside the task, each time that becomes active. It stops, and its markers and hints go, when the task does.
    /// </summary>
    public TaskBuilder Meanwhile(params Step[] steps) => Set(() => Branches.Add(steps));

    /// <summary>After the task, once in the story. Steps that a restart has cut off are made up for.</summary>
    public TaskBuilder Then(params Step[] steps) => Set(() => Closing.Add(new(Occasion.Once, steps)));

    /// <inheritdoc cref="Then"/>
    public TaskBuilder Gives(ItemType item, int amount = 1) => Then(QuestScript.Give(item, amount));

    /// <summary>After the task, and again at every load: the state of the world that nothing else saves.</summary>
    public TaskBuilder Leaves(params Step[] steps) => Set(() => Closing.Add(new(Occasion.EveryLoad, steps)));

    private TaskBuilder Set(Action change)
    {
        change();
        return this;
    }
}

internal enum Memory
{
    ForGood,
    UntilLost,
    UntilReload,
}

internal enum Occasion
{
    Once,
    UntilCompleted,
    EveryLoad,
}

internal sealed record Stretch(Occasion Occasion, Step[] Steps);
