using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Ads;

namespace Gloamvale.Game.Notifications;

/// <summary>Hands the scheduler its record, and has the player reminded of the game while it is in the background.</summary>
public sealed class NotificationsRunnerBehaviour(
    PushNotificationScheduler scheduler, IConfigHolder configs, IAdvertisementHandler ads, IStoreProvider store, Runtime runtime)
    : IInitializable, IDisposable
{
    /// <summary>True when the game goes to the background, false when it is back.</summary>
    public event Action<bool>? OnApplicationPaused;

    public void Initialize()
    {
        runtime.FocusChanged += OnFocusChanged;
        Start().Forget(runtime.Log);
    }

    public void Dispose()
    {
        runtime.FocusChanged -= OnFocusChanged;

        // A closed game sends no reminders of a paused one.
        scheduler.ClearScheduledNotifications(NotificationSchedulePlace.Pause);
    }

    private async Task Start()
    {
        await runtime.Scheduler.Until(() => configs.IsInit);
        if (configs.NotificationsConfig is { correctParseMarker: true } config)
            scheduler.Initialize(config);
        else
            runtime.Log.Error("Notifications config was not received");
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (!scheduler.IsInit || ads.IsShowInterstitial || ads.IsShowRewarded || store.IsProcessRealPurchase)
            return;

        runtime.Log.Raise(OnApplicationPaused, !hasFocus);
        if (hasFocus)
            scheduler.ClearScheduledNotifications(NotificationSchedulePlace.Pause);
        else
            scheduler.ScheduleNotifications(NotificationSchedulePlace.Pause);
    }
}
