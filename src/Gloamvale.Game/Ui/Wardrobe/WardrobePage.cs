using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>A selector, which mostly hangs below the wardrobe's rail. They close as a whole.</summary>
public abstract class WardrobePage<TView>(TView view, IWindowHandler windows) : Controller<TView>(view, windows)
    where TView : ScenarioView, IWindowView
{
    public override void Back()
    {
        if (WindowHandler.IsOpen(WindowType.SkinSelectorTopBar))
            WindowHandler.CloseWindow(WindowType.SkinSelectorTopBar);
        else
            Close();
    }
}
