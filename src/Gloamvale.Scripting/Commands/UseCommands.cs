/*
 * Two commands that act through the pilot, one on a named object, the other with a code.
 */
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>use NAME</c></summary>
public sealed class UseCommand : IScriptCommand
{
    public string Name => "use";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) => Pilot.Of(runtime).Use(runtime.ObjectNamed(line.Word()));
}

/// <summary><c>code DIGITS</c></summary>
public sealed class CodeCommand : IScriptCommand
{
    public string Name => "code";

    /// <summary>
    /// The code is read as a word and not as a number, so 0042 keeps its zeros.
    /// </summary>
    public IEnumerable Begin(ScriptLine line, Runtime runtime) => Pilot.Of(runtime).TypeCode(line.Word());
}
