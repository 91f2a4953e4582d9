using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory.Rules;

/// <summary>Items of two kinds change places, unless the invader comes from outside, out of the chest, or is being shifted.</summary>
public sealed class SwapTrigger(IMap map) : Trigger
{
    public override bool Call(Resident invader, Resident owner)
    {
        if (invader is not Item item || owner is not Item occupant || item.Type == occupant.Type)
            return false;
        if (!item.IsInInventory() || item.HasAttribute(ItemAttribute.BeltShift) || item.ContainsInInventory(InventoryType.Chest))
            return false;

        var (from, to) = (item.Coord, occupant.Coord);
        map.TryRemoveFromMap(item);
        map.TryRemoveFromMap(occupant);
        map.Insert(occupant, from);
        map.Insert(item, to);
        return true;
    }
}
