using Gloamvale.Game.Inventory.Rent;
using Gloamvale.Game.Services.Ads;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Store;

/// <summary>What the menu and every story level bind for the shop and for what leads to it.</summary>
public sealed class ShopInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Install(new AdSceneInstaller());
        container.Install(new SkinsSceneInstaller());
        container.BindInterfaces<RentExpiry>();
    }
}
