namespace Gloamvale.Game.Ui.Framework.Windows;

public sealed class WindowCanvasBuilder(Runtime runtime)
{
    /// <summary>A hidden canvas with the view on it, named after the window so that play scripts can wait for it.</summary>
    public Canvas Create(WindowType type, IWindowView view)
    {
        var config = view.CanvasConfig;
        var canvas = runtime.CreateObject(type.ToString()).Add(new Canvas
        {
            ReferenceSize = config.ReferenceResolution,
            Fit = config.ScreenMatchMode,
            Match = config.Match,
            NeedsPointer = config.NeedsPointer ?? view.Has(WindowAttribute.Modal),
        });
        view.Transform.Object.SetParent(canvas.Hidden().Object, keepWorldPose: false);
        return canvas;
    }
}
