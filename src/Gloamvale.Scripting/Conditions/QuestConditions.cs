/*
 * Compares the stored state of a task or quest with the one a script line asks for. The two task
 * conditions leave the test to the shared TaskIs and differ in the status they pass, while the
 * quest condition builds its own test and message.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Scripting.Solving;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Scripting.Conditions;

/// <summary><c>task TASK</c>: it is active.</summary>
public sealed class TaskCondition : IScriptCondition
{
    public string Name => "task";

    public ScriptCondition Read(ScriptLine line, Runtime runtime) => runtime.TaskIs(line.OneOf<TaskId>(), TaskStatus.Active);
}

/// <summary><c>done TASK</c></summary>
public sealed class DoneCondition : IScriptCondition
{
    public string Name => "done";

    public ScriptCondition Read(ScriptLine line, Runtime runtime) => runtime.TaskIs(line.OneOf<TaskId>(), TaskStatus.Complete);
}

/// <summary><c>quest ID STATUS</c></summary>
public sealed class QuestCondition : IScriptCondition
{
    public string Name => "quest";

    public ScriptCondition Read(ScriptLine line, Runtime runtime)
    {
        // The tuple is evaluated from left to right, so the number is taken off the line before
        // the status. The cast drops a fraction: 12.9 becomes 12. The status itself is looked up
        // inside the lambdas, so a later change shows.
        var (id, status, statuses) = ((int)line.Float(), line.OneOf<QuestStatus>(), runtime.Need<QuestStatusHolder>());
        return new(() => statuses.GetOrDefault(id) == status, () => $"it is {statuses.GetOrDefault(id)}");
    }
}
