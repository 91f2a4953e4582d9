using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>The buttons that move and send an item are there only while they can do so, and the second one says where to.</summary>
public sealed class ItemKeyHints : Component, ILateUpdate
{
    public required ItemCarrier Carrier { get; init; }

    public required Element Move { get; init; }

    public required Element Send { get; init; }

    public required Label Goal { get; init; }

    public void LateUpdate()
    {
        var item = Carrier.From is null ? Carrier.PointedAt?.CurrentItem : null;
        Move.Opacity = item is null && Carrier.From is null ? 0 : 1;
        Send.Opacity = item is null ? 0 : 1;
        if (item is not null && Carrier.GoalOf is { } goalOf)
            Goal.Term = goalOf(item) == InventoryType.Belt ? "INVENTORY_EQUIP" : "INVENTORY_UNEQUIP";
    }
}
