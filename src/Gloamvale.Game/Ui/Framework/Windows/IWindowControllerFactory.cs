namespace Gloamvale.Game.Ui.Framework.Windows;

public interface IWindowControllerFactory
{
    bool IsInitialized { get; }

    Task<IWindowController> CreateWindowController(WindowType type);

    /// <summary>
    /// The window that is opened, found and closed under this type: its own, unless an experiment puts another in its place.
    /// </summary>
    WindowType StandInFor(WindowType type);

    /// <summary>Whether the scene has this window.</summary>
    bool Contains(WindowType type);

    /// <summary>Null for a window that the scene doesn't have.</summary>
    Task<IReadOnlyList<WindowAttribute>?> GetAttributes(WindowType type);
}
