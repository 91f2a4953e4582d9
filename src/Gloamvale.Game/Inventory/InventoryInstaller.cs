/*
 * Binds the inventory's services to the container and bundles five of them into one record for the
 * windows. The map, its cells and the item list are shared state: the factory fills the list, and
 * the provider moves items over the map.
 */
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;
using Gloamvale.Game.Inventory.Rules;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Inventory;

/// <summary>The inventory, which lives for the whole run.</summary>
public sealed class InventoryInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<Map>().AndInterfaces();
        container.Bind<InventoryMapper>();
        container.Bind<InventoryCells>();
        // The factory and the provider must get the same holder: a payout looks up by uid, in this
        // list, the item that the factory has just added to it.
        container.Bind<ItemsHolder>();
        container.Bind<StackableTrigger>();
        container.Bind<SwapTrigger>();
        container.Bind<BeltShiftTrigger>();
        container.Bind<IItemFactory, ItemFactory>();
        container.Bind<IInventoryProvider, InventoryProvider>();
        container.Bind<InventoryDataHolder>().AndInterfaces();
        container.Bind<InventoryRestorer>();
        container.Bind<InventoryHandler>().Eager();
        container.Bind<InventoryDependencyHolder>();
        container.Bind<ItemPlaces>();
        container.Bind<ItemDataSaverHolder>().As<ILevelStore>().Eager();
    }
}

/// <summary>What the inventory's windows work with.</summary>
public sealed record InventoryDependencyHolder(
    IInventoryProvider InventoryProvider,
    InventoryHandler InventoryHandler,
    InventoryDataHolder InventoryDataHolder,
    ItemsHolder ItemsHolder,
    InventoryMapper InventoryMapper);
