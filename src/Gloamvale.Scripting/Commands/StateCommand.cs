/*
 * Writes one JSON object that maps the name of each state field to the value it reads now. Names
 * must be unique, or ToDictionary throws.
 */
using Gloamvale.Scripting.State;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>state FILE.json</c>: every <see cref="IStateField"/>. No time passes.</summary>
public sealed class StateCommand : IScriptCommand
{
    public string Name => "state";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) => Write(line.Word(), runtime);

    private static IEnumerable Write(string path, Runtime runtime)
    {
        ScriptCommands.WriteJson(path, GameScripts.All<IStateField>().ToDictionary(field => field.Name, field => field.Read(runtime)));
        yield break;
    }
}
