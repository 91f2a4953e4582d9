using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Player.Progress;

/// <summary>The saves that exist twice: once for Ghost mode and once for all other modes.</summary>
public sealed class StoryStores(
    Level3ProgressDataHolder level3, EnergyCellDataHolder energyCells, KingToyDuckSpawnHolder ducks,
    BatteriesSpawnHolder batteries, ItemDataSaverHolder itemPoses, InventoryDataHolder inventory, SaveComponentDataHolder basementLocks)
{
    public void DeleteLevels(DifficultyMode mode)
    {
        basementLocks.Delete(Scenes.Level2, mode);
        level3.Delete(mode);
        energyCells.Delete(mode);
        ducks.Delete(mode);
        batteries.Delete(mode);
        itemPoses.Delete(mode);
    }

    public void DeleteInventory(DifficultyMode mode) => inventory.Delete(mode);
}
