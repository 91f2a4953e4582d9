/*
 * Looks up the object named on the line and passes it to the pilot's Face.
 */
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>face NAME</c></summary>
public sealed class FaceCommand : IScriptCommand
{
    public string Name => "face";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) => Pilot.Of(runtime).Face(runtime.ObjectNamed(line.Word()));
}
