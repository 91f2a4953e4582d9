/*
 * Sends the pilot to a point if a number comes next, otherwise to the object of that name.
 */
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>goto NAME</c>, <c>goto X Y Z</c></summary>
public sealed class GotoCommand : IScriptCommand
{
    public string Name => "goto";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) =>
        line.IsAtNumber ? Pilot.Of(runtime).GoTo(line.Point()) : Pilot.Of(runtime).GoTo(runtime.ObjectNamed(line.Word()));
}
