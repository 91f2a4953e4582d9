namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>
/// What the services and windows of one scene hold. Once that is being left, they open nothing more: it would come up in the next scene.
/// What the project's own services ask for meanwhile waits there, as <see cref="WindowHandlerGlobal"/> has it.
/// </summary>
public sealed class SceneWindows(WindowHandlerGlobal global) : IWindowHandler
{
    private readonly int _visit = global.Visit;

    public event Action<WindowType>? OpenWindowEvent
    {
        add => global.OpenWindowEvent += value;
        remove => global.OpenWindowEvent -= value;
    }

    public event Action<WindowType>? CloseWindowEvent
    {
        add => global.CloseWindowEvent += value;
        remove => global.CloseWindowEvent -= value;
    }

    public bool IsCovered => global.IsCovered;

    public bool IsOpen(WindowType type) => global.IsOpen(type);

    public bool IsAskedFor(WindowType type) => global.IsAskedFor(type);

    public void OpenWindow(WindowType type, object? openData = null)
    {
        if (_visit == global.Visit)
            global.OpenWindow(type, openData);
    }

    public Task OpenWindowAsync(WindowType type, object? openData = null) =>
        _visit == global.Visit ? global.OpenWindowAsync(type, openData) : Task.CompletedTask;

    public void CloseWindow(WindowType type) => global.CloseWindow(type);

    public IWindowController? GetTopWindow() => global.GetTopWindow();
}
