using Gloamvale.Game.Notifications;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Store.Offers.Places;
using Gloamvale.Game.Ui.Framework.Queue;
using Gloamvale.Game.Ui.Menu.Cloud;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>Lets windows open by themselves in the menu, in this order.</summary>
public sealed class MenuPopups(
    WindowHandlerWrapper windows, CloudSaveConflictPresenter conflicts, FirstStartMainMenuOfferPlace afterStart, StartMainMenuOfferPlace afterLevel,
    VexelPassButton season, VexelPassManager pass, VexelPassDailyBonus bonus, PushPermissionPresenter permission, Scene scene)
{
    private Scheduler Scheduler => scene.Runtime.Scheduler;

    public async Task Show()
    {
        // Opened before the cover has gone, they would lie over it.
        await Scheduler.NextFrame(scene.Token);
        conflicts.TryShowPendingConflict();
        if (!conflicts.IsShowing)
        {
            windows.PopulateQueue();
            await windows.OpenMostPrioritizedWindow();
            await UntilQueueIsShown();
        }

        afterStart.Check().Forget(scene.Runtime.Log);
        afterLevel.Check().Forget(scene.Runtime.Log);
        await Scheduler.While(() => conflicts.IsShowing, scene.Token);
        season.Initialize();
        await pass.UntilKnown(scene.Token);
        await bonus.TryCompletePass();
        await bonus.TryGiveDailyBonus();
        await UntilQueueIsShown();
        permission.TryAsk();
    }

    private Awaitable UntilQueueIsShown() => Scheduler.While(() => windows.IsShowingWindowQueue, scene.Token);
}
