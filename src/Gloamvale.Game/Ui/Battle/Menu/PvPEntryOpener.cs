/*
 * Opens the panel with the Battle button if the remote config and the player's country allow it,
 * and ends any ticket left from before. Initialize starts both without waiting for either. The
 * check waits for the config, then if need be for the country, and asks PvPEntryRules; whatever
 * stops it on the way leaves the button hidden.
 */
using Gloamvale.Game.Battle.Lobbies;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Ui.Battle.Menu;

/// <summary>Decides with each start of the menu whether it offers battles.</summary>
public sealed class PvPEntryOpener(
    IRemoteHolder configs, ILocaleHolder locale, IWindowHandler windows, PvPBattleTickets tickets, Scene scene) : IInitializable
{
    /// <summary>
    /// The longest wait for a country code, in real time; after it the decision is made without
    /// one.
    /// </summary>
    private const float CountryWaitSeconds = 10;

    private Runtime Runtime => scene.Runtime;

    public void Initialize()
    {
        // An arena that couldn't be loaded leads back here, and nobody shall wait for its host.
        tickets.EndAsync("menu").Forget(Runtime.Log);
        OpenWhenAllowed().Forget(Runtime.Log);
    }

    private async Task OpenWhenAllowed()
    {
        try
        {
            // Errors are logged here and go no further, so a failed check costs the button and not
            // the menu; cancellation is let through, as it just means that the scene has ended.
            await OpenWhenAllowedAsync(scene.Token);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Runtime.Log.Error($"[PvP] menu: Battle button check failed {error.GetType().Name}: {error.Message}\n{error.StackTrace}");
        }
    }

    private async Task OpenWhenAllowedAsync(CancellationToken token)
    {
        await Runtime.Scheduler.Until(() => configs.IsInit, token);
        if (!PvPEntryConfig.TryParse(configs.GetJson<PvPEntryConfig>(PvPEntryConfig.Key), out var config))
        {
            Runtime.Log.Warning("[PvP] menu: Remote Config 'PvPConfig' has no correctParseMarker, Battle hidden");
            return;
        }

        // The country matters just when battles are enabled and a list of countries is given, so
        // otherwise there is no delay.
        if (config.pvp_enabled && !string.IsNullOrWhiteSpace(config.pvp_countries))
        {
            var deadline = Runtime.Clock.RealTime + CountryWaitSeconds;
            // With the clock at 50 the wait ends at 60 at the latest; CountryCode may then still
            // be null or empty and goes to IsAvailable like that.
            await Runtime.Scheduler.Until(() => !string.IsNullOrEmpty(locale.CountryCode) || Runtime.Clock.RealTime >= deadline, token);
        }

        var isAvailable = PvPEntryRules.IsAvailable(config.pvp_enabled, config.pvp_countries, locale.CountryCode);
        Runtime.Log.Info(
            $"[PvP] menu: enabled={config.pvp_enabled} countries='{config.pvp_countries}' "
            + $"country={locale.CountryCode ?? "unknown"} → Battle {(isAvailable ? "shown" : "hidden")}");
        if (isAvailable)
            windows.OpenWindow(WindowType.PvPEntryPanel);
    }
}
