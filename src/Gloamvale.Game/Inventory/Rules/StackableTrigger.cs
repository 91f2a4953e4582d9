using Gloamvale.Game.Configs;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Maps;

namespace Gloamvale.Game.Inventory.Rules;

/// <summary>A stack takes as many units of its own kind as it has room for. Only taking them all counts as success.</summary>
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
        from.RemoveUid(moved);
        to.AddUid(moved);
        return from.IsDestroyed;
    }
}
