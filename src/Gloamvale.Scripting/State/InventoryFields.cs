using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Hands;

namespace Gloamvale.Scripting.State;

/// <summary>The name of what is in the hands, which for an item is its kind.</summary>
public sealed class HeldField : IStateField
{
    public string Name => "held";

    public object? Read(Runtime runtime) =>
        runtime.Find<PlayerControllerNew>() is null ? null : runtime.Need<PlayerInteractSystem>().ItemInHands?.Name;
}

/// <summary>The stacks of one area, each with its cell, kind and count.</summary>
public abstract class AreaField(InventoryType area) : IStateField
{
    public string Name => area.ToString().ToLowerInvariant();

    public object? Read(Runtime runtime) => runtime.Find<ItemsHolder>()?.GetItems(item => item.ContainsInInventory(area))
        .OrderBy(item => item.Coord.x)
        .Select(item => new { cell = item.Coord.x, kind = item.Type.ToString(), count = item.Count })
        .ToList();
}

public sealed class BeltField() : AreaField(InventoryType.Belt);

public sealed class BackpackField() : AreaField(InventoryType.Backpack);

public sealed class ChestField() : AreaField(InventoryType.Chest);
