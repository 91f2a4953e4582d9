using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Rent;

namespace Gloamvale.Game.Store;

/// <summary>The payouts that end in the inventory: items, rents, votes and backpack slots. A bad one is logged.</summary>
public sealed class ItemPayouts(IInventoryProvider inventory, InventoryItemRentManager rents, BackPackSlotResolver slots, Log log)
{
    /// <summary>False for a name that is no pack's.</summary>
    public bool GiveSlots(ProductPayout payout, ProductConcrete? product)
    {
        if (!EnumNames.TryParse(payout.name, out BackpackSlotProductId pack))
        {
            log.Error($"Wrong BackPackSlot payout name {payout.name} for {product?.id}");
            return false;
        }

        slots.AddSlot(pack);
        return true;
    }

    /// <summary>The stacks that hold what was bought; null for a name that is no item's.</summary>
    public IEnumerable<Item>? GiveItems(ProductPayout payout, ProductConcrete? product)
    {
        if (!EnumNames.TryParse(payout.name, out ItemType type) || type == ItemType.None)
        {
            log.Error("Cannot add payout. Wrong inventory item type " + payout.name);
            return null;
        }

        if (product is { IsForRent: true })
            rents.Rent(type);
        else if (product is { IsForVote: true })
            rents.TryVote(type);
        else
            return inventory.Payout(type, payout.count);
        return [];
    }
}
