using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>Keeps the scene's way to the season open for as long as there is a season to show.</summary>
public sealed class VexelPassButton(IVexelPassIcon icon, IWindowHandler windows, WindowType window) : IInitializable, IDisposable
{
    public void Initialize()
    {
        icon.CanShowIconStatusChanged += Show;
        if (icon.CanShowIcon)
            Show(true);
    }

    public void Dispose() => icon.CanShowIconStatusChanged -= Show;

    private void Show(bool isShown)
    {
        if (!isShown)
            windows.CloseWindow(window);
        else if (!windows.IsOpen(window))
            windows.OpenWindow(window);
    }
}
