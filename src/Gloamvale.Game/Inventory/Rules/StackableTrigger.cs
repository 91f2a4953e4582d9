using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory.Rules;

/// <summary>
/// A stack takes as many units of its own kind as it has room for, and with a bought one it is bought as a whole. Only taking them
/// all counts as success.
/// </summary>
public sealed class StackableTrigger(IConfigHolder configs) : Trigger
{
    public override bool Call(Resident invader, Resident owner)
    {
        if (invader is not Item from || owner is not Item to || from.Type != to.Type)
            return false;

        // A stack has one charge for all its units, so a spent trap lies by itself.
        if (from is TrapItem { AdditionalData.isDischarged: true } || to is TrapItem { AdditionalData.isDischarged: true })
            return false;

        string[] moved = [.. from.UId.Take(configs.ItemsConfig.GetConfByItemType(to.Type).stackableCount - to.Count)];
        if (moved.Length > 0 && from.HasAttribute(ItemAttribute.Bought))
            to.AddAttribute(ItemAttribute.Bought);
        from.RemoveUid(moved);
        to.AddUid(moved);
        return from.IsDestroyed;
    }
}
