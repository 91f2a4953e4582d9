using Gloamvale.Game.Configs;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Notifications;

/// <summary>The menu is where opened notifications are heeded, what was missed is read, and the next ones are scheduled.</summary>
public sealed class MenuNotifications(
    PushNotificationListener listener, PushNotificationScheduler scheduler, NotificationsRunnerBehaviour runner,
    DesktopNotificationAdapter adapter, GlobalDataHolder global, IWindowHandler windows) : IDisposable
{
    /// <summary>The menu can be seen.</summary>
    public void Begin()
    {
        // First, or it would lie over the window that the other leads to, and take its back key.
        if (adapter.Missed is { title: [_, ..] } missed && !global.Data.isTutorialActive)
            windows.OpenWindow(WindowType.MainMenuNote, missed);
        listener.ProcessReceivedNotification();
        scheduler.ClearAllScheduledNotification();
        scheduler.ScheduleNotifications(NotificationSchedulePlace.MainMenu);
        runner.OnApplicationPaused += OnPaused;
    }

    public void Dispose()
    {
        runner.OnApplicationPaused -= OnPaused;
        adapter.ForgetMissed();
    }

    private void OnPaused(bool isPaused)
    {
        if (!isPaused)
            listener.ProcessReceivedNotification();
    }
}
