using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Time;

namespace Gloamvale.Game.Notifications;

/// <summary>When notifications fire. All times are the player's own.</summary>
public static class NotificationTimeRules
{
    public static DateTime FireTime(DateTime now, string? delay, string? exactTime, TimeSpan windowStart, TimeSpan windowEnd)
    {
        var time = now + delay.ParseJiraTime(daysPerWeek: 7, hoursPerDay: 24);
        return string.IsNullOrEmpty(exactTime) ? IntoWindow(time, windowStart, windowEnd) : time.Date + exactTime.ParseActualTime();
    }

    /// <summary>Moves a time on to the next moment at which the player may be disturbed. A window that ends before it starts is none.</summary>
    public static DateTime IntoWindow(DateTime time, TimeSpan start, TimeSpan end)
    {
        if (end <= start || (time.TimeOfDay >= start && time.TimeOfDay <= end))
            return time;
        return time.TimeOfDay < start ? time.Date + start : time.Date.AddDays(1) + start;
    }

    /// <summary>In the record's order, so on a crowded day the first ones win. An entry that can't be read costs only itself.</summary>
    /// <param name="countOn">How many a day has from elsewhere.</param>
    public static List<(Notification Notification, DateTime FireTime)> Plan(
        DateTime now, IEnumerable<Notification> notifications, NotificationsConfig config, Func<Notification, DateTime, bool> isWanted,
        Func<DateTime, int> countOn, Log log)
    {
        var (start, end) = Window(config, log);
        List<(Notification Notification, DateTime FireTime)> plan = [];
        foreach (var notification in notifications)
        {
            if (Read(() => FireTime(now, notification.delay, notification.exactTime, start, end), notification.ID, log) is not { } time)
                continue;
            if (time <= now || !isWanted(notification, time))
                continue;
            if (config.maxPerDay < 1 || countOn(time.Date) + plan.Count(planned => planned.FireTime.Date == time.Date) < config.maxPerDay)
                plan.Add((notification, time));
        }

        return plan;
    }

    private static (TimeSpan Start, TimeSpan End) Window(NotificationsConfig config, Log log)
    {
        var start = Read(() => (config.allowedTimeSpanStart ?? "").ParseActualTime(), "allowedTimeSpanStart", log);
        var end = Read(() => (config.allowedTimeSpanEnd ?? "").ParseActualTime(), "allowedTimeSpanEnd", log);
        return start is null || end is null ? default : (start.Value, end.Value);
    }

    private static T? Read<T>(Func<T> read, object what, Log log) where T : struct
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is ArgumentException or FormatException or OverflowException)
        {
            log.Error($"NotificationsConfig: the time of {what} can't be read. {error.Message}");
            return null;
        }
    }
}
