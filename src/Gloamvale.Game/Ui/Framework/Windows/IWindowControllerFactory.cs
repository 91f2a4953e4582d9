namespace Gloamvale.Game.Ui.Framework.Windows;

public interface IWindowControllerFactory
{
    bool IsInitialized { get; }

    Task<IWindowController> CreateWindowController(WindowType type);

    /// <summary>Whether the scene has this window.</summary>
    bool Contains(WindowType type);

    /// <summary>Null for a window that the scene doesn't have.</summary>
    Task<IReadOnlyList<WindowAttribute>?> GetAttributes(WindowType type);
}
