/*
 * Reads the task from the line and hands it to a Solver made for this line alone.
 */
using Gloamvale.Game.Quests;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>solve TASK</c></summary>
public sealed class SolveCommand : IScriptCommand
{
    public string Name => "solve";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) => new Solver(runtime).Solve(line.OneOf<TaskId>());
}
