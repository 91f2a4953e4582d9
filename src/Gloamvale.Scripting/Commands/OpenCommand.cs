/*
 * Opens a window through WindowSamples and holds the script until the opening has ended. The words
 * are read in Begin, but Open is an iterator, so its template check runs only when the first frame
 * is asked for.
 */
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>open WINDOW [SUBJECT]</c>, by its <see cref="WindowType"/> and with one of the <see cref="WindowSamples"/>.</summary>
public sealed class OpenCommand : IScriptCommand
{
    public string Name => "open";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) =>
        Open(line.OneOf<WindowType>(), line.HasMore ? line.Word() : null, runtime);

    private static IEnumerable Open(WindowType type, string? subject, Runtime runtime)
    {
        if (!runtime.Content.Has<Template>(WindowTemplates.KeyOf(type)))
            throw new ScriptException($"{type} has no template");

        var windows = runtime.Need<IWindowHandler>();
        var opening = WindowSamples.Open(type, subject, runtime);
        foreach (var frame in runtime.FramesUntil(new(() => opening.IsCompleted, () => "it is still opening"), seconds: 10))
            yield return frame;

        // The task has ended, so this doesn't block. It rethrows a failure of the opening, which
        // would otherwise be hidden behind the vaguer message below.
        opening.GetAwaiter().GetResult();
        yield return windows.IsOpen(type) ? null : throw new ScriptException("it did not open; the log says why");
    }
}
