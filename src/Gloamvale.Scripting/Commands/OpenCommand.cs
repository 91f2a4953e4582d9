using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>open WINDOW</c>, by its <see cref="WindowType"/> and without open data.</summary>
public sealed class OpenCommand : IScriptCommand
{
    public string Name => "open";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) => Open(line.OneOf<WindowType>(), runtime);

    private static IEnumerable Open(WindowType type, Runtime runtime)
    {
        if (!runtime.Content.Has<Template>(WindowTemplates.KeyOf(type)))
            throw new ScriptException($"{type} has no template");

        var windows = runtime.Need<IWindowHandler>();
        var opening = windows.OpenWindowAsync(type);
        foreach (var frame in runtime.FramesUntil(new(() => opening.IsCompleted, () => "it is still opening"), seconds: 10))
            yield return frame;

        opening.GetAwaiter().GetResult();
        yield return windows.IsOpen(type) ? null : throw new ScriptException("it did not open; the log says why");
    }
}
