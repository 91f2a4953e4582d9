/*
 * Registers the offer services in three groups: for the whole run, for the main menu and for a
 * level. Both scene groups bind their own OfferShower, which listens to the run-wide
 * OffersDataHolder.
 */
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Store.Offers.Places;

namespace Gloamvale.Game.Store.Offers;

/// <summary>For the whole run.</summary>
public sealed class OfferCoreInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<OffersDataHolder, OffersSaveData>();
        container.Bind<OffersProvider>();
        // Its constructor subscribes to StartTriggerEvent, so it has to exist before the first
        // place triggers.
        container.Bind<OffersHandler>().AndInterfaces().Eager();
        // Bound here and not per level, so the counts that frequencyShow is checked against carry
        // on from level to level.
        container.Bind<OfferOccasions>();
        container.Bind<SpecialOfferModel>().AndInterfaces();
    }
}

public sealed class MainMenuOfferPlacesInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<OfferShower>().AndInterfaces();
        container.Bind<FirstStartMainMenuOfferPlace>();
        container.Bind<StartMainMenuOfferPlace>();
        container.Bind<PushNotificationOfferPlace>().AndInterfaces();
    }
}

public sealed class BaseLevelOfferPlacesInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<OfferShower>().AndInterfaces();
        container.BindInterfaces<AfterLoadLevel>();
        container.BindInterfaces<LoadingScreenOfferPlace>();
        container.BindInterfaces<AfterRebornOfferPlace>();
    }
}
