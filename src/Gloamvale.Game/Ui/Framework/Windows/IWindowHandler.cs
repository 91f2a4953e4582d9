namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>Opens and closes the windows of whichever scene is running. A subscription to its events ends with that scene.</summary>
public interface IWindowHandler
{
    event Action<WindowType>? OpenWindowEvent;

    event Action<WindowType>? CloseWindowEvent;

    /// <summary>A modal window is open, also below others such as a toast or a payment's blocker.</summary>
    bool IsCovered { get; }

    bool IsOpen(WindowType type);

    /// <summary>An opening of it waits for its turn, or is being built.</summary>
    bool IsAskedFor(WindowType type);

    /// <summary>The window is open when this returns, unless it is refused, waits for another one, or the scene is changing.</summary>
    void OpenWindow(WindowType type, object? openData = null);

    /// <summary>Completes when the opening has been queued, not when the window is open.</summary>
    Task OpenWindowAsync(WindowType type, object? openData = null);

    /// <summary>Closes the topmost window of the type.</summary>
    void CloseWindow(WindowType type);

    IWindowController? GetTopWindow();
}
