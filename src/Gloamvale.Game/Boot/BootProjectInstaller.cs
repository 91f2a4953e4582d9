/*
 * Binds the asset pack, start and menu services, and passes the delivery's state on to the build
 * info.
 */
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Boot.Packs;
using Gloamvale.Game.Boot.Start;
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Boot;

/// <summary>What the road from scene to scene needs for the whole run.</summary>
public sealed class BootProjectInstaller(Runtime runtime) : IInstaller
{
    public void Install(Container container)
    {
        var delivery = new FolderAssetPackDelivery(runtime);
        container.BindInstance<IAssetPackDelivery>(delivery);
        container.BindInstance(BuildInfo.Get() with { isAppBundle = delivery.IsSetUp });
        container.Bind<AssetPackAlerts>();
        container.Bind<AndroidAssetPacksDownloader>().AndInterfaces();
        container.Bind<IUpdateService, NoUpdateService>();
        container.Bind<StartServices>();
        // Eager because its constructor subscribes to failed scene loads; created on first
        // request, it would miss those that came before.
        container.Bind<LoadRecovery>().Eager();
        container.Bind<MainMenuEntries>();
    }
}
