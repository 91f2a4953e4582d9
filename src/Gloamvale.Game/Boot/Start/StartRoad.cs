/*
 * Takes the start from a possible store update through pack download, preloading, ad choice and
 * sign-in to the cloud sync. Travel runs the steps strictly one after another, and its result
 * tells the start screen whether to load the menu. Progress goes straight to the view that is
 * passed in. Only the pack download and the cloud sync can end the road early with false.
 */
using Gloamvale.Game.Ads;
using Gloamvale.Game.Boot.Packs;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Cloud;

namespace Gloamvale.Game.Boot.Start;

/// <summary>What happens between the accepted privacy policy and the main menu. A step that fails is logged and passed by.</summary>
public sealed class StartRoad(
    Runtime runtime, BuildInfo build, StoreInAppUpdate update, AndroidAssetPacksDownloader packs, PreloadedAssets preloaded,
    SelectAdModeProvider adMode, IInternetStatus internet, IAuthenticateUser authentication, CloudSyncController? cloud = null)
{
    private const float CloudSyncAtStartTimeout = 10;

    /// <summary>False when the run ends here: packs are missing, or it restarts with the cloud's progress.</summary>
    public async Task<bool> Travel(PreloaderView view)
    {
        // Starts as true so that a guarded step which throws leaves it alone: a download that
        // reports itself incomplete ends the road, one that throws does not.
        var goesOn = true;
        await update.TryImmediateUpdate();
        if (build.isAppBundle)
            await runtime.Log.GuardAsync(async () => goesOn = await DownloadPacks(view));
        if (!goesOn)
            return false;

        // Has no guard around it because each of its steps is guarded on its own.
        await PreloadResources(view);
        await runtime.Log.GuardAsync(OfferAdMode);
        await runtime.Log.GuardAsync(SignIn);
        await runtime.Log.GuardAsync(async () => goesOn = !await RestoresFromCloud());
        return goesOn;
    }

    private async Task<bool> DownloadPacks(PreloaderView view)
    {
        var isComplete = await packs.DownloadAllAssetPacks(build.version, info =>
        {
            view.SetDownloadContentInfoVisible(true);
            view.SetDownloadContentProgress(info.progress, info.downloadSize);
            view.UpdateProgressBarView(info.progress);
        });
        // After an incomplete download the labels stay, since the start screen stays too.
        if (isComplete)
            view.SetDownloadContentInfoVisible(false);
        return isComplete;
    }

    private async Task PreloadResources(PreloaderView view)
    {
        Func<Task>[] steps =
        [
            () => preloaded.Preload<Picture>(Const.PreloadSprites),
            () => preloaded.Preload<Engine.Animation.AnimatorController>(Const.PreloadAnimators),
            () => preloaded.Preload<Template>(Const.PreloadPrefabs),
        ];
        foreach (var (index, step) in steps.Index())
        {
            await runtime.Log.GuardAsync(step);
            // The three steps bring the bar to 0.22, 0.44 and 0.66, where the menu's scene load
            // takes over. A failed step moves it as well.
            view.UpdateProgressBarView(PreloaderView.SceneLoadStart * (index + 1) / steps.Length);
            await runtime.Scheduler.NextFrame();
        }
    }

    private async Task OfferAdMode()
    {
        if (internet.HasInternet && await adMode.CanShowAtLaunchApp())
            await adMode.ShowPopup();
    }

    private async Task SignIn()
    {
        authentication.Authenticate();
        // Waits for an answer of either kind, as a refused sign-in also ends the Autenticating
        // status.
        await runtime.Scheduler.While(() => authentication.AuthenticationStatus == AuthenticationStatus.Autenticating);
    }

    // The status alone also stands after a restore that could not be applied, and then the game has to go on.
    private async Task<bool> RestoresFromCloud()
    {
        if (cloud is null)
            return false;

        var patience = new CancellationTokenSource();
        var sync = cloud.SyncAtStartAsync(patience.Token);
        // Within tells whether the sync ended in time. Awaiting it again then only fetches the
        // result, or throws its error into the guard in Travel, and the game goes on.
        if (await runtime.Scheduler.Within(CloudSyncAtStartTimeout, sync))
            return await sync == CloudSyncAction.RestoreFromCloud && cloud.Status == CloudSyncStatus.RestartPending;

        // Tells the late sync to stop, because the game now loads with the local progress.
        patience.Cancel();
        runtime.Log.Info("CloudSync: start sync timed out, loading the game with local progress");
        return false;
    }
}
