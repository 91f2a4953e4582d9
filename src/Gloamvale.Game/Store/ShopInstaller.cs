/*
 * Registers in the container what the shop and the ways into it need. Two nested installers run
 * first, then three classes are bound through their interfaces, then the factories, the shelves
 * and the content handlers. ShopItemFactory takes the handlers as one list and picks from it by
 * their Type.
 */
using Gloamvale.Game.Ads;
using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Popups;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Store.Shops.Contents;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Store.Shops.Views;

namespace Gloamvale.Game.Store;

/// <summary>What the menu and every story level bind for the shop and for what leads to it.</summary>
public sealed class ShopInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new AdSceneInstaller());
        container.Install(new SkinsSceneInstaller());
        container.BindInterfaces<RentExpiry>();
        container.BindInterfaces<NotEnoughPopupListener>();
        container.BindInterfaces<PurchaseNotice>();

        container.Bind<PayoutItem.Factory>();
        container.Bind<PayoutItemInfo.Factory>();
        container.Bind<ShopItemFactory>();
        container.Bind<ShopShelves>();
        // Bound under the shared base class because ShopItemFactory asks for a list of that type.
        // Without its binding here, a handler's entries are logged as "Wrong ShopItem content" and
        // left off the card.
        container.Bind<ProductContentTimer>().As<ProductContentHandlerBase>();
        container.Bind<ProductContentSpecialLabel>().As<ProductContentHandlerBase>();
        container.Bind<ProductContentInfoButton>().As<ProductContentHandlerBase>();
        container.Bind<ProductContentNeighborSkin>().As<ProductContentHandlerBase>();
        container.Bind<ProductContentDiscount>().As<ProductContentHandlerBase>();
        container.Bind<ProductContentImage>().As<ProductContentHandlerBase>();
        container.Bind<ProductContentText>().As<ProductContentHandlerBase>();
        container.Bind<ProductContentRedirectButton>().As<ProductContentHandlerBase>();
    }
}
