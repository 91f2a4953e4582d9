/*
 * Registers the store, its checkouts, the payouts and the shops' configuration in one container,
 * then hands over to the installer of the offers. The classes get each other through their
 * constructors or injected fields, so a service missing here shows up only where it is asked for.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Local;
using Gloamvale.Game.Store.Offers;
using Gloamvale.Game.Store.Platform;
using Gloamvale.Game.Store.Shops;

namespace Gloamvale.Game.Store;

/// <summary>The store and the payouts. They are bound once, for the whole run: in two containers everything would be paid twice.</summary>
public sealed class StoreConcreteInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<LocalStoreData>();
        container.BindDataHolder<GrantedOrders>();
        container.Bind<LocalStore>();
        container.Bind<StoreListener>();
        container.Bind<StoreProductBuilder>();
        container.Bind<StoreExtensionMediator>().Eager();
        container.Bind<StoreProvider>().As<IDisposable>();

        container.Bind<ILocaleHolder, LocaleHolder>();
        container.Bind<StoreSpriteHolder>().As<IDisposable>();
        container.Bind<ProductIndex>();
        container.Bind<PurchaseHandler>().As<IPublisher>();
        container.Bind<RealMoneyCheckout>().Eager();
        container.Bind<AdCheckout>();
        container.Bind<IStoreProvider, StoreProviderConcrete>();

        // Bound under its interface too: Affordability injects ISoftCoinHolder to read the coins,
        // while TakePrice exists only on the class.
        container.Bind<SoftCoinHolder>().AndInterfaces();
        container.Bind<ItemPayouts>();
        container.Bind<PayoutProvider>().As<IPayoutProvider>();
        // Three classes share IPayoutInfo, so a consumer has to take them as a collection to see
        // them all.
        container.Bind<PayoutInfoSkin>().As<IPayoutInfo>();
        container.Bind<PayoutInfoHouseSkin>().As<IPayoutInfo>();
        container.Bind<PayoutInfoDisableAds>().As<IPayoutInfo>();

        // Its constructor takes the ProductIndex, IStoreProvider and ILocaleHolder bound above.
        container.Bind<ShopsConfigHolder>();
        container.BindDataHolder<ShopViewedAds>();
        container.Bind<ShopViewedAdsController>().As<IPurchaseEvent>();
        container.Install(new OfferCoreInstaller());
    }
}
