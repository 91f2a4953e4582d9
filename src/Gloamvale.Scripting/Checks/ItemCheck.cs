using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Items;

namespace Gloamvale.Scripting.Checks;

/// <summary>Every kind of item can be made, and the record of items knows it: else it would have no name.</summary>
public sealed class ItemCheck : IContentCheck
{
    public IEnumerable<string> InGame(Runtime runtime)
    {
        var records = runtime.Need<IConfigHolder>().ItemsConfig;
        foreach (var kind in Enum.GetValues<ItemType>().Where(kind => kind != ItemType.None))
        {
            if (!ItemFactory.Knows(kind))
                yield return $"No class of an item has the [Kind] {kind}.";
            if (records.GetConfByItemType(kind).name is null)
                yield return $"ItemsConfig.json has no entry for {kind}.";
        }
    }
}
