namespace Gloamvale.Game.Ui.Framework.Windows;

public static class UiScenarioExtensions
{
    public static bool Has(this IWindowView view, WindowAttribute attribute) => view.Attributes.Contains(attribute);

    /// <summary>Whether the top window is modal. One that lies below an ordinary window doesn't count.</summary>
    public static bool HasModalWindows(this IWindowHandler handler) => handler.GetTopWindow()?.View.Has(WindowAttribute.Modal) ?? false;

    /// <summary>Whether it is there, or on its way.</summary>
    public static bool IsOpenOrAskedFor(this IWindowHandler handler, WindowType type) => handler.IsOpen(type) || handler.IsAskedFor(type);

    /// <summary>Whether something waits for an answer, or the scene isn't shown yet.</summary>
    public static bool IsSceneCovered(this IWindowHandler handler) =>
        handler.IsCovered || handler.IsOpen(WindowType.Preloader) || handler.IsOpen(WindowType.LoadingWindow);
}
