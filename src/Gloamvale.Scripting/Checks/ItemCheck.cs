using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;

namespace Gloamvale.Scripting.Checks;

/// <summary>Every kind of item can be made and has a record, without which it would have no name, and none stacks by its record alone.</summary>
public sealed class ItemCheck : IContentCheck
{
    public IEnumerable<string> InGame(Runtime runtime)
    {
        var records = runtime.Need<IConfigHolder>().ItemsConfig;
        foreach (var kind in Enum.GetValues<ItemType>().Where(kind => kind != ItemType.None))
        {
            var record = records.GetConfByItemType(kind);
            if (!ItemFactory.Knows(kind))
                yield return $"No class of an item has the [Kind] {kind}.";
            else if (record.IsCollectable && !ItemFactory.RowOf(kind).Stacks)
                yield return $"ItemsConfig.json lets {kind} stack, but its [Kind] lacks Stacks = true.";
            if (record.name is null)
                yield return $"ItemsConfig.json has no entry for {kind}.";
        }
    }
}
