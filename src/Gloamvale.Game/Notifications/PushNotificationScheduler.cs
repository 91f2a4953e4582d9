/*
 * Turns the notification record into scheduled notifications for one place at a time.
 * NotificationTimeRules plans the fire times, the validators filter them, and the adapter stores
 * the result. Requests may come before Initialize has brought the record; the last of them is then
 * carried out by Initialize.
 */
using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Notifications;

/// <summary>False keeps a notification from being scheduled.</summary>
public interface INotificationValidator
{
    bool ValidateNotification(Notification notification, DateTime fireTime);
}

/// <summary>Schedules the record's notifications for the place that the player has come to.</summary>
public sealed class PushNotificationScheduler(
    INotificationAdapter adapter, IReadOnlyList<INotificationValidator> validators, TimeProvider clock, Random random, Log log)
{
    private NotificationSchedulePlace? _pendingPlace;

    public bool IsInit { get; private set; }

    public NotificationsConfig Config { get; private set; }

    public void Initialize(NotificationsConfig config)
    {
        (Config, IsInit) = (config, true);
        // A double id is only reported. Both entries go on to the adapter, where the later one
        // replaces the earlier.
        foreach (var twice in (config.notifications ?? []).GroupBy(notification => notification.ID).Where(same => same.Count() > 1))
            log.Error($"Notifications config: id {twice.Key} is used twice, the OS keeps only the last one");

        if (_pendingPlace is not { } place)
            return;
        // Drops what the adapter still holds from an earlier schedule, so that old entries don't
        // mix with the new record's.
        ClearAllScheduledNotification();
        ScheduleNotifications(place);
    }

    /// <summary>Before the record has arrived, the last place asked for waits for it.</summary>
    public void ScheduleNotifications(NotificationSchedulePlace place)
    {
        // Holds one place only: asking for MainMenu and then Pause before the record arrives
        // schedules just Pause.
        _pendingPlace = IsInit ? null : place;
        if (!IsInit)
            return;

        // The plan asks IsWanted before it counts the day's entries, so a rejected notification
        // uses up none of maxPerDay.
        foreach (var (notification, fireTime)
            in NotificationTimeRules.Plan(clock.GetLocalNow().DateTime, EntriesOf(place), Config, IsWanted))
        {
            // With three wordings this picks 0, 1 or 2; with none it passes -1, for which the
            // adapter reads no contents.
            var wordings = notification.contents?.Count ?? 0;
            adapter.CreateNotification(notification, fireTime, wordings == 0 ? -1 : random.Next(wordings));
        }
    }

    public void ClearScheduledNotifications(NotificationSchedulePlace place)
    {
        foreach (var notification in EntriesOf(place))
            adapter.ClearScheduledNotification(notification.ID);
    }

    public void ClearAllScheduledNotification() => adapter.ClearAllScheduledNotifications();

    /// <summary>
    /// Clearing uses this filter too, so it passes over entries that are disabled in the record.
    /// </summary>
    private IEnumerable<Notification> EntriesOf(NotificationSchedulePlace place) =>
        (Config.notifications ?? []).Where(notification => notification.enabled && notification.notificationPlace == place);

    /// <summary>
    /// One refusal is enough to drop a notification; with no validators, all pass.
    /// </summary>
    private bool IsWanted(Notification notification, DateTime fireTime) =>
        validators.All(validator => validator.ValidateNotification(notification, fireTime));
}
