using Gloamvale.Game.Configs;

namespace Gloamvale.Game.Notifications;

/// <summary>Stands between the game's notifications and the computer's.</summary>
public interface INotificationAdapter
{
    /// <summary>The player wants to see them.</summary>
    bool HasPermission { get; }

    /// <summary>The player hasn't allowed them yet, and the desktop can show some.</summary>
    bool CanRequestPermission { get; }

    /// <summary>Calls back once.</summary>
    void RequestPermissions(Action<bool> answered);

    /// <summary>Takes the place of an earlier one with the same id.</summary>
    /// <param name="variant">Of its wordings; -1 for none.</param>
    void CreateNotification(Notification notification, DateTime fireTime, int variant);

    void ClearScheduledNotification(int id);

    void ClearAllScheduledNotifications();

    /// <summary>The one that the player has opened last.</summary>
    ScheduledNotification? GetReceivedNotification();
}
