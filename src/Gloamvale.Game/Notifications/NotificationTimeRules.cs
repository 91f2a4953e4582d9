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

    /// <summary>
    /// Moves a time on to the next moment at which the player may be disturbed. A window that ends before it starts is none.
    /// </summary>
    public static DateTime IntoWindow(DateTime time, TimeSpan start, TimeSpan end)
    {
        if (end <= start || (time.TimeOfDay >= start && time.TimeOfDay <= end))
            return time;
        return time.TimeOfDay < start ? time.Date + start : time.Date.AddDays(1) + start;
    }

    /// <summary>In the record's order, so on a crowded day the first ones win. A time that can't be read fails the whole plan.</summary>
    public static List<(Notification Notification, DateTime FireTime)> Plan(
        DateTime now, IEnumerable<Notification> notifications, NotificationsConfig config, Func<Notification, DateTime, bool> isWanted)
    {
        var start = (config.allowedTimeSpanStart ?? "").ParseActualTime();
        var end = (config.allowedTimeSpanEnd ?? "").ParseActualTime();
        List<(Notification Notification, DateTime FireTime)> plan = [];
        foreach (var notification in notifications)
        {
            var time = FireTime(now, notification.delay, notification.exactTime, start, end);
            if (!isWanted(notification, time))
                continue;
            if (config.maxPerDay < 1 || plan.Count(planned => planned.FireTime.Date == time.Date) < config.maxPerDay)
                plan.Add((notification, time));
        }

        return plan;
    }
}
