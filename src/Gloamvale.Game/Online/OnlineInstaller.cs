using Gloamvale.Game.Online.Account;
using Gloamvale.Game.Online.Connection;
using Gloamvale.Game.Online.Logging;
using Gloamvale.Game.Online.Relay;

namespace Gloamvale.Game.Online;

public sealed class OnlineInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<PvPLog>();
        container.Bind<ServerAddress>();
        container.Bind<LocalServer>();
        container.Bind<OnlineClient>();
        container.Bind<OnlineKey>();
        container.Bind<OnlineAccount>();
        container.Bind<PvPServicesBootstrap>();
        container.Bind<OnlineKeyNotice>();
        container.Bind<PvPRegion>();
        container.Bind<RelaySessionService>().As<IRelaySession>().Transient();
    }
}
