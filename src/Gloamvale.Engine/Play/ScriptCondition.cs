/*
 * Builds the tests behind a script's "until" and "expect" from the words of its line. Read takes
 * the words at once, but the returned functions look at the runtime anew at each call, so a
 * condition can be tested frame after frame. Holds gives the answer, and Instead words the failure
 * from the state at that moment.
 */
namespace Gloamvale.Engine.Play;

/// <summary>What a script waits for or expects, and what is there instead when it doesn't hold.</summary>
public sealed record ScriptCondition(Func<bool> Holds, Func<string> Instead)
{
    internal static ScriptCondition Read(ScriptLine line, Runtime runtime, ScriptVocabulary words)
    {
        if (line.Takes("not"))
        {
            var inner = Read(line, runtime, words);
            // Only the test is turned round; the message stays the inner one. That is why OfObject
            // and OfWorld word both outcomes: "expect not object Door" fails with "it is there".
            return inner with { Holds = () => !inner.Holds() };
        }

        return line.Word() switch
        {
            "scene" => OfScene(line.Word(), runtime),
            "object" => OfObject(line.Word(), runtime),
            "window" => OfWindow(line.Word(), runtime),
            "text" => OfText(line.Word(), runtime),
            "world" => OfWorld(runtime),
            var added => words.Condition(added).Read(line, runtime),
        };
    }

    private static ScriptCondition OfScene(string name, Runtime runtime) =>
        new(() => runtime.Scenes.Active.Name == name, () => $"the scene is \"{runtime.Scenes.Active.Name}\"");

    private static ScriptCondition OfObject(string name, Runtime runtime) =>
        new(() => HasObject(runtime, name), () => HasObject(runtime, name) ? "it is there" : "no active object has that name");

    /// <summary>
    /// The name must match exactly, including case.
    /// </summary>
    private static ScriptCondition OfWindow(string name, Runtime runtime) =>
        new(() => Windows(runtime).Contains(name), () => $"the windows are: {Listed(Windows(runtime))}");

    private static ScriptCondition OfText(string text, Runtime runtime) =>
        new(() => runtime.Interface.Shows(text), () => $"the texts are: {Listed(runtime.Interface.VisibleTexts())}");

    private static ScriptCondition OfWorld(Runtime runtime) =>
        new(() => runtime.Drawing.IsSeen, () => runtime.Drawing.IsSeen ? "it is seen" : "no camera shows the world");

    private static IEnumerable<string> Windows(Runtime runtime) => runtime.Interface.Canvases.Select(canvas => canvas.Object.Name);

    /// <summary>
    /// The fallback is added after the quoting, so an empty list reads none, without quotes.
    /// </summary>
    private static string Listed(IEnumerable<string> names) =>
        string.Join(", ", names.Select(name => $"\"{name}\"").DefaultIfEmpty("none"));

    /// <summary>
    /// The active scene is searched first, then the survivors.
    /// </summary>
    private static bool HasObject(Runtime runtime, string name) =>
        (runtime.Scenes.Active.FindActive(name) ?? runtime.Survivors.FindActive(name)) is not null;
}
