using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Inventory.Rent;

/// <summary>For the project, since payouts rent and add slots wherever the game is.</summary>
public sealed class InventoryRentInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.BindDataHolder<InventoryRentDataHolder, InventoryRentData>();
        container.Bind<InventoryItemRentManager>();
        container.Bind<BackPackSlotResolver>();
    }
}
