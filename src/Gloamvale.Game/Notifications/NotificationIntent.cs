using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Notifications;

/// <summary>What a notification carries for the moment in which it is opened.</summary>
public record struct NotificationIntent
{
    public string? name;
    public List<string>? arguments;
    public int id;
    public int variant; // Of its wordings; -1 for none.

    public static NotificationIntent For(Notification notification, int variant) => new()
    {
        name = notification.command.name,
        arguments = notification.command.arguments,
        id = notification.ID,
        variant = variant,
    };
}

/// <summary>A notification with its time. The settings keep it, so a later start can say what it has missed.</summary>
public record struct ScheduledNotification
{
    public NotificationIntent intent;
    public string? title;
    public string? description;
    public DateTime fireTime; // By the computer's own clock.

    /// <summary>Tells two deliveries of one notification apart.</summary>
    public readonly string Key => $"{intent.id}:{fireTime.Ticks}";
}
