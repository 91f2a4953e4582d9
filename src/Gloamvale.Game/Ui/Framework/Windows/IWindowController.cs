namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>The logic of a window.</summary>
public interface IWindowController : IDisposable
{
    event Action<IWindowController>? Closed;

    WindowType Type { get; }

    IWindowView View { get; }

    /// <summary>The window is built and shown. A controller is used again, so this is called for every opening.</summary>
    void Open(object? openData);

    /// <summary>A modal window has opened above it.</summary>
    void Block();

    void Unblock();

    /// <summary>The player pressed the back key on this modal window.</summary>
    void Back();

    void Close();

    /// <summary>It has left the stack, or its scene is about to change.</summary>
    void OnClose();
}
