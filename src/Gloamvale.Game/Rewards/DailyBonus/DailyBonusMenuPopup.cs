/*
 * Lets the menu treat a whole queue of windows as one popup: Show answers false if the queue is
 * empty, else true once it is no longer showing.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Ui.Framework.Queue;

namespace Gloamvale.Game.Rewards.DailyBonus;

/// <summary>The menu's own queue of popups, in which the calendar stands.</summary>
public sealed class DailyBonusMenuPopup(WindowHandlerWrapper windows, Scene scene) : IMenuPopup
{
    public MenuPopupOrder Order => MenuPopupOrder.DailyBonus;

    public async Task<bool> Show(CancellationToken token)
    {
        windows.PopulateQueue();
        if (windows.PopupsToShow == 0)
            return false;

        await windows.OpenMostPrioritizedWindow();
        // Waits for the queue, not just for its first window.
        await scene.Runtime.Scheduler.While(() => windows.IsShowingWindowQueue, token);
        return true;
    }
}
