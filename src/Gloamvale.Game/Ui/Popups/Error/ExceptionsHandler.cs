using System.Collections.Concurrent;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Ui.Popups.Error;

/// <summary>
/// Tells the player of logged exceptions, in one popup at a time. A popup that a scene change took away unread comes again in the next
/// scene, so that a level which fails and is left still explains itself.
/// </summary>
public sealed class ExceptionsHandler : ITickable, IDisposable
{
    private readonly Runtime _runtime;
    private readonly Lazy<IWindowHandler> _windows;
    private readonly ConcurrentDictionary<string, bool> _metInScene = new();
    private volatile bool _isUnread;
    private bool _isRequested;

    // The windows come lazily, so that this can listen before any other service is made.
    public ExceptionsHandler(Runtime runtime, Lazy<IWindowHandler> windows)
    {
        _runtime = runtime;
        _windows = windows;
        runtime.Log.Written += OnLogged;
        runtime.Scenes.ActiveChanged += OnSceneChanged;
    }

    public void Tick()
    {
        if (!_isUnread || _isRequested || _runtime.Scenes.IsLoading || !_runtime.Scenes.Active.Container.Has<WindowHandlerWrapper>())
            return;

        // An error is on the screen already, from the code that ran into it.
        if (_windows.Value.IsOpen(WindowType.ErrorPopup))
        {
            _isUnread = false;
            return;
        }

        // Stays set if the popup itself fails, which would otherwise ask for it again without end.
        _isRequested = true;
        _windows.Value.OpenWindow(WindowType.ErrorPopup, new ErrorPopupData(_runtime.Texts.Get("POP_TEXT_ERROR_FATAL"), OnRead));
    }

    public void Dispose()
    {
        _runtime.Log.Written -= OnLogged;
        _runtime.Scenes.ActiveChanged -= OnSceneChanged;
    }

    // On any thread. A failure that repeats in every frame is shown once, or the player could never get past its popup.
    private void OnLogged(LogEntry entry)
    {
        if (entry.Kind == LogKind.Exception && _metInScene.TryAdd(entry.Text, true))
            _isUnread = true;
    }

    private void OnRead() => _isUnread = _isRequested = false;

    private void OnSceneChanged(Scene scene)
    {
        _isRequested = false;
        _metInScene.Clear();
    }
}
