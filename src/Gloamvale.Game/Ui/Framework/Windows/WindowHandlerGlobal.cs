using Gloamvale.Game.Core.CrossScene;


namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>Passes every call to the running scene's handler, and keeps openings back while there is none.</summary>
public sealed class WindowHandlerGlobal : IWindowHandler
{
    private readonly Runtime _runtime;
    private readonly Queue<(WindowType Type, object? OpenData)> _windowQueue = new();
    private WindowHandler? _current;
    private bool _isWaiting;

    public WindowHandlerGlobal(ISceneController sceneController, Runtime runtime)
    {
        _runtime = runtime;
        sceneController.LoadSceneEvent += LeaveScene;
    }

    public event Action<WindowType>? OpenWindowEvent;

    public event Action<WindowType>? CloseWindowEvent;

    /// <summary>Another one as soon as a scene begins to be left.</summary>
    public int Visit { get; private set; }

    public bool IsCovered => _current?.IsCovered ?? false;

    public bool IsOpen(WindowType type) => _current?.IsOpen(type) ?? false;

    public bool IsAskedFor(WindowType type) => _current?.IsAskedFor(type) ?? false;

    public IWindowController? GetTopWindow() => _current?.GetTopWindow();

    public void CloseWindow(WindowType type) => _current?.CloseWindow(type);

    public void OpenWindow(WindowType type, object? openData = null) => OpenWindowAsync(type, openData).Forget(_runtime.Log);

    public Task OpenWindowAsync(WindowType type, object? openData = null)
    {
        if (_current is not null)
            return _current.OpenWindow(type, openData);

        _windowQueue.Enqueue((type, openData));
        return _isWaiting ? Task.CompletedTask : ReplayInNextScene();
    }

    internal void Add(WindowHandler handler)
    {
        _current = handler;
        handler.OpenWindowEvent += type => _runtime.Log.Raise(OpenWindowEvent, type);
        handler.CloseWindowEvent += type => _runtime.Log.Raise(CloseWindowEvent, type);
    }

    internal void Remove(WindowHandler handler)
    {
        if (_current == handler)
            (_current, OpenWindowEvent, CloseWindowEvent) = (null, null, null);
    }

    private void LeaveScene()
    {
        Visit++;
        _current?.Dispose();
    }

    private async Task ReplayInNextScene()
    {
        _isWaiting = true;
        while (_windowQueue.Count > 0)
        {
            await _runtime.Scheduler.Until(() => _current is { IsInitialized: true });
            var (type, openData) = _windowQueue.Dequeue();
            if (_current!.Contains(type))
                OpenWindow(type, openData);
        }

        _isWaiting = false;
    }
}
