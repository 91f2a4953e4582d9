namespace Gloamvale.Game.Configs;

/// <summary>The reminders that the game may schedule. Clock times are written "H:mm".</summary>
public struct NotificationsConfig
{
    public bool correctParseMarker;
    public string? allowedTimeSpanStart;
    public string? allowedTimeSpanEnd;
    public List<Notification>? notifications;
    public int maxPerDay;
    public int permissionPromptLaunch;
}

public struct Notification
{
    public bool enabled;
    public int ID;
    public string? delay; // For example "1d 2h".
    public string? exactTime;
    public NotificationSchedulePlace notificationPlace;
    public Command command;
    public List<Content>? contents;

    /// <summary>What the game does when the notification is opened.</summary>
    public struct Command
    {
        public string? name;
        public List<string>? arguments;
    }

    /// <summary>One wording, as terms.</summary>
    public struct Content
    {
        public string? title;
        public string? description;
    }
}

public enum NotificationSchedulePlace
{
    MainMenu = 0,
    Pause = 1,
}
