using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>The buttons that move and send an item are there only while they can do so, and the second one says where to.</summary>
public sealed class ItemKeyHints : Component, ILateUpdate
{
    public required ItemCarrier Carrier { get; init; }

    public required Element Move { get; init; }

    public required Label MoveNote { get; init; }

    public required Element Send { get; init; }

    public required Label Goal { get; init; }

    public void LateUpdate()
    {
        var item = Carrier.From is null ? Carrier.PointedAt?.CurrentItem : null;
        var isCarrying = Carrier.From is not null;
        var canPut = isCarrying && Carrier.PointedAt is { } goal && goal.Coord.ToInventoryType() != InventoryType.Chest;
        Move.Opacity = item is not null || canPut ? 1 : 0;
        MoveNote.Term = isCarrying ? "INVENTORY_PUT" : "INVENTORY_MOVE";
        Send.Opacity = item is null ? 0 : 1;
        if (item is not null && Carrier.GoalOf is { } goalOf)
            Goal.Term = goalOf(item) == InventoryType.Belt ? "INVENTORY_EQUIP" : "INVENTORY_UNEQUIP";
    }
}
