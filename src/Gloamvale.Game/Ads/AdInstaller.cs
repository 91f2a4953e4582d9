/*
 * Binds the ad services in two steps: AdInstaller the premium data, the mediation, its rules and
 * the manager behind IAdvertisementHandler, AdSceneInstaller the two handlers that listen to that
 * interface. The second therefore needs the first's bindings to be there.
 */
using Gloamvale.Game.Ads.Local;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Ads;

public sealed class AdInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<PremiumHolder, PremiumData>();
        container.Bind<AdvertisementActivator>();
        container.Bind<NoAdsProvider>();
        container.Bind<AdsValidator>().As<IAdsValidator>();
        container.Bind<LocalAdMediation>();
        container.Bind<AdReporter>();
        container.Bind<AdsMediationManager>().As<IAdvertisementHandler>().Eager();
    }
}

/// <summary>What the menu and every story level bind for ads.</summary>
public sealed class AdSceneInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindInterfaces<DisableAdsPopupHandler>();
        container.BindInterfaces<AdsLoaderBlockerHandler>();
    }
}
