using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;

namespace Gloamvale.Game.Player.Progress;

/// <summary>The saves that exist twice: once for Ghost mode and once for all other modes.</summary>
public sealed class StoryStores(
    IReadOnlyList<ILevelStore> levels, InventoryDataHolder inventory, SaveComponentDataHolder basementLocks)
{
    public void DeleteLevels(DifficultyMode mode)
    {
        basementLocks.Delete(Scenes.Level2, mode);
        foreach (var store in levels)
            store.Delete(mode);
    }

    public void DeleteInventory(DifficultyMode mode) => inventory.Delete(mode);
}
