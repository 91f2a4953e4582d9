using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Ui.Level.Pockets;

/// <summary>Lets the button that sends an item say where to. It is there only while something can be sent.</summary>
public sealed class GoalNote : Component, ILateUpdate
{
    public required ItemCarrier Carrier { get; init; }

    public required Label Text { get; init; }

    public void LateUpdate()
    {
        var item = Carrier.From is null ? Carrier.PointedAt?.CurrentItem : null;
        Object.Require<Element>().Opacity = item is null ? 0 : 1;
        if (item is not null && Carrier.GoalOf is { } goalOf)
            Text.Term = goalOf(item) == InventoryType.Belt ? "INVENTORY_EQUIP" : "INVENTORY_UNEQUIP";
    }
}
