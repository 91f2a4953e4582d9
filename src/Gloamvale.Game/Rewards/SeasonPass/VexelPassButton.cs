using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>Keeps the scene's way to the season open for as long as there is a season to show.</summary>
public sealed class VexelPassButton(IVexelPassIcon icon, IWindowHandler windows, ISceneController scenes, WindowType window)
    : IInitializable, IDisposable
{
    public void Initialize()
    {
        icon.CanShowIconStatusChanged += Show;

        // A season that begins while the scene is being left would open its button in the next one, which may have no season.
        scenes.LoadSceneEvent += Dispose;
        if (icon.CanShowIcon)
            Show(true);
    }

    public void Dispose()
    {
        icon.CanShowIconStatusChanged -= Show;
        scenes.LoadSceneEvent -= Dispose;
    }

    private void Show(bool isShown)
    {
        if (!isShown)
            windows.CloseWindow(window);
        else if (!windows.IsOpen(window))
            windows.OpenWindow(window);
    }
}
