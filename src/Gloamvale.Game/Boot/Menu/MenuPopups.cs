using Gloamvale.Game.Notifications;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Store.Offers.Places;
using Gloamvale.Game.Ui.Menu.Cloud;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>Lets windows open by themselves in the menu, in this order.</summary>
public sealed class MenuPopups(
    WindowHandlerWrapper windows, CloudSaveConflictPresenter conflicts, FirstStartMainMenuOfferPlace afterStart, StartMainMenuOfferPlace afterLevel,
    OfferShower offers, VexelPassButton season, VexelPassManager pass, VexelPassDailyBonus bonus, PushPermissionPresenter permission, Scene scene)
{
    private Scheduler Scheduler => scene.Runtime.Scheduler;

    public async Task Show()
    {
        // Opened before the cover has gone, they would lie over it.
        await Scheduler.NextFrame(scene.Token);
        foreach (var step in (Func<Task>[])[ShowQueue, Offer, ShowSeason, bonus.TryCompletePass, bonus.TryGiveDailyBonus, AskToRemind])
        {
            if (!scene.Token.IsCancellationRequested)
                await scene.Runtime.Log.GuardAsync(step);
        }
    }

    private async Task ShowQueue()
    {
        scene.Runtime.Log.Guard(conflicts, static question => question.TryShowPendingConflict());
        if (conflicts.IsShowing)
            return;

        windows.PopulateQueue();
        await windows.OpenMostPrioritizedWindow();
        await UntilQueueIsShown();
    }

    private async Task Offer()
    {
        afterStart.Check().Forget(scene.Runtime.Log);
        afterLevel.Check().Forget(scene.Runtime.Log);
        await Scheduler.While(() => conflicts.IsShowing, scene.Token);
    }

    private async Task ShowSeason()
    {
        // Above an offer, the season's button would take its back key.
        await Scheduler.While(() => offers.IsShowing, scene.Token);
        season.Initialize();
        await pass.UntilKnown(scene.Token);
    }

    private async Task AskToRemind()
    {
        await UntilQueueIsShown();
        permission.TryAsk();
    }

    private Awaitable UntilQueueIsShown() => Scheduler.While(() => windows.IsShowingWindowQueue, scene.Token);
}
