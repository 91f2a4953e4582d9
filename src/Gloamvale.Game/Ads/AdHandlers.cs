/*
 * Ties ads to the game's windows. Two handlers listen to the ad handler's events from Initialize
 * until Dispose: one opens the offer to remove ads once an interstitial has closed, the other
 * keeps a loading window up while a wait for an ad is under way. SelectAdModeProvider is called
 * instead: CanShowAtLaunchApp tells whether the choice may be offered, and ShowPopup shows it and
 * notes that it was.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Ads;

/// <summary>Offers the removal of ads after every so many interstitials.</summary>
public sealed class DisableAdsPopupHandler(
    IAdvertisementHandler ads, IWindowHandler windows, IRemoteHolder records, GlobalDataHolder global) : IInitializable, IDisposable
{
    public void Initialize() => ads.OnInterstitialClosed += TryShowWindow;

    public void Dispose() => ads.OnInterstitialClosed -= TryShowWindow;

    private void TryShowWindow()
    {
        records.Get(out AdsConfig config);
        // With a period of 3 the offer is due at the 3rd, 6th and 9th interstitial. A period below
        // 1 turns it off, and is tested first so that zero never divides.
        var isDue = config.disableAdsPopupPeriod >= 1 && ads.InterstitialShowedCount % config.disableAdsPopupPeriod == 0;
        if (isDue && !windows.IsOpen(WindowType.AdsSaleInfo) && !global.Data.isTutorialActive)
            windows.OpenWindow(WindowType.DisableAdsPopup);
    }
}

/// <summary>Covers the screen while any kind of ad is being waited for.</summary>
public sealed class AdsLoaderBlockerHandler(IAdvertisementHandler ads, IWindowHandler windows, Scene scene) : IInitializable, IDisposable
{
    private int _waits;

    public void Initialize()
    {
        ads.OnRewardedShowStarted += Show;
        ads.OnRewardedShowFinished += Hide;
        ads.OnInterstitialShowStarted += Show;
        ads.OnInterstitialShowFinished += Hide;
        ads.OnRewardedInterstitialShowStarted += Show;
        ads.OnRewardedInterstitialShowFinished += Hide;
        ads.OnAppOpenShowStarted += Show;
        ads.OnAppOpenShowFinished += Hide;
    }

    public void Dispose()
    {
        ads.OnRewardedShowStarted -= Show;
        ads.OnRewardedShowFinished -= Hide;
        ads.OnInterstitialShowStarted -= Show;
        ads.OnInterstitialShowFinished -= Hide;
        ads.OnRewardedInterstitialShowStarted -= Show;
        ads.OnRewardedInterstitialShowFinished -= Hide;
        ads.OnAppOpenShowStarted -= Show;
        ads.OnAppOpenShowFinished -= Hide;
    }

    private void Show()
    {
        // Waits can overlap, so they are counted: the first opens the window, and one that starts
        // during another adds to the count alone.
        if (_waits++ == 0)
            Cover().Forget(scene.Runtime.Log);
    }

    /// <summary>
    /// An unmatched finish stops at zero; at -1 the next Show would not see zero and would open no
    /// window.
    /// </summary>
    private void Hide() => _waits = Math.Max(0, _waits - 1);

    // The window may have to queue behind another one, and can only be closed once it is open.
    private async Task Cover()
    {
        windows.OpenWindow(WindowType.LoadingAds);
        await scene.Runtime.Scheduler.Until(() => _waits == 0 && windows.IsOpen(WindowType.LoadingAds), scene.Token);
        windows.CloseWindow(WindowType.LoadingAds);
    }
}

/// <summary>Lets the player choose once, at a start, between ads and their removal.</summary>
public sealed class SelectAdModeProvider(
    IStoreProvider store, IConfigHolder configs, IWindowHandler windows, GlobalDataHolder global, Scheduler scheduler)
{
    public async Task<bool> CanShowAtLaunchApp()
    {
        // A missing or empty product id turns the choice off, as the switch does.
        if (configs.AdsConfig is not { enableSelectAdMode: true, selectAdModeProductId: [_, ..] id })
            return false;
        if (global.Data.selectAdModeShowedAtLaunch)
            return false;

        await scheduler.While(() => store.IsInitializing);
        return store.IsInit && store.HasProduct(id) && !store.GetProduct(id).IsBought;
    }

    public async Task ShowPopup()
    {
        await windows.OpenWindowAsync(WindowType.SelectAdModePopup);
        await scheduler.While(() => windows.IsOpen(WindowType.SelectAdModePopup));
        // Noted after the popup has closed, so a run that ends while it is open leaves the flag
        // unset.
        global.Data.selectAdModeShowedAtLaunch = true;
    }
}
