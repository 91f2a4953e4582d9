using System.Collections;

namespace Gloamvale.Engine.Play;

/// <summary>A command that a game adds to the engine's. It fails by throwing a <see cref="ScriptException"/>.</summary>
public interface IScriptCommand
{
    string Name { get; }

    /// <summary>
    /// Takes its words from the line inside this call, and returns its frames: each item lets one pass. An item is null, or the
    /// seconds that the frame may last at most. What is done at once returns <see cref="ScriptFrames.Once"/>.
    /// </summary>
    IEnumerable Begin(ScriptLine line, Runtime runtime);
}

/// <summary>A condition for <c>until</c> and <c>expect</c> that a game adds to the engine's.</summary>
public interface IScriptCondition
{
    string Name { get; }

    /// <summary>The result is asked in every frame, also across scene changes, so it looks its services up each time.</summary>
    ScriptCondition Read(ScriptLine line, Runtime runtime);
}

/// <summary>The words that a game adds.</summary>
public sealed class ScriptVocabulary(IEnumerable<IScriptCommand> commands, IEnumerable<IScriptCondition> conditions)
{
    private readonly Dictionary<string, IScriptCommand> _commands = commands.ToDictionary(command => command.Name);
    private readonly Dictionary<string, IScriptCondition> _conditions = conditions.ToDictionary(condition => condition.Name);

    internal IScriptCommand Command(string name) =>
        _commands.GetValueOrDefault(name) ?? throw new ScriptException($"there is no command \"{name}\"");

    internal IScriptCondition Condition(string name) =>
        _conditions.GetValueOrDefault(name) ?? throw new ScriptException($"there is no condition \"{name}\"");
}
