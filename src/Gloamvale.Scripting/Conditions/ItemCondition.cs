using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory;

namespace Gloamvale.Scripting.Conditions;

/// <summary><c>item KIND</c>: the player has one on the belt or in the backpack.</summary>
public sealed class ItemCondition : IScriptCondition
{
    public string Name => "item";

    public ScriptCondition Read(ScriptLine line, Runtime runtime)
    {
        var (kind, items) = (line.OneOf<ItemType>(), runtime.Need<ItemsHolder>());
        return new(
            () => items.CanTakeFromInventory(kind),
            () => items.CanTakeFromInventory(kind) ? "he has one"
                : items.IsInInventory(kind, out var stored) ? $"it is in the {stored.Coord.ToInventoryType()}" : "he has none");
    }
}
