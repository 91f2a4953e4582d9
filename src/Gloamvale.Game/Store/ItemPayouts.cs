using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Rent;

namespace Gloamvale.Game.Store;

/// <summary>The payouts that end in the inventory: items, rents, votes and backpack slots.</summary>
public sealed class ItemPayouts(IInventoryProvider inventory, InventoryItemRentManager rents, BackPackSlotResolver slots, Log log)
{
    public void GiveSlots(ProductPayout payout, ProductConcrete? product)
    {
        if (EnumNames.TryParse(payout.name, out BackpackSlotProductId pack))
            slots.AddSlot(pack);
        else
            log.Error($"Wrong BackPackSlot payout name {payout.name} for {product?.id}");
    }

    public void GiveItems(ProductPayout payout, ProductConcrete? product)
    {
        if (!EnumNames.TryParse(payout.name, out ItemType type) || type == ItemType.None)
            log.Error("Cannot add payout. Wrong inventory item type " + payout.name);
        else if (product is { IsForRent: true })
            rents.Rent(type);
        else if (product is { IsForVote: true })
            rents.TryVote(type);
        else
            inventory.Payout(type, payout.count);
    }
}
