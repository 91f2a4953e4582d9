using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Menu.Bars;

/// <summary>One of the menu's bars. It steps back behind a dialog.</summary>
public abstract class MenuBar<TView>(TView view, IWindowHandler windows) : Controller<TView>(view, windows)
    where TView : ScenarioView, IWindowView
{
    // Opacity keeps the buttons alive, so that the focus comes back to the one that was pressed.
    public override void Block() => ConcreteView.Transform.Opacity = 0;

    public override void Unblock() => ConcreteView.Transform.Opacity = 1;

    /// <summary>The second half of a double click opens nothing more.</summary>
    protected void LeadTo(WindowType window)
    {
        if (!WindowHandler.HasModalWindows())
            WindowHandler.OpenWindow(window);
    }
}

internal static class MenuLayout
{
    public const float Margin = 90;
    public const float ButtonWidth = 440;
    public const float Gap = 28;

    /// <summary>The four buttons below "Play".</summary>
    public const float BottomBarHeight = 4 * (96 + Gap);

    public static readonly WindowCanvasConfig SideBar = new() { OrderRange = -1 };
}
