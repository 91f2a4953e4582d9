/*
 * Runs the menu's self-opening windows as a list of steps, each awaited before the next, so that
 * they don't pile up. Every step is guarded, so one that fails doesn't stop those after it. Most
 * waits poll a window or queue through the scheduler and end early with the scene's token.
 */
using Gloamvale.Game.Notifications;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Rewards.SeasonPass;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Store.Offers.Places;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Menu.Cloud;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>Lets windows open by themselves in the menu, in this order.</summary>
public sealed class MenuPopups(
    WindowHandlerWrapper windows, CloudSaveConflictPresenter conflicts, CloudSaveRestNotice rest, OnlineKeyNotice keyLoss,
    PushNotificationOfferPlace promised, FirstStartMainMenuOfferPlace afterStart, StartMainMenuOfferPlace afterLevel, OfferShower offers,
    VexelPassButton season, VexelPassManager pass, VexelPassDailyBonus bonus, PushPermissionPresenter permission, Scene scene)
{
    private Scheduler Scheduler => scene.Runtime.Scheduler;

    public async Task Show()
    {
        // Opened before the cover has gone, they would lie over it.
        await Scheduler.NextFrame(scene.Token);
        Func<Task>[] steps =
        [
            ShowQueue, () => UntilRead(rest.TryTell), () => UntilRead(keyLoss.TryTell), Offer, ShowSeason,
            bonus.TryCompletePass, bonus.TryGiveDailyBonus, AskToRemind,
        ];
        foreach (var step in steps)
        {
            // Asked anew before each step, since a step cut short by the end of the scene comes
            // back here through the guard, and the next must not begin then.
            if (!scene.Token.IsCancellationRequested)
                await scene.Runtime.Log.GuardAsync(step);
        }
    }

    private async Task ShowQueue()
    {
        scene.Runtime.Log.Guard(conflicts, static question => question.TryShowPendingConflict());
        if (conflicts.IsShowing)
        {
            // The answer may replace whatever is bought or given meanwhile. The cloud's save is fetched behind a cover.
            await Scheduler.While(() => conflicts.IsShowing || windows.IsOpen(WindowType.LoadingAds), scene.Token);
            // Leaves out only the window queue; Show goes on with its later steps.
            return;
        }

        windows.PopulateQueue();
        await windows.OpenMostPrioritizedWindow();
        await UntilQueueIsShown();
    }

    private async Task UntilRead(Action tryTell)
    {
        tryTell();
        // A popup that has been asked for may not be open yet, so both states count; IsOpen alone
        // could end the wait too early. If tryTell asked for nothing and no such popup is up, this
        // ends at once.
        await Scheduler.While(() => windows.IsOpen(WindowType.ErrorPopup) || windows.IsAskedFor(WindowType.ErrorPopup), scene.Token);
    }

    private async Task Offer()
    {
        promised.Begin();
        // Neither check is awaited, and a failure goes to the log. What holds this step is
        // IsShowing below.
        afterStart.Check().Forget(scene.Runtime.Log);
        afterLevel.Check().Forget(scene.Runtime.Log);

        // Above an offer, the season's button would take its back key.
        await Scheduler.While(() => offers.IsShowing, scene.Token);
    }

    private async Task ShowSeason()
    {
        season.Initialize();
        await pass.UntilKnown(scene.Token);
    }

    private async Task AskToRemind()
    {
        // Waited for again, in case the steps since ShowQueue have brought the queue back; the
        // question shouldn't come on top of it.
        await UntilQueueIsShown();
        permission.TryAsk();
    }

    private Awaitable UntilQueueIsShown() => Scheduler.While(() => windows.IsShowingWindowQueue, scene.Token);
}
