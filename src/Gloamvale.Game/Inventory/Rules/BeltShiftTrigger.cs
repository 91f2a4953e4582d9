/*
 * Frees an occupied belt cell for an invader of another type by moving the occupant to the first
 * cell that takes it: those to its right in order, then the backpack's if one of them is empty.
 * Each try goes through MoveTo, so the rules of whoever stands there run in turn.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory.Rules;

/// <summary>A belt item makes way to the right, and what falls off the end goes into the backpack. The one in the hands stays.</summary>
public sealed class BeltShiftTrigger(InventoryMapper mapper, IMap map) : Trigger
{
    public override bool Call(Resident invader, Resident owner)
    {
        if (invader is not Item item || owner is not Item occupant || !occupant.ContainsInInventory(InventoryType.Belt))
            return false;
        if (item.Type == occupant.Type || occupant.HasAttribute(ItemAttribute.InHands))
            return false;

        var belt = mapper.GetInventorySlots(InventoryType.Belt);
        var backpack = mapper.GetInventorySlots(InventoryType.Backpack);
        var hasRoom = backpack.Any(coord => map[coord].Resident is null);
        if (hasRoom && belt.Any(coord => map[coord].Resident is Item other && other != item && other.Type == item.Type))
            return false;

        var toTheRight = belt.SkipWhile(coord => coord != occupant.Coord).Skip(1).ToList();
        // While this is set, SwapTrigger refuses the occupant; a swap would put its neighbour into
        // the cell that is to be freed.
        occupant.AddAttribute(ItemAttribute.BeltShift);
        var hasMoved = toTheRight.Concat(hasRoom ? backpack : []).Any(coord => map.MoveTo(occupant, coord));
        occupant.RemoveAttribute(ItemAttribute.BeltShift);
        return hasMoved;
    }
}
