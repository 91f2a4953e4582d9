/*
 * Runs the start of the game up to the menu scene, or merely hides a menu that is still setting
 * itself up. Open picks the path: Start runs the services, shows the popups, travels the StartRoad
 * and loads the menu, while Cover waits for the loader and the process chain and then closes. Both
 * paths share the view's progress bar and wait with the window's Token.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Boot.Start;

/// <summary>The start screen. Opened with true in the main menu, it only covers the menu until that has set itself up.</summary>
public sealed class Preloader(
    PreloaderView view, IWindowHandler windows, WindowHandlerWrapper queue, StartServices services,
    GlobalDataHolder global, IConfigHolder configs, UrlHelper links, IAdvertisementHandler ads, AudioEventSystem audio,
    StartRoad? road = null, ILoader? loader = null, ProcessController? chain = null) : Controller<PreloaderView>(view, windows)
{
    private Scheduler Scheduler => Runtime.Scheduler;

    public override void Open(object? openData)
    {
        ConcreteView.UpdateProgressBarView(0);
        ConcreteView.SetDownloadContentInfoVisible(false);
        (openData is true && loader is not null ? Cover(loader) : Start()).Forget(Runtime.Log);
    }

    private async Task Start()
    {
        await services.Run(ConcreteView.UpdateProgressBarView);
        await ShowPopups();
        // Only this path needs a road, which is why the constructor lets it be null. When Travel
        // returns false, no menu is loaded and this screen stays.
        if (!await road!.Travel(ConcreteView))
            return;

        // The road may have opened a popup, such as the choice of ad mode, and the menu must not
        // replace it unanswered.
        await UntilNothingIsShown();
        await LoadMenu();
    }

    private async Task ShowPopups()
    {
        queue.PopulateQueue();
        await queue.OpenMostPrioritizedWindow();
        await UntilNothingIsShown();

        // However its window went away, the policy is asked for until it is accepted.
        while (!global.Data.privacyPolicyAccepted)
        {
            WindowHandler.OpenWindow(WindowType.PrivacyPolicy);
            // At least one frame passes in each round, so the loop yields even if the window never
            // appears.
            await Scheduler.NextFrame(Token);
            await UntilNothingIsShown();
        }

        // Unlike the policy this is asked once: closing the window lets the start go on.
        if (!configs.VersionConfig.IsUpToDate && links.Has(SocialNetworks.Store))
            WindowHandler.OpenWindow(WindowType.UpdateGame);
        await UntilNothingIsShown();
    }

    private Awaitable UntilNothingIsShown() => Scheduler.While(() => queue.IsShowingWindowQueue || WindowHandler.IsCovered, Token);

    private async Task LoadMenu()
    {
        // The scene is held back when ready, because its sound banks have to be loaded before it
        // is activated.
        var load = Runtime.Scenes.Load(Scenes.MenuScene, activate: false);
        while (!load.IsReady)
        {
            // Maps the load onto the bar's stretch from 0.66 to 0.9: half loaded gives 0.78.
            ConcreteView.UpdateProgressBarView(float.Lerp(PreloaderView.SceneLoadStart, PreloaderView.SceneLoadEnd, load.Progress));
            await Scheduler.NextFrame(Token);
        }

        ConcreteView.UpdateProgressBarView(PreloaderView.SceneLoadEnd);
        await SceneBanks.LoadAndActivate(load, audio);
    }

    private async Task Cover(ILoader menu)
    {
        ConcreteView.SetAsFake();
        // Without a chain the pattern also holds, so then only the loader is waited for.
        await Scheduler.Until(() => menu.IsLoaded && chain is not { IsProcessed: false }, Token);

        // The menu's first picture takes many times as long as the others.
        await Scheduler.NextFrame(Token);
        Runtime.Log.Guard(menu, static loaded => loaded.HandleCloseLoadingPopup());
        if (ads.IsShowBanner)
            ads.HideBanner();
        Close();
        Runtime.Log.Info($"Is main menu open: {WindowHandler.IsOpen(WindowType.MainMenuCenterBar)}");
    }
}
