/*
 * Binds the notification classes, one installer for the whole run and one for the menu.
 * CommandManager and the scheduler take lists of ICommand and INotificationValidator, so a new
 * command or validator has to be bound here under that interface.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Notifications.Commands;

namespace Gloamvale.Game.Notifications;

/// <summary>For the whole run.</summary>
public sealed class NotificationsInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<DesktopNotificationAdapter>().AndInterfaces();
        container.Bind<OpenWindowCommand>().As<ICommand>();
        container.Bind<StartGameCommand>().As<ICommand>();
        container.BindInterfaces<ShowOfferCommand>();
        container.Bind<CommandManager>();
        container.Bind<VexelTvNotificationValidator>().As<INotificationValidator>();
        container.Bind<PushNotificationScheduler>();
        // Its constructor attaches it to the remote records; made only on first use, it would
        // begin to listen later.
        container.Bind<PushNotificationListener>().Eager();
        container.Bind<NotificationsRunnerBehaviour>().AndInterfaces();
    }
}

public sealed class NotificationsMenuInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<PushPermissionPresenter>();
        container.Bind<MenuNotifications>().AndInterfaces();
    }
}
