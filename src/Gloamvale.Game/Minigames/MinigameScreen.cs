using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Minigames;

/// <summary>Gives the screen to a mini-game's own window: the level's HUD is hidden and prompts wait. Asking twice does no harm.</summary>
public sealed class MinigameScreen(IWindowHandler windows, IHudHandler hud, PromptMessageWindowValidator prompts)
{
    /// <summary>The window of the game that has the screen.</summary>
    public WindowType? Window { get; private set; }

    public void Take(WindowType window, object? openData = null)
    {
        if (Window == window)
            return;

        GiveBack();
        Window = window;
        prompts.Block(this);
        hud.SetHudActive(false);
        windows.OpenWindow(window, openData);
    }

    public void GiveBack()
    {
        if (Window is not { } window)
            return;

        Window = null;
        windows.CloseWindow(window);
        hud.SetHudActive(true);
        prompts.Unblock(this);
    }
}
