using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Store;
using Gloamvale.Game.Store.Platform;

namespace Gloamvale.Game.Boot.Start;

/// <summary>Starts the services that everything else counts on, a frame apart. One that fails is logged and passed by.</summary>
public sealed class StartServices(
    Runtime runtime, BuildInfo build, IAdvertisementHandler ads, GlobalDataHolder global, ILocaleHolder locale,
    BackendServicesFacade backend, InternetCheckerController internet, Configs.IConfigHolder configs, StoreProvider store,
    PurchaseHandler purchases, ServerAddress server, PvPServicesBootstrap online)
{
    public async Task Run(Action<float>? showProgress = null)
    {
        Func<Task>[] steps =
        [
            AskForConsent,
            AtOnce(locale.Init),
            AtOnce(StartBackend),
            AtOnce(internet.StartInternetChecking),
            // Until the first probe has ended the game counts as offline, and would say so.
            () => runtime.Scheduler.Until(() => configs.IsInit && internet.IsInitialized).AsTask(),
            AtOnce(ads.InitializeAds),
            () => store.Initialize(),
        ];

        await runtime.Scheduler.NextFrame();
        runtime.Log.Info("Initialize services...");
        runtime.Log.Info($"Build Info: {Json.WriteIndented(build)}");
        foreach (var (index, step) in steps.Index())
        {
            runtime.Log.Info($"Initialize service[{index + 1}/{steps.Length}]...");
            await runtime.Log.GuardAsync(step);
            await runtime.Scheduler.NextFrame();
            showProgress?.Invoke((index + 1f) / steps.Length);
        }
        purchases.IsInitPurchaseHandle = true;
        runtime.Log.Info("Services initialized.");
    }

    private static Func<Task> AtOnce(Action start) => () =>
    {
        start();
        return Task.CompletedTask;
    };

    private void StartBackend()
    {
        SignIn().Forget(runtime.Log);
        backend.Init();
    }

    /// <summary>Only with a server from the settings. The start doesn't wait for it: code that needs the account does.</summary>
    private async Task SignIn()
    {
        try
        {
            if (server.IsChosen)
                await online.EnsureSignedInAsync();
        }
        catch (Exception error)
        {
            runtime.Log.Warning($"Failed authentication while initializing remote configs: {error.Message}");
        }
    }

    private async Task AskForConsent()
    {
        if (await ads.TryShowConsentFlow() == ConsentFlowShowStatus.Showed)
            global.Data.privacyPolicyAccepted = true;
    }
}
