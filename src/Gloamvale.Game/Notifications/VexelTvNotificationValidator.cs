using Gloamvale.Game.Configs;
using Gloamvale.Game.Notifications.Commands;
using Gloamvale.Game.Rewards.Television;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Notifications;

/// <summary>No notification calls the player to the television once it has nothing more for him that day.</summary>
public sealed class VexelTvNotificationValidator(VexelTvDataHolder television, TimeProvider clock) : INotificationValidator
{
    public bool ValidateNotification(Notification notification, DateTime fireTime)
    {
        var isForTelevision = notification.command is { name: OpenWindowCommand.CommandName, arguments: [nameof(WindowType.VexelTV), ..] };
        return !isForTelevision || fireTime.Date != clock.GetLocalNow().Date || !television.IsMaxAmountRewards;
    }
}
